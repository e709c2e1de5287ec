// Tests the garden side of the twins' home, from the kitchen over the balcony to the door of their room.
#include "adventure/inventory/advInventory.h"
#include "game/Cursors.h"
#include "minigames/moving/mgPuzzle.h"
#include "minigames/painting/mgHatching.h"
#include "shell/diary/krDiary.h"
#include "ui/CollectionOfItems.h"
#include "world/sisters/SistersYardTest.h"

namespace {
class GardenSideTest : public SistersYardTest
{
protected:
    Chapter Describe() override { return {.name = "Sisters", .isOver = {}, .puzzles = GetYardPuzzles()}; }

    static bool Has(const char* item) { return advInventory::Instance().IsItemComplete(item); }
    static void Give(const char* item) { advInventory::Instance().AddItem(item, false); }
    static bool HasClue(int page) { return krDiary::IsPageOpened("Sisters", page, krDiary::CLUES); }

    void Begin(const std::string& place)
    {
        SkipIntroduction();
        GoTo(place, "Sisters");
    }
    // Waits until the player is in this place. Lets films play to their end, and closes the diary.
    void WaitForPlace(const std::string& place)
    {
        ASSERT_TRUE(PlayUntil([&] { return GetPlace() == "Sisters_" + place && IsFree(); }))
            << "The player is still in " << GetPlace();
    }
    bool TakeStep() override
    {
        RunSeconds(1);
        return ++m_idleSeconds < 200;
    }
    void Click(const char* node, const std::string& place)
    {
        // The open drawer can cover the centre of an exit's zone. So click the position of the zone's node
        // instead.
        const bool isWay = std::string_view(node).starts_with("zone_goto_");
        ClickOn(isWay ? Place(FindModel(node)->GetWorldPosition()) : Place(node));
        RunSeconds(0.5f);
        WaitForPlace(place);
    }
    void Use(const char* item, const char* zone, const std::string& place)
    {
        TakeItem(item);
        Click(zone, place);
    }

private:
    int m_idleSeconds = 0;
};

class NotepadTest : public GardenSideTest
{
protected:
    void SetUp() override { StartShell({.pictures = true, .realChapters = true}); }
};
} // namespace

TEST_F(GardenSideTest, LeadsFromTheKitchenOverTheBalconyToTheLanding)
{
    Profile::Instance().SetLocalInt("SwitchOnLight_executed", 1, "Sisters_stairs");
    Begin("kitchen");
    for (const char* node : {"item_sisters_oil", "item_sisters_sieve", "zone_calendar"})
        Click(node, "kitchen");
    Click("zone_goto_backdoor", "backdoor");
    Click("zone_parcels", "backdoor");
    Click("zone_goto_backyard", "backdoor");
    Use("sisters_oil", "zone_bolts", "backyard");
    Use("sisters_sieve", "zone_butt", "backyard");
    Click("zone_goto_balcony", "kitchen_puzzle");
    LayTiles(ALL_MOVES);
    WaitForPlace("balcony");
    EXPECT_TRUE(HasClue(3));

    for (const char* node : {"zone_signals", "lockeditem_sisters_tap", "zone_lamp"})
        Click(node, "balcony");
    EXPECT_FALSE(Has("sisters_tap") || Shows("bg_lamp_lit"));
    for (const char* node : {"zone_spyglass", "zone_lamp", "lockeditem_sisters_tap",
                             "lockeditem_sisters_snake_emblem1", "zone_bolt"})
        Click(node, "balcony");
    Click("zone_goto_2nd_Floor", "2nd_Floor");
    Click("zone_goto_balcony", "balcony");

    EXPECT_TRUE(Shows("bg_answer") && Shows("bg_window_open") && !Shows("bg_signals"));
    EXPECT_TRUE(Has("sisters_tap") && Has("sisters_snake_emblem1"));
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 2);
    EXPECT_TRUE(Game().FindCollection("Wallpapers")->HasItem("Wallpapers_Avenue"));
    for (const int fact : {8, 9, 10})
        EXPECT_TRUE(krDiary::IsPageOpened("Sisters", fact, krDiary::STORY)) << fact;
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(GardenSideTest, LeadsFromTheLandingThroughTheSecretaireToThePose)
{
    Begin("2nd_Floor");
    Click("zone_goto_balcony", "2nd_Floor");
    for (const char* node : {"item_sisters_rosette_index_a_2", "zone_fern", "lockeditem_sisters_study_key"})
        Click(node, "2nd_Floor");
    Use("sisters_study_key", "zone_study", "2nd_Floor");
    Click("zone_goto_study", "study");
    Click("zone_letter", "study");
    Click("item_sisters_rosette_index_b_2", "study");
    Click("zone_goto_secretaire_HO", "secretaire_lock_zoom");
    Use("sisters_rosette", "zone_seat", "study");
    EXPECT_TRUE(Shows("bg_desk_open"));
    Click("zone_goto_secretaire_HO", "secretaire_HO");
    SearchScene();
    WaitForPlace("study");
    Click("zone_gomg_Hatching", "Hatching");
    RubPage(ALL_MOVES);
    WaitForPlace("study");

    EXPECT_TRUE(HasClue(10) && Shows("bg_rubbing"));
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(GardenSideTest, TheIceNeedsTheFireAndTheDancerNeedsTheClueToHerPose)
{
    Begin("backdoor");
    for (const char* node : {"item_sisters_matches", "zone_icebox", "lockeditem_sisters_ice"})
        Click(node, "backdoor");
    Click("zone_goto_kitchen", "kitchen");
    EXPECT_TRUE(Shows("bg_icebox_open"));
    EXPECT_FALSE(Shows("bg_icebox_ice") || Shows("bg_icebox_matches"));
    Use("sisters_ice", "zone_pan", "kitchen");
    EXPECT_TRUE(Has("sisters_ice"));
    Use("sisters_matches", "zone_range", "kitchen");
    Use("sisters_ice", "zone_pan", "kitchen");

    Click("zone_gomg_GlassesCase", "GlassesCase");
    EXPECT_FALSE(Shows("item_elbow_r"));
    EXPECT_EQ(CursorOver("item_head"), CURSOR_QUESTION);
    PoseDancer(0);
    Click("item_elbow_r", "GlassesCase");
    EXPECT_TRUE(Shows("item_elbow_r"));
    EXPECT_EQ(FindModel("item_elbow_r")->GetRotation(), 0);
    EXPECT_FALSE(CurrentLevel()->CanSkip());

    Profile::Instance().SetGlobalInt("sisters_hatching_finished", 1);
    GoTo("study", "Sisters");
    EXPECT_TRUE(HasClue(10));
    GoToPuzzle("GlassesCase", "Sisters");
    EXPECT_EQ(CursorOver("item_head"), CURSOR_TAKE);
    PoseDancer(ALL_MOVES);
    WaitForPlace("kitchen");
    Click("zone_glasses", "kitchen");
    GoTo("study", "Sisters");
    GoTo("kitchen", "Sisters");

    EXPECT_TRUE(Has("sisters_glasses") && !HasClue(10));
    EXPECT_TRUE(Shows("bg_fire") && Shows("bg_case_open") && !Shows("bg_glasses"));
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 1);
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(GardenSideTest, TheTwinsDoorNeedsItsWordAndALookThroughTheKeyhole)
{
    Begin("2nd_Floor");
    Give("sisters_glasses");
    Click("zone_goto_night", "hole_zoom");
    Use("sisters_glasses", "zone_scratches", "hole_zoom");
    EXPECT_TRUE(HasClue(11));
    Click("zone_handle", "hole_zoom");
    EXPECT_FALSE(Shows("bg_unlocked"));
    SetWord();
    EXPECT_TRUE(Shows("bg_unlocked"));
    Click("zone_handle", "hole_zoom");
    Click("zone_keyhole", "hole_zoom");
    EXPECT_TRUE(Shows("bg_unlocked") && Shows("bg_word"));
    GoTo("2nd_Floor", "Sisters");
    EXPECT_TRUE(Shows("bg_nursery_unlocked"));
    Click("zone_goto_night", "hole_zoom");
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
    ClickOn("zone_handle");
    EXPECT_TRUE(RunUntil([] { return !HasClue(11); }));
}

TEST_F(GardenSideTest, APlayerWhoGuessesTheWordNeedsNoGlasses)
{
    Begin("2nd_Floor");
    Click("zone_goto_night", "hole_zoom");
    const auto read = [] { return Profile::Instance().GetLocalInt("lock_digit_zone_button1"); };
    const int before = read();
    Click("zone_button1", "hole_zoom");
    EXPECT_EQ(read(), (before + 1) % 8);
    SetWord();
    Click("zone_keyhole", "hole_zoom");
    Click("zone_handle", "night");

    Profile::Instance().SetGlobalInt("sisters_glass", 1);
    GoTo("kitchen", "Sisters");
    Click("zone_glasses", "kitchen");
    EXPECT_FALSE(Has("sisters_glasses"));
    EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel());
}

// On a touch screen, the window reports two quick taps as a double click if they are close together.
TEST_F(GardenSideTest, QuickTapsOnNeighbouringRingsOfTheLetterLockAllCount)
{
    GetRunSettings().touchScreen = 1;
    Begin("2nd_Floor");
    Click("zone_goto_night", "hole_zoom");
    const auto read = [](const std::string& zone) {
        return Profile::Instance().GetLocalInt("lock_digit_" + zone);
    };
    const int first = read("zone_button1");
    const int second = read("zone_button2");
    ClickOn("zone_button1");
    RunSeconds(0.1f);
    PointAt("zone_button2");
    PressAgain();
    Release();
    RunSeconds(0.1f);
    EXPECT_EQ(read("zone_button1"), (first + 1) % 8);
    EXPECT_EQ(read("zone_button2"), (second + 1) % 8);
}

TEST_F(GardenSideTest, TheTilesCannotBeSolvedWithoutTheLastPiece)
{
    Begin("backyard");
    EXPECT_TRUE(Shows("bg_loose_1") && !Shows("bg_piece_1"));
    Click("zone_gomg_kitchen_puzzle", "kitchen_puzzle");
    auto& jigsaw = dynamic_cast<mgPuzzle&>(*CurrentLevel());
    LayTiles(ALL_MOVES);
    EXPECT_TRUE(jigsaw.GetLoosePieces().empty());
    EXPECT_FALSE(jigsaw.IsWon() || jigsaw.CanSkip());
    EXPECT_TRUE(FindModel("zone_missing_piece")->HitTest(mgPuzzle::GetRightPosition(FindModel("item_23"))));

    Click("zone_goto_backyard", "backyard");
    EXPECT_TRUE(Shows("bg_piece_1") && !Shows("bg_loose_1"));
    EXPECT_FALSE(Shows("bg_piece_23") || Shows("bg_loose_23"));
    Give("sisters_pazlpart");
    Click("zone_gomg_kitchen_puzzle", "kitchen_puzzle");
    LayTiles(1);
    ASSERT_TRUE(RunUntil([] { return FindPanel("Main_Sisters_backyard_gate"); }));
    const math::vector2 sieve =
        FindPanel("Main_Sisters_backyard_gate")->FindChild<Model>("sieve")->GetPosition();
    ASSERT_TRUE(RunUntil([] { return !FindPanel("Main_Sisters_backyard_gate"); }));
    EXPECT_NE(GetPlace(), "Sisters_kitchen_puzzle") << "The solved puzzle must not appear again";
    WaitForPlace("balcony");
    Click("zone_goto_backyard", "backyard");
    EXPECT_TRUE(Shows("bg_gate_open") && !Shows("bg_piece_1"));
    EXPECT_EQ(FindModel("bg_sieve")->GetPosition(), sieve)
        << "The sieve must hang in the same place as while the gate opened";
}

TEST_F(GardenSideTest, TheRemarkAboutThePencilAppearsOnlyWhileItIsMissing)
{
    SkipIntroduction();
    GoToPuzzle("Hatching", "Sisters");
    const auto answers = [this] {
        RunSeconds(15);
        EXPECT_FALSE(FindPanel("AdvTutorial"));
        ClickOn("zone_cover");
        RunSeconds(1);
        return FindPanel("AdvTutorial") != nullptr;
    };
    EXPECT_TRUE(answers());

    Give("sisters_pencil");
    PutIn("sisters_pencil", {900, 300});
    EXPECT_FALSE(answers());
}

TEST_F(NotepadTest, IsRubbedByHandOnceThePencilIsThere)
{
    SkipIntroduction();
    GoToPuzzle("Hatching", "Sisters");
    auto& pad = dynamic_cast<mgHatching&>(*CurrentLevel());
    RubPage(1);
    EXPECT_EQ(pad.GetPercent(), 0);

    Give("sisters_pencil");
    RubPage(5);
    EXPECT_THAT(pad.GetPercent(), testing::AllOf(testing::Gt(15), testing::Lt(50)));
    RubPage(ALL_MOVES);
    EXPECT_TRUE(pad.IsWon());
    EXPECT_EQ(Read("percent"), "100%");
}
