// Measures a frame with 30,000 small sprites at 1280 x 720, including the pass that applies the gamma
// setting. The sprites use 8 textures, and are drawn in 64 batches with one texture each. Compares the
// renderer with a plain OpenGL program that draws the same frame.

#include "Require.h"
#include "platform/System.h"
#include "platform/Window.h"
#include "render/device/GfxDevice.h"
#include "support/Paths.h"

#include <SDL.h>
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <array>
#include <cstdlib>
#include <memory>
#include <vector>

namespace {
// Both benchmarks build the same frame from these constants and the three functions below, so a
// change there alters both. One sends the sprites through the renderer's draw queue, the other
// issues its own OpenGL calls in a context of its own. Each draws one frame before its timed loop
// and ends every frame with glFinish, so that the times can be compared.
constexpr int WIDTH = 1280;
constexpr int HEIGHT = 720;
constexpr int SPRITES = 30000;
constexpr int RUNS = 64;
constexpr int PICTURES = 8;
constexpr int SIZE = 4;

// Spreads the sprites over the window. The remainders keep each one fully inside: x is at most
// 1275, so its right edge is at most 1279. Sprite 200 lands at 1400 % 1276 = 124 and 2600 % 716 =
// 452.
math::vector2 GetPlace(int sprite)
{
    return {sprite * 7 % (WIDTH - SIZE), sprite * 13 % (HEIGHT - SIZE)};
}
// Multiplies before dividing, because a run has 468.75 sprites. Sprite 468 gives 29952 / 30000 =
// run 0, and sprite 469 gives 30016 / 30000 = run 1. Neighbouring runs always differ in their
// picture, so they can't share a batch with one texture.
int GetPicture(int sprite)
{
    return sprite * RUNS / SPRITES % PICTURES;
}
// The pixel is 0xAARRGGBB. Alpha is 0x80, so every sprite has to be blended. Picture 1 at x = 2, y
// = 3 gives 0x801E1018. No channel overflows into the next: the largest values are 7 * 30 = 210
// and 31 * 8 = 248.
std::uint32_t GetPixel(int picture, int x, int y)
{
    return 0x80000000 | static_cast<std::uint32_t>(picture * 30 << 16 | x * 8 << 8 | y * 8);
}

class SmallSprite : public IDrawable
{
public:
    SmallSprite(Gfx& gfx, int sprite, int texture) : m_gfx(gfx)
    {
        const math::vector2 place = GetPlace(sprite);
        m_quad.texture = texture;
        // Shows a 4 x 4 corner of the 32 x 32 texture, so one texel covers one pixel.
        m_quad.SetUV(0, 0, SIZE / 32.0f, SIZE / 32.0f);
        m_quad.SetRectPositions({place, place + math::vector2(SIZE, SIZE)});
        // Ascending keys keep the sprites of a run next to each other. Mixed runs would need many
        // more texture changes than the plain program makes.
        m_sortKey = sprite;
    }
    void Draw() override
    {
        m_gfx.DrawQuad(m_quad);
        m_lastX = m_quad.vertex[0].x;
    }

private:
    Gfx& m_gfx;
    SpriteQuad m_quad;
};

class SpriteGfx : public GfxDevice
{
public:
    std::vector<std::unique_ptr<SmallSprite>> sprites;
    void DrawScene() override
    {
        // The queue gets bare pointers, while the vector keeps ownership. Don't remove sprites
        // while a frame is being drawn.
        for (const auto& sprite : sprites)
            QueueDraw(sprite.get());
    }
};

void RendererFrame(benchmark::State& state)
{
    // Declared before the renderer, so that it is destroyed after it.
    Window window;
    window.Connect(true);
    window.Create("bench", WIDTH, HEIGHT, true);
    Gfx::SetWindow(&window);
    SpriteGfx gfx;
    gfx.Initialize(WIDTH, HEIGHT, true, 32, false, true);
    std::array<int, PICTURES> textures{};
    for (int picture = 0; picture < PICTURES; ++picture) {
        std::vector<std::uint32_t> pixels;
        for (int i = 0; i < 32 * 32; ++i)
            pixels.push_back(GetPixel(picture, i % 32, i / 32));
        textures[static_cast<std::size_t>(picture)] = gfx.CreateTextureFromPixels(pixels.data(), 32, 32);
    }
    for (int i = 0; i < SPRITES; ++i)
        gfx.sprites.push_back(
            std::make_unique<SmallSprite>(gfx, i, textures[static_cast<std::size_t>(GetPicture(i))]));

    // Draw one frame first, so that work done only once is neither timed nor counted.
    gfx.Render();
    const std::size_t before = gfx.GetDrawCalls();
    for (auto _ : state) {
        gfx.Render();
        // Wait until the frame is really finished. Otherwise, the loop could time only the
        // submission of the commands.
        glFinish();
    }
    const double calls =
        static_cast<double>(gfx.GetDrawCalls() - before) / static_cast<double>(state.iterations());
    state.counters["draw calls"] = calls;
    // 64 runs with a change of texture between them need at least 64 draw calls. Fewer would mean
    // that sprites are missing.
    Require(state, calls >= RUNS && gfx.HasGammaShader(), "sprites or the gamma pass were not drawn");
}
BENCHMARK(RendererFrame)->Unit(benchmark::kMillisecond)->MinTime(2);

GLuint MakeProgram(const char* vertexSource, const char* pixelSource)
{
    const GLuint program = glCreateProgram();
    const std::pair<GLenum, const char*> stages[] = {{GL_VERTEX_SHADER, vertexSource},
                                                     {GL_FRAGMENT_SHADER, pixelSource}};
    for (const auto& [stage, source] : stages) {
        const GLuint shader = glCreateShader(stage);
        glShaderSource(shader, 1, &source, nullptr);
        glCompileShader(shader);
        glAttachShader(program, shader);
    }
    glLinkProgram(program);
    return program;
}

// Leaves the new texture bound. If `pixels` is null, only the storage is allocated, as the render
// target needs.
GLuint MakeTexture(int width, int height, const void* pixels)
{
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    // The default filter expects mipmaps. Without them, the texture would be incomplete and
    // couldn't be sampled.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    // This pair of format and type reads each pixel as a 0xAARRGGBB number, which matches
    // GetPixel.
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_BGRA, GL_UNSIGNED_INT_8_8_8_8_REV, pixels);
    return texture;
}

void BareFrame(benchmark::State& state)
{
    Window window;
    window.Connect(true);
    window.Create("bench", WIDTH, HEIGHT, true);
    // The attributes apply to contexts created afterwards, so set them before
    // SDL_GL_CreateContext. The shaders' #version 330 needs OpenGL 3.3.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    auto* handle = static_cast<SDL_Window*>(window.GetHandle());
    const SDL_GLContext context = SDL_GL_CreateContext(handle);
    if (!Require(state, context, "no OpenGL context can be created"))
        return;
    // Don't wait for the display's refresh, which would hide the cost of a frame.
    SDL_GL_SetSwapInterval(0);

    // The shader's 640 and 360 are half of WIDTH and HEIGHT, and must change with them. It also
    // flips y: the place (640, 180) becomes (0, 0.5), in the upper half.
    const GLuint spriteProgram = MakeProgram(R"(#version 330
layout(location = 0) in vec3 place;
layout(location = 1) in vec4 color;
layout(location = 2) in vec2 texturePlace;
out vec4 tint;
out vec2 point;
void main()
{
    gl_Position = vec4(place.x / 640 - 1, 1 - place.y / 360, 0, 1);
    tint = color;
    point = texturePlace;
})",
                                             R"(#version 330
uniform sampler2D picture;
in vec4 tint;
in vec2 point;
out vec4 result;
void main() { result = texture(picture, point) * tint; })");
    // Needs no vertex buffer: the vertex numbers 0 to 3 give the points (0, 0), (1, 0), (0, 1) and
    // (1, 1), which are stretched to the corners of the screen.
    const GLuint gammaProgram = MakeProgram(R"(#version 330
out vec2 point;
void main()
{
    point = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    gl_Position = vec4(point * 2 - 1, 0, 1);
})",
                                            R"(#version 330
uniform sampler2D picture;
uniform float gamma, contrast, brightness;
in vec2 point;
out vec4 result;
void main()
{
    vec3 color = texture(picture, point).rgb;
    float curve = (1 - 2 * gamma) / (gamma + 0.5);
    color /= curve * (1 - color) + 1;
    color = (color - 0.5) * (1 + contrast) + 0.5 + brightness;
    result = vec4(color, 1);
})");

    std::array<GLuint, PICTURES> textures{};
    for (int picture = 0; picture < PICTURES; ++picture) {
        std::vector<std::uint32_t> pixels;
        for (int i = 0; i < 32 * 32; ++i)
            pixels.push_back(GetPixel(picture, i % 32, i / 32));
        textures[static_cast<std::size_t>(picture)] = MakeTexture(32, 32, pixels.data());
    }
    const GLuint targetTexture = MakeTexture(WIDTH, HEIGHT, nullptr);
    GLuint target = 0;
    glGenFramebuffers(1, &target);
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, targetTexture, 0);

    std::vector<SpriteVertex> vertices;
    std::vector<std::uint32_t> indices;
    for (int i = 0; i < SPRITES; ++i) {
        const math::vector2 place = GetPlace(i);
        const auto first = static_cast<std::uint32_t>(vertices.size());
        for (int corner = 0; corner < 4; ++corner) {
            const auto x = static_cast<float>(corner & 1);
            const auto y = static_cast<float>(corner >> 1);
            vertices.push_back(
                {place.x + x * SIZE, place.y + y * SIZE, 0, 0xFFFFFFFF, x * SIZE / 32.0f, y * SIZE / 32.0f});
        }
        // Corners 0 and 1 are the upper ones, 2 and 3 the lower ones. The two triangles share the
        // diagonal from 1 to 2.
        indices.insert(indices.end(), {first, first + 1, first + 2, first + 1, first + 3, first + 2});
    }
    GLuint arrays[2];
    GLuint buffers[2];
    glGenVertexArrays(2, arrays);
    glGenBuffers(2, buffers);
    // Bind the vertex array first, because it records the index buffer and the attributes set
    // below. The second one stays empty: a core profile can't draw without a vertex array, even if
    // the shader reads no attributes.
    glBindVertexArray(arrays[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[0]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * 4), indices.data(),
                 GL_STATIC_DRAW);
    // Must precede the attribute pointers, which remember the buffer bound at that moment. It also
    // stays bound for the upload in each frame.
    glBindBuffer(GL_ARRAY_BUFFER, buffers[1]);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(SpriteVertex), nullptr);
    glVertexAttribPointer(1, GL_BGRA, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(SpriteVertex),
                          reinterpret_cast<const void*>(offsetof(SpriteVertex, color)));
    glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, sizeof(SpriteVertex),
                          reinterpret_cast<const void*>(offsetof(SpriteVertex, u)));
    for (GLuint i = 0; i < 3; ++i)
        glEnableVertexAttribArray(i);
    glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
    glViewport(0, 0, WIDTH, HEIGHT);

    const auto drawFrame = [&] {
        glBindFramebuffer(GL_FRAMEBUFFER, target);
        glClear(GL_COLOR_BUFFER_BIT);
        glEnable(GL_BLEND);
        glUseProgram(spriteProgram);
        glBindVertexArray(arrays[0]);
        // Upload all vertices again in each frame, as for sprites that may move. Fresh storage
        // spares the driver from waiting for earlier draws.
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(SpriteVertex)),
                     vertices.data(), GL_STREAM_DRAW);
        for (int run = 0; run < RUNS; ++run) {
            // Rounds up, to get the same borders as GetPicture: run 1 starts at (30000 + 63) / 64
            // = 469, and the last run ends at 30000.
            const auto first = static_cast<std::size_t>((run * SPRITES + RUNS - 1) / RUNS);
            const auto end = static_cast<std::size_t>(((run + 1) * SPRITES + RUNS - 1) / RUNS);
            glBindTexture(GL_TEXTURE_2D, textures[static_cast<std::size_t>(run % PICTURES)]);
            // A sprite has 6 indices of 4 bytes, hence the offset of 24 bytes for each: run 1
            // starts at byte 11256.
            glDrawElements(GL_TRIANGLES, static_cast<GLsizei>((end - first) * 6), GL_UNSIGNED_INT,
                           reinterpret_cast<const void*>(first * 24));
        }
        // Leave the target before its texture is read: sampling a texture while drawing into it is
        // undefined.
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glDisable(GL_BLEND);
        glUseProgram(gammaProgram);
        // At 0.5, the curve is 0 and the division changes nothing. Contrast and brightness keep
        // their initial 0, so the pass does its full work but leaves the colours as they are.
        glUniform1f(glGetUniformLocation(gammaProgram, "gamma"), 0.5f);
        glBindTexture(GL_TEXTURE_2D, targetTexture);
        glBindVertexArray(arrays[1]);
        glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
        SDL_GL_SwapWindow(handle);
        glFinish();
    };
    drawFrame();
    for (auto _ : state)
        drawFrame();
    // Errors stay recorded until they are asked for, so this covers the setup too. A program that
    // failed to link shows up here, because glUseProgram rejects it. Ask before the context is
    // deleted.
    Require(state, glGetError() == GL_NO_ERROR, "an OpenGL call has failed");
    SDL_GL_DeleteContext(context);
}
BENCHMARK(BareFrame)->Unit(benchmark::kMillisecond)->MinTime(2);
} // namespace

int main(int argc, char** argv)
{
    // Set the variables before a benchmark opens its window, because SDL reads them when its video
    // part starts.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    // Tell SDL that the desktop is large. Its invisible display reports a small one, and the window would be
    // shrunk to fit it.
    setenv("SDL_DISPLAY_USABLE_BOUNDS", "0,0,4096,4096", 1);
    // The path of the gamma shader is relative to this folder.
    System::SetCurrentFolder(GameRoot());
    // Allocate and free a large block, as a game does when it loads pictures. From then on, malloc keeps the
    // memory that the driver allocates and frees in every call, instead of returning it to the system.
    benchmark::DoNotOptimize(std::vector<char>(16 << 20).data());
    return RunBenchmarks(argc, argv);
}
