#include "platform/Window.h"

#include <gtest/gtest.h>

#include <SDL.h>

namespace {
// On Wayland it would be caught in the window.
TEST(WindowTest, WhereTheGameDrawsItsPointerThatOfTheDesktopIsNotHidden)
{
    Window window;
    ASSERT_TRUE(window.Connect(false));
    window.SetCursor(Window::NO_CURSOR);
    EXPECT_EQ(SDL_ShowCursor(SDL_QUERY), SDL_ENABLE);
}
} // namespace
