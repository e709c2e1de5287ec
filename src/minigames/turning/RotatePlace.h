#pragma once

class Model;

// A place of a turn-and-swap puzzle, and the item that stands on it.
class RotatePlace
{
public:
    explicit RotatePlace(Model* node) : m_node(node) {}

    Model* GetNode() const { return m_node; }
    // Null for an empty place. The item hangs on the place's node, at its origin.
    Model* GetItem() const { return m_item; }
    void SetItem(Model* item);

    // The place's name holds what follows "item_" in the item's.
    bool IsMeantFor(const Model* item) const;
    // For good.
    bool IsSolved() const;
    // The same, after it has become so when its own item stands upright on it.
    bool CheckPlaced();

private:
    Model* m_node;
    Model* m_item = nullptr;
};
