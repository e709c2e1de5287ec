#include "app/Application.h"

#include "app/NoLogo.h"
#include "audio/MusicManager.h"
#include "core/Log.h"
#include "loading/formats/XMLDocumentLoad.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "scene/TransformNode.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlProgress.h"

namespace {
// The part of the progress bar that shows the reading of documents. Loading textures fills the rest.
constexpr float DOCUMENTS_SHARE = 0.5f;

// Returns a function that shows the progress of a preload in the part of the bar after `done`. The returned
// function does nothing if the panel has closed.
std::function<void(float)> ShowProgress(PanelControlProgress* control, float done = 0)
{
    if (!control)
        return nullptr;
    return [control = ref<PanelControlProgress>(control), done](float progress) {
        if (control)
            control->SetProgress(done + (1 - done) * progress);
    };
}
} // namespace

bool Application::LoadStartupDocument(const std::string& path, bool logosFirst)
{
    if (logosFirst && !XMLDocumentLoad("Logo").Load(path, 0)) {
        SetError(FormatString("can't load:%s", path.c_str()));
        return false;
    }
    if (!logosFirst || m_logos.empty()) {
        Stage::Instance().HideCursor();
        NoLogo withoutLogos;
        if (!LoadDataInto(path, &withoutLogos))
            return false;
    }
    m_logoDocument = path;
    ShowNextLogo();
    return true;
}

bool Application::HasPanelDescription(const std::string& name) const
{
    return PanelManager::Instance().FindDescription(name.c_str()) != nullptr;
}

ref_object* Application::OpenPanel(const std::string& name)
{
    return PanelManager::Instance().NewPanel(name);
}

void Application::ShowLoadingScreen(const std::string& name, int groups, float offset, bool preload)
{
    Gfx& gfx = Gfx::Instance();
    if (!Gfx::GetWindowHandle()) {
        Log("Can't show the loading screen %s: there is no window yet", name.c_str());
        return;
    }
    if (PaneObject* open = Stage::Instance().GetRoot()->FindChildByPath<PaneObject>(name))
        open->Release();
    PaneObject* const panel = PanelManager::Instance().NewPanel(name);

    PanelControlProgress* const control = groups ? FindProgressControl(panel) : nullptr;
    if (control)
        control->SetProgress(offset);
    if (preload) {
        gfx.SetPreloadCallbacks(ShowProgress(control), [this] { OnLoadingFinished(); });
        gfx.PreloadTextures(static_cast<std::uint32_t>(groups));
    } else if (groups) {
        gfx.SetPreloadProgress(ShowProgress(control));
        // Show the panel now, before the next documents are read.
        gfx.Render();
    }
}

void Application::ShowLoadProgress(ref_object* panel)
{
    if (PanelControlProgress* control = FindProgressControl(dynamic_cast<PaneObject*>(panel)))
        control->SetProgress(GetLoadProgress() * DOCUMENTS_SHARE);
}

void Application::ShowDocumentRead(ref_object* panel, int documentsLeft)
{
    if (PanelControlProgress* control = FindProgressControl(dynamic_cast<PaneObject*>(panel))) {
        const float filled = control->GetProgress();
        control->SetProgress(filled + (DOCUMENTS_SHARE - filled) / static_cast<float>(documentsLeft + 1));
    }
}

void Application::PreloadTextures(int groups, ref_object* panel, std::function<void()> onFinished)
{
    Gfx& gfx = Gfx::Instance();
    PanelControlProgress* const control = FindProgressControl(dynamic_cast<PaneObject*>(panel));
    const float filled = control ? control->GetProgress() : 0;
    gfx.SetPreloadCallbacks(ShowProgress(control, filled > DOCUMENTS_SHARE ? 0 : filled),
                            std::move(onFinished));
    gfx.PreloadTextures(static_cast<std::uint32_t>(groups));
}

bool Application::IsPreloadingTextures() const
{
    return Gfx::IsAlive() && Gfx::Instance().IsPreloading();
}

void Application::LoadTexts(const std::string& path)
{
    PanelManager::Instance().LoadTexts(path);
}

void Application::SetMusicFadeTime(float seconds)
{
    MusicManager::Instance().SetFadeTime(seconds);
}
