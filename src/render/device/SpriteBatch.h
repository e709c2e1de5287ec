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

// Collects the quads and lines of a render pass, and draws them. Successive quads with the same texture and
// blend mode need only one draw call.
class SpriteBatch
{
public:
    SpriteBatch(GraphicsDevice& device, const TextureTable& textures);
    ~SpriteBatch();
    SpriteBatch(const SpriteBatch&) = delete;
    SpriteBatch& operator=(const SpriteBatch&) = delete;

    // Sets the render target's number of pixels per virtual unit. Call this before adding the quads of a
    // pass.
    void SetScale(math::vector2 scale) { m_scale = scale; }

    // Adds a quad, and returns its four vertices, which don't move in memory until Draw. Null if there are
    // too many quads, or if the texture is missing.
    SpriteVertex* AddQuad(const SpriteQuad& quad);
    // Adds a drawable. Draw calls its Render at this place in the drawing order.
    void AddDrawable(IDrawable* drawable);
    void RemoveDrawable(const IDrawable* drawable);
    void AddLine(math::vector2 from, math::vector2 to, std::uint32_t color);

    // Draws the quads and drawables in the order in which they were added, and then the lines. `transform` is
    // the device's transform for quads and lines. The drawables can set their own.
    void Draw(Gfx& gfx, const float (&transform)[16]);

    // Call BeginFrame and EndFrame around the passes of a frame. Lines that were added before BeginFrame are
    // drawn in each pass.
    void BeginFrame() { m_linesOfFrame = m_lines.size(); }
    void EndFrame() { m_lines.clear(); }

    // The number of draw calls for quads and lines since the start.
    std::size_t GetDrawCalls() const { return m_drawCalls; }

private:
    struct Run {
        int texture;
        std::uint32_t blend;
        IDrawable* drawable;
        std::size_t quads;
        // True if any of the quads is scaled, rotated or placed between the pixels of the target.
        bool resampled;
    };
    bool IsResampled(const SpriteQuad& quad) const;
    void ScaleTextureCoordinates();
    void SetBlend(std::uint32_t blend);
    void SetCombiner(std::uint32_t blend);
    void ResetCombiners();

    GraphicsDevice& m_device;
    const TextureTable& m_textures;
    unsigned m_quadGeometry;
    unsigned m_lineGeometry;
    std::unique_ptr<SpriteVertex[]> m_vertices;
    std::size_t m_quads = 0;
    std::size_t m_requestedQuads = 0;
    std::vector<Run> m_runs;
    math::vector2 m_scale{1.0f, 1.0f};
    // The size of the current run's texture.
    math::vector2 m_textureSize;
    std::vector<SpriteVertex> m_lines;
    std::size_t m_linesOfFrame = 0;
    // The steps that combine the texture with the vertex colour. If a blend value is Blend::COPY plus further
    // bits, it changes one step. Any other blend value resets all steps.
    GraphicsDevice::Combiner m_combiners[GraphicsDevice::COMBINERS];
    std::size_t m_drawCalls = 0;
};
