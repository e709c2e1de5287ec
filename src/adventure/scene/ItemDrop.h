#pragma once

#include "game/GameLevel.h"

#include <array>
#include <vector>

class advActionBase;
class advAdventure2;

// Handles an item that the player drops in a scene. Chooses which of the zones under the item responds.
class ItemDrop
{
public:
    // `drag.item` must not be null.
    ItemDrop(advAdventure2& scene, const std::vector<DropZone>& targets, DragRecord& drag);
    // False if no zone responds.
    bool Run();

private:
    struct Group {
        std::vector<DropZone> all;
        // Two parts of `all`: the zones where the player can use some item now, and the exits that they can
        // take now.
        std::vector<DropZone> uses;
        std::vector<DropZone> exits;
    };

    void Sort(const DropZone& target);
    bool Any(bool (ItemDrop::*step)(const Group&));

    // Uses the item on the first zone that accepts it.
    bool Use(const Group& group);
    // Lets a zone respond in another way: with a remark, or by opening the place where the item may be used.
    bool Answer(const Group& group);

    // If the zone needs the item, but can't accept it yet, shows the zone's remark. To refuse the item, or to
    // show the remark of another zone, would mislead the player.
    bool ShowTooEarlyRemark(const DropZone& target);
    // Opens the puzzle or close-up that the exit leads to: the player probably wants to use the item there.
    bool OpenPuzzleOrCloseUp(const DropZone& exit);
    // Tells the player that the zone needs another item.
    bool Refuse(const DropZone& use);
    // Shows the zone's remark, as a click without an item would, and puts the item back. This is for zones
    // that the player can only look at, or can't use yet.
    bool Remark(const DropZone& target);
    // Activates the zone like a click without an item.
    bool Activate(Model& zone);

    advAdventure2& m_scene;
    DragRecord& m_drag;
    const ref<Model> m_item;
    // Three groups of zones, in the order in which they are tried: zones under the point at which the item is
    // held, other zones that the item touches, and all others, such as a zone that only lies under the
    // finger.
    std::array<Group, 3> m_groups;
};
