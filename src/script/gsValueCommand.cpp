#include "script/gsValueCommand.h"

#include "loading/IElementLoad.h"
#include "script/gsScriptManager.h"

namespace {
const RegisterCommand<gsValueCommand> literal("CmdVal");
} // namespace

void gsValueCommand::Load(IElementLoad& element)
{
    m_literal = Attribute("value", element).GetText();
    const std::size_t comma = m_literal.find(',');
    if (comma != m_literal.npos && m_literal.find_first_not_of("+-0123456789,") == m_literal.npos)
        element.Report("value", "is no number: its fraction begins with a point");
}

bool gsValueCommand::IsBoolean() const
{
    const std::string_view text = m_literal;
    return text == "true" || text == "false";
}
