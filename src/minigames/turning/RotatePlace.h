#pragma once

class Model;

// A place in a puzzle of the class mgRotateItems, and the item that stands on it.
class RotatePlace
{
public:
    explicit RotatePlace(Model* node) : m_node(node) {}

    Model* GetNode() const { return m_node; }
    // GetItem returns null if the place is empty. SetItem moves the item to the origin of the place's node.
    Model* GetItem() const { return m_item; }
    void SetItem(Model* item);

    // True if the place's name contains the part of the item's name after "item_".
    bool IsMeantFor(const Model* item) const;
    // Once true, this never becomes false again.
    bool IsSolved() const;
    // If the right item stands upright on the place, marks the place as solved. Returns IsSolved.
    bool CheckPlaced();

private:
    Model* m_node;
    Model* m_item = nullptr;
};
