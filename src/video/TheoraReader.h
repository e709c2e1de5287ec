#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

// Reads an Ogg Theora film frame by frame and turns its frames into pixels.
class TheoraReader
{
public:
    TheoraReader();
    ~TheoraReader();

    // False when the file isn't there, ends before its first frame or has damaged headers. A file that holds
    // no film at all opens, with size 0.
    bool Open(const std::string& fileName);
    int GetWidth() const;
    int GetHeight() const;

    enum class Result { Frame, Skipped, End };
    // Decodes the next frame; its time counts on when the film is read again.
    Result ReadFrame();
    // Seconds from the start to the end of the frame's display.
    double GetFrameTime() const;
    bool Rewind();

    // The frame read last, its top left part of this size, as ARGB words. The pitch is in bytes.
    void Convert(std::uint32_t* pixels, std::size_t pitch, int width, int height) const;

private:
    struct State;
    std::unique_ptr<State> m_state;
};
