#pragma once

#include <string>

// Records the player's input into a file, and plays it again. There is one record for the whole program.
class MouseRecorder
{
public:
    ~MouseRecorder() { Stop(); }

    bool StartRecording(const std::string& path);
    // Runs frames until the file has been played or the program leaves; false when there is no such file.
    bool Play(const std::string& path);
    void Stop();
    bool IsRecording() const;
    bool IsPlaying() const;
};
