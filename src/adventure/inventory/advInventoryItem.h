#pragma once

#include "scene/Model.h"

#include <string>

// The picture of an item in the bar, in the hand or on its way: the model of the item's name, grey while
// parts are missing.
class advInventoryItem : public Model
{
public:
    // Of the picture, and of the marks and counters on it.
    static constexpr int SORT = 1000;
    static constexpr int SORT_ABOVE = 1002;

    advInventoryItem() = default;
    explicit advInventoryItem(std::string name) { SetName(std::move(name)); }

    // Builds the picture, once. An item of one part that is still to be found wears a question mark.
    virtual void SetPartState(int collected, int needed);
    int GetPartsCollected() const { return m_collected; }

    // Counted from the first item of the inventory, whatever the bar shows; -1 outside.
    int GetBarPosition() const { return m_barPosition; }
    void SetBarPosition(int position) { m_barPosition = position; }

    // While it is dragged it wears the model of its name with "_active".
    void ShowActive(bool active);

protected:
    ~advInventoryItem() override;

private:
    friend class advInventory;
    void TurnGrey(Sprite& sprite);

    int m_collected = 0;
    int m_barPosition = -1;
    ref<Model> m_active;

    // The item was given, and hasn't landed in its slot yet. Until then the picture with one part less stays
    // there.
    bool m_arriving = false;
    ref<advInventoryItem> m_previous;
    // The panel that presents it before it flies.
    ref<TransformNode> m_showPanel;
};
