#pragma once

#include "core/math/vector2.h"
#include "platform/GraphicsDevice.h"
#include "render/SpriteQuad.h"

#include <cstdint>
#include <memory>
#include <vector>

class Gfx;
class IDrawable;
class TextureTable;

// The quads and lines of a pass. Neighbours with the same texture and blend type are drawn with one call.
class SpriteBatch
{
public:
    SpriteBatch(GraphicsDevice& device, const TextureTable& textures);
    ~SpriteBatch();
    SpriteBatch(const SpriteBatch&) = delete;
    SpriteBatch& operator=(const SpriteBatch&) = delete;

    // Of what is drawn into: pixels for one virtual unit. Comes before the quads of a pass.
    void SetScale(math::vector2 scale) { m_scale = scale; }

    // The four vertices, which stay where they are until Draw; null when there are too many.
    SpriteVertex* AddQuad(const SpriteQuad& quad);
    // One that draws itself when its turn comes.
    void AddDrawable(IDrawable* drawable);
    void Forget(const IDrawable* drawable);
    void AddLine(math::vector2 from, math::vector2 to, std::uint32_t color);

    // Draws all in the order of their coming, the lines last, and is empty then. The transform is that of the
    // device; drawables leave it changed.
    void Draw(Gfx& gfx, const float (&transform)[16]);

    // Lines that came before the frame are drawn in each of its passes.
    void BeginFrame() { m_linesOfFrame = m_lines.size(); }
    void EndFrame() { m_lines.clear(); }

    // Draw calls since the start.
    std::size_t GetDrawCalls() const { return m_drawCalls; }

private:
    struct Run {
        int texture;
        std::uint32_t blend;
        IDrawable* drawable;
        std::size_t quads;
        // Some pixel of the pictures doesn't fall on one of the target.
        bool resampled;
    };
    bool IsResampled(const SpriteQuad& quad) const;
    void FitToTextures();
    void SetBlend(std::uint32_t blend);
    void SetCombiner(std::uint32_t blend);
    void ResetCombiners();

    GraphicsDevice& m_device;
    const TextureTable& m_textures;
    unsigned m_quadGeometry;
    unsigned m_lineGeometry;
    std::unique_ptr<SpriteVertex[]> m_vertices;
    std::size_t m_quads = 0;
    std::size_t m_asked = 0;
    std::vector<Run> m_runs;
    math::vector2 m_scale{1.0f, 1.0f};
    // Of the current run's texture.
    math::vector2 m_textureSize;
    std::vector<SpriteVertex> m_lines;
    std::size_t m_linesOfFrame = 0;
    // The steps in which texture and vertex colour are combined. Each blend COPY with further bits sets one
    // of them, any other blend resets all.
    GraphicsDevice::Combiner m_combiners[GraphicsDevice::COMBINERS];
    std::size_t m_drawCalls = 0;
};
