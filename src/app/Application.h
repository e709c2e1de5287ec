#pragma once

#include "core/App.h"
#include "core/IUpdate.h"
#include "core/math/rect.h"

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

// The application: knows the order of the start and of a frame, and what the start-up documents set.
// The game derives its own.
class Application
{
public:
    Application();
    virtual ~Application();
    Application(const Application&) = delete;
    Application& operator=(const Application&) = delete;

    // The one application, null before and after its life.
    static Application* Current();

    // --- Start, run, end ---

    virtual void SetPlatformApplication(IPlatformApplication* platform);
    virtual IPlatformApplication* GetPlatformApplication() const;
    virtual bool Initialize();
    virtual void Run();
    virtual void Shutdown();

    virtual void InitializeSingletons() {}
    virtual bool LoadPackages();
    virtual void InitializeProfile() {}
    virtual bool OnInitialize() { return true; }
    virtual void OnProfileError(int) {}
    // Further channels and event names, for a game that wants them; it calls this itself.
    virtual void ConfigureManagers() {}
    virtual const char* GetBuildNumber() = 0;
    virtual const char* GetVersion() = 0;

    // --- A frame ---

    // False once the program is leaving.
    virtual bool Tick();
    virtual bool Update();
    virtual float GetDeltaTime();

    void AddUpdate(IUpdate* object);
    void RemoveUpdate(IUpdate* object);

    // --- Leaving ---

    // Asks the program to end: the frame under way is finished, the window goes after the loop.
    void Quit();
    virtual void OnQuit() {}

    // --- Start-up errors ---

    void SetError(const std::string& text) { m_error = text; }
    const std::string& GetError() const { return m_error; }

    // --- Documents (loader threads: see Loader threads below) ---

    // Reads a data document: at once, or on a thread of its own when a "Thread" element named its path.
    bool LoadData(const std::string& path) { return LoadDocument(path, nullptr, 0); }
    bool LoadDataInto(const std::string& path, IData* parent) { return LoadDocument(path, parent, 0); }
    bool LoadDocument(const std::string& path, IData* parent, int flags);
    bool LoadStartupDocument(const std::string& path, bool logosFirst);
    void AddThreadedDocument(const std::string& path, int weight);

    // --- Loader threads: the engine's tables are only touched under the loader lock ---

    static void LockLoader();
    static void UnlockLoader();
    int GetLoaderThreadCount() const;
    void SetLoaderThreadCount(int count);
    void AdvanceLoadProgress();
    float GetLoadProgress() const;
    // Waits for all loader threads; the main thread must not hold the lock.
    void JoinLoaderThreads();

    // --- Window, layout ---

    virtual void OnActivate(bool active);
    bool IsActive() const { return m_active; }
    void ToggleFullscreen();
    void Redraw();
    virtual void OnFullscreenChanged(bool fullScreen) { m_windowed = !fullScreen; }
    virtual void OnDeviceReset() {}
    virtual bool OnDeviceCheck() { return true; }
    virtual void GetViewport(const math::rect& screen, int& width, int& height, int& viewWidth,
                             int& viewHeight);
    virtual void AdjustView(int&, int&, int&, int&) {}
    virtual void AdjustViewScale(float&, float&, float&, float&) {}
    virtual void ChooseWideMode(float heightByWidth);
    virtual math::vector2 GetAspectScale();
    virtual float GetTextScale() { return 1.0f; }
    bool IsWideScreen() const;

    // --- Keyboard ---

    void OnKeyDownMessage(int key);
    void OnKeyUpMessage(int key);
    void OnCharMessage(char16_t character);
    virtual void OnKeyDown(char) {}
    virtual void OnKeyUp(char) {}
    void ForwardKeyUp(char key);
    void SetKeyboardFocus(PanelControl* control);
    void ReleaseKeyboardFocus(PanelControl* control);
    bool HasKeyboardFocus(PanelControl* control) const;
    // The press of this key has done something already: its release, which is when shortcuts act, is ignored.
    void UseUpKey(int key) { m_usedKey = key; }
    void AddShortcutButton(PanelControlButton* button);
    void RemoveShortcutButton(PanelControlButton* button);

    // --- Panels ---

    void SetFirstPanel(const char* name) { m_firstPanel = name ? name : ""; }
    const std::string& GetFirstPanel() const { return m_firstPanel; }
    virtual void OnLoadingFinished();
    virtual PanelControlProgress* FindProgressControl(PaneObject* panel);
    void SetPausePanelName(const std::string& name) { m_pausePanel = name; }
    void ShowPausePanel();
    void HidePausePanel();
    // Completion callbacks for nodes.
    static void ReleaseNode(TransformNode* node);
    static void HideNode(TransformNode* node);

    // --- Device ---

    bool IsTouchScreen() const { return m_touchScreen > 0; }
    void SetTouchScreen(bool touch) { m_touchScreen = touch; }
    bool IsMobile() const;
    void SetMobile(bool mobile) { m_mobile = mobile; }
    static void SetPlatformCode(int code);
    static int GetPlatformCode();
    float GetTouchThreshold() const;
    bool QueryPlatformFlag() const;
    float QueryPlatformScale() const;
    float GetDragTime() const { return m_dragTime; }
    float GetDragDistance() const { return m_dragDistance; }
    float GetMobileDragFactor() const { return m_mobileDragFactor; }
    // Seconds that this machine takes for a fixed piece of arithmetic; measured once.
    float MeasurePerformance();

    // --- What the start-up documents set ---

    const std::string& GetLanguage() const { return m_language; }
    void SetLanguage(const std::string& language);
    void ChangeLanguage(const std::string& language);
    void ReadLocaleSwitch(const std::string& commandLine);
    void AddLocale(const std::string& name);
    int GetLocaleCount() const { return static_cast<int>(m_locales.size()); }
    const char* GetLocale(int index) const;

    void AddLogoFolder(const std::string& folder, bool skipable);
    void AddLogoImage(const std::string& file, bool skipable);
    void AddLogoPanel(const std::string& name, bool skipable, float scale, int rotate);
    void AddBrandingLogos();
    bool HasLogos() const { return !m_logos.empty(); }
    void ShowNextLogo();
    void OnLogoFinished();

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
    // The folder of the fonts that suit this size of the picture.
    std::string GetFontPath(float factor);
    bool LoadFonts();

    void SetVersionNumbers(int major, int minor);
    void SetOnline(bool online) { m_online = online; }
    const std::string& GetFilePrefix() const { return m_filePrefix; }

    // --- What the steps of the start ask of the upper rooms (ApplicationStartup.cpp) ---

    virtual bool HasPanelDescription(const std::string& name) const;
    // Closes all other panels; null for an unknown one.
    virtual ref_object* OpenPanel(const std::string& name);
    // Opens a panel in place of an open one of that name. Its progress bar starts at the offset, and shows
    // how the textures of these groups are loaded: at once with preload, else with the next preload.
    virtual void ShowLoadingScreen(const std::string& name, int groups, float offset, bool preload);
    // Over the next frames; the panel, which may be null or die, shows the progress.
    virtual void PreloadTextures(int groups, ref_object* panel, std::function<void()> onFinished);
    virtual bool IsPreloadingTextures() const;
    virtual void LoadTexts(const std::string& path);
    virtual void SetMusicFadeTime(float seconds);

    // --- Names and folders, set by the platform ---

    const std::string& GetAppName() const { return m_appName; }
    const std::string& GetAppDataPath() const { return m_appDataPath; }
    const std::string& GetLogFile() const { return m_logFile; }
    const std::string& GetPath() const { return m_path; }
    void SetFolders(const std::string& name, const std::string& dataPath, const std::string& logFile,
                    const std::string& path);

    int GetScreenWidth() const { return m_screenWidth; }
    int GetScreenHeight() const { return m_screenHeight; }
    bool IsVerticalSync() const { return m_verticalSync; }
    bool IsWindowed() const { return m_windowed; }
    void SetWindowed(bool windowed) { m_windowed = windowed; }

protected:
    int m_screenWidth = 800;
    int m_screenHeight = 600;
    bool m_verticalSync = false;
    bool m_windowed = false;
    // Before the name of a film: its variant for slow machines.
    std::string m_filePrefix;

private:
    struct FontResolution {
        float factor;
        std::string path;
    };
    struct ThreadedDocument {
        std::string path;
        int weight;
    };

    // An object whose Update runs is never deleted under its own feet, even when a frame runs inside a frame.
    struct UpdateEntry {
        IUpdate* object;
        int running = 0;
        bool finished = false;
    };

    // False when the machine gives no further thread.
    bool StartLoaderThread(const std::string& path);
    void StepInputRecord();
    void RecordInputFrame();
    void PlayInputFrame();
    void PreUpdateObjects(float time);
    void UpdateObjects(float time);
    bool IsRunOver() const;
    bool DispatchShortcut(int key);
    bool AddLogoFile(const std::string& stem, bool skipable);
    bool OpenFrontLogo();

    IPlatformApplication* m_platform = nullptr;
    bool m_initialized = false;
    bool m_active = true;
    bool m_online = false;
    int m_touchScreen = -1;
    int m_mobile = -1;
    float m_dragTime = 0.4f;
    float m_dragDistance = 20.0f;
    float m_mobileDragFactor = 2.5f;

    // A removed object leaves an empty entry, which the outermost walk over the list erases.
    std::vector<UpdateEntry> m_updates;
    int m_updateDepth = 0;
    std::vector<PanelControl*> m_focus;
    int m_usedKey = 0;
    std::vector<PanelControlButton*> m_shortcutButtons;

    std::string m_error = "unknown error";
    std::string m_startupDocument = "data/download.xml";
    std::string m_logoDocument;
    std::string m_pausePanel = "GlobalPause";
    std::string m_firstPanel;
    std::string m_language = "en";
    std::vector<std::string> m_locales;
    std::list<Logo> m_logos;
    std::vector<FontResolution> m_fontResolutions;
    std::vector<ThreadedDocument> m_threadedDocuments;

    std::string m_appName;
    std::string m_appDataPath;
    std::string m_logFile;
    std::string m_path;
};

// Gives the loader lock up for a scope, however often this thread holds it: the loader threads work while the
// main thread waits for the screen.
class LoaderRelease
{
public:
    LoaderRelease();
    ~LoaderRelease();
    LoaderRelease(const LoaderRelease&) = delete;
    LoaderRelease& operator=(const LoaderRelease&) = delete;

private:
    int m_depth;
};

// Holds the loader lock for a scope. Order of locks: loader, music, sound, pack.
class LoaderLock
{
public:
    LoaderLock() { Application::LockLoader(); }
    ~LoaderLock() { Application::UnlockLoader(); }
    LoaderLock(const LoaderLock&) = delete;
    LoaderLock& operator=(const LoaderLock&) = delete;
};
