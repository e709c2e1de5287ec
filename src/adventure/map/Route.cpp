/*
 * Explores a chapter's places from a starting location and counts, for each place, what is left to
 * do and what can be done now. The list of nodes is also the work queue: expanding a place appends
 * the places its moves lead to, so the nodes are ordered by their number of moves from the start.
 * Each node points to its parent, which lets FindNextAction walk back from a place to the first
 * step towards it. BuildRoute fills one shared route that FindRouteNode then searches.
 */
#include "adventure/map/Route.h"

#include "adventure/actions/LocationActions.h"
#include "adventure/inventory/advInventory.h"
#include "adventure/scene/HOStage.h"
#include "adventure/scene/advAdventure2.h"
#include "core/Singleton.h"
#include "game/profile/Profile.h"

#include <algorithm>
#include <vector>

namespace {
// Each BuildRoute call replaces the nodes, so don't keep a pointer from FindRouteNode beyond the
// next call.
class SharedRoute : public RouteList, public Singleton<SharedRoute>
{
};

void CountExecutable(RouteNode& node, const advActionBase& action)
{
    ++node.executable;
    // Only the start takes its zone and item from an action, the first one that names a zone. The
    // zone of any other node is the one that leads there from its parent.
    if (!node.parent && node.zone.empty()) {
        node.zone = action.GetZoneName();
        node.item = action.GetItemName();
    }
}
} // namespace

// --- Building a route ---

void RouteList::BuildRouteTree(const std::string& chapter, const std::string& root, unsigned flags,
                               const std::string& item)
{
    // Copy the name: `root` may refer to a node of the previous route, which is destroyed here.
    std::string rootName = root;
    m_byName.clear();
    m_nodes.clear();
    AddRouteNode(std::move(rootName), nullptr, {});
    // The size is read again in each round because ExpandRouteNode appends nodes. The reference to
    // the current node stays valid, since a deque doesn't move its elements when it grows at the
    // end.
    for (std::size_t i = 0; i < m_nodes.size(); ++i)
        ExpandRouteNode(chapter, m_nodes[i], flags, item);
}

const RouteNode* RouteList::Find(std::string_view name) const
{
    const auto found = m_byName.find(name);
    return found != m_byName.end() ? found->second : nullptr;
}

void RouteList::AddRouteNode(std::string name, const RouteNode* parent, const std::string& zone)
{
    // Keep the first way to a place, which is a shortest one. This also ends the search when
    // places lead back to each other.
    if (Find(name))
        return;
    const RouteNode& node = m_nodes.emplace_back(RouteNode{std::move(name), parent, zone});
    m_byName.emplace(node.name, &node);
}

void RouteList::ExpandRouteNode(const std::string& chapter, RouteNode& node, unsigned flags,
                                const std::string& item)
{
    SetLocationVisited(chapter, node.name, true);
    const LocationActions place(chapter, node.name);
    const advActionParams params(place.GetScene());
    std::vector<advActionBase*> actions;
    place.GetActions(actions);

    std::vector<const advActionBase*> moves;
    for (advActionBase* action : actions) {
        const bool important = action->IsImportant(params);
        const bool move = action->IsMove();
        // Check the condition only if the result is needed, because conditions are slow.
        const bool canRun =
            (important || (move && (flags & ExecutableMovesOnly))) && action->CanExecute(params);
        const std::string& needs = action->GetItemName();
        // Counts the action even if it can't run yet, so a place can have pending actions and
        // nothing executable.
        if (important && !action->IsExecuted()) {
            ++node.pending;
            if ((flags & CountItem) && needs == item)
                ++node.needingItem;
        }
        if (important && canRun && (needs.empty() || advInventory::Instance().IsItemComplete(needs)))
            CountExecutable(node, *action);
        // Without ExecutableMovesOnly, the route also goes through moves that can't run now.
        if (move && (canRun || !(flags & ExecutableMovesOnly)))
            moves.push_back(action);
    }

    // This has no zone or item to pass on, so the counters are raised directly.
    if (place.GetScene() && place.GetScene()->HasActionDue()) {
        ++node.pending;
        ++node.executable;
    }

    // Add close-ups first, then other scenes. Don't add puzzles. If a puzzle opens as a close-up, count it as
    // something to do in this place.
    for (const advActionBase* move : moves) {
        if (move->IsZoom() && move->GetKind() == advActionBase::KIND_MINIGAME) {
            ++node.pending;
            CountExecutable(node, *move);
        } else if (move->GetKind() == advActionBase::KIND_CLOSE_UP && !(flags & NoCloseUps)) {
            AddRouteNode(move->GetTarget(), &node, move->GetZoneName());
        }
    }
    for (const advActionBase* move : moves) {
        if (move->GetKind() != advActionBase::KIND_PLAIN)
            continue;
        // Counted for the place the move starts from, even if NoTravel keeps the target out of the
        // route.
        if ((flags & CountOpenSearches) && GetHOStage(move->GetTarget(), chapter) > 0)
            CountExecutable(node, *move);
        if (!(flags & (NoCloseUps | NoTravel)))
            AddRouteNode(move->GetTarget(), &node, move->GetZoneName());
    }
}

// --- The shared route ---

const RouteList& BuildRoute(const std::string& chapter, const std::string& location)
{
    SharedRoute::Instance().BuildRouteTree(chapter, location, ExecutableMovesOnly);
    return SharedRoute::Instance();
}

void RefreshRoute(const std::string& chapter, const std::string& location)
{
    BuildRoute(chapter, location);
}

const RouteNode* FindRouteNode(std::string_view name)
{
    return SharedRoute::Instance().Find(name);
}

void FindNextAction(const std::string& chapter, const std::string& location, std::string& zone,
                    std::string& item, bool& isMove)
{
    const std::deque<RouteNode>& nodes = BuildRoute(chapter, location).GetNodes();
    // The first match is the nearest one, because the nodes are in order of distance. If there is
    // none, zone and item keep the caller's values.
    const auto nearest =
        std::ranges::find_if(nodes, [](const RouteNode& node) { return node.executable > 0; });
    isMove = nearest != nodes.begin();
    if (nearest == nodes.end())
        return;
    // Go back to the child of the start. For start, hall, desk with something to do at the desk,
    // this stops at the hall, and its zone is the way out of the start. If the start itself has
    // something to do, the loop doesn't run.
    const RouteNode* step = &*nearest;
    while (step->parent && step->parent->parent)
        step = step->parent;
    zone = step->zone;
    item = step->item;
}

// --- Other queries ---

int CountActionsNeedingItem(const std::string& chapter, const std::string& location, const std::string& item,
                            unsigned flags)
{
    // Use a separate route, so that the shared one and pointers into it stay intact.
    RouteList route;
    route.BuildRouteTree(chapter, location, flags | CountItem, item);
    int count = 0;
    for (const RouteNode& node : route.GetNodes())
        count += node.needingItem;
    return count;
}

void SetLocationVisited(const std::string& chapter, const std::string& location, bool visited)
{
    // Write only if the value changes. Routes are mostly built while an action locks the profile. All writes
    // then wait in a list, which every read has to search.
    const std::string key = location + "_visited";
    if (Profile::Instance().GetChapterInt(key, chapter) != int{visited})
        Profile::Instance().SetChapterInt(key, visited, chapter);
}

bool IsLocationVisited(const std::string& chapter, const std::string& location)
{
    // The key must match the one in SetLocationVisited.
    return Profile::Instance().GetChapterInt(location + "_visited", chapter) > 0;
}
