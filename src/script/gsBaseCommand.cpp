/*
 * Supplies default conversions that all start from GetString, so a class that overrides only
 * GetString gets its other values from the same text.
 */
#include "script/gsBaseCommand.h"

#include "core/StringUtils.h"
#include "loading/ParseNumber.h"

const std::string& gsBaseCommand::GetString() const
{
    static const std::string none;
    return none;
}

int gsBaseCommand::AsInt(bool allowWords) const
{
    const std::string_view text = GetString();
    if (allowWords && (text == "true" || text == "false"))
        return text == "true" ? 1 : 0;
    return ParseInt(text.data());
}

bool gsBaseCommand::AsBool() const
{
    // Only the exact text "true" counts: "1" is false here, although AsInt reads it as 1.
    return std::string_view(GetString()) == "true";
}

float gsBaseCommand::AsFloat() const
{
    float value = 0;
    ParseNumber(GetString().c_str(), value);
    return value;
}

std::string gsBaseCommand::Describe() const
{
    return '"' + GetString() + '"';
}
