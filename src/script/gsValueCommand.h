/*
 * Holds a literal as text. Execute has nothing to do, because the value is read through GetString
 * and IsBoolean.
 */
#pragma once

#include "script/gsBaseCommand.h"

// A literal value in a script.
class gsValueCommand final : public gsBaseCommand
{
public:
    void Load(IElementLoad& element) override;
    bool Execute(gsCommandParametr&) override { return true; }

    const std::string& GetString() const override { return m_literal; }
    bool IsBoolean() const override;

private:
    std::string m_literal;
};
