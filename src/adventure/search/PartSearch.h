#pragma once

#include "scene/Model.h"

#include <vector>

class advAdventure;

// A node "..._Parts": each of its children is a slot, whose first child is the piece that belongs there.
struct advPartsGroup {
    struct Slot {
        ref<Model> node;
        ref<Model> piece;
        // Its piece was found and has arrived.
        bool filled;
    };

    bool IsComplete() const;

    ref<Model> node;
    std::vector<Slot> slots;
};

// The things that are put together from pieces found in the scene, and can then be dragged to their use.
class PartSearch
{
public:
    explicit PartSearch(advAdventure& scene) : m_scene(scene) {}

    // The node lies in such a group: it has no word on a list.
    static bool IsPiece(const TransformNode& node);

    void AddGroup(Model* node);
    // False when no piece is left to find.
    bool Start();
    std::vector<ref<Model>> GetPieces() const;
    int CountLeft() const;
    int CountAll() const;

    // Each does nothing for another node.
    void OnPieceArrived(const Model* piece);
    void OnGroupUsed(const TransformNode* node);
    void Save() const;

private:
    void OfferWhenComplete(const advPartsGroup& group);

    advAdventure& m_scene;
    std::vector<advPartsGroup> m_groups;
};
