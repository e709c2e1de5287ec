#include "platform/Window.h"

#include <gtest/gtest.h>

#include <SDL.h>

#include <cstdlib>

namespace {
// On Wayland it would be caught in the window.
TEST(WindowTest, WhereTheGameDrawsItsPointerThatOfTheDesktopIsNotHidden)
{
    Window window;
    ASSERT_TRUE(window.Connect(false));
    window.SetCursor(Window::NO_CURSOR);
    EXPECT_EQ(SDL_ShowCursor(SDL_QUERY), SDL_ENABLE);
}

TEST(WindowTest, DocksKnowTheGameByItsNameUnlessThePlayerHasGivenAnother)
{
    setenv("SDL_VIDEO_X11_WMCLASS", "mine", 1);
    ASSERT_TRUE(Window().Connect(false, "A game"));
    EXPECT_STREQ(std::getenv("SDL_VIDEO_X11_WMCLASS"), "mine");
    EXPECT_STREQ(std::getenv("SDL_VIDEO_WAYLAND_WMCLASS"), "mine");

    unsetenv("SDL_VIDEO_X11_WMCLASS");
    unsetenv("SDL_VIDEO_WAYLAND_WMCLASS");
    ASSERT_TRUE(Window().Connect(false, "A game"));
    EXPECT_STREQ(std::getenv("SDL_VIDEO_X11_WMCLASS"), "A game");
    EXPECT_STREQ(std::getenv("SDL_VIDEO_WAYLAND_WMCLASS"), "A game");
}
} // namespace
