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

// The textures by their numbers and names, with their references. Their pixels live in the graphics device; a
// copy in main memory exists only while a texture is locked, and shortly after.
class TextureTable
{
public:
    // Created on the thread that draws.
    explicit TextureTable(GraphicsDevice& device) : m_device(device) {}
    ~TextureTable();
    TextureTable(const TextureTable&) = delete;
    TextureTable& operator=(const TextureTable&) = delete;

    // All transparent. -1 when the device has no room for it.
    int Create(int width, int height);
    // The picture in the upper left of a texture with sides of powers of two. The device keeps no more of it
    // than the picture; what is written beside that gets lost.
    int CreatePadded(const std::uint32_t* pixels, int width, int height);
    // For a texture that the device draws into.
    int Adopt(unsigned deviceTexture, int width, int height);

    int AddReference(int texture);
    int Release(int texture);
    // Everything that has a name, whoever still holds it.
    void ReleaseNamed();

    int Find(const std::string& name) const;
    void SetName(int texture, const std::string& name);
    int FindHash(std::uint32_t hash) const;
    void SetHash(int texture, std::uint32_t hash);

    math::vector2 GetSize(int texture) const;
    std::uint32_t* Lock(int texture, int& pitch);
    void Unlock(int texture);
    // On the drawing thread. A box that reaches out of the texture is left out.
    void Update(int texture, const PixelBox& box, const std::uint32_t* pixels, int rowLength);

    // On the drawing thread, before it draws: brings over what was written.
    void Upload();
    // Forgets the copies that nobody has locked for a while.
    void EndFrame();
    // What the device knows the texture by, 0 for none.
    unsigned GetDeviceTexture(int texture) const;
    // For coordinates in the texture, since the device may keep less of it.
    math::vector2 GetCoordinateScale(int texture) const;
    // For drawing that doesn't scale its coordinates.
    void KeepWhole(int texture);

private:
    struct Texture {
        unsigned device = 0; // 0 until the drawing thread has seen it
        int width = 0;
        int height = 0;
        // Of the upper left; the rest is transparent.
        int keptWidth = 0;
        int keptHeight = 0;
        int references = 1;
        bool isTarget = false;
        std::unique_ptr<std::uint32_t[]> copy;
        int locks = 0;
        bool changed = false;
        int framesUnused = 0; // of the copy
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
    // Those with a copy in main memory.
    std::vector<int> m_copied;
    std::vector<unsigned> m_freed;
};
