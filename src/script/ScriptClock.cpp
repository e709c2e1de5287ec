#include "script/ScriptClock.h"

#include "anim/Animator.h"

#include <algorithm>
#include <memory>
#include <utility>

namespace {
ScriptClock::Scheduler currentScheduler = nullptr;

// Guarantees that a call is made, even if the animator that should make it is cut short and drops its
// callbacks. The call is then made on the next update, not in the middle of other work.
class GuaranteedCall
{
public:
    explicit GuaranteedCall(ScriptClock::Call call) : m_call(std::move(call)) {}
    GuaranteedCall(const GuaranteedCall&) = delete;
    GuaranteedCall& operator=(const GuaranteedCall&) = delete;
    ~GuaranteedCall()
    {
        if (m_call)
            ScriptClock::After(0, std::move(m_call));
    }

    void Run() { std::exchange(m_call, nullptr)(); }

private:
    ScriptClock::Call m_call;
};

bool WillEnd(const Animator& animator)
{
    std::vector<IAnimation*> animations;
    animator.GetAnimations(animations);
    return std::ranges::any_of(animations, [](const IAnimation* each) { return each && !each->IsLoop(); });
}
} // namespace

namespace ScriptClock {
void SetScheduler(Scheduler scheduler)
{
    currentScheduler = scheduler;
}

void After(float seconds, Call call)
{
    if (currentScheduler)
        currentScheduler(seconds, std::move(call));
}

bool AfterAnimator(Animator* animator, Call call)
{
    if (!animator || !WillEnd(*animator))
        return false;
    animator->AddFunction([guaranteed = std::make_shared<GuaranteedCall>(std::move(call))](TransformNode*) {
        guaranteed->Run();
    });
    return true;
}
} // namespace ScriptClock
