// Picks up the items of a scene, and handles them while they are dragged.
#include "adventure/scene/advAdventure.h"

#include "adventure/inventory/advInventory.h"
#include "adventure/travel/advGameManager.h"
#include "audio/SoundManager.h"
#include "core/RunSettings.h"
#include "game/profile/Profile.h"
#include "ui/PanelManager.h"

#include <algorithm>

namespace {
bool ShowHelp(GameLevel& level, const std::string& key)
{
    if (!PanelManager::Instance().HasText(key))
        return false;
    level.SetTutorialText("$" + key);
    return true;
}

void FadeShadows(const TransformNode& node, const char* animation)
{
    for (Model* shadow : node.FindChildren<Model>("shadow_*"))
        shadow->PlayAnimation(animation, 0.2f);
}
} // namespace

// --- Into the bar ---

void advAdventure::SetupItem(Model& node)
{
    const int saved = Profile::Instance().GetLocalInt(node.GetName());
    node.SetTag(saved < 0 ? STATE_IN_PLAY : saved);
    node.SetVisible(saved <= STATE_IN_PLAY);
    if (saved > STATE_IN_PLAY)
        return;
    AddZoneNoType(&node);
    AddHighlight(&node, false, false, false, HIGHLIGHT_WEAK);
}

void advAdventure::PickUpItem(Model* node)
{
    if (!node || node->GetTag() == STATE_ASIDE)
        return;
    const std::string& name = node->GetName();
    node->SetVisible(false);
    node->SetTag(STATE_ASIDE);
    Profile::Instance().SetLocalInt(name, STATE_ASIDE, GetScope());
    advInventory::Instance().AddItemFrom(name.substr(name.find('_') + 1), node->GetWorldPosition(),
                                         advInventory::SCALE_IN_SCENES);
    RemoveZoneHighlight(node, false);
    RemoveZone(node);
    PlaySoundEffect("finditem");
}

void advAdventure::GiveItem(const std::string& id, bool withInfo)
{
    if (withInfo)
        advInventory::Instance().AddItemWithInfo(id);
    else
        advInventory::Instance().AddItem(id, true);
}

void advAdventure::GiveItemFromNode(const std::string& id, TransformNode* node, float startScale)
{
    if (!node) {
        GiveItem(id, false);
        return;
    }
    math::vector2 start = node->GetWorldPosition();
    if (const ModelPositions points = node->GetPositions(); points.Has("ItemBorn"))
        start += points.Get("ItemBorn");
    else if (const Model* model = node->AsModel())
        start += model->GetLocalRect().GetCenter();
    advInventory::Instance().AddItemFrom(id, start, startScale);
}

bool advAdventure::GetItemHelpText(const std::string& item)
{
    return ShowHelp(*this, "ID_ITEMHELP_" + item);
}

bool advAdventure::GetItemPartHelpText(const std::string& item)
{
    return ShowHelp(*this, "ID_ITEMPARTHELP_" + item);
}

// --- In the hand ---

TransformNode* advAdventure::GetDraggedNode() const
{
    const DragRecord* drag = GetRunningDrag();
    return drag ? drag->item.Get() : nullptr;
}

bool advAdventure::CanDrag(TransformNode* node, DragRecord& drag)
{
    if (dynamic_cast<advInventoryItem*>(node))
        drag.carrierIsModel = false;
    else if (GetOpenCloseUp())
        return false;
    return GameLevel::CanDrag(node, drag);
}

void advAdventure::OnDragLift(TransformNode* node)
{
    GameLevel::OnDragLift(node);
    FadeShadows(*node, "fadeout");
}

void advAdventure::OnDragOverZone(TransformNode* item, Model* zone, bool inside)
{
    UpdateZoneCursor(zone, item->AsModel(), inside);
}

bool advAdventure::DropOnTargets(const std::vector<DropZone>& targets, DragRecord& drag)
{
    // Offer the item to exits last, because other zones can lie over them.
    std::vector<DropZone> ordered = targets;
    const auto exits = std::stable_partition(ordered.begin(), ordered.end(), [](const DropZone& target) {
        return !target.zone || !Exit::Find(target.zone->GetName());
    });
    std::reverse(exits, ordered.end());
    return GameLevel::DropOnTargets(ordered, drag);
}

bool advAdventure::OnDrop(TransformNode* item, Model* zone)
{
    if (IsInputLocked()) {
        // On a touch screen, put the item back, because the finger has been lifted. But leave it in the
        // player's hand if an action still uses it, or if they take it along to another place. With a mouse,
        // the player always keeps the item.
        if (GetRunSettings().IsTouchScreen() && !IsInUse(item) &&
            !advGameManager::Instance().HasQueuedTransition())
            EndDrag(item);
        return true;
    }
    const DragRecord* drag = FindDrag(item);
    if (!drag)
        return false;
    if (!zone) {
        // No zone has taken the item. If the player had picked it up with an earlier tap, treat this tap as a
        // normal click.
        if (drag->pickUp)
            ClickZones(drag->touch);
        return GameLevel::OnDrop(item, zone);
    }
    return !CloseUps::IsInClosedCloseUp(*zone) && ActivateZone(zone, item->AsModel(), drag->touch);
}

void advAdventure::ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation)
{
    const ref<TransformNode> alive(node);
    const math::vector2 place = node ? node->GetWorldPosition() : math::vector2();
    GameLevel::ReturnDraggedItem(node, goBack, noAnimation);
    if (!alive)
        return;
    FadeShadows(*node, "fadein");

    auto* item = dynamic_cast<advInventoryItem*>(node);
    if (item && goBack) {
        item->SetWorldPosition(place);
        advInventory::Instance().ReturnToBar(item, !noAnimation);
    } else if (item) {
        advInventory::Instance().RemoveItemObject(item);
    } else if (!goBack) {
        m_search.parts.OnGroupUsed(node);
    }
}
