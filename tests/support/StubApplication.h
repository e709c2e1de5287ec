/*
 * Lets a test run code that needs an application, and check afterwards which calls it made and in
 * what order. Nothing is loaded: PreloadTextures only keeps its callback, and the test calls it to
 * play the end of loading.
 */
#pragma once

#include "app/Application.h"
#include "core/ref.h"

#include <functional>
#include <string>
#include <vector>

// An application without a window or services. `calls` records most calls of its functions.
class StubApplication : public Application
{
public:
    const char* GetBuildNumber() override { return "0"; }
    const char* GetVersion() override { return "test"; }

    void OnLoadingFinished() override { calls.push_back("finished"); }
    // The name "Unknown" lets a test ask for a panel that doesn't exist.
    bool HasPanelDescription(const std::string& name) const override { return name != "Unknown"; }
    ref_object* OpenPanel(const std::string& name) override
    {
        calls.push_back("panel " + name);
        return &panel;
    }
    void ShowLoadingScreen(const std::string& name, int groups, float offset, bool preload) override
    {
        // Numbers have the form of std::to_string, so an offset of 0.5 is recorded as "0.500000".
        calls.push_back("loading " + name + " " + std::to_string(groups) + " " + std::to_string(offset) +
                        (preload ? " preload" : ""));
    }
    void PreloadTextures(int groups, ref_object* progress, std::function<void()> onFinished) override
    {
        calls.push_back("preload " + std::to_string(groups) + (progress == &panel ? " shown" : ""));
        preloaded = std::move(onFinished);
    }
    // Running the callback doesn't clear it, so this stays true until the test empties
    // `preloaded`.
    bool IsPreloadingTextures() const override { return preloaded != nullptr; }
    void LoadTexts(const std::string& path) override { calls.push_back("texts " + path); }
    void SetMusicFadeTime(float seconds) override { calls.push_back("fade " + std::to_string(seconds)); }

    std::vector<std::string> calls;
    ref_object panel;
    std::function<void()> preloaded;
};
