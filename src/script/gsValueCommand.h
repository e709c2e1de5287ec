#pragma once

#include "script/gsBaseCommand.h"

// A value that is written out in the script.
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
