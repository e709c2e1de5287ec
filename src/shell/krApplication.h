#pragma once

#include "core/Signal.h"
#include "core/Singleton.h"
#include "game/GameApplication.h"

class Model;

// The game's application: starts the services, opens the first panels, fits the picture to the screen, and
// saves the player's progress at the end.
class krApplication : public GameApplication, public Singleton<krApplication>
{
public:
    krApplication();

    // --- The start, in this order ---

    void InitializeSingletons() override;
    std::unique_ptr<GameManager> CreateGameManager() override;
    void InitializeProfile() override;
    bool OnInitialize() override;
    void OnLoadingFinished() override;
    void ShowMainMenu();

    void ConfigureManagers() override;
    const char* GetBuildNumber() override { return "171_FR"; }
    const char* GetVersion() override { return "1.0"; }
    // Sets the prefix for the small variants of films, which slow machines play. The path of a variant is the
    // prefix followed by the film's path.
    void SetFilePrefix(const std::string& prefix) { GetRunSettings().filePrefix = prefix; }

    // --- Files that are damaged or can't be saved ---

    void OnProfileError(int kind) override;
    // True while a notice about a damaged file waits for the main menu to open.
    bool IsProfileErrorPending() const { return m_profileErrorPending; }
    void ShowProfileCorrupted();

    // --- Layout ---

    void GetViewport(const math::rect& screen, int& width, int& height, int& viewWidth,
                     int& viewHeight) override;
    void ChooseWideMode(float heightByWidth) override;
    float GetTextScale() override;
    void OnFullscreenChanged(bool) override { OnDeviceCheck(); }
    bool OnDeviceCheck() override;

    // --- A frame, and the end ---

    float GetDeltaTime() override;
    void OnKeyUp(char key) override;
    void OnQuit() override;

private:
    void RegisterCallbacks();
    void OnSliderMoved(SignalArgument slider);
    void OnButtonEntered(SignalArgument button);
    void OnPauseChanged(SignalArgument paused);

    SignalSlot m_sliderCommittedSlot;
    SignalSlot m_sliderMovedSlot;
    SignalSlot m_buttonEnteredSlot;
    SignalSlot m_pauseSlot;
    bool m_profileErrorPending = false;
};

// Loads the system cursor with this resource number, and returns the id that the window gave it. 0 if it
// can't be loaded. Later calls return the same id without loading the cursor again.
int LoadCursorCached(int resource);
// Blurs the node's texture slightly, and permanently.
void BlurNodeTexture(Model* node); // nothing calls it
