#pragma once

#include "game/GameLevel.h"

#include <array>
#include <vector>

class advActionBase;
class advAdventure2;

// What lies under an item that the player lets go of in a scene, and which of it answers.
class ItemDrop
{
public:
    // The item is alive.
    ItemDrop(advAdventure2& scene, const std::vector<DropZone>& targets, DragRecord& drag);
    // False when nothing there has an answer.
    bool Run();

private:
    struct Group {
        std::vector<DropZone> all;
        // Of these zones, the ones on which some item is used now, and the ones that lead away.
        std::vector<DropZone> uses;
        std::vector<DropZone> ways;
    };

    void Sort(const DropZone& target);
    bool Any(bool (ItemDrop::*step)(const Group&));

    // Uses the item on the first zone that takes it.
    bool Use(const Group& group);
    // Lets a zone say why it doesn't take the item, or lead to where the item may be used.
    bool Answer(const Group& group);

    // The zone will take the item once another step is done. A refusal would lie, and a neighbour's remark
    // mislead.
    bool SayTooEarly(const DropZone& target);
    // Whoever holds an item to a puzzle, or to what else is looked at more closely, wants to use it there.
    bool LookCloser(const DropZone& way);
    // The zone wants another item.
    bool Refuse(const DropZone& use);
    // What can only be looked at, or not be used yet, has its remark for whoever holds an item to it, too.
    bool Remark(const DropZone& target);
    // As a click with an empty hand.
    bool Activate(Model& zone);

    advAdventure2& m_scene;
    DragRecord& m_drag;
    const ref<Model> m_item;
    // What the item lies on, what it only touches, and what lies under the finger that holds it.
    std::array<Group, 3> m_groups;
};
