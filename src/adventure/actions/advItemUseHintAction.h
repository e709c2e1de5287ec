#pragma once

#include "adventure/actions/advHintAction.h"

// The companion of an action that needs an item. While that action can run, the companion gives the zone the
// same cursor. If the player clicks the zone without the item, the companion shows its remark.
class advItemUseHintAction final : public advHintAction
{
public:
    advItemUseHintAction(const std::string& name, advActionBase& parent, HintText text = {});

    advActionBase* GetParent() const { return m_parent.Get(); }
    bool CanExecute(const ActionParams& params) override;

private:
    ref<advActionBase> m_parent;
};
