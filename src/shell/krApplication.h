#pragma once

#include "core/Signal.h"
#include "core/Singleton.h"
#include "game/GameApplication.h"

class Model;

// The game: which services it starts, which panels it opens, how it is laid out on the screen, and what it
// saves when it ends.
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
    // Before the name of a film: its variant for slow machines.
    void SetFilePrefix(const std::string& prefix) { GetRunSettings().filePrefix = prefix; }

    // --- A damaged file of the players: the notice waits for the main menu ---

    void OnProfileError(int kind) override;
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

// The desktop's cursor of this number, loaded once; 0 when there is none.
int LoadCursorCached(int resource);
// A little, and for good.
void BlurNodeTexture(Model* node); // nothing calls it
