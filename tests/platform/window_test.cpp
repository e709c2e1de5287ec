#include "platform/Window.h"

#include <gtest/gtest.h>

#include <SDL.h>

#include <cstdlib>

namespace {
class WindowTest : public testing::Test
{
protected:
    WindowTest() { ForgetDesktop(); }
    ~WindowTest() override { ForgetDesktop(); }

    // Makes the tests independent of the desktop on which they run.
    static void ForgetDesktop()
    {
        for (const char* name : {"SDL_DISPLAY_USABLE_BOUNDS", "WAYLAND_DISPLAY", "SDL_VIDEO_X11_WMCLASS",
                                 "SDL_VIDEO_WAYLAND_WMCLASS"})
            unsetenv(name);
        SDL_SetHint("SDL_DISPLAY_USABLE_BOUNDS", nullptr);
    }
    void ExpectPlace(const SDL_Rect& expected, const char* when)
    {
        auto* window = static_cast<SDL_Window*>(m_window.GetHandle());
        SDL_Rect place{};
        SDL_GetWindowPosition(window, &place.x, &place.y);
        SDL_GetWindowSize(window, &place.w, &place.h);
        EXPECT_TRUE(SDL_RectEquals(&place, &expected))
            << when << ": " << place.w << " x " << place.h << " at " << place.x << ", " << place.y;
    }

    Window m_window;
};

TEST_F(WindowTest, ItFitsBetweenTheDesktopsPanelsEvenAfterAFullScreen)
{
    struct Case {
        const char* room;
        bool wayland;
        SDL_Rect place;
    };
    ASSERT_TRUE(m_window.Connect(false));
    for (const Case& each :
         {Case{"0,0,1024,600", false, {0, 12, 1024, 576}}, Case{"0,30,1366,720", false, {43, 30, 1280, 720}},
          Case{"0,40,1280,680", false, {36, 40, 1208, 680}},
          Case{"60,0,1020,1900", false, {60, 663, 1020, 573}},
          Case{"0,0,1920,1080", false, {320, 180, 1280, 720}},
          // A Wayland desktop may not report the sizes of its panels, so some space is left free.
          Case{"0,0,1280,720", true, {64, 36, 1152, 648}}}) {
        SCOPED_TRACE(each.room);
        if (each.wayland)
            setenv("WAYLAND_DISPLAY", "wayland-0", 1);
        // Change the free area of the desktop while the game fills the screen.
        if (m_window.Exists()) {
            m_window.SetFullScreen(true);
            SDL_SetHint("SDL_DISPLAY_USABLE_BOUNDS", each.room);
            m_window.SetFullScreen(false);
            ExpectPlace(each.place, "after a full screen");
            m_window.Destroy();
        }
        SDL_SetHint("SDL_DISPLAY_USABLE_BOUNDS", each.room);
        ASSERT_TRUE(m_window.Create("test", 1280, 720, true));
        ExpectPlace(each.place, "at the start");
    }
}

// The game shows an invisible pointer instead of hiding it, because a hidden pointer can get stuck on
// Wayland.
TEST_F(WindowTest, WithoutACursorTheDesktopsPointerIsInvisibleButNotHidden)
{
    ASSERT_TRUE(m_window.Connect(false));
    m_window.SetCursor(Window::NO_CURSOR);
    EXPECT_EQ(SDL_ShowCursor(SDL_QUERY), SDL_ENABLE);
}

TEST_F(WindowTest, TheWindowClassIsTheGamesNameUnlessThePlayerHasSetOne)
{
    setenv("SDL_VIDEO_X11_WMCLASS", "mine", 1);
    ASSERT_TRUE(Window().Connect(false, "A game"));
    EXPECT_STREQ(std::getenv("SDL_VIDEO_X11_WMCLASS"), "mine");
    EXPECT_STREQ(std::getenv("SDL_VIDEO_WAYLAND_WMCLASS"), "mine");

    ForgetDesktop();
    ASSERT_TRUE(Window().Connect(false, "A game"));
    EXPECT_STREQ(std::getenv("SDL_VIDEO_X11_WMCLASS"), "A game");
    EXPECT_STREQ(std::getenv("SDL_VIDEO_WAYLAND_WMCLASS"), "A game");
}
} // namespace
