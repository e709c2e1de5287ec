// Adds items to the inventory, and animates their way into the bar. An item's record is updated before its
// model starts to move.

#include "adventure/inventory/advInventory.h"
#include "adventure/inventory/mvScaleAnim.h"
#include "adventure/travel/advGameManager.h"
#include "anim/Animator.h"
#include "app/Application.h"
#include "audio/SoundManager.h"
#include "render/Gfx.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"

namespace {
constexpr float FLIGHT_TIME = 1;
constexpr float GREY_FADE_TIME = 0.5f;

// For the panel "InvInfo", which presents a new item.
constexpr float SHOW_FADE_TIME = 0.15f;
constexpr float SHOW_TIME = 1.5f;
constexpr float SPEED_FROM_SHOW = 500;

math::vector2 GetScreenCentre()
{
    int width = 0;
    int height = 0;
    Gfx::Instance().GetResolution(width, height);
    return {static_cast<float>(width / 2), static_cast<float>(height / 2)};
}
} // namespace

advInventoryItem* advInventory::AddPart(const std::string& id)
{
    const ItemId item = ParseItemId(id);
    if (item.name.empty() || item.needed < 1) {
        Log("advInventory: \"%s\" isn't the id of an item: the player gets nothing", id.c_str());
        return nullptr;
    }
    if (item.collected >= item.needed || IsItemComplete(item.name))
        return nullptr;
    return InsertItem(item.name, std::max(item.collected, 0) + 1, item.needed);
}

bool advInventory::AddItem(const std::string& id, bool animate)
{
    advInventoryItem* object = AddPart(id);
    if (!object)
        return false;
    if (!animate) {
        OnFlyFinished(*object);
        return true;
    }
    object->SetWorldPosition(GetScreenCentre());
    FlyIn(*object, object->MoveToIn({}, FLIGHT_TIME), "item_center");
    return true;
}

bool advInventory::AddItemFrom(const std::string& id, math::vector2 worldPosition, float startScale)
{
    advInventoryItem* object = AddPart(id);
    if (!object) {
        ShowBar();
        return false;
    }
    object->SetWorldPosition(worldPosition);
    const ref<Animator> move(object->MoveToIn({}, FLIGHT_TIME));
    FlyIn(*object, move.Get(), "ad_fly");
    if (move)
        move->Add(new mvScaleAnim(startScale, 1));
    return true;
}

bool advInventory::AddItemWithInfo(const std::string& id)
{
    if (!PanelManager::Instance().FindDescription("InvInfo"))
        return AddItem(id, true);
    const ref<advInventoryItem> object(AddPart(id));
    PaneObject* panel = object ? PanelManager::Instance().CreatePanel("InvInfo") : nullptr;
    if (!panel || !object)
        return object.IsValid();

    panel->PlayAnimationThen("fadein", SHOW_FADE_TIME, [this, object](TransformNode* shown) {
        if (shown)
            shown->PlayAnimationIndexThen(-1, SHOW_TIME, [this, object](TransformNode* ended) {
                if (ended)
                    EndShow(*ended, object.Get());
            });
    });
    TransformNode* place = panel->FindChild("item");
    object->m_showPanel = panel;
    object->AttachTo(place ? place : panel);
    object->SetVisible(true);
    object->SetPosition(math::vector2() - object->GetLocalRect().GetCenter());
    object->PlayAnimation("fadein", 0.25f);
    ShowBar();
    // Block input only until the item takes off. The player needn't wait for the flight.
    advGameManager::Instance().BlockInput(SHOW_FADE_TIME + SHOW_TIME);
    return true;
}

void advInventory::EndShow(TransformNode& panel, advInventoryItem* object)
{
    // Without a bar, skip the flight: the item fades out with the panel.
    if (object && m_panel) {
        const math::vector2 place = object->GetWorldPosition();
        object->m_showPanel.Reset();
        ScrollToPosition(object->GetBarPosition());
        object->SetWorldPosition(place);
        FlyIn(*object, object->MoveTo({}, SPEED_FROM_SHOW), "item_panel");
    }
    panel.PlayAnimationThen("fadeout", SHOW_FADE_TIME, Application::ReleaseNode);
}

bool advInventory::AddItemPlaceholder(const std::string& id)
{
    const ItemId item = ParseItemId(id);
    const bool isNew = item.collected < 0 && item.needed >= 1 && !item.name.empty();
    advInventoryItem* object = isNew ? InsertItem(item.name, 0, item.needed) : nullptr;
    if (!object)
        return false;
    OnFlyFinished(*object);
    object->PlayAnimation("bw_app", GREY_FADE_TIME);
    ShowBar();
    return true;
}

// Adds the effects to a flight that has begun. UpdateObjects detects the end of the flight, because a flight
// that is cut short calls no callback.
void advInventory::FlyIn(advInventoryItem& object, Animator* move, const char* animation)
{
    if (move)
        move->AddByName(animation);
    const float seconds = object.GetDuration();
    advInventoryItem* grey = object.m_previous.Get();
    if (grey && !grey->m_arriving && IsItemComplete(object.GetName())) {
        // Time the fade so that the grey model disappears just before the coloured one lands.
        grey->PlayAnimation("bw_dis", GREY_FADE_TIME);
        grey->SetTime(GREY_FADE_TIME - seconds + 0.1f);
    }
    PlaySoundEffect("additem");
    ShowBar();
}

bool advInventory::IsReceiving() const
{
    return m_panel && std::ranges::any_of(m_records, [](const advInventoryRecord& record) {
               return record.object && record.object->m_arriving;
           });
}

void advInventory::OnFlyFinished(advInventoryItem& object)
{
    object.m_arriving = false;
    OnCountersReady(object.m_previous.Get());
}

void advInventory::OnCountersReady(TransformNode* replaced)
{
    if (replaced)
        replaced->Release();
    UpdateCounters();
}

void advInventory::ShowBar()
{
    advGameManager::Instance().ShowGamePlayMenu();
}
