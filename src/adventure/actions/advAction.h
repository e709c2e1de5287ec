#pragma once

#include "adventure/actions/HintText.h"
#include "adventure/actions/advActionBase.h"

#include <vector>

class TransformNode;

// An action that a scene makes in its code. The scene says by the action's name whether it is available, what
// is seen and what happens; the action waits for the locking effects that the scene starts meanwhile.
class advAction : public advActionBase
{
public:
    advAction(const std::string& name, const std::string& zoneName, bool once, bool important);
    // The use of an item. Its companion "NAME_Hint" joins the scene at once.
    advAction(const std::string& name, const std::string& zoneName, const std::string& itemName,
              advAdventure2& level, bool once, bool important, const HintText& withoutItem = {});
    // The same, once and important.
    advAction(const std::string& name, const std::string& zoneName, const std::string& itemName,
              advAdventure2& level, const HintText& withoutItem);

    int GetImportanceOverride(const ActionParams& params) override;
    bool CanExecute(const ActionParams& params) override;
    // It is the scene's running action from here until its logic part begins.
    bool Do(const ActionParams& params) override;
    void Stop() override;

    // --- What the scene tells its running action ---

    // An effect that will never end is not waited for.
    void AwaitEffect(TransformNode* panel);
    // A timer makes nobody wait, but its end counts as the end of one effect.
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

    // The scene whose effects and timers count; null while none do.
    ref<advAdventure2> m_tracked;
    // Changes when they count no more, so that the end of an earlier run's effect is known for what it is.
    unsigned m_run = 0;
    int m_pendingCount = 0;
    std::vector<std::string> m_awaitedTimers;
};
