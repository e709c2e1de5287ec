#pragma once

#include "adventure/actions/advActionBase.h"

// Picks up an item that lies in the scene. The item's node is called "item_NAME" or "lockeditem_NAME", and
// the action is called NAME.
class advItemAction final : public advActionBase
{
public:
    explicit advItemAction(const std::string& nodeName);

    int GetImportanceOverride(const ActionParams&) override { return IMPORTANCE_OWN; }
    // A locked item can be picked up only while the profile's global value NAME is above 0.
    bool CanExecute(const ActionParams& params) override;
    // Also true if other code, such as a script, has picked up the item.
    bool IsExecuted() const override;

private:
    bool RunVisual(const ActionParams&) override { return true; }
    bool RunLogic(const ActionParams& params) override;

    bool m_locked;
};
