#pragma once

class Saver;

// The options that are stored in the shared file. While the game runs, the services for sound, music and
// graphics hold them.
struct ProfileSettings {
    static ProfileSettings FromServices();
    void Write(Saver& stream) const;

    static ProfileSettings Read(Saver& stream);
    void Apply() const;

    float soundVolume = 1;
    float musicVolume = 1;
    bool fullScreen = false;
    // Saved, but never applied: the layout depends on the screen.
    bool wideScreen = false;
    bool systemCursor = false;
};
