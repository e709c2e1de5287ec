#pragma once

#include "shell/story/krAdventure.h"

// A scene in which one action runs by itself, a moment after the last of several other actions. For example,
// the doll house lights up when both batteries are in.
class krFollowUpScene : public krAdventure
{
public:
    struct FollowUp {
        // `action` runs once all actions in `after` have run. If any of these actions doesn't exist, nothing
        // happens.
        std::vector<const char*> after;
        const char* action;
        const char* timer;
        float delay;
        float lockTime;
    };
    explicit krFollowUpScene(FollowUp followUp) : m_followUp(std::move(followUp)) {}

    // If the player left the scene before the follow-up action ran, starts this action now, unless it leads
    // to another place.
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    bool HasActionDue() const override;
    void OnActionEnd(advActionBase* action) override;
    void OnTimer(const std::string& name) override;

private:
    bool IsDue() const;
    void Start();

    FollowUp m_followUp;
};
