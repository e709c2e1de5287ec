/*
 * Keeps the literal as the text of its attribute. A decimal comma is reported, but the text is
 * stored all the same.
 */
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
        element.Report("value", "isn't a number: write a decimal point instead of the comma");
}

bool gsValueCommand::IsBoolean() const
{
    // Only these exact words count: "True" gives false.
    const std::string_view text = m_literal;
    return text == "true" || text == "false";
}
