#pragma once

#include <string>

// Records the player's mouse input in a file, and plays it back. The whole program can only have one
// recording or playback at a time. Starting another one ends the current one.
class MouseRecorder
{
public:
    ~MouseRecorder() { Stop(); }

    bool StartRecording(const std::string& path);
    bool IsRecording() const;

    // Runs frames until the file has been played. False if the file can't be opened, or if the program quits.
    // The real mouse is ignored during the playback.
    bool Play(const std::string& path);
    bool IsPlaying() const;

    void Stop();
};
