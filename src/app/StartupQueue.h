#pragma once

#include "core/Signal.h"
#include "core/Singleton.h"
#include "core/ref.h"

#include <deque>
#include <memory>

// One step of the start, queued by the start-up documents.
class LoadingAction
{
public:
    virtual ~LoadingAction() = default;
    // False: the queue asks again in the next frame.
    virtual bool IsReady() = 0;
    // False: the queue waits until a signal or a callback releases it.
    virtual bool Execute() = 0;
};

// Runs the steps of the start, at most one a frame, and tells the application when none is left.
class StartupQueue : public Singleton<StartupQueue>
{
public:
    StartupQueue();

    void Push(std::unique_ptr<LoadingAction> action);
    void Update();
    void Continue();
    void OnSignal(SignalArgument argument);
    // The application was told that nothing is left.
    bool IsFinished() const { return m_finished; }

    // The panel whose progress bar shows how documents are read and textures loaded; it may close at any
    // time.
    void SetLoadingPanel(ref_object* panel) { m_loadingPanel = panel; }
    ref_object* GetLoadingPanel() const { return m_loadingPanel.Get(); }

private:
    std::deque<std::unique_ptr<LoadingAction>> m_actions;
    bool m_continue = true;
    bool m_finished = false;
    SignalSlot m_logoSlot;
    ref<ref_object> m_loadingPanel;
};
