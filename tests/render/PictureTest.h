/*
 * Lets a test draw quads into an invisible window and compare single pixels of the result. A test
 * makes textures, wraps them in Picture objects and passes these to Draw, which renders one frame
 * through SceneGfx and copies the back buffer into m_picture for GetPixel. The scene holds plain
 * pointers, so the test has to keep its objects alive while they are drawn. Callbacks in Picture
 * let a test act in the middle of a frame.
 */
#pragma once

#include "platform/Window.h"
#include "render/device/GfxDevice.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <functional>
#include <memory>
#include <vector>

constexpr std::uint32_t BLACK = 0xFF000000;
constexpr std::uint32_t WHITE = 0xFFFFFFFF;
constexpr std::uint32_t RED = 0xFFFF0000;
constexpr std::uint32_t GREEN = 0xFF00FF00;
constexpr std::uint32_t BLUE = 0xFF0000FF;

// A renderer with a small invisible window. The scene is 64 x 32 units large, and the window has one pixel
// for each unit. Draw shows the test's own objects.
class PictureTest : public testing::Test
{
protected:
    // The work is in Open because a failing ASSERT returns from its function, which GoogleTest
    // doesn't support in a constructor.
    PictureTest() { Open(64, 32); }
    ~PictureTest() override
    {
        m_gfx.reset();
        Gfx::SetWindow(nullptr);
    }

    // Opens a new window of this size, in pixels. The scene still has 64 x 32 units.
    void Open(int width, int height)
    {
        // The old renderer has to go before its window, which is destroyed when m_window gets the
        // new one.
        m_gfx.reset();
        // SDL reads this variable when its video part starts, so it must be set before Connect.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        m_window = std::make_unique<Window>();
        ASSERT_TRUE(m_window->Connect(true) && m_window->Create("test", width, height, true))
            << Window::GetError();
        Gfx::SetWindow(m_window.get());
        m_gfx = std::make_unique<SceneGfx>();
        ASSERT_TRUE(m_gfx->Initialize(64, 32, true, 32, false, true));
    }

    // Draws a frame with these objects. After that, the test can read its pixels.
    void Draw(std::vector<IDrawable*> scene)
    {
        m_gfx->scene = std::move(scene);
        m_gfx->Render();
        int pitch = 0;
        const std::uint32_t* pixels = m_gfx->LockBackBuffer(m_width, m_height, pitch);
        m_picture.assign(pixels, pixels + m_width * m_height);
        m_gfx->UnlockBackBuffer();
    }
    std::uint32_t GetPixel(int x, int y) const
    {
        // The rows follow each other without gaps: in a picture 64 pixels wide, (5, 3) is at 3 *
        // 64 + 5 = 197.
        return m_picture.at(static_cast<std::size_t>(y * m_width + x));
    }

    int MakeTexture(int width, int height, const std::function<std::uint32_t(int, int)>& getPixel)
    {
        const int texture = m_gfx->CreateTexture(width, height);
        int pitch = 0;
        std::uint32_t* pixels = m_gfx->LockTexture(texture, pitch);
        // The pitch is in bytes and a pixel has 4 of them, hence the division.
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                pixels[y * pitch / 4 + x] = getPixel(x, y);
        m_gfx->UnlockTexture(texture);
        return texture;
    }
    int MakeTexture(std::uint32_t color)
    {
        return MakeTexture(4, 4, [=](int, int) { return color; });
    }

    class SceneGfx : public GfxDevice
    {
    public:
        using GfxDevice::RemoveDrawable;
        std::vector<IDrawable*> scene;
        void DrawScene() override
        {
            for (IDrawable* drawable : scene)
                QueueDraw(drawable);
        }
    };

    std::unique_ptr<Window> m_window;
    std::unique_ptr<SceneGfx> m_gfx;
    int m_width = 0;
    int m_height = 0;
    std::vector<std::uint32_t> m_picture;
};

// A rectangle of the scene that shows a whole texture.
class Picture : public IDrawable
{
public:
    Picture(Gfx& gfx, int texture, const math::rect& rect, int sortKey = 0) : m_gfx(gfx)
    {
        m_sortKey = sortKey;
        const math::vector2 offset = gfx.GetPixelOffset();
        quad.texture = texture;
        quad.SetUV(0, 0, 1, 1);
        const math::vector2 corners[] = {{rect.left, rect.top},
                                         {rect.right, rect.top},
                                         {rect.left, rect.bottom},
                                         {rect.right, rect.bottom}};
        for (int i = 0; i < 4; ++i) {
            quad.vertex[i].x = corners[i].x + offset.x;
            quad.vertex[i].y = corners[i].y + offset.y;
        }
    }
    void Draw() override
    {
        if (faded)
            m_gfx.DrawQuadFaded(quad);
        else
            m_gfx.DrawQuad(quad);
        // The renderer sorts pictures with equal keys by this position, so it only takes effect in
        // the next frame.
        m_lastX = quad.vertex[0].x;
        if (onDraw)
            onDraw();
    }
    // Without a callback no update is requested, since calling an empty std::function would throw.
    bool NeedsUpdate() override { return onUpdate != nullptr; }
    void Update() override { onUpdate(); }

    SpriteQuad quad;
    bool faded = false;
    std::function<void()> onDraw;
    std::function<void()> onUpdate;

private:
    Gfx& m_gfx;
};
