#pragma once

#include "core/math/vector2.h"
#include "render/PixelBox.h"

#include <cstdint>
#include <memory>
#include <string>
#include <thread>
#include <unordered_map>
#include <vector>

class GraphicsDevice;

// Stores the textures by number and name, and counts their references. The pixels are kept in the graphics
// device. A texture only has a copy in main memory while it is new or locked, and for a short time
// afterwards.
class TextureTable
{
public:
    // Create the table on the thread that draws.
    explicit TextureTable(GraphicsDevice& device) : m_device(device) {}
    ~TextureTable();
    TextureTable(const TextureTable&) = delete;
    TextureTable& operator=(const TextureTable&) = delete;

    // Creates a transparent texture. -1 for an empty size, or if the device has no memory for the texture.
    int Create(int width, int height);
    // Creates a texture whose sides are powers of two, with the picture in its upper left corner. The device
    // only stores the picture and a border of up to two pixels. Pixels written outside this part are lost.
    int CreatePadded(const std::uint32_t* pixels, int width, int height);
    // Adds a texture into which the device draws.
    int Adopt(unsigned deviceTexture, int width, int height);

    int AddReference(int texture);
    int Release(int texture);
    // Releases all textures that have a name, even if they are still in use.
    void ReleaseNamed();

    int Find(const std::string& name) const;
    void SetName(int texture, const std::string& name);
    int FindHash(std::uint32_t hash) const;
    void SetHash(int texture, std::uint32_t hash);

    math::vector2 GetSize(int texture) const;
    std::uint32_t* Lock(int texture, int& pitch);
    void Unlock(int texture);
    // Replaces the pixels inside the box. Does nothing if the box extends beyond the part that the device
    // stores. Call this on the drawing thread.
    void Update(int texture, const PixelBox& box, const std::uint32_t* pixels, int rowLength);

    // Uploads the changed pixels to the device. Call this on the drawing thread, before drawing.
    void Upload();
    // Frees the copies in main memory that haven't been used for a while.
    void EndFrame();
    // Returns the device's number for the texture, or 0 if there is none.
    unsigned GetDeviceTexture(int texture) const;
    // Returns the factor by which texture coordinates must be multiplied, because the device may store only a
    // part of the texture.
    math::vector2 GetCoordinateScale(int texture) const;
    // Makes the device store the whole texture, for code that doesn't use GetCoordinateScale.
    void StoreWholeTexture(int texture);

private:
    struct Texture {
        unsigned device = 0; // 0 until the drawing thread creates it
        int width = 0;
        int height = 0;
        // The size of the upper left part that the device stores. The rest is transparent.
        int storedWidth = 0;
        int storedHeight = 0;
        int references = 1;
        bool isTarget = false;
        std::unique_ptr<std::uint32_t[]> copy;
        int locks = 0;
        bool changed = false;
        int framesUnused = 0; // since the copy was last unlocked
    };
    Texture* Get(int texture);
    const Texture* Get(int texture) const;
    int Add(Texture texture);
    void Free(int texture, Texture& record);
    bool IsDrawingThread() const { return std::this_thread::get_id() == m_thread; }

    GraphicsDevice& m_device;
    const std::thread::id m_thread = std::this_thread::get_id();
    std::unordered_map<int, Texture> m_textures;
    int m_lastTexture = 0;
    std::unordered_map<std::string, int> m_names;
    std::unordered_map<std::uint32_t, int> m_hashes;
    // The textures with a copy in main memory.
    std::vector<int> m_copied;
    std::vector<unsigned> m_freed;
};
