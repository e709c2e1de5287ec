#pragma once

#include "core/Signal.h"
#include "core/Singleton.h"
#include "game/GameApplication.h"

// The game: which services it starts, which panels it opens, and how it is laid out on the screen.
class krApplication : public GameApplication, public Singleton<krApplication>
{
public:
    krApplication();

    void InitializeSingletons() override;
    bool OnInitialize() override;
    void ConfigureManagers() override;
    const char* GetBuildNumber() override { return "171_FR"; }
    const char* GetVersion() override { return "1.0"; }

    float GetDeltaTime() override;
    void GetViewport(const math::rect& screen, int& width, int& height, int& viewWidth,
                     int& viewHeight) override;
    void ChooseWideMode(float heightByWidth) override;
    float GetTextScale() override;

    void OnLoadingFinished() override;
    void ShowMainMenu();

    // Before the name of a film: its variant for slow machines.
    void SetFilePrefix(const std::string& prefix) { GetRunSettings().filePrefix = prefix; }

private:
    // What panels and buttons of the data call by name.
    void RegisterCallbacks();
    void OnSliderMoved(SignalArgument argument);

    SignalSlot m_brightnessSlot;
};

// The desktop's cursor of this number, loaded once; 0 when there is none.
int LoadCursorCached(int resource);
