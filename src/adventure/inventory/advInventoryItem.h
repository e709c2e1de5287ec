#pragma once

#include "scene/Model.h"

#include <string>

// Shows an item in the bar, in flight or in the player's hand. Uses the model with the item's name, and shows
// it in grey while parts are missing.
class advInventoryItem : public Model
{
public:
    // The sort values (see TransformNode::SetSort) of the item, and of the question mark or counter above it.
    static constexpr int SORT = 1000;
    static constexpr int SORT_ABOVE = 1002;

    advInventoryItem() = default;
    explicit advInventoryItem(std::string name) { SetName(std::move(name)); }

    // Sets up the model. Call this only once. If the item has only one part, and the player doesn't have it
    // yet, the model shows a question mark.
    virtual void SetPartState(int collected, int needed);
    int GetPartsCollected() const { return m_collected; }

    // The item's index in the inventory, which doesn't change when the bar scrolls. -1 until the inventory
    // has set it.
    int GetBarPosition() const { return m_barPosition; }
    void SetBarPosition(int position) { m_barPosition = position; }

    // Shows or hides the model NAME_active, which lies on the item while the player holds it.
    void ShowActive(bool active);

protected:
    ~advInventoryItem() override;

private:
    friend class advInventory;
    void TurnGrey(Sprite& sprite);

    int m_collected = 0;
    int m_barPosition = -1;
    ref<Model> m_active;

    // True while a new part is on its way to the item's slot. During this time, the slot still shows
    // m_previous, the item's old model with one part less. m_previous is null if there was no old model.
    bool m_arriving = false;
    ref<advInventoryItem> m_previous;
    // The panel that presents the item before its flight.
    ref<TransformNode> m_showPanel;
};
