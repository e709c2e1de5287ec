// Tests the last rooms of the twins' home: the bathroom, the linen cupboard, the twins' room and the cellar.
#include "adventure/inventory/advInventory.h"
#include "game/Cursors.h"
#include "game/achievements/AchievementManager.h"
#include "minigames/moving/mgPuzzle.h"
#include "scene/particles/ParticleEmitter.h"
#include "shell/diary/krDiary.h"
#include "ui/CollectionOfItems.h"
#include "ui/PanelManager.h"
#include "world/sisters/SistersUpstairsTest.h"

namespace {
class UpperRoomsTest : public SistersUpstairsTest
{
protected:
    Chapter Describe() override { return {.name = "Sisters", .isOver = {}, .puzzles = GetUpstairsPuzzles()}; }

    void BeginIn(const std::string& place, std::initializer_list<const char*> items = {})
    {
        SkipIntroduction();
        for (const char* item : items)
            advInventory::Instance().AddItem(item, false);
        GoTo(place, "Sisters");
    }
    void Enter(const char* zone, const std::string& place)
    {
        ClickOn(zone);
        Arrive(place);
    }
    void Arrive(const std::string& place)
    {
        const auto isThere = [&] {
            return GetPlace() == "Sisters_" + place && (IsFree() || krDiary::Instance().IsOpen());
        };
        ASSERT_TRUE(RunUntil(isThere, 30)) << "The player is still in " << GetPlace();
    }
    bool PlayUntilHeHas(const char* item, int fact)
    {
        return PlayUntil([&] {
            return advInventory::Instance().IsItemComplete(item) &&
                   krDiary::IsPageOpened("Sisters", fact, krDiary::STORY) && IsFree();
        });
    }
};
} // namespace

TEST_F(UpperRoomsTest, TheTapLeadsThroughBathAndChestToTheSecondSnake)
{
    Profile::Instance().SetGlobalInt("Sisters_kitchen_puzzle_finished", 1);
    krDiary::OpenPage("Sisters", 3, krDiary::CLUES);
    BeginIn("bathroom", {"sisters_tap"});
    ASSERT_TRUE(PlayUntilHeHas("sisters_snake_emblem2", 13));
    EXPECT_TRUE(krDiary::IsPageOpened("Sisters", 12, krDiary::STORY));
    EXPECT_FALSE(krDiary::IsPageOpened("Sisters", 3, krDiary::CLUES));
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 1);

    GoTo("bathroom", "Sisters");
    EXPECT_TRUE(Shows("bg_bath_emptied") && Shows("bg_closet_open") && !Shows("bg_nurses_note"));
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(UpperRoomsTest, TheHairDryerGivesADrawingThoughNoHintLeadsToIt)
{
    constexpr int drawing = 16;
    BeginIn("bathroom");
    EXPECT_THAT(AskForHint(), testing::Not(testing::Contains(
                                  testing::Property(&ref<Model>::Get, FindModel("zone_dryer")))));
    Enter("zone_dryer", "hairdryer");
    SetMechanism(ALL_MOVES);
    EXPECT_TRUE(RunUntil([] { return krDiary::Instance().IsOpen(); }, 30))
        << "The diary must open to show the drawing";
    EXPECT_TRUE(krDiary::IsPageOpened("Sisters", drawing, krDiary::STORY));
    EXPECT_TRUE(AchievementManager::Instance().CheckState("AllFactsAct", false, 0))
        << "The drawing must count as a fact";
    EXPECT_TRUE(Shows("bg_dryer_whole") && !Shows("bg_dryer_pieces"));
    EXPECT_TRUE(Game().FindCollection("Wallpapers")->HasItem("Wallpapers_Nursery"));
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}

TEST_F(UpperRoomsTest, APartOfTheHairDryerDoesNotStayInAnotherPartsPlace)
{
    BeginIn("bathroom");
    Enter("zone_dryer", "hairdryer");
    Model* fuse = FindModel("item_fuse");
    const math::vector2 home = fuse->GetPosition();
    DragTo(fuse, mgPuzzle::GetRightPosition(FindModel("item_motor")));
    RunSeconds(1);
    EXPECT_LT((fuse->GetPosition() - home).Length(), 1);
}

// The player can set the last switch while a slider is still moving to its notch. The hair dryer then starts,
// but stops again without being solved.
TEST_F(UpperRoomsTest, TheHairDryerCanBeSolvedAgainIfASliderMovedWhileItRan)
{
    BeginIn("bathroom");
    Enter("zone_dryer", "hairdryer");
    SetMechanism(ALL_MOVES);
    for (Model* slider : CurrentLevel()->GetGamePanel()->FindChildren<Model>("controller_*"))
        slider->SetAttributeFloat("Value", 0);
    RunSeconds(3);
    ASSERT_EQ(GetPlace(), "Sisters_hairdryer");
    SetMechanism(ALL_MOVES);
    Arrive("bathroom");
}

TEST_F(UpperRoomsTest, APuzzleLeftAtTheMomentOfItsSolutionCountsAsSolved)
{
    const auto leaveAndComeBack = [this](const char* room, const char* puzzle) {
        GoTo(room, "Sisters");
        Release();
        Game().StartMinigame(puzzle, "Sisters", true, false, false);
        Arrive(room);
        EXPECT_GT(Profile::Instance().GetGlobalInt(FormatString("Sisters_%s_Completed", puzzle)), 0);
    };
    SkipIntroduction();
    GoToPuzzle("chest_puzzle", "Sisters");
    SetMechanism(4);
    Grab("controller_swallow5");
    CarryTo({918, 244});
    leaveAndComeBack("bathroom_chest", "chest_puzzle");

    // The hair dryer is solved, but still running.
    GoToPuzzle("hairdryer", "Sisters");
    SetMechanism(ALL_MOVES);
    ASSERT_EQ(GetPlace(), "Sisters_hairdryer");
    leaveAndComeBack("bathroom", "hairdryer");
}

TEST_F(UpperRoomsTest, ASwallowIsSilentOnceItIsReleased)
{
    SkipIntroduction();
    GoToPuzzle("chest_puzzle", "Sisters");
    Grab("controller_swallow1");
    CarryTo({366, 320});
    EXPECT_TRUE(Game().FindSound("shkatulka_mech1"));
    Release();
    RunSeconds(1);
    EXPECT_FALSE(Game().FindSound("shkatulka_mech1"));
}

TEST_F(UpperRoomsTest, TheGorgonGlintsOnlyWhereASnakeIsMissing)
{
    BeginIn("night", {"sisters_snake_emblem1", "sisters_snake_emblem2"});
    Enter("zone_gomg_Gorgona", "Gorgona");
    const auto watch = [this] {
        std::set<std::string> places;
        for (int look = 0; look < 30; ++look) {
            RunSeconds(1);
            for (ParticleEmitter* glint :
                 CurrentLevel()->GetGamePanel()->FindChildren<ParticleEmitter>("*")) {
                if (!glint->IsStopped() && glint->GetParent()->GetName().starts_with("place_"))
                    places.insert(glint->GetParent()->GetName());
            }
        }
        return places;
    };
    EXPECT_FALSE(watch().empty());
    UseItem("sisters_snake_emblem2", "zone_place_snake_1");
    EXPECT_THAT(watch(), testing::ElementsAre("place_snake_3"));
    UseItem("sisters_snake_emblem1", "zone_place_snake_3");
    EXPECT_THAT(watch(), testing::IsEmpty());
}

TEST_F(UpperRoomsTest, TheGorgonsFirstSnakeIsSavedAndThePuzzleNeedsBothSnakes)
{
    BeginIn("night", {"sisters_snake_emblem2"});
    Enter("zone_gomg_Gorgona", "Gorgona");
    UseItem("sisters_snake_emblem2", "zone_place_snake_1");
    Profile::Instance().Save();
    Crash();

    GoToPuzzle("Gorgona", "Sisters");
    const std::string second = GetSnakeOn(2);
    EXPECT_EQ(CursorOver("place_snake_2"), CURSOR_PLAIN);
    EXPECT_EQ(CursorOver("place_snake_3"), CURSOR_QUESTION);
    ClickOn("place_snake_1");
    ClickOn("place_snake_2");
    RunSeconds(1);
    EXPECT_EQ(GetSnakeOn(1), "item_snake_2");
    EXPECT_EQ(GetSnakeOn(2), second);
    EXPECT_FALSE(Shows("zone_rotate_clockwise_snake_2") || CurrentLevel()->CanSkip());
    Enter("zone_goto_night", "night");
    EXPECT_TRUE(Shows("bg_snake_2") && !Shows("bg_snake_1"));
    EXPECT_EQ(FindModel("bg_snake_2")->GetPosition(), FindModel("bg_place_snake_1")->GetPosition());

    advInventory::Instance().AddItem("sisters_snake_emblem1", false);
    ASSERT_TRUE(PlayUntilHeHas("sisters_cellar_key", 14));
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 1);
}

TEST_F(UpperRoomsTest, ADoubleClickPutsASnakeIntoTheGorgonsHairButDoesNotSelectIt)
{
    BeginIn("night", {"sisters_snake_emblem1", "sisters_snake_emblem2"});
    Enter("zone_gomg_Gorgona", "Gorgona");
    UseItem("sisters_snake_emblem1", "zone_place_snake_1");
    UseItem("sisters_snake_emblem2", "zone_place_snake_3");
    PressAgain();
    Release();
    const std::string second = GetSnakeOn(2);
    ClickOn("place_snake_2");
    RunSeconds(1);
    EXPECT_EQ(GetSnakeOn(2), second);
    ClickOn("place_snake_3");
    RunSeconds(1);
    EXPECT_EQ(GetSnakeOn(3), second) << "The two clicks after the double click must swap the snakes";
}

TEST_F(UpperRoomsTest, TheGorgonsSocketsGlintOneAtATimeAndOnlyWhileEmpty)
{
    BeginIn("night", {"sisters_snake_emblem1", "sisters_snake_emblem2"});
    Enter("zone_gomg_Gorgona", "Gorgona");
    const auto countMostGlints = [this] {
        std::ptrdiff_t most = 0;
        for (int second = 0; second < 15; ++second) {
            RunSeconds(1);
            const auto all = CurrentLevel()->GetGamePanel()->FindChildren<ParticleEmitter>("*");
            most = std::max(most, std::ranges::count(all, false, &ParticleEmitter::IsStopped));
        }
        return most;
    };
    EXPECT_EQ(countMostGlints(), 1);

    UseItem("sisters_snake_emblem1", "zone_place_snake_1");
    UseItem("sisters_snake_emblem2", "zone_place_snake_3");
    EXPECT_EQ(countMostGlints(), 0);
}

TEST_F(UpperRoomsTest, ADoubleClickOnAPageOnlyShowsItsRemark)
{
    SkipIntroduction();
    for (const char* done : {"PullCord_executed", "CutBandage_executed"})
        Profile::Instance().SetLocalInt(done, 1, "Sisters_basement");
    struct Page {
        const char* place;
        const char* zone;
        const char* remark;
        // True if the system reports two separate clicks. In the cellar, the second click hits the dummy behind
        // the note, which could end the act.
        bool slow;
    };
    for (const Page& page : {Page{"study", "zone_letter", "ID_HINT_SISTERS_STUDY_LETTER", false},
                             Page{"basement", "zone_note", "ID_HINT_SISTERS_BASEMENT_NOTE", true}}) {
        SCOPED_TRACE(page.place);
        GoTo(page.place, "Sisters");
        ClickOn(page.zone);
        RunSeconds(0.4f);
        page.slow ? Press() : PressAgain();
        Release();
        RunSeconds(2);
        ASSERT_TRUE(CurrentLevel()->GetTutorialTextPanel());
        EXPECT_EQ(Read("Text"), WideToUtf8(PanelManager::Instance().GetText(page.remark)));
    }
}

TEST_F(UpperRoomsTest, TheBraceletEndsTheActOnlyAfterTheMothersNoteIsRead)
{
    BeginIn("basement");
    ClickZone("lockeditem_sisters_scissors");
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    ClickZone("zone_cord");
    ClickZone("lockeditem_sisters_scissors");
    // A player who has guessed the word on the twins' door still has the glasses.
    advInventory::Instance().AddItem("sisters_glasses", false);
    UseItem("sisters_scissors", "zone_dummy");
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel())
        << "A remark must say why the glasses have disappeared";
    const math::vector2 wrist(875, 340);
    ClickZone(wrist);
    EXPECT_TRUE(FindModel("zone_dummy")->HitTest(wrist));
    EXPECT_LE(Profile::Instance().GetLocalInt("OnActEnd_executed"), 0);

    // The player must not keep unused items in the next chapter.
    advInventory::Instance().AddItem("sisters_pencil", false);
    ASSERT_TRUE(PlayUntil([] { return GetFilm() == "Main_Sisters_Mummy"; }));
    EXPECT_EQ(advInventory::Instance().GetItemCount(), 0);
    EXPECT_TRUE(krDiary::IsPageOpened("Sisters", 15, krDiary::STORY));
    EXPECT_THAT(GetLogProblemsOfPlay(), testing::IsEmpty());
}
