#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <unordered_map>

// Finds the next action for the player. A route starts at a place and follows the exits through the chapter,
// to the nearest places first. For each place, it counts what is left to do. Building a route loads no panels
// or textures.

enum RouteFlags : unsigned {
    // How far the route goes. With NoCloseUps, it contains only the place where it starts. With NoTravel, it
    // also contains the close-ups in this place.
    NoCloseUps = 1,
    NoTravel = 2,
    // Follows only the exits that the player can use now.
    ExecutableMovesOnly = 4,
    CountItem = 8,
    // Counts an open search as something to do in the place from which the player enters it.
    CountOpenSearches = 16,
};

// A scene or close-up on the route. The counts only cover this place, not the places to which it leads.
struct RouteNode {
    std::string name;
    const RouteNode* parent = nullptr;
    // The parent's zone that leads to this place. The root, where the route starts, has no parent: its `zone`
    // and `item` are those of the first action that the player can do there.
    std::string zone = {};
    std::string item = {};
    // What is left to do in this place, without optional actions. `pending` counts what hasn't been done yet,
    // and `executable` what is possible now. `needingItem` counts the actions that still need the item passed
    // to BuildRouteTree.
    int pending = 0;
    int executable = 0;
    int needingItem = 0;
};

// A route: the places that can be reached from the root, which is the first place in the list. Nearer places
// come first.
class RouteList
{
public:
    RouteList() = default;
    RouteList(const RouteList&) = delete;
    RouteList& operator=(const RouteList&) = delete;

    // Builds the route that starts at `root`, and discards the previous one. Marks every place on the new
    // route as visited in the profile.
    void BuildRouteTree(const std::string& chapter, const std::string& root, unsigned flags,
                        const std::string& item = {});

    const std::deque<RouteNode>& GetNodes() const { return m_nodes; }
    const RouteNode* Find(std::string_view name) const;

private:
    void AddRouteNode(std::string name, const RouteNode* parent, const std::string& zone);
    void ExpandRouteNode(const std::string& chapter, RouteNode& node, unsigned flags,
                         const std::string& item);

    // A deque, so that the pointers to its nodes stay valid while it grows.
    std::deque<RouteNode> m_nodes;
    std::unordered_map<std::string_view, const RouteNode*> m_byName;
};

// --- The shared route: the places within reach. Its nodes are valid until it is built again ---

const RouteList& BuildRoute(const std::string& chapter, const std::string& location);
void RefreshRoute(const std::string& chapter, const std::string& location);
const RouteNode* FindRouteNode(std::string_view name);

// Finds the nearest thing to do. If it is in the given place, sets `zone` and `item` to those of the action,
// and `isMove` to false. If it is in another place, sets `zone` to the first exit on the way there, clears
// `item`, and sets `isMove` to true. If there is nothing to do anywhere, sets `isMove` to true and leaves
// `zone` and `item` unchanged.
void FindNextAction(const std::string& chapter, const std::string& location, std::string& zone,
                    std::string& item, bool& isMove);

// --- Other queries ---

// Counts the important actions that still need the item. Also follows exits that are still locked, unless
// `flags` contains ExecutableMovesOnly.
int CountActionsNeedingItem(const std::string& chapter, const std::string& location, const std::string& item,
                            unsigned flags);

void SetLocationVisited(const std::string& chapter, const std::string& location, bool visited);
bool IsLocationVisited(const std::string& chapter, const std::string& location);
