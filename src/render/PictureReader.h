#pragma once

#include <future>
#include <memory>
#include <string>
#include <thread>
#include <vector>

class Gfx;
struct DecodedImage;

// The part of the renderer whose thread reads pictures ahead of their use. Gfx says what that promises.
class PictureReader
{
public:
    // Holds the textures of those that were asked for together.
    struct Pictures;

    explicit PictureReader(Gfx& gfx);
    ~PictureReader();
    PictureReader(const PictureReader&) = delete;
    PictureReader& operator=(const PictureReader&) = delete;

    std::shared_ptr<const Pictures> ReadAhead(std::vector<std::string> names);
    // After each frame: brings at most one picture to its texture.
    void Step();
    // The picture from the thread, when that has begun to read it; else it is read now. False when the file
    // can't be read.
    bool Take(const std::string& name, DecodedImage& image);

private:
    Gfx& m_gfx;
    // Those that still wait, in the order in which they were asked for.
    std::vector<std::weak_ptr<Pictures>> m_waiting;
    // What the thread reads, and its name; null when the file can't be read.
    std::string m_name;
    std::future<std::unique_ptr<DecodedImage>> m_picture;
    std::jthread m_thread;
};
