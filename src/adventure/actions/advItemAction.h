#pragma once

#include "adventure/actions/advActionBase.h"

// Picks up the item that lies in the scene as the node "item_NAME" or "lockeditem_NAME"; it is called NAME.
class advItemAction final : public advActionBase
{
public:
    explicit advItemAction(const std::string& nodeName);

    int GetImportanceOverride(const ActionParams&) override { return IMPORTANCE_OWN; }
    // A locked item only while the global value NAME is above 0.
    bool CanExecute(const ActionParams& params) override;
    // Also when a script has given the item.
    bool IsExecuted() const override;

private:
    bool RunVisual(const ActionParams&) override { return true; }
    bool RunLogic(const ActionParams& params) override;

    bool m_locked;
};
