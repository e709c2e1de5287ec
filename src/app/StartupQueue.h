#pragma once

#include "core/Signal.h"
#include "core/Singleton.h"
#include "core/ref.h"

#include <deque>
#include <memory>

// One step of the start-up, which an element of the start-up documents adds to the queue.
class LoadingAction
{
public:
    virtual ~LoadingAction() = default;
    // True if the step can run now. Otherwise, the queue asks again in the next frame.
    virtual bool IsReady() = 0;
    // Runs the step. If this returns false, the queue stops until Continue is called.
    virtual bool Execute() = 0;
};

// Runs the steps of the start-up, at most one in each frame. Notifies the application when all steps are
// done.
class StartupQueue : public Singleton<StartupQueue>
{
public:
    StartupQueue();

    void Push(std::unique_ptr<LoadingAction> action);
    void Update();
    void Continue();
    void OnSignal(SignalArgument argument);
    // True once the start-up is complete.
    bool IsFinished() const { return m_finished; }

    // The panel with the progress bar for reading documents and loading textures. It may close at any time.
    void SetLoadingPanel(ref_object* panel) { m_loadingPanel = panel; }
    ref_object* GetLoadingPanel() const { return m_loadingPanel.Get(); }

private:
    std::deque<std::unique_ptr<LoadingAction>> m_actions;
    bool m_continue = true;
    bool m_finished = false;
    SignalSlot m_logoSlot;
    ref<ref_object> m_loadingPanel;
};
