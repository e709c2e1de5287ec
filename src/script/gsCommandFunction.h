#pragma once

#include "core/ref.h"
#include "script/ScriptClock.h"
#include "script/gsBaseCommand.h"
#include "script/gsCommandParametr.h"

#include <memory>
#include <string>
#include <vector>

class Action;

// A named row of commands. They run in their order until one is false; a wait suspends the function, which
// goes on by itself when the wait is over.
class gsCommandFunction final : public IData, public ref_object
{
public:
    // --- Building ---

    // The place is that of its element, for the log.
    explicit gsCommandFunction(std::string place = {}) : m_place(std::move(place)) {}
    void SetName(const std::string& name);
    const std::string& GetType() const { return m_name; }
    const std::string& GetPlace() const { return m_place; }
    // A "condition" is a mere question, and after its "logic" an action is over: neither can wait.
    bool MayWait() const { return m_mayWait; }
    void AddCommand(std::unique_ptr<gsBaseCommand> command);
    bool IsEmpty() const { return m_commands.empty(); }
    // The owner: it is set waiting by each wait, and resumed when a run that has waited is over.
    void SetListener(Action* listener) { m_listener = listener; }

    // --- Running ---

    // True when all commands were true; false also when it has been suspended.
    bool Run(gsCommandParametr& context);
    bool IsSuspended() const { return m_suspended; }
    // Gives up the run: its waits end without effect, and the next run starts with the first command.
    void Reset();

    // --- For its commands ---

    // One more thing to wait for at the next Suspend.
    void WaitFor(Animator* animator);
    void WaitTime(float seconds);
    void Suspend();

private:
    void MarkAwaitedCommands();
    bool RunCommands(gsCommandParametr& context);
    ScriptClock::Call MakeWaitEnd();
    void OnWaitEnded();

    std::string m_name;
    std::string m_place;
    bool m_mayWait = true;
    std::vector<std::unique_ptr<gsBaseCommand>> m_commands;
    Action* m_listener = nullptr;

    // Changes whenever a run goes on or ends, so that the end of an earlier wait is known for what it is.
    unsigned m_run = 0;
    std::size_t m_next = 0;
    bool m_executing = false;
    bool m_suspended = false;
    int m_pendingWaits = 0;
    std::unique_ptr<gsCommandParametr> m_keptContext;
    bool m_circleLogged = false;
};
