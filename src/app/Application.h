#pragma once

#include "core/App.h"
#include "core/IApplication.h"
#include "core/IUpdate.h"
#include "core/LoaderLock.h"
#include "core/RunSettings.h"
#include "loading/Documents.h"

#include <functional>
#include <list>
#include <string>
#include <vector>

class IData;
class IElementLoad;
class IPlatformApplication;
class PaneObject;
class PanelControl;
class PanelControlButton;
class PanelControlProgress;
class TransformNode;
class ref_object;

// The application: runs the start-up and each frame, and stores the settings of the start-up documents. Each
// game derives its own class.
//
// The lower folders of src/, such as scene/ and ui/, can't use this class. Functions that they also need are
// implemented in those folders, and this class only calls them.
class Application : public IApplication
{
public:
    Application() = default;
    virtual ~Application() = default;
    Application(const Application&) = delete;
    Application& operator=(const Application&) = delete;

    // Null before the application is created, and after it is destroyed.
    static Application* Current() { return static_cast<Application*>(IApplication::Current()); }

    // --- Start, run, end ---

    virtual void SetPlatformApplication(IPlatformApplication* platform);
    virtual IPlatformApplication* GetPlatformApplication() const;
    virtual bool Initialize();
    virtual void Run();
    virtual void Shutdown();

    // Override this to create the services: first those of the game, so that they are destroyed after those
    // of the engine.
    virtual void InitializeSingletons() {}
    virtual bool LoadPackages();
    virtual void InitializeProfile() {}
    virtual bool OnInitialize() { return true; }
    virtual void OnProfileError(int) {}
    // Adds the signal channels and the names of animation events that a game needs.
    virtual void ConfigureManagers() {} // nothing calls it
    virtual const char* GetBuildNumber() = 0;
    virtual const char* GetVersion() = 0;

    // --- A frame ---

    // Runs one frame. False once the program is quitting.
    virtual bool Tick();
    virtual bool Update();
    virtual float GetDeltaTime();
    // Called near the end of each update, for services that wait for the results of a thread.
    virtual void Poll() {}
    // True if an automatic test run has finished its tests. The program then ends as soon as the start-up is
    // complete.
    virtual bool IsRunOver() { return false; }

    void AddUpdate(IUpdate* object); // nothing calls it
    void RemoveUpdate(IUpdate* object);

    // Shows the text in a message box of the desktop, and waits until the player closes it.
    void ShowMessageBox(const std::string& text);

    // --- Leaving ---

    void Quit() final;
    virtual void OnQuit() {}

    // --- Start-up errors ---

    void SetError(const std::string& text) { m_error = text; }
    const std::string& GetError() const { return m_error; }
    // Opens a panel that the game can't do without. If this fails, ends the program, because the player would
    // only see a black screen.
    void OpenVitalPanel(const std::string& name);
    // True if Initialize or OpenVitalPanel has failed. GetError returns the reason.
    bool HasFailed() const { return !m_initialized || m_vitalPanelFailed; }

    // --- Documents and their threads: loading/Documents.h, core/LoaderLock.h ---

    bool LoadData(const std::string& path) { return Documents::Load(path); }
    bool LoadDataInto(const std::string& path, IData* parent) { return Documents::Load(path, parent); }
    bool LoadDocument(const std::string& path, IData* parent, int flags)
    {
        return Documents::Load(path, parent, flags);
    }
    bool LoadStartupDocument(const std::string& path, bool logosFirst); // nothing calls it
    void AddThreadedDocument(const std::string& path, int weight) { Documents::AddThreaded(path, weight); }

    static void LockLoader() { LoaderLock::Lock(); }
    static void UnlockLoader() { LoaderLock::Unlock(); }
    int GetLoaderThreadCount() const { return LoaderLock::GetThreadCount(); }
    void SetLoaderThreadCount(int count) { LoaderLock::SetThreadCount(count); }
    void AdvanceLoadProgress() { Documents::AdvanceProgress(); }
    float GetLoadProgress() const { return Documents::GetProgress(); }
    void JoinLoaderThreads() { Documents::JoinThreads(); }

    // --- Window, layout ---

    virtual void OnActivate(bool active);
    bool IsActive() const { return GetRunSettings().active; }
    void ToggleFullscreen();
    void Redraw();
    virtual bool OnDeviceCheck() { return true; }
    void GetViewport(const math::rect& screen, int& width, int& height, int& viewWidth,
                     int& viewHeight) override;
    void ChooseWideMode(float heightByWidth) override;
    virtual math::vector2 GetAspectScale(); // nothing calls it
    bool IsWideScreen() const;

    // --- Keys: first to the controls (ui/Keyboard.h), then to the game ---

    void OnKeyDownMessage(int key);
    void OnKeyUpMessage(int key);
    void OnCharMessage(char16_t character);
    virtual void OnKeyDown(char) {}
    virtual void OnKeyUp(char) {}
    virtual void ForwardKeyUp(char key) { OnKeyUp(key); }
    void SetKeyboardFocus(PanelControl* control);       // nothing calls it
    void ReleaseKeyboardFocus(PanelControl* control);   // nothing calls it
    bool HasKeyboardFocus(PanelControl* control) const; // nothing calls it
    void AddShortcutButton(PanelControlButton* button);
    void RemoveShortcutButton(PanelControlButton* button);

    // --- Panels ---

    // Nothing calls it.
    void SetFirstPanel(const char* name) { GetRunSettings().firstPanel = name ? name : ""; }
    const std::string& GetFirstPanel() const { return GetRunSettings().firstPanel; }
    virtual void OnLoadingFinished();
    virtual PanelControlProgress* FindProgressControl(PaneObject* panel);
    void SetPausePanelName(const std::string& name) { m_pausePanel = name; } // nothing calls it
    // Sets whether the pause panel opens automatically when the window loses the focus.
    void SetAutomaticPause(bool automatic) { m_automaticPause = automatic; }
    void ShowPausePanel() final;
    void HidePausePanel() final;
    // Pass one of these functions to an animation, to release or hide the animated node at the end.
    static void ReleaseNode(TransformNode* node);
    static void HideNode(TransformNode* node);

    // --- The device: core/RunSettings.h ---

    bool IsTouchScreen() const { return GetRunSettings().IsTouchScreen(); }
    void SetTouchScreen(bool touch) { GetRunSettings().touchScreen = touch; }
    bool IsMobile() const { return GetRunSettings().IsMobile(); }
    void SetMobile(bool mobile) { GetRunSettings().mobile = mobile; }               // nothing calls it
    static void SetPlatformCode(int code) { GetRunSettings().platformCode = code; } // nothing calls it
    static int GetPlatformCode() { return GetRunSettings().platformCode; }
    float GetTouchThreshold() const;
    bool QueryPlatformFlag() const;   // nothing calls it
    float QueryPlatformScale() const; // nothing calls it
    // Returns the seconds that this machine needs for a fixed calculation. Measured only once.
    float MeasurePerformance();

    // --- What the start-up documents set ---

    const std::string& GetLanguage() const { return GetRunSettings().language; }
    void SetLanguage(const std::string& language);
    void ChangeLanguage(const std::string& language);      // nothing calls it
    void ReadLocaleSwitch(const std::string& commandLine); // nothing calls it
    void AddLocale(const std::string& name);
    int GetLocaleCount() const { return static_cast<int>(m_locales.size()); }
    const char* GetLocale(int index) const;

    void AddLogoFolder(const std::string& folder, bool skipable);
    void AddLogoImage(const std::string& file, bool skipable);
    void AddLogoPanel(const std::string& name, bool skipable, float scale, int rotate);
    void AddBrandingLogos(); // nothing calls it
    bool HasLogos() const { return !m_logos.empty(); }
    void ShowNextLogo();
    void OnLogoFinished() final;

    struct Logo {
        std::string name;
        float time = 0;
        float hold = 0;
        bool skipable = true;
        int rotate = 0;
        float scale = 1;
        math::vector2 position;
    };
    void AddLogo(const Logo& logo) { m_logos.push_back(logo); }

    void RegisterFontResolution(IElementLoad& element);
    // Returns the folder of the fonts that suit this number of pixels per virtual unit.
    std::string GetFontPath(float factor);
    bool LoadFonts();

    void SetVersionNumbers(int major, int minor);
    void SetOnline(bool online) { m_online = online; }

    // --- Functions of other folders that the start-up steps need (ApplicationStartup.cpp) ---

    virtual bool HasPanelDescription(const std::string& name) const;
    // Opens a panel and closes all others. Null if there is no such panel.
    virtual ref_object* OpenPanel(const std::string& name);
    // Opens a loading screen, and replaces an open panel with the same name. `groups` is a bit mask of
    // texture groups (see Gfx::PreloadTextures). If `preload` is true, starts to load their textures. If
    // `groups` isn't 0, the progress bar starts at `offset`, and then shows the progress of the next preload.
    virtual void ShowLoadingScreen(const std::string& name, int groups, float offset, bool preload);
    // Shows the progress of the loader threads in the first half of the panel's progress bar.
    virtual void ShowLoadProgress(ref_object* panel);
    // Fills the first half of the progress bar step by step, for documents that are read one after another.
    // Call this after each document, with the number of documents left.
    void ShowDocumentRead(ref_object* panel, int documentsLeft);
    // Loads the textures of these groups over the next frames, and shows the progress in the rest of the
    // panel's progress bar. If more than half of the bar is already filled, the bar starts at 0 again. The
    // panel may be null, and may close at any time.
    virtual void PreloadTextures(int groups, ref_object* panel, std::function<void()> onFinished);
    virtual bool IsPreloadingTextures() const;
    virtual void LoadTexts(const std::string& path);
    virtual void SetMusicFadeTime(float seconds);

    // --- Names and folders, set by the platform ---

    const std::string& GetAppName() const { return GetRunSettings().appName; }
    const std::string& GetAppDataPath() const { return GetRunSettings().appDataPath; }
    const std::string& GetLogFile() const { return GetRunSettings().logFile; }
    const std::string& GetPath() const { return GetRunSettings().path; }
    void SetFolders(const std::string& name, const std::string& dataPath, const std::string& logFile,
                    const std::string& path);

    int GetScreenWidth() const { return m_screenWidth; }
    int GetScreenHeight() const { return m_screenHeight; }
    bool IsVerticalSync() const { return m_verticalSync; }
    bool IsWindowed() const { return GetRunSettings().windowed; }
    void SetWindowed(bool windowed) { GetRunSettings().windowed = windowed; }

protected:
    // Creates the services of the engine. InitializeSingletons must call this. For example, the service Stage
    // owns the scene tree. Without it, panels would open outside the tree, where no code finds them.
    static void CreateEngineServices();

    int m_screenWidth = 800;
    int m_screenHeight = 600;
    bool m_verticalSync = false;

private:
    void StepInputRecord();
    void SkipUpdate();
    void RecordInputFrame();
    void PlayInputFrame();
    void ReportMissingSound();
    bool AddLogoFile(const std::string& stem, bool skipable);
    bool OpenFrontLogo();

    IPlatformApplication* m_platform = nullptr;
    bool m_initialized = false;
    bool m_vitalPanelFailed = false;
    bool m_online = false; // nothing reads it

    std::string m_error = "unknown error";
    std::string m_startupDocument = "data/download.xml";
    std::string m_logoDocument; // nothing reads it
    std::string m_pausePanel = "GlobalPause";
    bool m_automaticPause = true;
    std::vector<std::string> m_locales;
    std::list<Logo> m_logos;
};
