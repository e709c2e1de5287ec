#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <unordered_map>

// The next-action finder: walks a chapter along its ways, the nearest places first, and counts what is left
// to do in each. It reads actions, profile and inventory, and loads no panel or picture.

enum RouteFlags : unsigned {
    // The first place alone: no close-ups, and no travel either.
    NoCloseUps = 1,
    NoTravel = 2,
    // Locked ways are not taken.
    ExecutableMovesOnly = 4,
    CountItem = 8,
    // The way into a search that waits counts as something to do in the place that it leads from.
    CountOpenSearches = 16,
};

// A location or close-up that a search has reached. The counts are its own, without the places behind it.
struct RouteNode {
    std::string name;
    const RouteNode* parent = nullptr;
    // The parent's zone that leads here. In the root: zone and item of the first thing to do there.
    std::string zone = {};
    std::string item = {};
    // Important actions: not yet executed, possible now, and still in need of the item that is asked about.
    int pending = 0;
    int executable = 0;
    int needingItem = 0;
};

// The places of one search in the order in which they were reached, the root first.
class RouteList
{
public:
    RouteList() = default;
    RouteList(const RouteList&) = delete;
    RouteList& operator=(const RouteList&) = delete;

    // Forgets the last search. Every place that is reached is marked visited.
    void BuildRouteTree(const std::string& chapter, const std::string& root, unsigned flags,
                        const std::string& item = {});

    const std::deque<RouteNode>& GetNodes() const { return m_nodes; }
    const RouteNode* Find(std::string_view name) const;

private:
    void AddRouteNode(std::string name, const RouteNode* parent, const std::string& zone);
    void ExpandRouteNode(const std::string& chapter, RouteNode& node, unsigned flags,
                         const std::string& item);

    // Nodes stay where they are while it grows.
    std::deque<RouteNode> m_nodes;
    std::unordered_map<std::string_view, const RouteNode*> m_byName;
};

// --- The shared route: all that can be reached now. Its nodes last until it is built again ---

const RouteList& BuildRoute(const std::string& chapter, const std::string& location);
void RefreshRoute(const std::string& chapter, const std::string& location);
const RouteNode* FindRouteNode(std::string_view name);

// What to do next here, or with isMove the way towards the nearest place with something to do. When there is
// nothing anywhere, zone and item stay as they are and isMove is true.
void FindNextAction(const std::string& chapter, const std::string& location, std::string& zone,
                    std::string& item, bool& isMove);

// --- Other questions ---

// Along all ways, locked ones too, as far as the flags allow.
int CountActionsNeedingItem(const std::string& chapter, const std::string& location, const std::string& item,
                            unsigned flags);

void SetLocationVisited(const std::string& chapter, const std::string& location, bool visited);
bool IsLocationVisited(const std::string& chapter, const std::string& location);
