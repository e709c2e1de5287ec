/*
 * Collects quads, drawables and lines, and draws them together. Consecutive quads with the same
 * texture and blend mode form a run, which costs one draw call; a drawable forms a run of its own,
 * so the order of the calls is kept. The vertices of the quads lie in one array in the order of
 * the runs, and Draw walks through both in step. Draw then resets the counters, which makes
 * pointers from AddQuad stale.
 */
#include "render/device/SpriteBatch.h"

#include "core/Log.h"
#include "loading/BlendType.h"
#include "render/IDrawable.h"
#include "render/TextureTable.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr std::size_t MOST_QUADS = 32767;
// Must be even, since each line adds two vertices after a single check. This allows 2047 lines.
constexpr std::size_t MOST_LINE_VERTICES = 4094;

using Factor = GraphicsDevice::Factor;

struct Factors {
    Factor source;
    Factor target;
};
constexpr Factors USUAL = {Factor::SourceAlpha, Factor::InverseSourceAlpha};

// Returns the two blend factors that the upper bytes of `blend` select by number, from 1 to 11. Any other
// number selects the usual factor.
Factors GetGivenFactors(std::uint32_t blend)
{
    const std::uint32_t source = blend >> 24;
    const std::uint32_t target = blend >> 16 & 0xFF;
    const auto isKnown = [](std::uint32_t number) { return number >= 1 && number <= 11; };
    // The numbers start at 1 but the enumerators at 0, so number 5 selects the factor with the
    // value 4.
    return {isKnown(source) ? static_cast<Factor>(source - 1) : USUAL.source,
            isKnown(target) ? static_cast<Factor>(target - 1) : USUAL.target};
}
} // namespace

SpriteBatch::SpriteBatch(GraphicsDevice& device, const TextureTable& textures)
    : m_device(device), m_textures(textures),
      m_vertices(std::make_unique_for_overwrite<SpriteVertex[]>(MOST_QUADS * 4))
{
    const GraphicsDevice::VertexFormat format = {.size = sizeof(SpriteVertex),
                                                 .color = offsetof(SpriteVertex, color),
                                                 .texture = offsetof(SpriteVertex, u)};
    m_quadGeometry = device.CreateGeometry(format);
    m_lineGeometry = device.CreateGeometry(format);
    std::vector<std::uint32_t> indices;
    indices.reserve(MOST_QUADS * 6);
    // Corners 0 and 1 form one horizontal edge, and 2 and 3 the other. The triangles 0-1-2 and
    // 1-3-2 share the diagonal from 1 to 2. The indices are the same for each quad, so they are
    // sent once here, and Draw sends only vertices.
    for (std::uint32_t i = 0; i < MOST_QUADS * 4; i += 4)
        indices.insert(indices.end(), {i, i + 1, i + 2, i + 1, i + 3, i + 2});
    device.SetIndices(m_quadGeometry, indices.data(), indices.size());
    m_runs.reserve(1024);
    m_lines.reserve(MOST_LINE_VERTICES);
}

SpriteBatch::~SpriteBatch()
{
    m_device.DeleteGeometry(m_quadGeometry);
    m_device.DeleteGeometry(m_lineGeometry);
}

// Copies the quad and returns the copy, which the caller can still change until Draw. Returns null
// if the texture is missing or the batch is full.
SpriteVertex* SpriteBatch::AddQuad(const SpriteQuad& quad)
{
    if (quad.texture == SpriteQuad::MISSING)
        return nullptr;
    // Requests include drawables, so their count is at least m_quads, and this limit also protects
    // the array of vertices.
    if (m_requestedQuads >= MOST_QUADS) {
        // The count moves past the limit here, so the message appears at most once between two
        // draws.
        if (m_requestedQuads++ == MOST_QUADS)
            DebugOutput("Too Many Sprites!\n");
        return nullptr;
    }
    ++m_requestedQuads;
    SpriteVertex* vertices = &m_vertices[m_quads * 4];
    std::copy_n(quad.vertex, 4, vertices);
    ++m_quads;
    // Compares with the last run only. Joining an earlier run would change which picture covers
    // which.
    if (m_runs.empty() || m_runs.back().texture != quad.texture || m_runs.back().blend != quad.blend ||
        m_runs.back().drawable) {
        m_runs.push_back({quad.texture, quad.blend, nullptr, 0, false});
        // IsResampled needs the size for each quad. Keeping it for the run saves a lookup per
        // quad.
        m_textureSize = m_textures.GetSize(quad.texture);
    }
    Run& run = m_runs.back();
    ++run.quads;
    // One resampled quad is enough to mark the whole run, because a run is drawn with a single
    // setting.
    run.resampled = run.resampled || IsResampled(quad);
    return vertices;
}

// Tells whether the texels of the quad miss the pixels of the screen: when it is rotated, starts
// between two pixels, or is drawn larger or smaller than its part of the texture.
bool SpriteBatch::IsResampled(const SpriteQuad& quad) const
{
    constexpr float TOLERANCE = 0.02f;
    const SpriteVertex& first = quad.vertex[0];
    const SpriteVertex& last = quad.vertex[3];
    // In an upright quad, corners 0 and 1 have the same y, and corners 0 and 2 the same x.
    if (first.y != quad.vertex[1].y || first.x != quad.vertex[2].x)
        return true;
    const auto differs = [](float a, float b) { return std::abs(a - b) > TOLERANCE; };
    // The vertices are shifted by half a pixel; see Gfx::GetPixelOffset.
    const float left = first.x * m_scale.x + 0.5f;
    const float top = first.y * m_scale.y + 0.5f;
    // A left edge of 10.01 is close enough to 10, but 10.5 is not. For the size, a width of 64
    // pixels fits a u range of 0.5 in a texture 128 wide.
    return differs(left, std::floor(left + 0.5f)) || differs(top, std::floor(top + 0.5f)) ||
           differs(std::abs(last.x - first.x) * m_scale.x, std::abs(last.u - first.u) * m_textureSize.x) ||
           differs(std::abs(last.y - first.y) * m_scale.y, std::abs(last.v - first.v) * m_textureSize.y);
}

// The run has no quads, so it takes up no vertices and only marks the place in the order. The
// batch keeps the bare pointer, so a drawable that is destroyed before Draw must be removed first.
void SpriteBatch::AddDrawable(IDrawable* drawable)
{
    ++m_requestedQuads;
    m_runs.push_back({-1, 0, drawable, 0, false});
}

void SpriteBatch::RemoveDrawable(const IDrawable* drawable)
{
    // Runs of quads have a null drawable. The first condition keeps them when the argument is
    // null.
    std::erase_if(m_runs, [drawable](const Run& run) { return run.drawable && run.drawable == drawable; });
}

void SpriteBatch::AddLine(math::vector2 from, math::vector2 to, std::uint32_t color)
{
    // Drops further lines without a message.
    if (m_lines.size() >= MOST_LINE_VERTICES)
        return;
    m_lines.push_back({from.x, from.y, 0.5f, color, 0, 0});
    m_lines.push_back({to.x, to.y, 0.5f, color, 0, 0});
}

// Multiplies the stored vertices in place, so it must run exactly once per batch and before they
// are sent to the device. IsResampled has already used the unscaled coordinates by then.
void SpriteBatch::ScaleTextureCoordinates()
{
    SpriteVertex* vertex = m_vertices.get();
    for (const Run& run : m_runs) {
        const math::vector2 scale = m_textures.GetCoordinateScale(run.texture);
        for (SpriteVertex* const end = vertex + run.quads * 4; vertex != end; ++vertex) {
            vertex->u *= scale.x;
            vertex->v *= scale.y;
        }
    }
}

void SpriteBatch::Draw(Gfx& gfx, const float (&transform)[16])
{
    m_device.SetTransform(transform);
    ScaleTextureCoordinates();
    if (m_quads > 0)
        m_device.SetVertices(m_quadGeometry, m_vertices.get(), m_quads * 4 * sizeof(SpriteVertex));

    // Counts the quads drawn so far. A run of 3 quads after 10 others starts at index 60 and has
    // 18 indices.
    std::size_t first = 0;
    const Run* previous = nullptr;
    for (const Run& run : m_runs) {
        if (run.drawable) {
            // A drawable starts with normal blending, no clean edges and depth turned on.
            SetBlend(Blend::NORMAL);
            m_device.SetCleanEdges(false);
            m_device.SetDepth(true);
            run.drawable->Render(gfx);
            m_device.SetDepth(false);
            m_device.SetTransform(transform);
            // The drawable may have changed the texture and the blend mode, so make the next run
            // set both again.
            previous = nullptr;
            continue;
        }
        if (!previous || previous->texture != run.texture)
            m_device.SetTexture(m_textures.GetDeviceTexture(run.texture));
        if (!previous || previous->blend != run.blend)
            SetBlend(run.blend);
        // With clean edges, the device weights colours by their alpha. So use clean edges only with blend
        // modes that do the same.
        m_device.SetCleanEdges(run.resampled && (run.blend == Blend::NORMAL || run.blend == Blend::LINE ||
                                                 run.blend == Blend::ADDITIVE_BY_ALPHA));
        m_device.DrawTriangles(m_quadGeometry, first * 6, run.quads * 6);
        ++m_drawCalls;
        first += run.quads;
        previous = &run;
    }
    m_device.SetCleanEdges(false);
    // Lines come last, so they lie above the quads.
    if (!m_lines.empty()) {
        SetBlend(Blend::NORMAL);
        m_device.SetTexture(0);
        m_device.SetVertices(m_lineGeometry, m_lines.data(), m_lines.size() * sizeof(SpriteVertex));
        m_device.DrawLines(m_lineGeometry, m_lines.size());
        ++m_drawCalls;
    }
    m_runs.clear();
    // The first m_linesOfFrame vertices stay, and the next Draw shows them again.
    m_lines.resize(m_linesOfFrame);
    m_quads = 0;
    m_requestedQuads = 0;
}

// Translates a blend mode into the state of the device. It first clears the alpha limit and the
// combiners, so that nothing is left over from the previous mode.
void SpriteBatch::SetBlend(std::uint32_t blend)
{
    m_device.SetHighestAlpha(-1);
    m_device.SetCombiners(nullptr);
    // Modes that change a combiner keep the steps set before them, so several in a row build on
    // each other. Any other mode, including plain COPY, starts afresh.
    if ((blend & 0xF) != Blend::COPY || blend == Blend::COPY)
        ResetCombiners();
    const auto set = [this](Factors factors) { m_device.SetBlend(factors.source, factors.target); };
    // Exact values come first, because plain COPY and GIVEN_FACTORS would also match the masks
    // below.
    switch (blend) {
    case Blend::NORMAL:
    case Blend::LINE:
        return set(USUAL);
    case Blend::ADDITIVE:
    case Blend::GIVEN_FACTORS:
        return set({Factor::One, Factor::One});
    case Blend::WHITE_COLOR:
        return set({Factor::One, Factor::InverseSourceColor});
    case Blend::COLOR:
        return set({Factor::SourceColor, Factor::InverseSourceColor});
    case Blend::BLACK_COLOR:
        return set({Factor::Zero, Factor::InverseSourceColor});
    case Blend::ADDITIVE_BY_ALPHA:
        return set({Factor::SourceAlpha, Factor::One});
    case Blend::COPY:
        return set({Factor::One, Factor::Zero});
    }
    if (Blend::IsAlphaRef(blend)) {
        set({Factor::One, Factor::Zero});
        // The highest byte of the mode is the limit.
        m_device.SetHighestAlpha(static_cast<int>(blend >> 24));
    } else if ((blend & 0xFF) == Blend::GIVEN_FACTORS) {
        set(GetGivenFactors(blend));
    } else if ((blend & 0xF) == Blend::COPY) {
        set(blend & 0x10 ? Factors{Factor::One, Factor::One} : USUAL);
        SetCombiner(blend);
    }
}

void SpriteBatch::ResetCombiners()
{
    // Steps after the first return to their default values.
    std::fill(std::begin(m_combiners), std::end(m_combiners), GraphicsDevice::Combiner());
    m_combiners[0] = {.colorOperation = 4, .colorArgument2 = 0, .alphaOperation = 4, .alphaArgument2 = 0};
}

// Changes one of the steps that combine the texture with the vertex colour. Bits 5 to 7 of `blend` select the
// step. From bit 8 on, each field of four bits contains a new value plus one, or 0 to keep the old value.
void SpriteBatch::SetCombiner(std::uint32_t blend)
{
    // Three bits select one of eight steps.
    GraphicsDevice::Combiner& combiner = m_combiners[blend >> 5 & 7];
    // The order is that of the fields, from bit 8 upwards: alphaArgument2 is in bits 8 to 11 and
    // colorOperation in bits 28 to 31.
    int* const values[] = {&combiner.alphaArgument2, &combiner.alphaArgument1, &combiner.alphaOperation,
                           &combiner.colorArgument2, &combiner.colorArgument1, &combiner.colorOperation};
    int shift = 8;
    for (int* value : values) {
        // A field of 5 stores 4. The offset of one leaves 0 free to mean no change, while a field
        // of 1 can still store 0.
        if (const int given = static_cast<int>(blend >> shift & 0xF))
            *value = given - 1;
        shift += 4;
    }
    m_device.SetCombiners(&m_combiners);
}
