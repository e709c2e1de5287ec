#pragma once

#include "core/ref.h"
#include "script/ScriptClock.h"
#include "script/gsBaseCommand.h"
#include "script/gsCommandParametr.h"

#include <memory>
#include <string>
#include <vector>

class Action;

// A named list of commands, which run in order until one returns false. A wait suspends the function. When
// the wait is over, the function continues by itself, unless its scene has closed.
class gsCommandFunction final : public IData, public ref_object
{
public:
    // --- Building ---

    // `place` is the position of the function's element in its document, for the log.
    explicit gsCommandFunction(std::string place = {}) : m_place(std::move(place)) {}
    void SetName(const std::string& name);
    const std::string& GetType() const { return m_name; }
    const std::string& GetPlace() const { return m_place; }
    // True if the function can contain waits. The functions "condition" and "logic" can't: a condition must
    // return its result at once, and an action ends as soon as its logic has run.
    bool MayWait() const { return m_mayWait; }
    void AddCommand(std::unique_ptr<gsBaseCommand> command);
    bool IsEmpty() const { return m_commands.empty(); }
    // Sets the action that owns the function. Each wait marks the action as waiting. At the end of a run with
    // waits, the action's Resume is called.
    void SetListener(Action* listener) { m_listener = listener; }

    // --- Running ---

    // Runs the commands, or continues them after a wait. True if all commands have run and returned true.
    // False in all other cases, for example if the function was suspended.
    bool Run(gsCommandParametr& context);
    bool IsSuspended() const { return m_suspended; }
    // Cancels the run. Its waits then have no effect, and the next run starts with the first command.
    void Reset();

    // --- Called by the commands ---

    // WaitTime adds a wait. WaitFor also adds one, unless the animator is null or never ends. Suspend then
    // stops the run until all added waits are over.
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

    // Identifies the current run. The number changes whenever a run starts, continues or ends, so that the
    // end of an older wait can be ignored.
    unsigned m_run = 0;
    std::size_t m_next = 0;
    bool m_executing = false;
    bool m_suspended = false;
    int m_pendingWaits = 0;
    std::unique_ptr<gsCommandParametr> m_keptContext;
    bool m_circleLogged = false;
};
