/*
 * Tracks groups of hidden pieces from their saved state to the finished thing. AddGroup builds the
 * slots and restores the tags, Start turns the missing pieces into zones, and OnPieceArrived fills
 * a slot once a flight has ended. When the last slot is filled, the group's node becomes an item
 * to drag, and OnGroupUsed later marks it as gone. The `filled` flag, and not the piece's tag,
 * tells what has arrived: the two differ during a flight.
 */
#include "adventure/search/PartSearch.h"

#include "adventure/scene/advAdventure.h"
#include "game/profile/Profile.h"
#include "scene/NodeNames.h"

#include <algorithm>

namespace {
constexpr int GROUP_SORT = 600;
constexpr int SLOT_SORT = 605;

// Sets the node's tag to its saved state. A node without a saved state is still in play.
void RestoreState(Model& node, const std::string& scope)
{
    const int state = Profile::Instance().GetLocalInt(node.GetName(), scope);
    node.SetTag(state < 0 ? STATE_IN_PLAY : state);
}

// Makes the nodes match the group's state. A missing piece is visible and its slot is not; once
// the slot is filled, it is the other way round. After the complete thing has been used, both are
// hidden. The group's own node is shown grey and slightly transparent until the last piece
// arrives.
void Refresh(const advPartsGroup& group)
{
    if (!group.node)
        return;
    const bool complete = group.IsComplete();
    const bool used = complete && group.node->GetTag() == STATE_GONE;
    group.node->SetVisible(!complete);
    group.node->SetColor(complete ? 0xFFFFFFFF : 0xCC808080, TransformNode::ColorAndAlpha);
    for (const advPartsGroup::Slot& slot : group.slots) {
        if (slot.piece)
            slot.piece->SetVisible(!slot.filled);
        if (slot.node)
            slot.node->SetVisible(slot.filled && !used);
    }
}
} // namespace

bool advPartsGroup::IsComplete() const
{
    // A slot whose piece was destroyed counts as filled, otherwise the group could no longer be
    // completed.
    return std::ranges::all_of(slots, [](const Slot& slot) { return slot.filled || !slot.piece; });
}

// The search starts at the parent, so the "_Parts" in a group's own name doesn't make that node a
// piece.
bool PartSearch::IsPiece(const TransformNode& node)
{
    // Stop at the panel: its name contains the scene's name, which can also contain "_Parts".
    for (const TransformNode* above = node.GetParent(); above && !dynamic_cast<const PaneObject*>(above);
         above = above->GetParent()) {
        if (NameContains(*above, "_Parts"))
            return true;
    }
    return false;
}

void PartSearch::AddGroup(Model* node)
{
    if (!node)
        return;
    RestoreState(*node, m_scene.GetScope());
    node->SetShowChilds(true);
    node->SetInheritColor(false, true);
    node->SetSort(GROUP_SORT, true, true);

    advPartsGroup group{node, {}};
    for (Model* slot : node->FindChildren<Model>("*", false)) {
        Model* piece = slot->GetFirstChild() ? slot->GetFirstChild()->AsModel() : nullptr;
        if (!piece)
            continue;
        RestoreState(*piece, m_scene.GetScope());
        slot->SetShowChilds(true);
        slot->SetSort(SLOT_SORT, true, true);
        group.slots.push_back({slot, piece, piece->GetTag() == STATE_GONE});
    }
    // Must come before the move below, which empties the group's slots.
    Refresh(group);
    m_groups.push_back(std::move(group));
}

bool PartSearch::Start()
{
    for (const advPartsGroup& group : m_groups) {
        // A group that was completed on an earlier visit but not yet used must be offered again.
        OfferWhenComplete(group);
        for (const advPartsGroup::Slot& slot : group.slots) {
            if (!slot.piece || slot.piece->GetTag() == STATE_GONE)
                continue;
            slot.piece->SetTag(STATE_IN_PLAY);
            // Prevents a second registration if the piece is already a zone, for example after an
            // earlier Start.
            m_scene.RemoveZone(slot.piece.Get());
            m_scene.AddZone(slot.piece.Get(), ZONE_PART);
        }
    }
    return CountLeft() > 0;
}

void PartSearch::OfferWhenComplete(const advPartsGroup& group)
{
    Model* node = group.node.Get();
    // Start and OnPieceArrived both call this function, so the check with IsDragable is needed to
    // offer a group once.
    if (node && node->GetTag() != STATE_GONE && group.IsComplete() && !GameLevel::IsDragable(node))
        m_scene.AddDragableItem(node);
}

// Includes found pieces, and empty references to destroyed ones, so CountAll doesn't shrink during
// a search as CountLeft does.
std::vector<ref<Model>> PartSearch::GetPieces() const
{
    std::vector<ref<Model>> pieces;
    for (const advPartsGroup& group : m_groups) {
        for (const advPartsGroup::Slot& slot : group.slots)
            pieces.push_back(slot.piece);
    }
    return pieces;
}

int PartSearch::CountLeft() const
{
    std::ptrdiff_t count = 0;
    for (const advPartsGroup& group : m_groups)
        count +=
            std::ranges::count_if(group.slots, [](const auto& slot) { return slot.piece && !slot.filled; });
    return static_cast<int>(count);
}

int PartSearch::CountAll() const
{
    return static_cast<int>(GetPieces().size());
}

void PartSearch::OnPieceArrived(const Model* piece)
{
    for (advPartsGroup& group : m_groups) {
        for (advPartsGroup::Slot& slot : group.slots) {
            if (slot.piece.Get() != piece)
                continue;
            slot.filled = true;
            Refresh(group);
            OfferWhenComplete(group);
        }
    }
}

void PartSearch::OnGroupUsed(const TransformNode* node)
{
    for (const advPartsGroup& group : m_groups) {
        if (group.node && group.node.Get() == node) {
            // Refresh reads this tag to decide whether the slots stay visible, so it has to be set
            // first.
            group.node->SetTag(STATE_GONE);
            Refresh(group);
        }
    }
}

void PartSearch::Save() const
{
    const auto save = [this](const ref<Model>& node, bool isLeft) {
        if (node)
            Profile::Instance().SetLocalInt(node->GetName(), isLeft ? STATE_IN_PLAY : STATE_GONE,
                                            m_scene.GetScope());
    };
    for (const advPartsGroup& group : m_groups) {
        save(group.node, group.node && group.node->GetTag() != STATE_GONE);
        // Save a piece in flight as not found. Otherwise, if the player left during the flight of the last
        // piece, the search wouldn't start on the next visit, and so would never end.
        for (const advPartsGroup::Slot& slot : group.slots)
            save(slot.piece, !slot.filled);
    }
}
