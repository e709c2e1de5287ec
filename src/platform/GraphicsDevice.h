#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

class Window;
struct ShaderCode;

// The interface between the renderer and the graphics hardware. Textures, targets, geometries and shaders are
// positive numbers; 0 means none. Pixels are 32-bit ARGB values. Row 0 is the top row of every texture, even
// of one that was a render target. Main thread only.
class GraphicsDevice
{
public:
    // Creates a device that draws into the window. If that fails, returns null and stores the reason in
    // `error`.
    static std::unique_ptr<GraphicsDevice> Create(Window& window, bool verticalSync, std::string& error);
    virtual ~GraphicsDevice() = default;
    virtual std::string GetDescription() const = 0;

    // --- Textures: filtered linearly, and clamped to their edges ---

    virtual unsigned CreateTexture(int width, int height) = 0;
    virtual void DeleteTexture(unsigned texture) = 0;
    // `rowLength` is the number of pixels in a whole row of `pixels`.
    virtual void WriteTexture(unsigned texture, int x, int y, int width, int height,
                              const std::uint32_t* pixels, int rowLength) = 0;
    virtual void ReadTexture(unsigned texture, std::uint32_t* pixels, int rowLength) = 0;
    // Makes the area fully transparent.
    virtual void ClearTexture(unsigned texture, int x, int y, int width, int height) = 0;

    // --- Render targets: textures to draw into, each with a depth buffer ---

    virtual unsigned CreateTarget(unsigned texture, int width, int height) = 0;
    virtual void DeleteTarget(unsigned target) = 0;
    // Selects the target for the following draw calls; 0 for the window.
    virtual void SetTarget(unsigned target, int width, int height) = 0;
    virtual void Clear(std::uint32_t color) = 0;

    // --- Geometry: vertices, which can be replaced at any time, and the indices of their triangles ---

    // The size of a vertex, and the offsets of its parts, in bytes. -1 for a part that the vertices don't
    // have. The position always comes first, as three floats.
    struct VertexFormat {
        int size;
        int normal = -1;
        int color = -1;
        int texture = -1;
        int secondTexture = -1;
    };
    virtual unsigned CreateGeometry(const VertexFormat& format) = 0;
    virtual void DeleteGeometry(unsigned geometry) = 0;
    virtual void SetVertices(unsigned geometry, const void* vertices, std::size_t bytes) = 0;
    virtual void SetIndices(unsigned geometry, const std::uint32_t* indices, std::size_t count) = 0;
    virtual void DrawTriangles(unsigned geometry, std::size_t firstIndex, std::size_t count) = 0;
    // Draws one line for every two vertices.
    virtual void DrawLines(unsigned geometry, std::size_t vertices) = 0;

    // --- Drawing state: each setting stays until it is changed ---

    virtual void SetTexture(unsigned texture) = 0;
    // Sets the matrix that transforms the vertices. The matrix is for row vectors, and maps visible depths to
    // the range from 0 to 1. The device then moves every vertex by half a pixel, so that whole coordinates
    // are the centres of pixels.
    virtual void SetTransform(const float (&matrix)[16]) = 0;

    enum class Factor {
        Zero,
        One,
        SourceColor,
        InverseSourceColor,
        SourceAlpha,
        InverseSourceAlpha,
        TargetAlpha,
        InverseTargetAlpha,
        TargetColor,
        InverseTargetColor,
        SourceAlphaSaturated,
    };
    virtual void SetBlend(Factor source, Factor target) = 0;
    // Draws only pixels whose alpha in the texture is at most this value (0 to 255). -1 draws all pixels.
    virtual void SetHighestAlpha(int alpha) = 0;
    // Turn this on for textures that are drawn scaled or between pixels. The colour of each texture pixel is
    // then weighted by its alpha. Otherwise, the colour of transparent pixels would show as a rim.
    virtual void SetCleanEdges(bool on) = 0;
    // Turn this on for 3D meshes. Nearer faces then hide others, and faces whose vertices run anticlockwise
    // are not drawn.
    virtual void SetDepth(bool on) = 0;

    // One of up to eight steps that combine texture and vertex colour. Each step works on the result of the
    // previous one. COMBINER_SHADER in opengl/BuiltInShaders.h defines the numbers.
    struct Combiner {
        int colorOperation = 1;
        int colorArgument1 = 2;
        int colorArgument2 = 1;
        int alphaOperation = 1;
        int alphaArgument1 = 2;
        int alphaArgument2 = 1;
        bool operator==(const Combiner&) const = default;
    };
    static constexpr int COMBINERS = 8;
    // Null restores the default: the texture colour multiplied by the vertex colour.
    virtual void SetCombiners(const Combiner (*combiners)[COMBINERS]) = 0;

    // --- Shaders of the game data, which replace the built-in ones ---

    enum class Stage { Vertex, Pixel };
    // If the device rejects the code, returns 0 and stores the reason in `error`.
    virtual unsigned CreateShader(Stage stage, const ShaderCode& code, std::string& error) = 0;
    virtual void DeleteShader(unsigned shader) = 0;
    // 0 restores the built-in shader.
    virtual void SetShader(Stage stage, unsigned shader) = 0;
    virtual void SetShaderConstants(unsigned shader, const void* data, std::size_t bytes) = 0;

    // --- The window ---

    // Draws the current texture over the whole target, without transform and blending.
    virtual void DrawOverTarget() = 0;
    virtual void Present() = 0;
};
