// Tests the puzzles of the chapter Admissions, which takes place in the Silent Wards, with simple boards.
#include "adventure/inventory/advInventory.h"
#include "audio/SoundManager.h"
#include "game/Cursors.h"
#include "minigames/mail/mgEMail.h"
#include "scene/sprites/SpriteAnim.h"
#include "shell/bar/krGamePlayMenu.h"
#include "support/ShellTest.h"
#include "ui/controls/PanelControlEditBox.h"

namespace {
class WardsPuzzleTest : public ShellTest
{
protected:
    void SetUp() override
    {
        StartShell({});
        SkipIntroduction();
        GoTo("Entrance", "Admissions");
    }
    void Open(const char* puzzle) { GoToPuzzle(puzzle, "Admissions"); }
    void Reopen(const char* puzzle)
    {
        GoTo("Entrance", "Admissions");
        Open(puzzle);
    }
    void Give(const char* item)
    {
        advInventory::Instance().AddItem(item, false);
        WaitUntilFree();
    }
    // Clicks on the switch until it is in this state or the puzzle is won.
    void Turn(Model* node, int state)
    {
        for (int i = 0; i < 10 && !CurrentLevel()->IsWon() && node->GetAttributeInt("Value") != state; ++i)
            ClickAndWait(node);
    }
    void ClickAndWait(Model* node)
    {
        ClickOn(node);
        RunSeconds(0.6f);
    }
    static bool Has(const char* key) { return Profile::Instance().GetChapterInt(key, "Admissions") > 0; }
    static void Set(const char* key, int value = 1)
    {
        Profile::Instance().SetChapterInt(key, value, "Admissions");
    }
    static float ValueOf(const char* slider) { return FindModel(slider)->GetAttributeFloat("Value"); }
    static bool Glows(const char* cell) { return FindModel(cell)->CollectSpriteAnims().at(0)->IsPlaying(); }
};
} // namespace

TEST_F(WardsPuzzleTest, CoupledSlidersMoveInOppositeDirectionsAndSnapAfterAPause)
{
    Give("Admissions_Springs");
    Open("RightCorridorLockMG");
    DragTo("controller_1", {400, 480});
    EXPECT_EQ(ValueOf("controller_1"), 0.5f);
    EXPECT_EQ(CursorOver("controller_1"), CURSOR_PLAIN);
    UseItem("Admissions_Springs", "zone_springs_slots");
    EXPECT_EQ(CursorOver("controller_1"), CURSOR_TAKE);

    Grab("controller_1");
    CarryTo({400, 370});
    App::SetPause(true);
    App::SetPause(false);
    Release();
    RunSeconds(1);
    EXPECT_FLOAT_EQ(ValueOf("controller_1"), 0.75f);
    EXPECT_FLOAT_EQ(ValueOf("controller_2"), 0.25f);
    EXPECT_FALSE(FindModel("spring_1_top_short")->IsVisible());
    EXPECT_NEAR(FindModel("spring_1_top_long")->GetWorldRect().top, 47, 0.5f);
    EXPECT_NEAR(FindModel("spring_1_top_long")->GetWorldRect().bottom, 390, 0.5f);

    DragTo("controller_1", {400, 480});
    RunSeconds(1);
    EXPECT_TRUE(Has("admissions_right_corridor_lock_mg_finished"));
}

TEST_F(WardsPuzzleTest, ASlowlyDraggedSliderMakesOneSoundAlsoOnAFastDisplay)
{
    SoundManager& sounds = SoundManager::Instance();
    sounds.SetDevice(AudioDevice::OpenLoopback(44100));
    ASSERT_TRUE(sounds.LoadSound({.looped = true}, "SectrtaryLock_MG_Screw",
                                 "data/sound/common/Gate_Letter_Move.ogg"));
    Give("Admissions_Springs");
    Open("RightCorridorLockMG");
    UseItem("Admissions_Springs", "zone_springs_slots");
    App::SetGraphics(true);
    Grab("controller_1");
    for (const int sounds : {1, 2}) {
        // Move the pointer in every third frame.
        for (int frame = 0; frame < 240; ++frame) {
            MovePointer(400, 480 - static_cast<float>(frame / 3));
            RunFrames(1, 1.0f / 240);
        }
        EXPECT_EQ(
            std::ranges::count_if(
                GetLog(), [](const std::string& line) { return line.find("Gate_Letter_Move") != line.npos; }),
            sounds);
        RunSeconds(0.5f);
    }
    App::SetGraphics(false);
}

TEST_F(WardsPuzzleTest, TheLockerNeedsBothDialsAndASkipNeedsTheLetter)
{
    Give("Admissions_LockerDial_1");
    Give("Admissions_LockerDial_2");
    Open("LockerGame");
    EXPECT_EQ(CursorOver("zone_sw_6"), CURSOR_QUESTION);
    EXPECT_FALSE(CurrentLevel()->CanSkip());
    Set("Email_Owain_Harrow_Read");
    EXPECT_TRUE(CurrentLevel()->CanSkip());

    // The second dial is in its right position as soon as it is put in.
    FindModel("switch_5")->SetAttributeInt("Value", 2);
    UseItem("Admissions_LockerDial_1", {900, 300});
    Turn(FindModel("switch_3"), 2);
    Turn(FindModel("switch_3"), 1);
    EXPECT_FALSE(Has("admissions_locker_game_finished"));
    TakeItem("Admissions_LockerDial_2");
    ClickOn({900, 300});
    EXPECT_TRUE(Has("admissions_locker_game_finished"));
}

TEST_F(WardsPuzzleTest, TheDollShowsARemarkIfOnlyAClueIsMissing)
{
    for (const char* dial : {"Switch3_Added", "Switch5_Added"})
        Profile::Instance().SetLocalInt(dial, 1, "Admissions_LockerGame");
    for (const char* puzzle : {"LockerGame", "Basement_Lock"}) {
        GoTo("Entrance", "Admissions");
        Game().StartMinigameZoom(puzzle, "Admissions", false);
        WaitUntilFree();
        CurrentLevel()->HideTutorialText();
        RunSeconds(1);
        EXPECT_FALSE(krGamePlayMenu::Current()->OnSkipPressed());
        EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel()) << puzzle;
    }
    EXPECT_EQ(CursorOver("zone_item_1"), CURSOR_QUESTION);
    Set("admissions_basement_code_founded");
    EXPECT_EQ(CursorOver("zone_item_1"), CURSOR_TAKE);
}

TEST_F(WardsPuzzleTest, TheLockerOpensAgainAsItWasLeftAndWithoutASound)
{
    SoundManager& sounds = SoundManager::Instance();
    sounds.SetDevice(AudioDevice::OpenLoopback(44100));
    ASSERT_TRUE(sounds.LoadSound({}, "Large_Switch", "data/sound/common/Gate_Letter_Move.ogg"));
    const auto countSounds = [this] {
        return std::ranges::count_if(
            GetLog(), [](const std::string& line) { return line.find("Gate_Letter_Move") != line.npos; });
    };
    Give("Admissions_LockerDial_1");
    // Turn the graphics on, because the game plays no sounds without them.
    App::SetGraphics(true);
    Open("LockerGame");
    UseItem("Admissions_LockerDial_1", {900, 300});
    const int state = FindModel("switch_3")->GetAttributeInt("Value");
    ClickOn("switch_3");
    const auto heard = countSounds();
    EXPECT_GT(heard, 0);
    Reopen("LockerGame");
    EXPECT_TRUE(FindModel("switch_3")->IsVisible());
    EXPECT_EQ(FindModel("switch_3")->GetAttributeInt("Value"), 3 - state);
    EXPECT_EQ(countSounds(), heard);
    App::SetGraphics(false);
}

TEST_F(WardsPuzzleTest, TheCameraPuzzleSavesItsFindsAndItsEnding)
{
    Open("CameraMG");
    ClickOn({400, 200});
    EXPECT_TRUE(FindModel("clip"));
    Reopen("CameraMG");
    ASSERT_TRUE(FindModel("clip"));
    EXPECT_EQ(FindModel("clip")->CollectSpriteAnims().at(0)->GetFrame(), 1);
    ClickOn({800, 300});
    const float solveTime = CurrentLevel()->GetSolveTime();
    RunSeconds(3);
    EXPECT_EQ(CurrentLevel()->GetSolveTime(), solveTime)
        << "the time must not run while the player has to wait for the computer";
    EXPECT_FALSE(FindModel("Stage2")->IsVisible());
    RunSeconds(1);
    EXPECT_TRUE(FindModel("Stage2")->IsVisible());

    EXPECT_TRUE(CurrentLevel()->Skip());
    EXPECT_FALSE(CurrentLevel()->CanSkip())
        << "only the click on the ending is left, which must not be skipped";
    Reopen("CameraMG");
    EXPECT_FALSE(Has("admissions_camera_mg_finished"));
    ASSERT_TRUE(FindModel("CameraEnding")->IsVisible());
    ClickOn("CameraEnding");
    EXPECT_TRUE(Has("admissions_camera_mg_finished"));
    EXPECT_TRUE(Has("admissions_basement_code_founded"));
}

TEST_F(WardsPuzzleTest, SkippingTheMailPuzzleLogsOut)
{
    Open("EMail1");
    const auto& mail = dynamic_cast<mgEMail&>(*CurrentLevel());
    ClickOn("editbox_name");
    Type(u"Olaf");
    ClickOn("editbox_surname");
    Type(u"Tanner");
    ClickAndWait(FindModel("btn_ok"));
    ASSERT_TRUE(mail.GetCurrentMailbox());
    EXPECT_EQ(mail.GetCurrentMailbox()->GetId(), "Olaf_Tanner");

    Set("admissions_clues9_activ");
    EXPECT_FALSE(CurrentLevel()->Skip());
    Set("admissions_clues12_activ");
    EXPECT_TRUE(CurrentLevel()->Skip());
    EXPECT_TRUE(Has("Email_Owain_Harrow_Read"));
    EXPECT_FALSE(FindPanel("Admission_EMail1_Mailbox"));
    EXPECT_FALSE(mail.CanSkip());
    ClickButton("Admission_EMail1_Letter", "btn_close");
    RunSeconds(0.3f);
    EXPECT_FALSE(mail.GetCurrentMailbox());
}

TEST_F(WardsPuzzleTest, OnATouchScreenTheLoginAlreadyContainsTheNextName)
{
    const auto getLogin = [] {
        std::u16string login;
        for (const char* box : {"editbox_name", "editbox_surname"})
            login += dynamic_cast<PanelControlEditBox&>(*FindModel(box)).GetText();
        return login;
    };
    for (const char* clue : {"admissions_clues9_activ", "admissions_clues10_activ",
                             "admissions_clues12_activ", "admissions_clues15_activ"})
        Set(clue);
    Open("EMail1");
    EXPECT_EQ(getLogin(), u"");
    UseFinger();
    Reopen("EMail1");
    ClickAndWait(FindModel("btn_ok"));
    const auto& mail = dynamic_cast<mgEMail&>(*CurrentLevel());
    ASSERT_TRUE(mail.GetCurrentMailbox());
    EXPECT_EQ(mail.GetCurrentMailbox()->GetId(), "Owain_Harrow");
    ClickAndWait(FindModel("zone_goto_*"));
    EXPECT_EQ(getLogin(), u"OwainHarrow")
        << "the player hasn't read the letter yet, so the login must offer its account again";

    CurrentLevel()->Skip();
    ClickButton("Admission_EMail1_Letter", "btn_close");
    RunSeconds(0.3f);
    EXPECT_EQ(getLogin(), u"BartholomewCrane");

    CurrentLevel()->Skip();
    ClickButton("Admission_EMail1_Letter", "btn_close");
    RunSeconds(0.3f);
    // No important letters are left. So the login suggests Olaf Crane, whose name is on the photograph (clue
    // 15).
    EXPECT_EQ(getLogin(), u"OlafCrane");
    Set("admissions_clues15_activ", -1);
    Reopen("EMail1");
    EXPECT_EQ(getLogin(), u"");
}

TEST_F(WardsPuzzleTest, TheLoginIgnoresKeysWhileAWindowCoversIt)
{
    Open("EMail1");
    const auto& mail = dynamic_cast<mgEMail&>(*CurrentLevel());
    const auto& name = dynamic_cast<PanelControlEditBox&>(*FindModel("editbox_name"));
    ClickOn("editbox_name");
    Type(u"Olaf");
    ClickOn("editbox_surname");
    Type(u"Tanner");
    ClickAndWait(FindModel("btn_ok"));
    // Block the input for a moment, as the game does while a new clue flies into the diary. Afterwards, all
    // panels are enabled, even the covered login.
    Game().BlockInput(0.1f);
    RunSeconds(0.5f);
    Type(u"x");
    EXPECT_EQ(name.GetText(), u"");
    ASSERT_TRUE(mail.GetCurrentMailbox());

    ClickAndWait(FindModel("zone_goto_*"));
    EXPECT_FALSE(mail.GetCurrentMailbox());
    Type(u"x");
    EXPECT_EQ(name.GetText(), u"x");
}

TEST_F(WardsPuzzleTest, TheVoltagesNeverStartBalanced)
{
    for (int visit = 0; visit < 12; ++visit) {
        Reopen("SurveillanceGame");
        ASSERT_NE(FindModel("arrow")->GetRotation(), 0);
        GoTo("Entrance", "Admissions");
        // Reset the puzzle, as if the player had never been here.
        Profile::Instance().SetLocalInt("switch_1_Value", -1, "Admissions_SurveillanceGame");
    }
    Open("SurveillanceGame");
    Turn(FindModel("switch_1"), 1);
    Turn(FindModel("switch_2"), 1);
    Turn(FindModel("switch_3"), 2);
    EXPECT_TRUE(Has("admissions_surveillance_game_finished"));
    EXPECT_EQ(FindModel("arrow")->GetRotation(), 0);
}

TEST_F(WardsPuzzleTest, DiodesGlowAsFarAsTheCurrentReaches)
{
    Open("EBoxDiodes");
    // The puzzle has three unsolved start positions. In one of them, the current already reaches item_1.
    for (int visit = 0; visit < 20 && Glows("item_1"); ++visit)
        Reopen("EBoxDiodes");
    EXPECT_TRUE(Glows("item_0"));
    EXPECT_FALSE(Glows("item_1"));
    for (int turn = 0; turn < 3 && !CurrentLevel()->IsWon(); ++turn)
        ClickAndWait(FindModel("item_1"));
    EXPECT_TRUE(Glows("item_1"));
    EXPECT_TRUE(Has("admissions_e_box_diodes_finished"));
}

TEST_F(WardsPuzzleTest, ThePuzzleCannotBeSkippedWhileAClueIsMissing)
{
    Game().StartMinigameZoom("Basement_Lock", "Admissions", false);
    WaitUntilFree();
    const krGamePlayMenu& bar = *krGamePlayMenu::Current();
    CurrentLevel()->SetSkipTimeLeft(0);
    RunSeconds(1);
    EXPECT_EQ(bar.GetDollState(), krGamePlayMenu::DOLL_RECHARGING);
    EXPECT_FALSE(krGamePlayMenu::Current()->OnSkipPressed());

    Set("admissions_basement_code_founded");
    RunSeconds(1);
    EXPECT_NE(bar.GetDollState(), krGamePlayMenu::DOLL_RECHARGING);
    EXPECT_TRUE(krGamePlayMenu::Current()->OnSkipPressed());
}

TEST_F(WardsPuzzleTest, ThePointerShowsWhatCanBePressed)
{
    for (const auto& [puzzle, piece] :
         {std::pair("EBoxDiodes", "item_1"), {"SurveillanceGame", "switch_*"}}) {
        Reopen(puzzle);
        EXPECT_EQ(CursorOver(piece), CURSOR_TAKE) << puzzle;
        EXPECT_EQ(CursorOver({1270, 10}), CURSOR_PLAIN) << puzzle;
    }
}

TEST_F(WardsPuzzleTest, ADoubleClickThrowsASwitchOfTheBoardOnce)
{
    Open("SurveillanceGame");
    const Model* node = FindModel("switch_*");
    const int state = node->GetAttributeInt("Value");
    ClickOn("switch_*");
    PressAgain();
    Release();
    EXPECT_NE(node->GetAttributeInt("Value"), state);
}

TEST_F(WardsPuzzleTest, TheKeypadWorksOnceItsCodeIsKnown)
{
    const auto enter = [this](const char* first, const char* second) {
        ClickAndWait(FindModel(first));
        ClickAndWait(FindModel(second));
        return Has("admissions_basement_lock_finished");
    };
    Game().StartMinigameZoom("Basement_Lock", "Admissions", false);
    WaitUntilFree();
    RunSeconds(1);
    EXPECT_FALSE(FindModel("Clue")->IsVisible());
    EXPECT_FALSE(CurrentLevel()->CanSkip());
    EXPECT_FALSE(enter("zone_item_2", "zone_item_1"));
    Set("admissions_basement_code_founded");
    EXPECT_FALSE(enter("zone_item_1", "zone_item_2"));
    EXPECT_TRUE(enter("zone_item_2", "zone_item_1"));
    RunSeconds(4);
    EXPECT_EQ(GetPlace(), "Admissions_Entrance");
}
