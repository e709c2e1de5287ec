#pragma once

#include "adventure/actions/advHintAction.h"

// The companion of an action that needs an item: while that one could run, it gives the zone the same cursor,
// and answers a click without the item with its remark.
class advItemUseHintAction final : public advHintAction
{
public:
    advItemUseHintAction(const std::string& name, advActionBase& parent, HintText text = {});

    advActionBase* GetParent() const { return m_parent.Get(); }
    bool CanExecute(const ActionParams& params) override;

private:
    ref<advActionBase> m_parent;
};
