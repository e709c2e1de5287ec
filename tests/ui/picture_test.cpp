/*
 * Checks which pictures a control draws in each state by reading pixels back from the screen. The
 * fixture writes single-coloured JPEG files, builds a model from them and opens a panel with one
 * checkbox. The tests then change the control's state and compare a short string of colour
 * letters. The second test opens a panel of its own, but still needs the files that the fixture
 * wrote.
 */
#include "support/GameTest.h"
#include "support/TestImages.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlCheckBox.h"

namespace {
class PictureTest : public GameTest
{
protected:
    void SetUp() override
    {
        StartWithPictures(320, 240);
        std::string sprites;
        const auto add = [&](const char* file, std::uint32_t color, const char* place) {
            const Bytes picture = MakeJpeg(32, 32, color, false);
            WriteFile(TempPath(file), std::string(picture.begin(), picture.end()));
            sprites += "<Sprite texture=\"" + TempPath(file) + "\" w=\"32\" h=\"32\" " + place + "/>";
        };
        add("normal.jpg", 0xFFFF0000, R"(flag="B_NORMAL")");
        add("active.jpg", 0xFF00FF00, R"(flag="B_ACTIVE")");
        add("pressed.jpg", 0xFF0000FF, R"(flag="B_PRESSED")");
        add("disabled.jpg", 0xFFFFFF00, R"(flag="B_DISABLED")");
        // The shifts by 40 and 80 keep this picture and the next one clear of the state pictures
        // at x 0 to 32.
        add("checked.jpg", 0xFFFF00FF, R"(flag="B_CHECKED" dx="40")");
        add("always.jpg", 0xFF00FFFF, R"(dx="80")");
        LoadXml("<Root><Models><Model id=\"looks\">" + sprites + R"(</Model></Models><Panels><Panel name="A">
            <PanelControl type="Checkbox" name="c" mdl_idx="looks" relative="true"/></Panel></Panels></Root>)");
        // With the pointer on the control, the first check would find the active picture instead
        // of the normal one.
        MovePointer(300, 200);
        PanelManager::Instance().AddPanel("A");
        RunSeconds(0.15f);
    }

    // Returns the colours of the control's three pictures, with a letter for each bright channel, and a dot
    // for each dark one.
    std::string GetColors()
    {
        // A change made just before the call, such as Press(), needs a frame to reach the screen.
        RunFrames();
        std::string colors;
        // These are the middles of the pictures: 0 + 16, 40 + 16 and 80 + 16.
        for (int x : {16, 56, 96}) {
            const std::uint32_t pixel = GetPixel(x, 16);
            // Shift 16 reads red and gives index 0, so magenta 0xFFFF00FF becomes "r.b". JPEG
            // doesn't keep colours exactly, hence the wide limit of 128.
            for (int shift : {16, 8, 0})
                colors += (pixel >> shift & 0xFF) > 128 ? "rgb"[(16 - shift) / 8] : '.';
            colors += ' ';
        }
        return colors;
    }
};
} // namespace

TEST_F(PictureTest, AControlShowsItsState)
{
    auto* control = dynamic_cast<PanelControlCheckBox*>(Find("c"));
    EXPECT_EQ(GetColors(), "r.. ... .gb ");
    MovePointer(16, 16);
    RunFrames();
    EXPECT_EQ(GetColors(), ".g. ... .gb ");
    Press();
    EXPECT_EQ(GetColors(), "..b ... .gb ");
    Release();
    MovePointer(300, 200);
    RunFrames(2);
    EXPECT_EQ(GetColors(), "r.. r.b .gb ");
    control->SetEnabled(false);
    EXPECT_EQ(GetColors(), "rg. r.b .gb ");
}

TEST_F(PictureTest, AStyleHasPicturesOfItsOwn)
{
    LoadXml("<Root><Models><Model id=\"one\"><Sprite w=\"32\" h=\"32\" texture=\"" + TempPath("normal.jpg") +
            "\"/></Model></Models><Styles><Style name=\"s\"><Active name=\"" + TempPath("active.jpg") +
            R"("/></Style></Styles><Panels><Panel name="B"><PanelControl type="Button" name="b" mdl_idx="one"
               style="s" relative="true"/></Panel></Panels></Root>)");
    PanelManager::Instance().NewPanel("B");
    RunSeconds(0.15f);
    // The dark second and third places also show that panel A is gone, as its cyan picture would
    // give ".gb".
    EXPECT_EQ(GetColors(), "r.. ... ... ");
    MovePointer(16, 16);
    RunFrames();
    EXPECT_EQ(GetColors(), ".g. ... ... ");
    MovePointer(300, 200);
    RunFrames();
    EXPECT_EQ(GetColors(), "r.. ... ... ");
}
