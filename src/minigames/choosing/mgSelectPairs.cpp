/*
 * Deals items to places and lets the player clear them in pairs. Setup deals, restores and shows
 * the slots; from then on, Update passes a click on a place to the selection, which calls Select,
 * and a full selection is tested at once. A match goes through RemovePair to RemoveSlots, while a
 * mismatch only clears the selection. The tags on items and places decide what can be clicked,
 * what is saved and when the game is won.
 */
#include "minigames/choosing/mgSelectPairs.h"

#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"
#include "scene/ShowNode.h"

#include <map>

namespace {
bool BelongTogether(const Model* a, const Model* b)
{
    // One PairName on either item is enough. A missing PairName equals no name.
    return a->GetName() == b->GetName() || ReadText(a, "PairName") == b->GetName() ||
           ReadText(b, "PairName") == a->GetName();
}

// Checks roughly whether the items could have been removed in pairs: their number must be even, and each must
// have a match among the others.
bool ArePairs(const std::vector<Model*>& items)
{
    return items.size() % 2 == 0 && std::ranges::all_of(items, [&items](const Model* item) {
               return std::ranges::any_of(items, [item](const Model* other) {
                   return other != item && BelongTogether(item, other);
               });
           });
}
} // namespace

// --- Opening ---

void mgSelectPairs::InitBoard()
{
    m_items = FindNodes("item_*");
    m_places = RequireNodes("place_*");
    Setup();
}

void mgSelectPairs::Setup()
{
    // Deal first, because RestoreState sets the tags of the dealt slots, and ShowSlot and CheckWin
    // read those tags.
    Deal();
    RestoreState();
    for (int slot = 0; slot < GetSlotCount(); ++slot) {
        GetSlotItem(slot)->AttachTo(GetSlotPlace(slot));
        GetSlotItem(slot)->SetPosition({});
        ShowSlot(slot);
    }
    CheckWin();
}

void mgSelectPairs::Deal()
{
    m_slotItems.clear();
    m_slotPlaces.clear();
    if (m_items.size() != m_places.size() && !m_places.empty())
        ReportMistake(GetGamePanel(),
                      "has different numbers of item_* and place_*: the surplus nodes aren't used");
    // Only an explicit 0 deals by name. A missing attribute counts as random.
    if (ReadInt(GetGamePanel(), "RandomShuffle") == 0)
        DealByName();
    else
        DealAtRandom();
}

void mgSelectPairs::DealByName()
{
    // Take items from a copy, so that each is dealt once. Two places that both ask for "item_a"
    // get two different items of that name, or the second place stays unused.
    std::vector<Model*> left = m_items;
    for (Model* place : m_places) {
        const std::optional<std::string> name = RequireText(place, "ItemName");
        if (!name)
            continue;
        const auto item = std::ranges::find(left, *name, &Model::GetName);
        if (item == left.end()) {
            ReportMistake(place, "has an ItemName that isn't a free item: the place isn't used");
            continue;
        }
        m_slotItems.push_back(*item);
        m_slotPlaces.push_back(place);
        left.erase(item);
    }
}

void mgSelectPairs::DealAtRandom()
{
    const auto count = std::min(std::ssize(m_items), std::ssize(m_places));
    m_slotItems.assign(m_items.begin(), m_items.begin() + count);
    m_slotPlaces.assign(m_places.begin(), m_places.begin() + count);
    // The surplus is cut off before the shuffle, so with 10 items and 8 places the last 2 items
    // never appear.
    Shuffle(m_slotItems);
}

void mgSelectPairs::ShowSlot(int slot)
{
    const bool inPlay = IsInPlay(GetSlotPlace(slot));
    GetSlotPlace(slot)->SetVisible(inPlay);
    GetSlotItem(slot)->SetVisible(inPlay);
}

// --- A turn ---

bool mgSelectPairs::Update(float time)
{
    if (!mgBase::Update(time))
        return false;
    // Check IsOver for each slot, because a click handled in this loop can win the game.
    for (int slot = 0; slot < GetSlotCount() && !IsOver(); ++slot) {
        Model* place = GetSlotPlace(slot);
        if (IsInPlay(place) && CapturePress(place) && AcceptClick(place))
            OnSlotClicked(slot);
    }
    return !IsClosed();
}

bool mgSelectPairs::HasControlAt(math::vector2 point)
{
    return std::ranges::any_of(m_slotPlaces,
                               [point](Model* place) { return IsInPlay(place) && place->HitTest(point); });
}

void mgSelectPairs::OnSlotClicked(int slot)
{
    EndFades();
    m_selection.Click(*this, slot, &mgSelectPairs::Select, &mgSelectPairs::OnSameSlotClicked,
                      &mgSelectPairs::OnClickDone);
}

void mgSelectPairs::Select(int)
{
    if (m_selection.IsPair())
        TestPair();
}

void mgSelectPairs::TestPair()
{
    // Copy both slot numbers before anything clears the selection. RemovePair does the same.
    const int first = m_selection.Get()[0];
    const int second = m_selection.Get()[1];
    if (BelongTogether(GetSlotItem(first), GetSlotItem(second))) {
        RemovePair();
        return;
    }
    OnMismatch(first);
    OnMismatch(second);
    m_selection.Clear();
}

void mgSelectPairs::RemovePair()
{
    if (!m_selection.IsPair())
        return;
    const int first = m_selection.Get()[0];
    const int second = m_selection.Get()[1];
    ClearSelection();
    RemoveSlots(first, second);
}

void mgSelectPairs::RemoveSlots(int first, int second)
{
    for (const int slot : {first, second}) {
        for (Model* node : {GetSlotPlace(slot), GetSlotItem(slot)}) {
            // Set the tag before the fade and before saving: SaveState and CheckWin count by tag,
            // so the pair is gone for them while it is still visible.
            node->SetTag(1);
            node->PlayAnimation("fadeout", 0.5f);
        }
    }
    SaveState();
    CheckWin();
}

void mgSelectPairs::EndFades()
{
    for (int slot = 0; slot < GetSlotCount(); ++slot) {
        for (Model* node : {GetSlotPlace(slot), GetSlotItem(slot)}) {
            // This also covers slots removed long ago, which simply stay hidden.
            if (!IsInPlay(node))
                StopAndShow(node, false);
        }
    }
}

int mgSelectPairs::CountRemaining() const
{
    return static_cast<int>(std::ranges::count_if(m_slotItems, IsInPlay));
}

void mgSelectPairs::CheckWin()
{
    // Without the check for slots, a board on which nothing was dealt would be won at once.
    if (GetSlotCount() > 0 && CountRemaining() == 0)
        Win();
}

// --- The profile ---

void mgSelectPairs::SaveState()
{
    std::map<std::string, int> gone;
    // Names with nothing removed are counted as 0 and saved too, which overwrites an older count.
    for (const Model* item : m_slotItems)
        gone[item->GetName()] += IsInPlay(item) ? 0 : 1;
    for (const auto& [name, count] : gone)
        SaveValue(name, count);
}

void mgSelectPairs::RestoreState()
{
    std::map<std::string, int> seen;
    std::vector<Model*> gone;
    for (Model* item : m_slotItems) {
        // Items with the same name are interchangeable, so the first ones in slot order count as
        // removed. With four "item_a" and a stored 2, the first two are gone, whichever two the
        // player removed.
        if (++seen[item->GetName()] <= LoadValue(item->GetName()))
            gone.push_back(item);
    }
    // Use the stored counts only if they fit this deal. A single stored 1 gives an odd number of
    // items, and a stored 4 for a name dealt twice is too high; in both cases all slots return to
    // play.
    const bool fits = ArePairs(gone) && std::ranges::all_of(seen, [this](const auto& entry) {
                          return LoadValue(entry.first) <= entry.second;
                      });
    for (int slot = 0; slot < GetSlotCount(); ++slot) {
        const int tag = fits && IsAmong(gone, GetSlotItem(slot)) ? 1 : 0;
        GetSlotItem(slot)->SetTag(tag);
        GetSlotPlace(slot)->SetTag(tag);
    }
}
