#include "puzzles/PuzzleItems.h"

#include "adventure/inventory/advInventory.h"
#include "audio/SoundManager.h"
#include "game/CheatNames.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "scene/ShowNode.h"

#include <algorithm>

namespace {
constexpr float FADE_TIME = 0.2f;
constexpr char INSTRUCTIONS[] = "instruction_bar";

bool IsAtHand(const NeededItem& item)
{
    return advInventory::Instance().IsItemComplete(item.name);
}

Model* FindOnBoard(const GameLevel& puzzle, const char* name)
{
    return name && puzzle.GetGamePanel() ? puzzle.GetGamePanel()->FindChild<Model>(name) : nullptr;
}
} // namespace

// --- Queries ---

bool PuzzleItems::IsIn(const NeededItem& item) const
{
    // A finished puzzle has all its items. Don't rely on their flags: if the player skipped the puzzle in an
    // older version of the game, the flags aren't set.
    return m_puzzle.IsBonusReplay() || item.added.IsSet(m_puzzle) || item.mirror.IsSet(m_puzzle) ||
           m_finished.IsSet(m_puzzle);
}

bool PuzzleItems::IsIn(std::string_view name) const
{
    return !FindMissing(name);
}

bool PuzzleItems::AreAllIn() const
{
    return std::ranges::all_of(m_items, [this](const NeededItem& item) { return IsIn(item); });
}

bool PuzzleItems::AreAllAtHand() const
{
    return std::ranges::all_of(m_items,
                               [this](const NeededItem& item) { return IsIn(item) || IsAtHand(item); });
}

bool PuzzleItems::IsAnyAtHand() const
{
    return std::ranges::any_of(m_items,
                               [this](const NeededItem& item) { return !IsIn(item) && IsAtHand(item); });
}

// --- Playing ---

void PuzzleItems::ShowGaps()
{
    advInventory& inventory = advInventory::Instance();
    for (const NeededItem& item : m_items) {
        if (IsIn(item) || !m_puzzle.GetGamePanel())
            continue;
        Model* node = FindOnBoard(m_puzzle, item.node);
        StopAndShow(node, false);
        if (m_puzzle.RemoveZone(node))
            m_wereClickZones.push_back(&item);
        m_puzzle.AddZone(FindOnBoard(m_puzzle, item.slot));
        if (item.target) {
            for (Model* zone : m_puzzle.GetGamePanel()->FindChildren<Model>(item.target)) {
                m_puzzle.RemoveDropZone(zone);
                m_puzzle.AddDropZone(zone);
            }
        }
        StopAndShow(FindOnBoard(m_puzzle, INSTRUCTIONS), false);
        if (GameManager::Current()->IsCheatActive(CHEAT_ADD_ITEMS) && !inventory.IsItemComplete(item.name))
            inventory.AddItem(item.name, true);
    }
}

const NeededItem* PuzzleItems::FindMissing(std::string_view name) const
{
    const auto found = std::ranges::find_if(
        m_items, [&](const NeededItem& item) { return name == item.name && !IsIn(item); });
    return found != m_items.end() ? &*found : nullptr;
}

const NeededItem* PuzzleItems::FindMissingIn(const Model* slot) const
{
    const auto found = std::ranges::find_if(m_items, [&](const NeededItem& item) {
        return item.slot && slot->GetName() == item.slot && !IsIn(item);
    });
    return found != m_items.end() ? &*found : nullptr;
}

const NeededItem* PuzzleItems::FindMissingAs(const TransformNode* node) const
{
    const auto found = std::ranges::find_if(m_items, [&](const NeededItem& item) {
        return item.node && node->GetName() == item.node && !IsIn(item);
    });
    return found != m_items.end() ? &*found : nullptr;
}

void PuzzleItems::ShowHintText() const
{
    const auto found = std::ranges::find_if(
        m_items, [this](const NeededItem& item) { return item.hint && !IsIn(item); });
    if (found != m_items.end())
        m_puzzle.ShowTutorialText(found->hint);
}

bool PuzzleItems::IsTarget(const NeededItem& item, const Model* zone)
{
    return !item.target || (zone && WildcardMask(item.target).Match(zone->GetName().c_str()));
}

void PuzzleItems::Insert(const NeededItem& item, TransformNode* node)
{
    m_puzzle.EndDrag(node, false, false, true);
    // The item became a click zone when the player picked it up.
    m_puzzle.RemoveZone(node);
    advInventory::Instance().RemoveItem(item.name);
    // If two items share a slot, ShowGaps has added the slot to the click zones twice. Remove one of the two
    // entries.
    m_puzzle.RemoveZone(FindOnBoard(m_puzzle, item.slot));
    item.added.Set(m_puzzle);
    item.mirror.Set(m_puzzle);
    if (item.sound)
        PlaySoundEffect(item.sound);
    if (AreAllIn())
        FadeIn(FindOnBoard(m_puzzle, INSTRUCTIONS), FADE_TIME);
}

void PuzzleItems::ShowInserted(const NeededItem& item)
{
    Model* node = FindOnBoard(m_puzzle, item.node);
    FadeIn(node, FADE_TIME);
    if (std::erase(m_wereClickZones, &item) > 0)
        m_puzzle.AddZone(node);
    m_puzzle.LockInput(FADE_TIME);
}

void PuzzleItems::InsertAll()
{
    if (m_puzzle.IsBonusReplay())
        return;
    advInventory& inventory = advInventory::Instance();
    for (const NeededItem& item : m_items) {
        if (inventory.IsItemComplete(item.name))
            inventory.RemoveItem(item.name);
        item.added.Set(m_puzzle);
        item.mirror.Set(m_puzzle);
    }
}

void PuzzleItems::PutBack(GameLevel& puzzle, TransformNode* node, bool goBack, bool noAnimation)
{
    const ref<advInventoryItem> item(dynamic_cast<advInventoryItem*>(node));
    const math::vector2 place = node->GetWorldPosition();
    puzzle.GameLevel::ReturnDraggedItem(node, goBack, noAnimation);
    if (!item || !goBack)
        return;
    puzzle.RemoveZone(node);
    item->SetWorldPosition(place);
    advInventory::Instance().ReturnToBar(item.Get(), !noAnimation);
}
