// The elements of the start-up documents that take effect as soon as they are read.

#include "app/Application.h"
#include "app/NoLogo.h"
#include "core/Log.h"
#include "core/StringUtils.h"
#include "loading/AnimationNameData.h"
#include "loading/IDocumentLoad.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"

namespace {
// Loads an element by calling the function SET.
template <void (*SET)(Application&, IElementLoad&)>
class SettingLoad : public ILoadable
{
public:
    // SET is a template argument, so each function below gives a class type of its own, which
    // RegisterElement can take without an object. While there is no current Application, the
    // element is skipped without a message.
    void Load(ILoadable*, IElementLoad& element) override
    {
        if (Application* application = Application::Current())
            SET(*application, element);
    }
};

// A language that is already set survives this element, but the fade time and the online flag are
// overwritten each time one is read.
void InitialisationLoad(Application& application, IElementLoad& element)
{
    const char* const language = Attribute("local", element).AsString();
    // The attribute counts only while the language is still empty. If it is also missing, the
    // language becomes "EN".
    if (application.GetLanguage().empty())
        application.SetLanguage(language ? language : "EN");
    const float fadeTime = Attribute("fader", element).AsFloat();
    // Zero and negative values both become 3 seconds, so a document can shorten the fade, for
    // example to 0.5, but can't set it to 0.
    application.SetMusicFadeTime(fadeTime > 0 ? fadeTime : 3.0f);
    application.SetOnline(Attribute("online", element).AsBool());
}

void LogoLoad(Application& application, IElementLoad& element)
{
    // Check this before loading anything, so that a suppressed logo doesn't load its files either.
    // The cast also gives null for a document without a parent, which therefore keeps its logos.
    if (dynamic_cast<NoLogo*>(element.GetDocument().GetParent())) {
        element.LeaveOut();
        return;
    }
    Application::Logo logo;
    if (const char* const panel = Attribute("panel", element).AsString()) {
        // The files are loaded in the order of the list, before AddLogo is called: "a,b" gives two
        // calls of LoadDataInto. Each call gets a pointer to a local object that exists only until
        // the end of that pass.
        for (const std::string& file : Split(Attribute("files", element).GetText(), ',')) {
            AnimationNameData name(file);
            application.LoadDataInto(file, &name);
        }
        // Negative times mean that the logo is a panel.
        logo.name = panel;
        logo.time = logo.hold = -1;
    } else {
        logo.name = Attribute("name", element).GetText();
        logo.time = Attribute("time", element).AsFloat();
        logo.hold = Attribute("hold", element).AsFloat();
        logo.rotate = Attribute("rotate", element).AsInt();
        // A scale of 0 becomes 1, so that the logo doesn't vanish. Other values, even negative
        // ones, are kept.
        const float scale = Attribute("scale", element).AsFloat();
        logo.scale = scale != 0 ? scale : 1;
    }
    application.AddLogo(logo);
}

void DataLoad(Application& application, IElementLoad& element)
{
    if (element.Require("name"))
        application.LoadData(Attribute("name", element).GetText());
}

// Loads the document that the element refers to. An element without a name only contains other elements,
// which have their own loaders.
void AnimationsLoad(Application& application, IElementLoad& element)
{
    // Test the name here, because DataLoad calls Require, and a missing name is allowed for this
    // element.
    if (Attribute("name", element).AsString())
        DataLoad(application, element);
}

// Needs no Application, but must have the signature that SettingLoad expects.
void DataFolderLoad(Application&, IElementLoad& element)
{
    if (element.Require("name"))
        Documents::LoadFolder(Attribute("name", element).GetText());
}

void LoadingLoad(Application& application, IElementLoad& element)
{
    // AsString rather than GetText, because a null pointer tells a missing name apart.
    const char* const name = Attribute("name", element).AsString();
    if (!name) {
        Log("%s: <Loading> has no name, and is ignored", element.GetPlace().c_str());
        element.LeaveOut();
        return;
    }
    application.ShowLoadingScreen(name, Attribute("val", element).AsInt(),
                                  Attribute("offset", element).AsFloat(),
                                  Attribute("load", element).AsBool());
}

void ThreadLoad(Application& application, IElementLoad& element)
{
    if (const char* const name = Attribute("name", element).AsString()) {
        application.AddThreadedDocument(name, Attribute("val", element).AsInt());
        return;
    }
    Log("%s: <Thread> has no name, and is ignored", element.GetPlace().c_str());
    element.LeaveOut();
}

void VersionLoad(Application& application, IElementLoad& element)
{
    const int major = Attribute("major", element).AsInt();
    const int minor = Attribute("minor", element).AsInt();
    // Major and minor are separate integers: 2 and 5 are logged as "2.5". The log shows the
    // language set so far, so an Initialisation element read later isn't reflected in it.
    application.SetVersionNumbers(major, minor);
    Log("Application:%s %i.%i %s", application.GetAppName().c_str(), major, minor,
        application.GetLanguage().c_str());
}

void LocaleLoader(Application& application, IElementLoad& element)
{
    // Unlike Loading and Thread, an element without a name is passed over without a message or
    // LeaveOut.
    if (const char* const name = Attribute("name", element).AsString())
        application.AddLocale(name);
}

void FontResolutionLoad(Application& application, IElementLoad& element)
{
    application.RegisterFontResolution(element);
}

// Older documents use this element. It has no effect any more.
void LocalizationLoad(Application&, IElementLoad& element)
{
    element.LeaveOut();
}

// These constants are constructed during static initialisation, from top to bottom. A new element
// needs a function with the signature of SET and a line here with its tag.
const RegisterElement<SettingLoad<InitialisationLoad>> initialisation("Initialisation");
const RegisterElement<SettingLoad<LogoLoad>> logo("Logo");
const RegisterElement<SettingLoad<DataLoad>> data("Data");
const RegisterElement<SettingLoad<AnimationsLoad>> animations("Animations");
const RegisterElement<SettingLoad<DataFolderLoad>> dataFolder("DataFolder");
const RegisterElement<SettingLoad<LoadingLoad>> loading("Loading");
const RegisterElement<SettingLoad<LocalizationLoad>> localization("Localization");
const RegisterElement<SettingLoad<ThreadLoad>> thread("Thread");
const RegisterElement<SettingLoad<VersionLoad>> version("Version");
const RegisterElement<SettingLoad<LocaleLoader>> locale("Locale");
const RegisterElement<SettingLoad<FontResolutionLoad>> fontResolution("FontResolution");
} // namespace
