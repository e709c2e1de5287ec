// Tests the puzzles with colouring and rubbing.
#include "minigames/ToyTest.h"

#include "core/RunSettings.h"

using PaintTest = ToyTest;

// --- Colouring ---

TEST_F(PaintTest, AWrongColourTintsTheRegionTheRightOneShowsItAndBothAreSaved)
{
    const mgPaint& paint = OpenToy<mgPaint>("paint");
    Grab("brush1");
    // The brush takes red and then touches two regions. Red is right for the first one, but the
    // second one should be blue and is only tinted.
    for (const char* target : {"paint_red", "white_1", "white_2"})
        Dab(target);
    EXPECT_TRUE(paint.GetRunningDrag()) << "a mouse must keep holding the brush";
    RunSeconds(1.1f);
    // The second pass repeats the checks on the reopened puzzle, so they cover the saved state
    // too. One region of three gives 33%.
    for (int visit = 0; visit < 2; ++visit) {
        EXPECT_EQ(FindModel("Percent")->GetText(), u"33%");
        EXPECT_FALSE(Find("white_1")->IsVisible());
        EXPECT_TRUE(Find("true_red_1")->IsVisible());
        EXPECT_FALSE(Find("true_blue_2")->IsVisible());
        EXPECT_EQ(Find("white_2")->GetColor(), 0xFFFF0000);
        EXPECT_EQ(Find("brush2")->GetColor(), 0xFFFF0000);
        Reopen<mgPaint>();
    }
}

TEST_F(PaintTest, OnlyTheBrushsTipPaintsAndTheBrushCannotBeDroppedUnderTheBar)
{
    const mgPaint& paint = OpenToy<mgPaint>("paint");
    // The brush comes to rest without its tip touching a paint, so brush2 must stay plain.
    DragTo("brush1", {300, 405});
    RunSeconds(0.3f);
    EXPECT_EQ(Find("brush2")->GetColor(), COLOR_PLAIN);
    EXPECT_FALSE(paint.GetRunningDrag());
    DragTo("brush1", {600, 690});
    RunSeconds(1);
    EXPECT_THAT(PlaceOf("brush1"), IsNear(300, 405));
    Grab({300, 390});
    // The brush is held 15 units above its middle, so a pointer at 715 puts the middle at 730.
    CarryTo({300, 715});
    Release();
    RunSeconds(1);
    EXPECT_THAT(PlaceOf("brush1"), IsNear(300, 405))
        << "the brush must go back, because its middle was beyond the screen";

    GetRunSettings().touchScreen = 1;
    DragTo("brush1", "paint_blue");
    RunSeconds(0.3f);
    EXPECT_EQ(Find("brush2")->GetColor(), 0xFF0000FF);
    EXPECT_FALSE(paint.GetRunningDrag()) << "a finger must let go of the brush";
}

TEST_F(PaintTest, AFingerTapsAPaintPotAndThenTheRegion)
{
    UseFinger();
    const mgPaint& paint = OpenToy<mgPaint>("paint");
    // The brush is put down on the second region, and must stay there.
    DragTo("brush1", "white_2");
    const math::vector2 brush = PlaceOf("brush1");
    // The first tap on white_1 comes before any paint is taken and does nothing. Red is then right
    // for white_1 and white_3, which makes 66%. Blue is taken last, for the region under the
    // brush.
    for (const char* tapped : {"brush1", "white_1", "paint_red", "white_1", "white_3", "paint_blue"})
        ClickOn(tapped);
    EXPECT_EQ(paint.GetPercent(), 66);
    EXPECT_THAT(PlaceOf("brush1"), IsNear(brush.x, brush.y));
    // The brush covers white_2, so a tap on the brush must reach the region below it.
    ClickOn("brush1");
    EXPECT_TRUE(paint.IsWon());
}

TEST_F(PaintTest, StoredColoursOfAnotherPictureAreDropped)
{
    // The first two regions have different right colours, so a TrueColor of 2 cannot fit both. The
    // 9 stands for a saved colour that must be refused, on a region as well as on the brush.
    Store("paint", "white_1_TrueColor", 2);
    Store("paint", "white_1_CurrentColor", 1);
    Store("paint", "white_2_TrueColor", 2);
    Store("paint", "white_2_CurrentColor", 9);
    Store("paint", "brush2_CurrentColor", 9);
    EXPECT_EQ(OpenToy<mgPaint>("paint").GetPercent(), 0);
    for (const char* name : {"white_1", "white_2", "brush2"})
        EXPECT_EQ(Find(name)->GetColor(), COLOR_PLAIN);
}

TEST_F(PaintTest, ASecondInitSetsUpTheBoardButDoesNotChangeTheTimers)
{
    // Leaves the board empty until hasPaints is set, so the first Init runs without regions and
    // the second one sets them up.
    struct Easel : mgPaint {
        bool hasPaints = false;
        void InitBoard() override
        {
            if (hasPaints)
                mgPaint::InitBoard();
        }
    };
    Easel& easel = OpenToy<Easel>("paint");
    // Saving must also work while there is no board.
    easel.SaveState();
    easel.SetSkipTimeLeft(3);
    easel.hasPaints = true;
    // The second call has to build the board, yet the 3 seconds set above must stay as they are.
    easel.Init("paint", "Toys", "", "");
    EXPECT_EQ(easel.GetSkipTimeLeft(), 3);
    SolvePaint();
    EXPECT_TRUE(easel.IsWon());
}

// --- Rubbing ---

namespace {
class RubbingTest : public ToyTest
{
protected:
    // These tests read pixels, so they need a picture. The last test of the file uses plain
    // ToyTest instead, to run without graphics.
    int GetWidth() const override { return 1280; }
    // Returns 0 where the paper is visible, and 255 where the cover is intact.
    static int CoverAt(int x, int y) { return static_cast<int>(GetPixel(x, y) >> 16 & 0xFF); }
    // Takes the pencil with a click, moves it to the point while the button is up, and presses the button.
    void PressOnAt(math::vector2 point)
    {
        ClickOn("item_pencil");
        PointAt(point);
        Press();
    }
    void LookPastThePencil()
    {
        // The pencil would cover the pixels to be read. A frame has to run before the picture
        // shows the change.
        Find("item_pencil")->SetVisible(false);
        RunFrames();
    }
};
} // namespace

TEST_F(RubbingTest, EvenAQuickStrokeRubsALineAndOnlyCoveredPixelsCount)
{
    const mgHatching& rubbing = OpenToy<mgHatching>("rubbing");
    EXPECT_EQ(FindModel("percent")->GetText(), u"0%");
    PressOnAt({420, 250});
    // The first touch rubs away 40 x 40 of 160 x 100 pixels.
    EXPECT_EQ(rubbing.GetPercent(), 10);
    // Moving 8 units uncovers 8 x 40 new pixels, so 1920 of 16000 are gone, which is 12%. What was
    // rubbed before must not count again. The label still shows 10%.
    PointAt({428, 250});
    EXPECT_EQ(rubbing.GetPercent(), 12);
    EXPECT_EQ(FindModel("percent")->GetText(), u"10%");
    // The stroke runs past the right edge at 560. Only the part on the cover counts: 160 x 40
    // pixels, or 40%.
    PointAt({590, 250});
    EXPECT_EQ(rubbing.GetPercent(), 40);
    LookPastThePencil();
    // The line is 40 high around y 250. The checks lie two pixels inside and outside its edges at
    // 230 and 270.
    EXPECT_NEAR(CoverAt(500, 228), 255, 2);
    EXPECT_EQ(CoverAt(500, 232), 0);
    EXPECT_EQ(CoverAt(500, 268), 0);
    EXPECT_NEAR(CoverAt(500, 272), 255, 2);
}

TEST_F(RubbingTest, AQuickStrokeRubsUpToTheEdgeOfTheCover)
{
    for (const bool finger : {false, true}) {
        if (finger)
            UseFinger();
        OpenToy<mgHatching>("rubbing");
        Grab("item_pencil");
        // The pencil may be held away from the pointer, so the points are given for the pencil and
        // converted. It first goes down beside the cover, without crossing it.
        PointAt(GetPointerForHeldItem({300, 400}));
        PointAt(GetPointerForHeldItem({300, 250}));
        // Enter the cover on the left, leave it at the top, and cut across its top left corner.
        for (const math::vector2 point : {math::vector2(500, 250), {500, 140}, {380, 260}, {480, 260}})
            PointAt(GetPointerForHeldItem(point));
        // Leave the cover at the bottom, and release the button in the same frame.
        const math::vector2 end = GetPointerForHeldItem({480, 400});
        MovePointer(end.x, end.y);
        Release();
        LookPastThePencil();
        // The cut from (500, 140) to (380, 260) runs along x + y = 640, through (438, 202) and
        // (402, 238). The corner point (402, 202) below is about 25 units away from it.
        for (const auto& [x, y] : {std::pair(402, 250), {500, 202}, {438, 202}, {402, 238}, {480, 298}})
            EXPECT_EQ(CoverAt(x, y), 0) << x << ", " << y << (finger ? " by finger" : "");
        EXPECT_NEAR(CoverAt(402, 202), 255, 2) << "The cover must stay where the pencil has never been";
        CloseLevel();
    }
}

TEST_F(RubbingTest, ASoftBrushRubsNothingMoreWhileItDoesNotMove)
{
    OpenToy<mgHatching>(ChangeBoard("rubbing", "toy_hard", "toy_soft"));
    PressOnAt({450, 250});
    RunFrames(10);
    LookPastThePencil();
    // One touch takes 100 of the 255. Rubbing again in each of the ten frames would have removed
    // the cover altogether.
    EXPECT_NEAR(CoverAt(450, 250), 155, 3);
}

TEST_F(RubbingTest, ThePencilRubsOnlyInTheZoneWithTheButtonDownAndGoesBackOutside)
{
    const mgHatching& rubbing = OpenToy<mgHatching>("rubbing");
    // The pencil is 10 units left of the cover. Half its width of 40 would reach over the edge,
    // but nothing may be rubbed from outside.
    PressOnAt({390, 250});
    EXPECT_EQ(rubbing.GetPercent(), 0);
    PointAt({420, 250});
    Release();
    // With the button up the pencil stays in the hand but must not rub, so the percentage stays at
    // 10.
    CarryTo({520, 250});
    EXPECT_TRUE(rubbing.GetRunningDrag());
    EXPECT_EQ(rubbing.GetPercent(), 10);
    ClickOn({700, 500});
    RunSeconds(0.9f);
    EXPECT_THAT(PlaceOf("item_pencil"), IsNear(900, 400));
}

TEST_F(RubbingTest, TheNextVisitBeginsWithAWholeCover)
{
    // This second model uses the same cover, and it is the one seen at (150, 50) and (50, 50)
    // below. The rubbed point lies 50 right and 50 down from the cover's corner at (400, 200), so
    // (50, 50) is the same point here. Rubbing must leave no trace in either.
    Model::Create(nullptr)->SetModelByName("toy_cover");
    OpenToy<mgHatching>("rubbing");
    PressOnAt({450, 250});
    Reopen<mgHatching>();
    EXPECT_NEAR(CoverAt(450, 250), 255, 2);
    EXPECT_NEAR(CoverAt(150, 50), 255, 2);
    EXPECT_NEAR(CoverAt(50, 50), 255, 2);
}

TEST_F(RubbingTest, ASkipHidesThePercentage)
{
    struct Notepad : mgHatching {
        void OnWin() override { FadeCover(); }
    };
    // Skip ends in OnWin, which fades the cover here. The label has to go with it.
    EXPECT_TRUE(OpenToy<Notepad>("rubbing").Skip());
    RunSeconds(0.5f);
    EXPECT_FALSE(FindModel("percent")->IsVisible());
}

TEST_F(ToyTest, WithoutGraphicsRubbingCanOnlyBeSkipped)
{
    mgHatching& rubbing = OpenToy<mgHatching>("rubbing");
    // Without graphics the strokes cannot win. Skip still returns true afterwards, and no mistake
    // may be reported.
    SolveRubbing();
    EXPECT_TRUE(rubbing.Skip());
    EXPECT_THAT(GetMistakes(), IsEmpty());
}
