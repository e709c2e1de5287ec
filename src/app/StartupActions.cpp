// The elements of the start-up documents that don't take effect at once. Each of them adds a step to the
// StartupQueue.

#include "app/Application.h"
#include "app/StartupQueue.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "loading/cache/FileMapperLoad.h"
#include "loading/file.h"

#include <functional>
#include <utility>

namespace {
// The step that an element adds to the queue.
struct Step {
    // Runs the step. If this returns false, the queue stops until StartupQueue::Continue is called.
    std::function<bool(Application&)> run;
    // The panel that the step opens. The step waits for the panel's description, which a loader thread may
    // still be reading.
    std::string panel = {};
    // Whether the step waits until the loader threads have read all documents.
    bool needsDocuments = false;
};

class StepAction final : public LoadingAction
{
public:
    explicit StepAction(Step step) : m_step(std::move(step)) {}
    bool IsReady() override
    {
        const Application* const application = Application::Current();
        if (!application || application->GetLoaderThreadCount() <= 0)
            return true;
        return !m_step.needsDocuments &&
               (m_step.panel.empty() || application->HasPanelDescription(m_step.panel));
    }
    bool Execute() override
    {
        Application* const application = Application::Current();
        return !application || m_step.run(*application);
    }

private:
    Step m_step;
};

template <Step (*READ)(IElementLoad&)>
class StepLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        StartupQueue::Instance().Push(std::make_unique<StepAction>(READ(element)));
    }
};

std::string Text(const char* name, IElementLoad& element)
{
    return Attribute(name, element).GetText();
}

// --- Logos: the queue waits until all logos have been shown ---

bool ShowLogos(Application& application)
{
    application.ShowNextLogo();
    return !application.HasLogos();
}

Step LogoFolderAction(IElementLoad& element)
{
    return {[folder = Text("folder", element),
             skipable = Text("skipable", element) == "true"](Application& application) {
        application.AddLogoFolder(folder, skipable);
        return ShowLogos(application);
    }};
}

Step LogoPanelAction(IElementLoad& element)
{
    return {[panel = Text("name", element),
             skipable = Text("skipable", element) == "true"](Application& application) {
        application.AddLogoPanel(panel, skipable, 1, 0);
        return ShowLogos(application);
    }};
}

Step ShowLogoAction(IElementLoad& element)
{
    return {[file = Text("filename", element),
             skipable = Text("skipable", element) == "true"](Application& application) {
        application.AddLogoImage(file, skipable);
        return ShowLogos(application);
    }};
}

// --- Panels, textures, fonts ---

Step NewPanelAction(IElementLoad& element)
{
    const std::string panel = Text("name", element);
    return {[panel](Application& application) {
                application.OpenPanel(panel);
                return true;
            },
            panel};
}

Step LoadingPanelAction(IElementLoad& element)
{
    const std::string panel = Text("name", element);
    return {[panel](Application& application) {
                StartupQueue::Instance().SetLoadingPanel(application.OpenPanel(panel));
                return true;
            },
            panel};
}

Step LoadTexturesAction(IElementLoad& element)
{
    const int groups = Attribute("block", element).AsInt();
    return {.run =
                [groups](Application& application) {
                    StartupQueue& queue = StartupQueue::Instance();
                    application.PreloadTextures(groups, queue.GetLoadingPanel(),
                                                [&queue] { queue.Continue(); });
                    return false;
                },
            .needsDocuments = true};
}

Step LoadFontsAction(IElementLoad&)
{
    return {[](Application& application) {
        application.LoadFonts();
        return true;
    }};
}

// --- Language and documents ---

Step SetParametersAction(IElementLoad& element)
{
    return {[texts = Text("LocalisationTexts", element), language = Text("Localization", element),
             cache = Text("Mapping", element)](Application& application) {
        if (!cache.empty())
            FileMapperLoad::Instance().Open(cache, true);
        if (!language.empty())
            application.SetLanguage(language);
        file::MountAdditionalPack(application.GetLanguage() + ".dat");
        if (!texts.empty())
            application.LoadTexts(texts);
        return true;
    }};
}

Step XMLLoaderAction(IElementLoad& element)
{
    element.Require("filename");
    return {[path = Text("filename", element)](Application& application) {
        if (!path.empty())
            application.LoadData(path);
        return true;
    }};
}

const RegisterElement<StepLoad<LogoFolderAction>> logoFolder("LogoFolder");
const RegisterElement<StepLoad<LogoPanelAction>> logoPanel("LogoPanel");
const RegisterElement<StepLoad<ShowLogoAction>> showLogo("ShowLogo");
const RegisterElement<StepLoad<NewPanelAction>> newPanel("NewPanel");
const RegisterElement<StepLoad<LoadTexturesAction>> loadTextures("LoadTextures");
const RegisterElement<StepLoad<LoadFontsAction>> loadFonts("LoadFonts");
const RegisterElement<StepLoad<LoadingPanelAction>> loadingPanel("LoadingPanel");
const RegisterElement<StepLoad<SetParametersAction>> parametrs("Parametrs");
const RegisterElement<StepLoad<XMLLoaderAction>> xmlLoad("XMLLoad");
} // namespace
