#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

// Reads an Ogg Theora film frame by frame, and converts the frames to pixels.
class TheoraReader
{
public:
    TheoraReader();
    ~TheoraReader();

    // False if the file is missing, ends before its first frame, or has damaged headers. For an Ogg file
    // without a film, returns true, and the width and height are 0.
    bool Open(const std::string& fileName);
    int GetWidth() const;
    int GetHeight() const;

    enum class Result { Frame, Skipped, End };
    // Decodes the next frame. Returns Skipped if the next packet contains no valid frame. After Rewind, the
    // frame times continue to increase.
    Result ReadFrame();
    // The time at which the current frame must be replaced by the next one, in seconds since the start of the
    // film.
    double GetFrameTime() const;
    bool Rewind();

    // Writes the top left part of the current frame to `pixels`, as ARGB words. The pitch is in bytes.
    void Convert(std::uint32_t* pixels, std::size_t pitch, int width, int height) const;

private:
    struct State;
    std::unique_ptr<State> m_state;
};
