/*
 * Checks that the pictures of panels reachable from a scene are read before the player opens them,
 * and released on leaving. The fixture paints one PNG per panel and registers a model and a panel
 * that use it; the test enters the scene, runs frames until the linked pictures have arrived, and
 * leaves again.
 */
#include "render/Gfx.h"
#include "support/AdventureTest.h"
#include "support/PaintedPicture.h"

namespace {
class PicturesAhead : public AdventureTest
{
protected:
    void SetUp() override
    {
        StartWithPictures(160, 90);
        EndFirstPause();
        LoadMill();
    }

    // Adds a panel with a picture of its own, and with an exit whose zone is called `way`.
    void AddPanel(const std::string& name, const std::string& way = {})
    {
        WritePaintedPng(GetPicture(name), 64, 64);
        LoadXml("<Root><Models><Model id='" + name + "'><Sprite texture='" + GetPicture(name) +
                "' w='64' h='64'/></Model></Models><Panels><Panel name='" + name +
                "'><PanelControl name='bg_picture' mdl_idx='" + name + "'/><PanelControl name='" + way +
                "' mdl_idx='mill_zone'/></Panel></Panels></Root>");
    }
    std::string GetPicture(const std::string& panel) const { return TempPath(panel + ".png"); }

    bool IsRead(const std::string& panel)
    {
        // The release balances the lookup, so that asking doesn't itself keep a picture loaded and
        // spoil a later check.
        const int texture = Gfx::Instance().FindTexture(GetPicture(panel));
        Gfx::Instance().ReleaseTexture(texture);
        return texture != -1;
    }
};
} // namespace

TEST_F(PicturesAhead, ContainTheCloseUpsAndFlashesOfTheScene)
{
    AddPanel("Mill_Hut", "zone_gomini_Box");
    AddPanel("Mill_Box");
    AddPanel("Main_Mill_Box");
    AddPanel("Main_Mill_Hut_flash");
    // This name only begins like Mill_Hut and no exit leads to it, so its picture must stay
    // unread.
    AddPanel("Mill_Hut2");
    GoTo("Hut");
    SetWaitingFrame(0.01f);
    EXPECT_TRUE(RunUntil(
        [this] { return IsRead("Mill_Box") && IsRead("Main_Mill_Box") && IsRead("Main_Mill_Hut_flash"); },
        60));
    EXPECT_FALSE(IsRead("Mill_Hut2"));

    GoTo("Yard");
    EXPECT_FALSE(IsRead("Mill_Box")) << "the pictures must be released when the player leaves the scene";
    EXPECT_FALSE(IsRead("Main_Mill_Hut_flash"));
}
