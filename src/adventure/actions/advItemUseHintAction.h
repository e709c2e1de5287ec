#pragma once

#include "adventure/actions/advHintAction.h"

// The companion of an action that needs an item. While that action can run, its cursor is shown over the zone
// even if the player holds no item. If the player then clicks the zone, the companion can show a remark.
class advItemUseHintAction final : public advHintAction
{
public:
    advItemUseHintAction(const std::string& name, advActionBase& parent, HintText text = {});

    advActionBase* GetParent() const { return m_parent.Get(); }
    bool CanExecute(const ActionParams& params) override;

private:
    ref<advActionBase> m_parent;
};
