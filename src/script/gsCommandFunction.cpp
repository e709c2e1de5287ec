/*
 * Runs a list of commands that can pause and continue later. A command adds waits and calls
 * Suspend, which ends the loop in RunCommands, and Run then keeps a context for later. When the
 * last wait ends, OnWaitEnded calls Run again, which continues at m_next. Each wait remembers the
 * value of m_run, so a wait from a cancelled or finished run does nothing.
 */
#include "script/gsCommandFunction.h"

#include "script/Action.h"

#include <utility>

// --- Building ---

void gsCommandFunction::SetName(const std::string& name)
{
    m_name = name;
    m_mayWait = name != "condition" && name != "logic";
}

void gsCommandFunction::AddCommand(std::unique_ptr<gsBaseCommand> command)
{
    if (command)
        m_commands.push_back(std::move(command));
}

// --- Running ---

bool gsCommandFunction::Run(gsCommandParametr& context)
{
    if (m_executing) {
        if (!std::exchange(m_circleLogged, true))
            Log("%s: the commands of this %s run it again: the nested run returns false", m_place.c_str(),
                m_name.c_str());
        return false;
    }
    const bool resumed = std::exchange(m_suspended, false);
    // Keep the context alive while the commands run: one of them may call Reset, which destroys
    // m_keptContext.
    std::unique_ptr<gsCommandParametr> kept = std::move(m_keptContext);
    const unsigned run = ++m_run;
    m_pendingWaits = 0;
    if (!resumed && m_mayWait)
        MarkAwaitedCommands();

    const bool result = RunCommands(context);
    // A command has called Reset. The state now belongs to no run of ours, so leave it alone.
    if (m_run != run)
        return false;
    if (m_suspended) {
        // After an earlier wait, `context` is usually the kept copy itself, so it is put back
        // instead of being cloned again.
        m_keptContext = kept ? std::move(kept) : context.Clone();
        return false;
    }

    // Reset first, because the listener may run the function again.
    Reset();
    kept.reset();
    if (resumed && m_listener)
        m_listener->Resume();
    return result;
}

void gsCommandFunction::MarkAwaitedCommands()
{
    using WaitKind = gsBaseCommand::WaitKind;
    bool waitFollows = false;
    bool waitForAllFollows = false;
    // Go backwards, so that each command knows what follows it. In A, B, gmWait, C, only B is
    // awaited. With gmWaitAll instead, A and B both are.
    for (auto command = m_commands.rbegin(); command != m_commands.rend(); ++command) {
        (*command)->SetContext(waitFollows || waitForAllFollows);
        const WaitKind kind = (*command)->GetWaitKind();
        waitFollows = kind == WaitKind::Previous;
        waitForAllFollows |= kind == WaitKind::All;
    }
}

bool gsCommandFunction::RunCommands(gsCommandParametr& context)
{
    const unsigned run = m_run;
    m_executing = true;
    context.SetFunction(m_mayWait ? this : nullptr);
    bool result = true;
    // m_next advances before the command runs, so a continued run starts after the wait. The run
    // number ends the loop after a Reset, which would otherwise start again at the first command.
    while (result && !m_suspended && m_run == run && m_next < m_commands.size())
        result = m_commands[m_next++]->Execute(context);
    context.SetFunction(nullptr);
    m_executing = false;
    return result;
}

void gsCommandFunction::Reset()
{
    ++m_run;
    m_next = 0;
    m_suspended = false;
    m_pendingWaits = 0;
    m_keptContext.reset();
}

// --- Waiting ---

void gsCommandFunction::WaitFor(Animator* animator)
{
    if (ScriptClock::AfterAnimator(animator, MakeWaitEnd()))
        ++m_pendingWaits;
}

void gsCommandFunction::WaitTime(float seconds)
{
    ++m_pendingWaits;
    ScriptClock::After(seconds, MakeWaitEnd());
}

void gsCommandFunction::Suspend()
{
    m_suspended = true;
    if (m_listener)
        m_listener->SetWaiting(true);
    // Without a pending wait, for example after an animator that only loops, nothing would
    // continue the function. A very short wait does.
    constexpr float moment = 0.01f;
    if (m_pendingWaits == 0)
        WaitTime(moment);
}

ScriptClock::Call gsCommandFunction::MakeWaitEnd()
{
    return [function = ref<gsCommandFunction>(this), run = m_run] {
        if (function && function->m_run == run)
            function->OnWaitEnded();
    };
}

void gsCommandFunction::OnWaitEnded()
{
    // With two waits, the first end lowers the count to 1 and returns. The second reaches 0 and
    // continues the run.
    if (--m_pendingWaits > 0 || !m_keptContext)
        return;
    if (m_keptContext->IsSceneAlive())
        Run(*m_keptContext);
    else
        Reset();
}
