#pragma once

#include "adventure/actions/HintText.h"
#include "adventure/actions/advActionBase.h"

#include <vector>

class TransformNode;

// An action that a scene creates in its code. The action calls virtual functions of the scene, such as
// IsActionAvailable and ExecuteAction, and passes its own name. After the visual part, the action waits for
// the effects that the scene has started with StartLockingEffect. Then it runs its logic part.
class advAction : public advActionBase
{
public:
    advAction(const std::string& name, const std::string& zoneName, bool once, bool important);
    // For an action that needs an item. Also adds a companion to the scene: the action "NAME_Hint", which
    // handles clicks without the item.
    advAction(const std::string& name, const std::string& zoneName, const std::string& itemName,
              advAdventure2& level, bool once, bool important, const HintText& withoutItem = {});
    // Like the constructor above, for an important action that runs only once.
    advAction(const std::string& name, const std::string& zoneName, const std::string& itemName,
              advAdventure2& level, const HintText& withoutItem);

    int GetImportanceOverride(const ActionParams& params) override;
    bool CanExecute(const ActionParams& params) override;
    // Runs the action. It is the scene's running action until its logic part begins or another action starts.
    bool Do(const ActionParams& params) override;
    void Stop() override;

    // --- Called by the scene for its running action ---

    // Delays the logic part until the panel's animation ends. Does nothing if the panel has no animation that
    // ends.
    void AwaitEffect(TransformNode* panel);
    // Registers a timer. A timer alone doesn't delay the logic part. But if the action is waiting for
    // effects, the end of the timer counts as if one of these effects had ended.
    void AwaitTimer(const std::string& name);
    void OnTimer(const std::string& name);

protected:
    bool RunVisual(const ActionParams& params) override;
    bool RunLogic(const ActionParams& params) override;

private:
    advAction(const std::string& name, const std::string& zoneName, const std::string& itemName, bool once,
              bool important, int cursor);

    void OnAwaitedEnd();
    void StopTracking();

    // The scene whose effects and timers the action tracks. Null if it tracks none.
    ref<advAdventure2> m_tracked;
    // Changes when the tracking stops, so that the end of an effect from an earlier run is ignored.
    unsigned m_run = 0;
    int m_pendingCount = 0;
    std::vector<std::string> m_awaitedTimers;
};
