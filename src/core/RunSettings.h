#pragma once

#include <string>

// What every room may need to know about this run. The application and the start-up documents set it.
struct RunSettings {
    // Two letters; set through Application::SetLanguage, which also tells the files.
    std::string language = "en";
    // Opened when the start has ended.
    std::string firstPanel;
    // Before the name of a film: its variant for slow machines.
    std::string filePrefix;

    std::string appName;
    // The player's folder, and the program's.
    std::string appDataPath;
    std::string path;
    std::string logFile;

    bool windowed = false;
    // The window has the focus.
    bool active = true;
    bool minimized = false;

    // -1 not set, 0 no, 1 yes.
    int touchScreen = -1;
    int mobile = -1;
    // The device that the data was made for.
    int platformCode = 2;
    // A press becomes a drag after these seconds, or after this way; a finger needs more room than a mouse.
    float dragTime = 0.4f;
    float dragDistance = 20.0f;
    float mobileDragFactor = 2.5f;

    bool IsTouchScreen() const { return touchScreen > 0; }
    bool IsMobile() const;
};

RunSettings& GetRunSettings();
