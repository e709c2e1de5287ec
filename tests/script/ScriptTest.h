#pragma once

#include "script/gsScriptCommand.h"
#include "support/LevelTest.h"
#include "support/Scripts.h"

#include <algorithm>

// Runs scripts without a scene. The script command note(WORD) adds WORD to `notes`. So a test can see which
// commands have run, and in which order.
class ScriptTest : public LevelTest
{
public:
    inline static std::string notes;
    inline static const ResetAfterServices reset{[] { notes.clear(); }};

protected:
    static bool Run(gsCommandFunction& function)
    {
        PlainContext context;
        return function.Run(context);
    }
    static bool Run(std::string_view shorthand) { return Run(*ReadScript("condition", shorthand)); }

    long CountLogged(const std::string& part) const
    {
        return std::ranges::count_if(GetLog(),
                                     [&](const std::string& line) { return line.find(part) != line.npos; });
    }
};
