#pragma once

#include <string>

// Settings of this run, which all code may read. The application and the start-up documents set them.
struct RunSettings {
    // A language code of two letters. Change the language with Application::SetLanguage, which also passes it
    // to the file functions.
    std::string language = "en";
    // The panel to open after the start-up.
    std::string firstPanel;
    // The prefix for the paths of smaller films, which are played on slow machines.
    std::string filePrefix;

    std::string appName;
    // appDataPath is the folder of the player's files, and path is the folder of the program.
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
    // The number of the platform that the data was made for.
    int platformCode = 2;
    // A press becomes a drag after this time in seconds, or after this distance in virtual units. On a mobile
    // device, the distance is multiplied by mobileDragFactor, because a finger is less exact than a mouse.
    float dragTime = 0.4f;
    float dragDistance = 20.0f;
    float mobileDragFactor = 2.5f;

    bool IsTouchScreen() const { return touchScreen > 0; }
    bool IsMobile() const;
};

RunSettings& GetRunSettings();
