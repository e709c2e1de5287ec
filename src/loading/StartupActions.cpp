// The elements of the start-up documents that queue a step of the start.

#include "core/Application.h"
#include "loading/FileMapperLoad.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "loading/StartupQueue.h"
#include "loading/file.h"

namespace {
// Queues an action that is made of its element.
template <class Action>
class ActionLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        // The element exists only during this call, so the constructor of the action must copy the
        // attributes that it needs. The action itself runs later, when its turn in the queue
        // comes.
        StartupQueue::Instance().Push(std::make_unique<Action>(element));
    }
};

// Steps that need the application; without one they are skipped.
class ApplicationAction : public LoadingAction
{
public:
    bool IsReady() override { return true; }
    bool Execute() final
    {
        Application* const application = Application::Current();
        // Without an application the step counts as done, so it can't hold up the queue.
        return !application || Execute(*application);
    }

protected:
    // True lets the queue go on with the next step. False makes it wait, so something must call
    // StartupQueue::Continue later, as the callback of LoadTexturesAction does.
    virtual bool Execute(Application& application) = 0;
};

// Only the exact text "true" counts: "1", "True" and an empty text give false.
bool IsSkipable(IElementLoad& element)
{
    return Attribute("skipable", element).GetText() == "true";
}

// The queue waits until the last logo has ended, unless there is none at all.
bool ShowLogos(Application& application)
{
    application.ShowNextLogo();
    return !application.HasLogos();
}

// The three logo steps differ only in what they add to the application. Each ends with ShowLogos,
// which decides whether the queue waits.
class LogoFolderAction final : public ApplicationAction
{
public:
    explicit LogoFolderAction(IElementLoad& element)
        : m_folder(Attribute("folder", element).GetText()), m_skipable(IsSkipable(element))
    {
    }
    bool Execute(Application& application) override
    {
        application.AddLogoFolder(m_folder, m_skipable);
        return ShowLogos(application);
    }

private:
    std::string m_folder;
    bool m_skipable;
};

class LogoPanelAction final : public ApplicationAction
{
public:
    explicit LogoPanelAction(IElementLoad& element)
        : m_panel(Attribute("name", element).GetText()), m_skipable(IsSkipable(element))
    {
    }
    bool Execute(Application& application) override
    {
        application.AddLogoPanel(m_panel, m_skipable, 1, 0);
        return ShowLogos(application);
    }

private:
    std::string m_panel;
    bool m_skipable;
};

class ShowLogoAction final : public ApplicationAction
{
public:
    explicit ShowLogoAction(IElementLoad& element)
        : m_file(Attribute("filename", element).GetText()), m_skipable(IsSkipable(element))
    {
    }
    bool Execute(Application& application) override
    {
        application.AddLogoImage(m_file, m_skipable);
        return ShowLogos(application);
    }

private:
    std::string m_file;
    bool m_skipable;
};

class NewPanelAction : public ApplicationAction
{
public:
    explicit NewPanelAction(IElementLoad& element) : m_panel(Attribute("name", element).GetText()) {}

    // Its description may still come from a loader thread.
    bool IsReady() override
    {
        const Application* const application = Application::Current();
        // With two loader threads and no description, the step waits. It is ready once the
        // description arrives or the thread count drops to 0. Without the check of the count, a
        // panel that no document describes would block the queue forever.
        return !application || application->GetLoaderThreadCount() <= 0 ||
               application->HasPanelDescription(m_panel);
    }
    bool Execute(Application& application) override
    {
        application.OpenPanel(m_panel);
        return true;
    }

protected:
    std::string m_panel;
};

// Inherits IsReady, so it waits for the description just like NewPanelAction.
class LoadingPanelAction final : public NewPanelAction
{
public:
    using NewPanelAction::NewPanelAction;
    bool Execute(Application& application) override
    {
        // LoadTexturesAction takes the panel from the queue, so this step must run first if the
        // textures are to use it.
        StartupQueue::Instance().SetLoadingPanel(application.OpenPanel(m_panel));
        return true;
    }
};

class LoadTexturesAction final : public ApplicationAction
{
public:
    explicit LoadTexturesAction(IElementLoad& element) : m_groups(Attribute("block", element).AsInt()) {}
    bool Execute(Application& application) override
    {
        application.PreloadTextures(m_groups, StartupQueue::Instance().GetLoadingPanel(),
                                    [] { StartupQueue::Instance().Continue(); });
        // The queue stands still until the callback calls Continue.
        return false;
    }

private:
    int m_groups;
};

class LoadFontsAction final : public ApplicationAction
{
public:
    // Takes the element only because ActionLoad constructs each action from one.
    explicit LoadFontsAction(IElementLoad&) {}
    bool Execute(Application& application) override
    {
        application.LoadFonts();
        return true;
    }
};

class SetParametersAction final : public ApplicationAction
{
public:
    explicit SetParametersAction(IElementLoad& element)
        : m_texts(Attribute("LocalisationTexts", element).GetText()),
          m_language(Attribute("Localization", element).GetText()),
          m_cache(Attribute("Mapping", element).GetText())
    {
    }
    bool Execute(Application& application) override
    {
        // True makes Open pass the table of contents to the owners of the chunks. Its result is
        // ignored, so the start goes on even if the cache can't be opened.
        if (!m_cache.empty())
            FileMapperLoad::Instance().Open(m_cache, true);
        // An empty attribute keeps the current language. This must come before the pack is
        // mounted, because the language forms the name of the pack: "en" leads to "en.dat".
        if (!m_language.empty())
            application.SetLanguage(m_language);
        file::MountAdditionalPack(application.GetLanguage() + ".dat");
        if (!m_texts.empty())
            application.LoadTexts(m_texts);
        return true;
    }

private:
    std::string m_texts;
    std::string m_language;
    std::string m_cache;
};

class XMLLoaderAction final : public ApplicationAction
{
public:
    explicit XMLLoaderAction(IElementLoad& element) : m_path(Attribute("filename", element).GetText()) {}
    bool Execute(Application& application) override
    {
        // The data is loaded when the queue reaches this step, not while the start-up document is
        // read, so that earlier steps can take effect first.
        application.LoadData(m_path);
        return true;
    }

private:
    std::string m_path;
};

// Each string is the name by which documents refer to the element, so it must not change without
// them.
const RegisterElement<ActionLoad<LogoFolderAction>> logoFolder("LogoFolder");
const RegisterElement<ActionLoad<LogoPanelAction>> logoPanel("LogoPanel");
const RegisterElement<ActionLoad<ShowLogoAction>> showLogo("ShowLogo");
const RegisterElement<ActionLoad<NewPanelAction>> newPanel("NewPanel");
const RegisterElement<ActionLoad<LoadTexturesAction>> loadTextures("LoadTextures");
const RegisterElement<ActionLoad<LoadFontsAction>> loadFonts("LoadFonts");
const RegisterElement<ActionLoad<LoadingPanelAction>> loadingPanel("LoadingPanel");
const RegisterElement<ActionLoad<SetParametersAction>> parametrs("Parametrs");
const RegisterElement<ActionLoad<XMLLoaderAction>> xmlLoad("XMLLoad");
} // namespace
