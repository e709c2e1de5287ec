#pragma once

#include "scene/Model.h"

#include <vector>

class advAdventure;

// A thing that the player assembles from hidden pieces. The name of its node contains "_Parts". Each child of
// this node is a slot, and the first child of a slot is the piece that belongs there.
struct advPartsGroup {
    struct Slot {
        ref<Model> node;
        ref<Model> piece;
        // True once the piece has been found and has arrived in the slot.
        bool filled;
    };

    bool IsComplete() const;

    ref<Model> node;
    std::vector<Slot> slots;
};

// The search for pieces that are hidden in the scene. Together, the pieces of a group make a thing that the
// player can drag to where it is used.
class PartSearch
{
public:
    explicit PartSearch(advAdventure& scene) : m_scene(scene) {}

    // True if the node is a slot or a piece of a group. Such a node has no word on the list.
    static bool IsPiece(const TransformNode& node);

    void AddGroup(Model* node);
    // Makes the hidden pieces clickable. False if no piece is left to find.
    bool Start();
    std::vector<ref<Model>> GetPieces() const;
    int CountLeft() const;
    int CountAll() const;

    // OnPieceArrived updates the group after a piece has arrived in its slot, and OnGroupUsed after the
    // player has used the complete thing. Both functions ignore all other nodes.
    void OnPieceArrived(const Model* piece);
    void OnGroupUsed(const TransformNode* node);
    void Save() const;

private:
    void OfferWhenComplete(const advPartsGroup& group);

    advAdventure& m_scene;
    std::vector<advPartsGroup> m_groups;
};
