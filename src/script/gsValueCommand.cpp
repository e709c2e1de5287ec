#include "script/gsValueCommand.h"

#include "loading/IElementLoad.h"
#include "loading/ParseNumber.h"
#include "script/gsScriptManager.h"

namespace {
const RegisterCommand<gsValueCommand> literal("CmdVal");
} // namespace

void gsValueCommand::Load(IElementLoad& element)
{
    m_literal = Attribute("value", element).GetText();
    if (HasDecimalComma(m_literal))
        element.Report("value", "is no number: a fraction begins with a point");
}

bool gsValueCommand::IsBoolean() const
{
    const std::string_view text = m_literal;
    return text == "true" || text == "false";
}
