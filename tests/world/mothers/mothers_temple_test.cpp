// Tests the way from the temple's doors to the end of the story. The tests give the player the items from the
// cemetery.
#include "game/achievements/AchievementManager.h"
#include "shell/diary/krDiary.h"
#include "shell/menus/MainMenu.h"
#include "world/mothers/MothersTempleTest.h"
#include "world/mothers/MothersVisit.h"

namespace {
class TempleTest : public MothersVisit<MothersTempleTest>
{
protected:
    Chapter Describe() override { return {.name = "Mothers", .isOver = {}, .puzzles = GetTemplePuzzles()}; }
};
} // namespace

TEST_F(TempleTest, TheTempleOpensAfterThePuzzlesOfSkullsAndCross)
{
    // The book can't be taken until the pillars are finished. The flag stands for them, so the
    // test needs just the skull from the cemetery.
    Profile::Instance().SetChapterInt("mothers_pilars_finished", 1, "Mothers");
    Enter("Temple Doors", {"Scull"});
    ASSERT_TRUE(PlayUntil([] { return GetPlace() == "Mothers_Mace"; }));
    EXPECT_TRUE(Holds("Trowel") && Holds("Bishop") && Holds("Dictionary"));
    // The skull is used up in its socket, while the three items above are found on the way to the
    // mace.
    EXPECT_FALSE(Holds("Scull"));
    EXPECT_EQ(Count().facts, 1);
    EXPECT_EQ(Count().figurines, 1);
    // The cemetery must show the open temple from outside as well, although the doors were opened
    // in another place.
    GoTo("Cemetery", "Mothers");
    EXPECT_TRUE(Shows("bg_temple_open") && Shows("bg_dials"));
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(TempleTest, TheBookCanBeTakenOnlyAfterThePillarsAndShowsARemarkBefore)
{
    Enter("Temple Doors");
    ClickZone("zone_look_book");
    EXPECT_TRUE(WaitForPanel("AdvTutorial", 2));
    EXPECT_FALSE(Holds("Dictionary"));
}

TEST_F(TempleTest, FinishedOrUselessZonesDoNotGlint)
{
    // The inscription is marked as read before the room is entered. The puzzle that is still open
    // must glint, which shows that the silence of the other two zones has to do with them and not
    // with the room.
    Profile::Instance().SetLocalInt("ReadInscription_executed", 1, "Mothers_Mace");
    Enter("Mace");
    EXPECT_TRUE(Glints("zone_gomg_4Demons"));
    for (const char* zone : {"zone_inscription", "zone_look_candles"})
        EXPECT_FALSE(Glints(zone)) << zone;
}

TEST_F(TempleTest, AClickOnTheEmptySkullSocketShowsARemark)
{
    Enter("Temple Doors");
    Take("zone_doors", "Sculls");
    ClickOn("zone_set_sculls");
    EXPECT_TRUE(WaitForPanel("AdvTutorial", 2));
}

TEST_F(TempleTest, TheZoneOfTheRunesCoversBothTabletsButNotTheGap)
{
    GoToPuzzle("Sculls", "Mothers");
    Model* runes = FindModel("zone_runes_HINT");
    // One zone covers two separate tablets. The points lie 370 units to the left and to the right
    // of 640, the middle, where a click must fall through.
    EXPECT_TRUE(runes->HitTest({270, 560}) && runes->HitTest({1010, 560}));
    EXPECT_FALSE(runes->HitTest({640, 560}));
}

TEST_F(TempleTest, TheRunesCanBeReadEvenIfTheBookIsTakenAfterTheLastSkull)
{
    Enter("Temple Doors", {"Scull"});
    GoToPuzzle("Sculls", "Mothers");
    // The last skull goes in while the player has no book. The runes must stay readable
    // afterwards, or the clue would be lost to anyone who takes the book late.
    UseItem("Mothers_Scull", "zone_set_sculls");
    GoTo("Temple Doors", "Mothers");
    EXPECT_TRUE(Shows("bg_skulls") && !Shows("bg_cross_up"))
        << "The last skull must be visible from the steps";
    Give({"Dictionary"});
    GoToPuzzle("Sculls", "Mothers");
    // This point is on the left tablet. Reading opens the page of clues but doesn't use up the
    // book.
    UseItem("Mothers_Dictionary", math::vector2(270, 560));
    EXPECT_TRUE(krDiary::IsPageOpened("Mothers", 5, krDiary::CLUES));
    EXPECT_TRUE(Holds("Dictionary"));
}

TEST_F(TempleTest, TheSmallSkullsShowTheProgressOfTheCross)
{
    GoToPuzzle("CrossMG", "Mothers");
    // The right order begins with 1 and 2, so two skulls glow. Another 1 is wrong as the third
    // key, and it puts out all the skulls, not just the last.
    for (const char* key : {"zone_item_1", "zone_item_2"}) {
        ClickOn(key);
        RunSeconds(0.5f);
    }
    EXPECT_TRUE(Shows("glow1") && Shows("glow2"));
    EXPECT_FALSE(Shows("glow3"));
    ClickOn("zone_item_1");
    RunSeconds(1);
    EXPECT_FALSE(Shows("glow1") || Shows("glow2") || Shows("glow3"));
}

TEST_F(TempleTest, TheShieldStaysOpenOnceItsRingsAreSolved)
{
    // Just the end of the puzzle is saved here, not the taking of its contents. The crown and the
    // key must still be within reach behind the open shield.
    Profile::Instance().SetChapterInt("mothers_4demons_finished", 1, "Mothers");
    Enter("Mace");
    EXPECT_TRUE(Shows("bg_shield_open"));
    EXPECT_TRUE(PlayUntil([] { return Holds("Crown") && Holds("TrunkKey"); }));
}

TEST_F(TempleTest, AClickInTheOpenBoxBesideTheNoteShowsARemark)
{
    Profile::Instance().SetLocalInt("RaiseMace_executed", 1, "Mothers_Mace");
    Enter("Mace");
    // This point is inside the open box but beside the note. It must answer with a remark, while
    // the note itself adds its page to the diary.
    ClickZone(Place(359, 505));
    EXPECT_TRUE(WaitForPanel("AdvTutorial", 2));
    ClickOn("zone_note");
    EXPECT_TRUE(WaitUntil([] { return krDiary::IsPageOpened("Mothers", 19, krDiary::STORY); }, 10));
}

TEST_F(TempleTest, NamesAndCandlesNeedTheRightOrderAndAreSaved)
{
    Profile::Instance().SetChapterInt("mothers_mosaic_finished", 1, "Mothers");
    Enter("Table", {"Brush", "Lighter"});
    // Both attempts come too early: a candle before the names are complete, and the second card
    // before the first. Each refused item is put back, and neither may leave a trace on the table.
    for (const auto& [item, zone] :
         {std::pair("Mothers_Lighter", "zone_candle_1"), {"Mothers_Brush", "zone_card_2"}}) {
        UseItem(item, zone);
        PutItemBack();
    }
    EXPECT_FALSE(Shows("bg_candle_1") || Shows("bg_name_ivy"));

    ASSERT_TRUE(PlayUntil([] { return Shows("bg_candle_2") && IsFree(); }));
    for (const char* done : {"RaiseMace_executed", "PlayTape_executed"})
        Profile::Instance().SetLocalInt(done, 1, "Mothers_Mace");
    // The lighter may still be in the hand after the second candle, and the hand should be empty
    // for the ways.
    PutItemBack();
    Take("zone_goto_Mace", "Mace");
    // Going to the next room and back loads the table again, so the names and the two candles must
    // come from the saved state. The third candle shows that no more than this was saved.
    Take("zone_stair", "Table");
    EXPECT_TRUE(Shows("bg_name_twins") && Shows("bg_candle_2"));
    EXPECT_FALSE(Shows("bg_candle_3"));
    EXPECT_TRUE(Holds("Lighter"));
}

TEST_F(TempleTest, TheCandlesCanBeLitInQuickSuccession)
{
    Profile::Instance().SetChapterInt("mothers_mosaic_finished", 1, "Mothers");
    // The candles can't be lit before all four names are in place, so the names are saved as done
    // beforehand.
    for (const char* done :
         {"NameLaurel_executed", "NameIvy_executed", "NameDahlia_executed", "NameTwins_executed"})
        Profile::Instance().SetLocalInt(done, 1, "Mothers_Table");
    Enter("Table", {"Lighter"});
    UseItem("Mothers_Lighter", "zone_candle_1");
    // The lighter is taken once and stays in the hand for the other candles. The clicks follow 0.2
    // seconds apart, the last one 0.6 seconds after the first candle. As the candles need their
    // order, a lost click would keep the fourth from burning.
    for (const char* next : {"zone_candle_2", "zone_candle_3", "zone_candle_4"}) {
        RunSeconds(0.2f);
        ClickOn(next);
    }
    EXPECT_TRUE(WaitUntil([] { return Shows("bg_candle_4"); }, 4));
}

TEST_F(TempleTest, ThePictureIsDarkBeforeTheLastFilmEvenWithoutANewAchievement)
{
    Profile::Instance().SetLocalInt("TryFifthCandle_executed", 1, "Mothers_Table");
    Enter("Table");
    // With everything unlocked already, no new achievement can appear during the ending, and the
    // picture has to turn dark without one.
    AchievementManager::Instance().UnlockAll();
    // The first click only shows a remark about what the player has missed.
    ClickZone("zone_wall");
    ClickOn("zone_wall");
    std::uint32_t darkness = 0;
    // Notes the darkness on each pass while the panel with the eyes exists, so the value left at
    // the end is the last one before the film. It stays 0 if the panel doesn't appear, and the
    // check below then fails.
    ASSERT_TRUE(RunUntil([&] {
        if (const PaneObject* eyes = FindPanel("Main_Mothers_Table_eyes"))
            darkness = eyes->FindChild<Model>("dark")->GetColor() >> 24;
        return GetFilm() == "Main_The_End";
    }));
    // The shift by 24 bits leaves the top byte of the colour, from 0 to 255. At least 0xF0, or
    // 240, means that the picture is almost completely covered.
    EXPECT_GE(darkness, 0xF0u);
}

TEST_F(TempleTest, TheStoryEndsWithItsFilmsAndUnlocksTheExtras)
{
    Enter("Mace", {"Dictionary", "Winch", "Gears", "Brush", "Lighter"});
    std::vector<std::string> films;
    ASSERT_TRUE(PlayUntil([&] {
        // A film runs over many passes but is noted once, because a name equal to the last one is
        // skipped. The passes A, A, none, B give the list A, B.
        if (const std::string film = GetFilm(); !film.empty() && (films.empty() || films.back() != film))
            films.push_back(film);
        return FindPanel("MainMenu") != nullptr;
    }));
    EXPECT_THAT(films, testing::ElementsAre("Main_The_Note", "Main_TheEndTape", "Main_The_End",
                                            "Main_PostCredit", "Main_Credits"));
    // The return to the main menu alone isn't enough: the end of the story must also be saved
    // globally, outside the chapter.
    EXPECT_EQ(Profile::Instance().GetGlobalInt(GAME_OVER), STORY_FINISHED);
    EXPECT_EQ(Count().facts, 2);
    EXPECT_EQ(Count().figurines, 2);
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
    ClickButton("MainMenu", "button_open_bonus_content");
    // The button for the extras must lead on into another chapter, whose start shows in a global
    // value.
    EXPECT_TRUE(RunUntil([] { return Profile::Instance().GetGlobalInt("admissions_chapter_started") > 0; }));
}
