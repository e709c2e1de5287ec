/*
 * Searches breadth-first from the start slot, then walks back from the destination through the
 * path that first reached each slot.
 */
#include "minigames/tracks/HanoiSlot.h"

#include <map>
#include <queue>

std::vector<HanoiPath*> FindRoute(HanoiSlot* from, HanoiSlot* to)
{
    std::map<const HanoiSlot*, HanoiPath*> reachedBy{{from, nullptr}};
    for (std::queue<HanoiSlot*> open({from}); !open.empty(); open.pop()) {
        for (HanoiPath* path : open.front()->paths) {
            HanoiSlot* next = path->GetOtherEnd(open.front());
            if (!next->occupied && reachedBy.emplace(next, path).second)
                open.push(next);
        }
    }
    std::vector<HanoiPath*> route;
    // If `to` wasn't reached, reachedBy[slot] adds a null entry, and the route stays empty.
    for (const HanoiSlot* slot = to; reachedBy[slot]; slot = route.back()->GetOtherEnd(slot))
        route.push_back(reachedBy[slot]);
    return route;
}
