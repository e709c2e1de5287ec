#pragma once

#include <string>

// Settings of this run, which all code may read.
struct RunSettings {
    // A language code of two letters. Change the language with Application::SetLanguage, which also passes it
    // to the file functions.
    std::string language = "en";
    // The panel that Application::OnLoadingFinished opens. The game overrides that function, and doesn't use
    // this panel.
    std::string firstPanel;
    // The prefix that turns a film's path into the path of its smaller version, which slow machines play.
    std::string filePrefix;

    std::string appName;
    // The folder of the player's files, and the folder of the program.
    std::string appDataPath;
    std::string path;
    std::string logFile;

    bool windowed = false;
    // True while the window has the focus.
    bool active = true;
    bool minimized = false;

    // -1 not set, 0 no, 1 yes.
    int touchScreen = -1;
    int mobile = -1;
    // The platform that the data was made for. If `mobile` isn't set, IsMobile uses this number: 2, 4 and 6
    // are mobile devices.
    int platformCode = 2;
    // A press on an item becomes a drag after dragTime seconds, or when the pointer has moved by about
    // dragDistance virtual units (see Gfx). On a mobile device, the distance is multiplied by
    // mobileDragFactor, because a finger is less exact than a mouse.
    float dragTime = 0.4f;
    float dragDistance = 20.0f;
    float mobileDragFactor = 2.5f;

    bool IsTouchScreen() const { return touchScreen > 0; }
    bool IsMobile() const;
};

RunSettings& GetRunSettings();
