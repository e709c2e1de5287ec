// The script commands that don't depend on the game: comparisons, logical operators and waits.

#include "script/gsCommandFunction.h"
#include "script/gsScriptCommand.h"

namespace {
// --- Comparisons and logical operators ---

// Executes a result command and returns its value, or `valueWithoutCommand` if there is no command. In a
// logical expression, put this call first. Otherwise, the expression might skip the result command, which
// must always run.
bool Evaluate(gsBaseCommand* command, gsCommandParametr& context, bool valueWithoutCommand)
{
    if (!command)
        return valueWithoutCommand;
    command->Execute(context);
    return command->AsBool();
}

SCRIPT_COMMAND(gsEqual2, gsBooleanCommand, .arguments = 2)
{
    const bool asBooleans = Argument(0).IsBoolean() || Argument(1).IsBoolean();
    const bool equal = asBooleans ? Bool(0) == Bool(1) : Int(0) == Int(1);
    return StoreValue(Evaluate(GetResult(), context, false) || equal);
}

SCRIPT_COMMAND(gsOR, gsBooleanCommand, .arguments = 1)
{
    return StoreValue(Evaluate(GetResult(), context, false) || Bool(0));
}

SCRIPT_COMMAND(gsAND, gsBooleanCommand, .arguments = 1)
{
    return StoreValue(Evaluate(GetResult(), context, true) && Bool(0));
}

SCRIPT_COMMAND(gsNot, gsBooleanCommand, .arguments = 1)
{
    return StoreValue(!Bool(0));
}

// --- Waits ---

class gsCommand_gmWait : public gsScriptCommand
{
public:
    gsCommand_gmWait() : gsScriptCommand({.arguments = 0}) {}
    WaitKind GetWaitKind() const override { return WaitKind::Previous; }

private:
    bool Perform(gsCommandParametr& context) override
    {
        if (gsCommandFunction* function = context.GetFunction())
            function->Suspend();
        return true;
    }
};

class gsCommand_gmWaitAll final : public gsCommand_gmWait
{
public:
    WaitKind GetWaitKind() const override { return WaitKind::All; }
};

class gsCommand_gmWaitTime final : public gsScriptCommand
{
public:
    gsCommand_gmWaitTime() : gsScriptCommand({.arguments = 1}) {}
    WaitKind GetWaitKind() const override { return WaitKind::Time; }

private:
    bool Perform(gsCommandParametr& context) override
    {
        if (gsCommandFunction* function = context.GetFunction()) {
            function->WaitTime(Float(0));
            function->Suspend();
        }
        return true;
    }
};

const RegisterCommand<gsCommand_gmWait> waitRegistration("gmWait");
const RegisterCommand<gsCommand_gmWaitAll> waitAllRegistration("gmWaitAll");
const RegisterCommand<gsCommand_gmWaitTime> waitTimeRegistration("gmWaitTime");
} // namespace
