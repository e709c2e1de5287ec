// Fuzzes scripts, and runs them without a scene. A script that waits must finish exactly once.
#include "UntrustedObject.h"

#include "core/App.h"
#include "script/Action.h"
#include "support/Scripts.h"

#include <cstdlib>
#include <deque>

namespace {
// Holds the calls that scripts schedule, until the loop below runs them.
std::deque<ScriptClock::Call> calls;

struct Listener : Action {
    Listener() : Action("listener") {}
    bool Do(const ActionParams&) override { return true; }
    void Resume() override { ++resumed; }

    int resumed = 0;
};

bool Prepare()
{
    App::SetGraphics(false);
    KeepLoaders({"ScriptFunction", "gsCmd", "gsVal", "gsResult"});
    // The delay is ignored, so a script that waits costs no real time.
    ScriptClock::SetScheduler([](float, ScriptClock::Call call) { calls.push_back(std::move(call)); });
    return true;
}
} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    [[maybe_unused]] static const bool prepared = Prepare();
    for (const auto& function : ReadScripts(std::string(reinterpret_cast<const char*>(data), size))) {
        Listener listener;
        function->SetListener(&listener);
        PlainContext context;
        function->Run(context);
        // A call may schedule more calls while it runs. Appending to a deque keeps references to
        // its elements valid, so the running call stays intact until pop_front removes it.
        for (; !calls.empty(); calls.pop_front())
            calls.front()();
        // If the listener was left waiting, it must have been resumed once. If the script finished
        // within Run, it must not have been resumed at all.
        if (function->IsSuspended() || listener.resumed != (listener.IsWaiting() ? 1 : 0))
            std::abort();
    }
    return 0;
}
