#include "levels/krFollowUpScene.h"

#include <algorithm>

void krFollowUpScene::Init(const std::string& level, const std::string& chapter,
                           const std::string& previousLevel, const std::string& previousChapter)
{
    krAdventure::Init(level, chapter, previousLevel, previousChapter);
    if (HasActionDue())
        Start();
}

bool krFollowUpScene::HasActionDue() const
{
    // If the action leads to another place, don't run it on arrival: it would take the player out of the
    // scene that they have just entered.
    return IsDue() && !FindAction(m_followUp.action)->IsMove();
}

void krFollowUpScene::OnActionEnd(advActionBase* action)
{
    if (action && action->GetName() != m_followUp.action && IsDue())
        Start();
    else
        krAdventure::OnActionEnd(action);
}

bool krFollowUpScene::IsDue() const
{
    const auto isDone = [this](const char* name) { return IsActionExecuted(name); };
    const advActionBase* followUp = FindAction(m_followUp.action);
    return followUp && (followUp->IsMove() || !followUp->IsExecuted()) &&
           std::ranges::all_of(m_followUp.after, isDone);
}

void krFollowUpScene::Start()
{
    SetTimer(m_followUp.timer, m_followUp.delay);
    LockInput(m_followUp.lockTime);
}

void krFollowUpScene::OnTimer(const std::string& name)
{
    if (name != m_followUp.timer)
        return;
    ProfileLock lock;
    lock.Acquire();
    RunActionByName(m_followUp.action, advActionParams(this));
}
