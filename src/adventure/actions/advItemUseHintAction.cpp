#include "adventure/actions/advItemUseHintAction.h"

#include <utility>

advItemUseHintAction::advItemUseHintAction(const std::string& name, advActionBase& parent, HintText text)
    : advHintAction(name, parent.GetZoneName(), std::move(text)), m_parent(&parent)
{
    m_cursor = parent.GetCursor();
}

bool advItemUseHintAction::CanExecute(const ActionParams& params)
{
    return m_parent && m_parent->CanExecute(params);
}
