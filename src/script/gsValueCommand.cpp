#include "script/gsValueCommand.h"

#include "loading/IElementLoad.h"
#include "script/gsScriptManager.h"

namespace {
const RegisterCommand<gsValueCommand> literal("CmdVal");
} // namespace

void gsValueCommand::Load(IElementLoad& element)
{
    element.ReportOthersThan({"value"});
    m_literal = Attribute("value", element).GetText();
}

bool gsValueCommand::IsBoolean() const
{
    const std::string_view text = m_literal;
    return text == "true" || text == "false";
}
