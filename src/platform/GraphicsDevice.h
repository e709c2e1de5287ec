#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

class Window;
struct ShaderCode;

// What the renderer asks of the graphics hardware. Every thing made here is a positive number, 0 stands for
// none. Pixels are ARGB words; row 0 is the top one in every texture, also in one that was drawn into. Main
// thread only.
class GraphicsDevice
{
public:
    // Draws into the window. Null when that can't be done; the reason is in error.
    static std::unique_ptr<GraphicsDevice> Create(Window& window, bool verticalSync, std::string& error);
    virtual ~GraphicsDevice() = default;
    virtual std::string GetDescription() const = 0;

    // --- Textures: smoothed between their pixels, and their edge goes on for ever ---

    virtual unsigned CreateTexture(int width, int height) = 0;
    virtual void DeleteTexture(unsigned texture) = 0;
    // A row in main memory has rowLength pixels.
    virtual void WriteTexture(unsigned texture, int x, int y, int width, int height,
                              const std::uint32_t* pixels, int rowLength) = 0;
    virtual void ReadTexture(unsigned texture, std::uint32_t* pixels, int rowLength) = 0;
    // All transparent.
    virtual void ClearTexture(unsigned texture, int x, int y, int width, int height) = 0;

    // --- Targets: a texture with a depth buffer to draw into ---

    virtual unsigned CreateTarget(unsigned texture, int width, int height) = 0;
    virtual void DeleteTarget(unsigned target) = 0;
    // All drawing goes there from now on; 0 for the window.
    virtual void SetTarget(unsigned target, int width, int height) = 0;
    virtual void Clear(std::uint32_t color) = 0;

    // --- Geometry: vertices that are written anew as often as wanted, and which of them make triangles ---

    // Where in a vertex its parts stand, in bytes, -1 for a missing one. A position of three floats comes
    // first.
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
    // Each pair of vertices is a line.
    virtual void DrawLines(unsigned geometry, std::size_t vertices) = 0;

    // --- How it is drawn; all of it lasts until it is changed ---

    virtual void SetTexture(unsigned texture) = 0;
    // For row vectors, depth from 0 to 1. Vertices that lie on whole numbers of pixels of the target are
    // moved to the pixels' centres.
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
    // Only pixels whose own alpha in the texture is at most this (0 to 255) are drawn; -1 for all.
    virtual void SetHighestAlpha(int alpha) = 0;
    // For pictures that are drawn larger, smaller or between pixels: each of their pixels counts by its
    // alpha, or the colour of transparent ones would show as a rim around the picture.
    virtual void SetCleanEdges(bool on) = 0;
    // For solid bodies: nearer ones hide others, and faces that run counter-clockwise don't show.
    virtual void SetDepth(bool on) = 0;

    // How texture and vertex colour become the colour of a pixel: up to eight steps, each with the result of
    // the one before. The numbers are those that data uses.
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
    // Null for the usual way: the one multiplied with the other.
    virtual void SetCombiners(const Combiner (*combiners)[COMBINERS]) = 0;

    // --- Shaders of the data in place of the device's own ---

    enum class Stage { Vertex, Pixel };
    // 0 for code that the device refuses; the reason is in error.
    virtual unsigned CreateShader(Stage stage, const ShaderCode& code, std::string& error) = 0;
    virtual void DeleteShader(unsigned shader) = 0;
    // 0 for the device's own.
    virtual void SetShader(Stage stage, unsigned shader) = 0;
    virtual void SetShaderConstants(unsigned shader, const void* data, std::size_t bytes) = 0;

    // --- The window ---

    // The current texture over the whole target, without transform and blending.
    virtual void DrawWhole() = 0;
    virtual void Present() = 0;
};
