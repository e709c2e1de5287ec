#include "app/Application.h"
#include "platform/Window.h"
#include "support/GameTest.h"

namespace {
TEST_F(GameTest, APictureIsDrawnWithoutADisplay)
{
    StartWithPictures(640, 360);
    int width = 0;
    int height = 0;
    GetPlatform().GetWindow().GetSize(width, height);
    EXPECT_EQ(width, 640);
    EXPECT_EQ(height, 360);
    RunFrames(2);
    EXPECT_EQ(GetPixel(320, 180) >> 24, 0xFFu);
}
} // namespace
