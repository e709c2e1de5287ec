#pragma once

#include <future>
#include <memory>
#include <string>
#include <thread>
#include <vector>

class Gfx;
struct DecodedImage;

// The part of the renderer that reads pictures in a thread before they are needed; see Gfx::ReadAhead.
class PictureReader
{
public:
    // The pictures of one request. Their textures stay loaded as long as this object exists.
    struct Pictures;

    explicit PictureReader(Gfx& gfx);
    ~PictureReader();
    PictureReader(const PictureReader&) = delete;
    PictureReader& operator=(const PictureReader&) = delete;

    std::shared_ptr<const Pictures> ReadAhead(std::vector<std::string> names);
    // Creates the texture of the picture that the thread has read, and starts to read the next picture.
    // Called after each frame.
    void Step();
    // Reads a picture file. If the thread has already begun to read the file, waits for the thread instead.
    // False if the file can't be read.
    bool LoadPicture(const std::string& name, DecodedImage& image);

private:
    Gfx& m_gfx;
    // The requests that aren't finished, the oldest first.
    std::vector<std::weak_ptr<Pictures>> m_waiting;
    // The picture that the thread reads, and its name. The picture is null if its file can't be read.
    std::string m_name;
    std::future<std::unique_ptr<DecodedImage>> m_picture;
    std::jthread m_thread;
};
