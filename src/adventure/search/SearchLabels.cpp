/*
 * Collects labels in m_pool and lends some of them to a search as slots, where slot i shows word i
 * of the list. A label's index in m_pool is its lasting number: GetPlace returns it for saving,
 * and Reserve turns it back into the label. All labels must therefore be in the pool before
 * Reserve is called. FreeSlots ends the loan, but the labels stay in m_pool for the next search.
 */
#include "adventure/search/SearchLabels.h"

#include "adventure/scene/RandomChoice.h"
#include "adventure/scene/advAdventure.h"
#include "scene/sprites/SpriteText.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>
#include <utility>

namespace {
constexpr int CENTRED_ACROSS = 3;
constexpr int LABEL_SORT = 100;
} // namespace

void SearchLabels::Add(Model* label)
{
    if (!label || !m_scene.GetGamePanel())
        return;
    SpriteText* text = label->GetTextSprite();
    text->SetAlignment(CENTRED_ACROSS);
    // Make the text white, because the label's colour is multiplied with the text's colour.
    text->SetColor(0xFFFFFFFF);
    label->SetSort(LABEL_SORT, true, true);
    label->SetVisible(false);

    // The bar later shows the label at this position. The label's position on the screen wouldn't fit,
    // because it depends on the scene's zoom.
    PaneObject* panel = PanelControl::FindPane(label);
    const math::vector2 place =
        panel ? label->GetPositionIn(panel) + panel->GetPosition() : label->GetPosition();
    label->AttachTo(m_scene.GetGamePanel());
    label->SetPosition(place);
    m_pool.emplace_back(label);
}

void SearchLabels::AddFromPanel(const std::string& name)
{
    PaneObject* panel = PanelManager::Instance().AddPanel(name);
    if (!panel)
        return;
    // Has to happen before Close, because Add moves the labels out of this panel and into the game
    // panel.
    for (Model* label : panel->FindChildren<Model>("label_*"))
        Add(label);
    panel->Close();
}

void SearchLabels::MakeSlots(const std::string& pattern, int most)
{
    if (m_slots.empty())
        m_slots = std::exchange(m_reserved, {});
    if (m_slots.empty()) {
        const WildcardMask mask(pattern.c_str());
        for (const ref<Model>& label : m_pool) {
            if (label && mask.Match(label->GetName().c_str()))
                m_slots.push_back(label);
        }
    }
    math::Random random = MakeRandom();
    // Erasing keeps the remaining slots in order. With 12 labels and 8 words, 4 random labels are
    // hidden and dropped, but they stay in m_pool.
    while (GetSlotCount() > most) {
        const auto spare = m_slots.begin() + random.NextBelow(GetSlotCount());
        if (*spare)
            (*spare)->SetVisible(false);
        m_slots.erase(spare);
    }
}

int SearchLabels::GetPlace(int index) const
{
    const Model* slot = GetSlot(index);
    const auto label = slot ? std::ranges::find(m_pool, slot, &ref<Model>::Get) : m_pool.end();
    // Without a slot, `label` is the end of the pool, so the result is the pool's size plus the
    // index. In a pool of 12, a word on label 4 gets 4, and a word without a slot at index 9 gets
    // 21. Words without slots therefore sort behind the others when the list is restored.
    return static_cast<int>(label - m_pool.begin()) + (slot ? 0 : index);
}

void SearchLabels::Reserve(const std::vector<int>& places)
{
    m_reserved.clear();
    for (const int place : places) {
        // Higher places belong to words that had no slot, so there is no label to reserve for
        // them.
        if (place < std::ssize(m_pool))
            m_reserved.push_back(m_pool[static_cast<std::size_t>(place)]);
    }
}

Model* SearchLabels::GetSlot(int index) const
{
    return index >= 0 && index < GetSlotCount() ? m_slots[static_cast<std::size_t>(index)].Get() : nullptr;
}

void SearchLabels::MoveSlotsTo(TransformNode* parent)
{
    for (const ref<Model>& slot : m_slots) {
        if (slot && parent)
            slot->AttachTo(parent);
    }
}

void SearchLabels::FreeSlots()
{
    MoveSlotsTo(m_scene.GetGamePanel());
    for (const ref<Model>& slot : m_slots) {
        if (slot)
            slot->SetVisible(false);
    }
    m_slots.clear();
}
