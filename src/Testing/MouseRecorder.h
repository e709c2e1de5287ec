#pragma once

#include <string>

// Records the player's input into a file, and plays it again. There is one record for the whole program:
// whatever starts ends what went on before.
class MouseRecorder
{
public:
    ~MouseRecorder() { Stop(); }

    bool StartRecording(const std::string& path);
    bool IsRecording() const;

    // Runs frames until the file has been played; the real mouse doesn't count meanwhile. False when the file
    // can't be opened, or the program leaves.
    bool Play(const std::string& path);
    bool IsPlaying() const;

    void Stop();
};
