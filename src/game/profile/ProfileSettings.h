#pragma once

class Saver;

// The options that the shared file keeps from run to run. While the game runs, its services hold them.
struct ProfileSettings {
    static ProfileSettings FromServices();
    void Write(Saver& stream) const;

    static ProfileSettings Read(Saver& stream);
    void Apply() const;

    float soundVolume = 1;
    float musicVolume = 1;
    bool fullScreen = false;
    // Never applied: the layout follows the screen.
    bool wideScreen = false;
    bool systemCursor = false;
};
