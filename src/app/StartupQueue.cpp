#include "app/StartupQueue.h"

#include "app/Application.h"

#include <utility>

StartupQueue::StartupQueue()
{
    m_logoSlot.Connect(SIGNAL_LOGO_STEP, this, &StartupQueue::OnSignal);
}

void StartupQueue::Push(std::unique_ptr<LoadingAction> action)
{
    m_actions.push_back(std::move(action));
    m_finished = false;
}

void StartupQueue::Update()
{
    if (!m_continue)
        return;
    Application* const application = Application::Current();
    if (application && application->GetLoaderThreadCount() > 0)
        application->ShowLoadProgress(m_loadingPanel.Get());
    if (m_actions.empty()) {
        // Wait until all documents are read, because any of them may contain the first panel. Also wait for
        // textures that are being preloaded.
        if (application && (application->GetLoaderThreadCount() > 0 || application->IsPreloadingTextures()))
            return;
        m_continue = false;
        m_finished = true;
        if (application)
            application->OnLoadingFinished();
        return;
    }
    if (!m_actions.front()->IsReady())
        return;

    // Execute may call Continue, and then return false. So clear the flag before the call, and not after it.
    const std::unique_ptr<LoadingAction> action = std::move(m_actions.front());
    m_actions.pop_front();
    m_continue = false;
    if (action->Execute())
        m_continue = true;
}

void StartupQueue::Continue()
{
    m_continue = true;
}

void StartupQueue::OnSignal(SignalArgument logosFinished)
{
    if (logosFinished.AsInt() != 0)
        Continue();
}
