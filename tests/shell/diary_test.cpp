// Tests the real diary of the game with the simple pages of tests/data/data/shell/diary.

#include "adventure/map/advMap.h"
#include "anim/AnimationManager.h"
#include "game/CheatNames.h"
#include "game/achievements/AchievementManager.h"
#include "scene/sprites/SpriteAnim.h"
#include "scene/sprites/SpriteText.h"
#include "scene/sprites/TextEffectGraduallyShow.h"
#include "shell/bar/Poses.h"
#include "shell/diary/krDiary.h"
#include "shell/diary/krFacts.h"
#include "support/Examples.h"
#include "support/Scripts.h"
#include "support/ShellTest.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlButton.h"

namespace {
using enum krDiary::Mode;
// Where the picture of the test's page rests once it has landed, in world coordinates.
constexpr math::vector2 HOME(394, 350);

class DiaryTest : public ShellTest
{
protected:
    void SetUp() override
    {
        ShellTest::SetUp();
        SkipIntroduction();
        // The actions come from the examples in the documentation. So a change to those examples
        // also changes what these tests play with. They are read before the player enters the
        // Study.
        for (const std::string& example : GetExamples("AdventureAction", "diary.md"))
            ReadTestDocument(example);
        GoTo("Study");
    }

    static krDiary& Diary() { return krDiary::Instance(); }
    // Looks the model up at each call, because a travel replaces the scene and an old pointer
    // would dangle.
    static Model* Card() { return FindModel("postcard_card"); }
    // Returns the name of the visible page, such as "Sisters_1_5". Empty if there is none.
    static std::string GetPage()
    {
        const PaneObject* page = FindPanel("Diary_*");
        // Cuts off "Diary_", which is six characters long: "Diary_Sisters_1_5" becomes
        // "Sisters_1_5". The pattern doesn't match the book itself, whose panel is "Diary3".
        return page ? page->GetName().substr(6) : "";
    }
    // The book must be open, because the result of FindPanel is used without a check.
    static PanelControl* InBook(const char* name)
    {
        return FindPanel("Diary3")->FindChild<PanelControl>(name);
    }
    void Turn(const char* button) { ClickButton("Diary3", button); }

    // Describes where each model of the book is and how it is drawn. The pen is left out, because it keeps
    // moving.
    static std::vector<std::string> DescribeBook()
    {
        std::vector<std::string> lines;
        for (const Model* model : FindPanel("Diary3")->FindChildren<Model>("*")) {
            if (model->GetName() == "pen")
                continue;
            // One line for each model, with its name first, so a failed comparison of two books
            // shows which model differs.
            lines.push_back(model->GetName() +
                            testing::PrintToString(std::tuple(
                                model->GetPosition().x, model->GetPosition().y, model->GetScale().x,
                                model->GetRotation(), model->GetSort(true, false), model->IsVisible())));
        }
        return lines;
    }
    // Waits until the flying card or text has landed in the diary. Returns the seconds that this took.
    float WaitForLanding()
    {
        int frames = 0;
        // The comma counts the frame first and then gives the condition as the result. At 60
        // frames per second, 78 frames are 1.3 seconds.
        EXPECT_TRUE(RunUntil([&] { return ++frames, !Game().IsInputBlocked(); }));
        return static_cast<float>(frames) / 60;
    }
};

// --- The book ---

TEST_F(DiaryTest, ThePlayerCanTurnTheFoundPagesAndTheBookReopensAtTheLastOne)
{
    // The book must open at the page that was found last. Page 2 is the last new one, since the
    // second call for page 0 adds nothing. The clue was found earlier and so doesn't win.
    krDiary::OpenPage("Sisters", 3, CLUES);
    for (const int page : {5, 0, 2, 0})
        krDiary::OpenPage("Sisters", page, STORY);
    Diary().Open("Sisters", false);
    EXPECT_EQ(GetPage(), "Sisters_1_2");
    // The tab of the objectives and the tabs of the chapters have no place in this book, and
    // "no_pages" is for an empty one.
    for (const char* hidden : {"button_Mode2", "button_Sisters", "objectives", "no_pages"})
        EXPECT_FALSE(InBook(hidden)->IsVisible()) << hidden;

    Turn("PrevPage");
    EXPECT_EQ(GetPage(), "Sisters_1_0");
    // The pages are sorted by number, not by when they were found: 0, 2, 5.
    Turn("NextPage");
    Turn("NextPage");
    EXPECT_EQ(GetPage(), "Sisters_1_5");
    EXPECT_FALSE(InBook("NextPage")->IsEnabled());
    EXPECT_FALSE(InBook("button_Mode1")->IsEnabled());
    Turn("button_Mode0");
    EXPECT_EQ(GetPage(), "Sisters_0_3");
    // Each mode remembers its own page, so the story comes back at page 5 and not at its start.
    Turn("button_Mode1");
    EXPECT_EQ(GetPage(), "Sisters_1_5");
    Turn("PrevPage");
    Turn("PrevPage");
    EXPECT_FALSE(InBook("PrevPage")->IsEnabled());
    // Escape must close the book and stop there. If the key went on to the game, the pause panel
    // would open.
    PressKey(27);
    EXPECT_FALSE(Diary().IsOpen());
    EXPECT_FALSE(FindPanel("Pause"));

    // Open the diary again while the old one is still fading out.
    Diary().Open("Sisters", false);
    RunSeconds(1);
    // Page 0 was the last one shown before the book closed.
    EXPECT_EQ(GetPage(), "Sisters_1_0");
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(DiaryTest, UsedCluesCanBeRemovedButStoryPagesCannot)
{
    for (const int page : {0, 3})
        krDiary::OpenPage("Sisters", page, CLUES);
    // Page 3 was found last and is now gone, so the book must fall back to the remaining clue.
    krDiary::DeactivatePage("Sisters", 3, CLUES);
    Diary().Open("Sisters", false);
    EXPECT_EQ(GetPage(), "Sisters_0_0");
    krDiary::DeactivatePage("Sisters", 0, CLUES);
    Diary().Open("Sisters", false);
    EXPECT_EQ(GetPage(), "");
    EXPECT_TRUE(InBook("no_pages")->IsVisible());

    // A clue that was removed can be found again. For a story page, in contrast, the removal must
    // have no effect.
    krDiary::OpenPage("Sisters", 3, CLUES);
    krDiary::OpenPage("Sisters", 5, STORY);
    krDiary::DeactivatePage("Sisters", 5, STORY);
    EXPECT_TRUE(krDiary::IsPageOpened("Sisters", 3, CLUES));
    EXPECT_TRUE(krDiary::IsPageOpened("Sisters", 5, STORY));
}

TEST_F(DiaryTest, APageFoundWhileTheBookIsOpenDoesNotTurnThePage)
{
    for (const int page : {0, 5})
        krDiary::OpenPage("Sisters", page, STORY);
    Diary().Open("Sisters", false);
    // The new clue belongs to the other mode. Turning back must lead from story page 5 to story
    // page 0, so the book has stayed where it was.
    krDiary::OpenPage("Sisters", 3, CLUES);
    Turn("PrevPage");
    EXPECT_EQ(GetPage(), "Sisters_1_0");
}

TEST_F(DiaryTest, PagesWithoutAPanelAreLeftOut)
{
    // Opens every page that has a panel, without showing the book. Page 0 has none here and must
    // stay closed.
    krDiary::OpenAllPages("Mothers", STORY);
    EXPECT_FALSE(FindPanel("Diary3"));
    EXPECT_FALSE(krDiary::IsPageOpened("Mothers", 0, STORY));
    Diary().Open("Mothers", false);
    Turn("NextPage");
    EXPECT_EQ(GetPage(), "Mothers_1_22");
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());

    // Opening one page by its number doesn't look for the panel. The gap is noticed and logged
    // when the book shows the page.
    krDiary::OpenPage("Sisters", 7, STORY);
    Diary().Open("Sisters", false);
    EXPECT_TRUE(HasLogged("no panel Diary_Sisters_1_7"));
}

TEST_F(DiaryTest, TheDiaryInTheMenuHasATabForEachActThatHasBegun)
{
    krDiary::OpenPage("Sisters", 0, STORY);
    krDiary::OpenPage("Mothers", 22, STORY);
    // The Admissions get a clue but no story page, and their tab must stay hidden.
    krDiary::OpenPage("Admissions", 1, CLUES);
    Diary().Open("Sisters", true);
    // The book in the menu has tabs for chapters instead of modes. The tab of the chapter on show
    // is disabled.
    EXPECT_FALSE(InBook("button_Mode1")->IsVisible());
    EXPECT_FALSE(InBook("button_Admissions")->IsVisible());
    EXPECT_FALSE(InBook("button_Sisters")->IsEnabled());
    Turn("button_Mothers");
    EXPECT_EQ(GetPage(), "Mothers_1_22");
    EXPECT_TRUE(InBook("button_Sisters")->IsEnabled());
}

TEST_F(DiaryTest, TheObjectivesHaveNoPagesAndAreFilledOnce)
{
    krDiary::OpenPage("Sisters", 0, STORY);
    krDiary::SetModeAvailable("Sisters", OBJECTIVES, true);
    Diary().Open("Sisters", false);
    Turn("button_Mode2");
    EXPECT_EQ(GetPage(), "");
    EXPECT_TRUE(InBook("objectives")->IsVisible());
    EXPECT_FALSE(InBook("NextPage")->IsVisible());
    EXPECT_EQ(InBook("label_tasks")->FindChildren("*", false).size(), 11u);
    // Opening the book again must not add the 11 tasks a second time, so the whole description has
    // to stay the same.
    const std::vector<std::string> before = DescribeBook();
    Diary().Open("Sisters", false);
    EXPECT_EQ(DescribeBook(), before);
}

TEST_F(DiaryTest, TheRecordedMessageMayBeSkippedAndWhatHappensMeanwhileIsSaved)
{
    LoadXml(R"(<Panels><Panel name="Main_Answering_maschine">
        <Transitions><FadeIn name="fadein" duration="5000"/></Transitions></Panel></Panels>)");
    krDiary::OpenPage("Sisters", 2, STORY);
    Diary().Open("Sisters", false);
    ClickButton("Diary_Sisters_1_2", "button_play");
    ASSERT_TRUE(WaitForFilm("Main_Answering_maschine"));
    Profile& profile = Profile::Instance();
    // Set while the message plays. The value must survive the skip, so the diary may not treat
    // this film like a replay, whose changes are dropped.
    profile.SetGlobalInt("lamp_lit", 1);
    SkipFilm();
    EXPECT_FALSE(profile.IsLocked());
    EXPECT_EQ(profile.GetGlobalInt("lamp_lit"), 1);
    // Skipping the message must not count as skipping a film of the story.
    for (const char* fault : {"CutScene_SkipActivated", "Main_Answering_maschine_Skipped"})
        EXPECT_EQ(profile.GetGlobalInt(fault), -1) << fault;
    Turn("button_close");
    EXPECT_FALSE(Diary().IsOpen());
}

TEST_F(DiaryTest, AClickBesideABookClosesItAndDoesNothingElse)
{
    // The zone covers the whole screen, so any click that passes through a book would execute
    // "Look" and be noticed.
    LoadXml(R"(<Root>
      <Panels>
        <Panel name="Lodge_Porch"><PanelControl name="zone_look" mdl_idx="stand_in_everywhere"/></Panel>
        <Panel name="Map_Lodge" modal="true"><Attribute name="Next" val="Map_Lodge_2"/></Panel>
        <Panel name="Map_Lodge_2"/>
      </Panels>
      <AdventureAction PanelName="Lodge_Porch" name="Look" ZoneName="zone_look"/>
    </Root>)");
    GoTo("Porch");
    const auto hasLooked = [] { return Scene()->FindAction("Look")->IsExecuted(); };
    // The second before the click lets the book finish opening. A failed ASSERT leaves this
    // lambda, not the test.
    const auto expectClosed = [&](const char* book, math::vector2 place) {
        RunSeconds(1);
        ASSERT_TRUE(FindPanel(book));
        Click(place.x, place.y);
        RunSeconds(1);
        EXPECT_FALSE(Find(book)) << testing::PrintToString(place.x) << "," << place.y;
        EXPECT_FALSE(hasLooked()) << book;
    };
    // Covers mouse and finger, each with single and double clicks. The mouse comes first, because
    // nothing here switches back from the finger.
    for (const bool finger : {false, true}) {
        if (finger)
            UseFinger();
        for (const bool twice : {false, true}) {
            SetClicksTwice(twice);
            // Points near the left, right and upper edge of the screen, where neither the diary
            // nor the list of facts lies.
            for (const math::vector2 place : {math::vector2(50, 350), {1225, 310}, {1225, 550}, {640, 15}}) {
                Diary().Open("Sisters", false);
                expectClosed("Diary3", place);
                krFacts::Instance().OpenList();
                expectClosed("Facts", place);
            }
            for (const math::vector2 place : {math::vector2(50, 350), {1225, 550}, {150, 690}}) {
                advMap::Show("Lodge", krGameManager::CASUAL);
                expectClosed("Map_Legend", place);
            }
        }
        SetClicksTwice(false);

        // Now the opposite: clicks on a book's own controls must not close it. The clue is found
        // last, so the book opens at the clues and the click on the tab has to change the page.
        krDiary::OpenPage("Sisters", 0, STORY);
        krDiary::OpenPage("Sisters", 3, CLUES);
        Diary().Open("Sisters", false);
        RunSeconds(1);
        // A finger also hits a tab from a short distance.
        Click(1208, finger ? 247.0f : 235.0f);
        EXPECT_EQ(GetPage(), "Sisters_1_0");
        Turn("button_close");
        advMap::Show("Lodge", krGameManager::CASUAL);
        ClickButton("Map_Legend", "Next");
        // Turning to the second map must keep the map open.
        EXPECT_TRUE(FindPanel("Map_Lodge_2")->IsVisible());
        ClickButton("Map_Legend", "FoldMap");
        RunSeconds(1);
        // Removes the clue, so the next round finds it anew and the book opens at the clues again.
        krDiary::DeactivatePage("Sisters", 3, CLUES);
    }
    // The same point as before, now without a book. The click must reach the zone, which proves
    // that the checks above could have failed.
    Click(50, 350);
    EXPECT_TRUE(hasLooked());
}

TEST_F(DiaryTest, ATabShinesUntilAllOfItsPagesHaveBeenRead)
{
    krDiary::OpenPage("Sisters", 3, CLUES);
    for (const int page : {0, 5})
        krDiary::OpenPage("Sisters", page, STORY);
    Diary().Open("Sisters", false);
    const auto shines = [](const char* tab) { return InBook(tab)->FindChild("new")->IsVisible(); };
    // The book has opened at story page 5, which is read by being shown. Page 0 and the clue are
    // still unread, so both tabs shine.
    EXPECT_TRUE(shines("button_Mode0") && shines("button_Mode1"));
    // Showing page 0 reads the last story page, so its tab goes dark while the other keeps
    // shining.
    Turn("PrevPage");
    EXPECT_TRUE(shines("button_Mode0") && !shines("button_Mode1"));
    Turn("button_Mode0");
    EXPECT_FALSE(shines("button_Mode0") || shines("button_Mode1"));
}

TEST_F(DiaryTest, AClickOnATabThatShinesShowsTheNextUnreadPage)
{
    for (const int page : {0, 3})
        krDiary::OpenPage("Sisters", page, CLUES);
    for (const int page : {0, 2, 5})
        krDiary::OpenPage("Sisters", page, STORY);
    Diary().Open("Sisters", false);
    EXPECT_EQ(GetPage(), "Sisters_1_5");
    // The book already shows this mode, but its tab can be clicked as long as pages are unread. It
    // leads to the lowest of them, page 0, and later to page 2.
    Turn("button_Mode1");
    EXPECT_EQ(GetPage(), "Sisters_1_0");
    PressAgain();
    Release();
    EXPECT_EQ(GetPage(), "Sisters_1_0") << "A double click must not skip this page";
    Turn("button_Mode0");
    EXPECT_EQ(GetPage(), "Sisters_0_0");
    Turn("button_Mode1");
    EXPECT_EQ(GetPage(), "Sisters_1_2");
    // Pages 5, 0 and 2 have all been shown, so the tab has nothing left to offer in its own mode.
    EXPECT_FALSE(InBook("button_Mode1")->IsEnabled());
}

TEST_F(DiaryTest, TheDiaryOnTheBarClosesOnceEverythingIsRead)
{
    const auto isNoticed = [] { return IsSet("gameplaye_menu_show_wirting_hand"); };
    krDiary::OpenPage("Sisters", 3, CLUES);
    krDiary::OpenPage("Sisters", 0, STORY);
    // Index 3 is "fact_act1_05", so the index can't be derived from the number in the name. The
    // false leaves the fact unread.
    krFacts::SetFactState(3, false);
    SpriteAnim* quill = Poses::GetFlipBook(FindPanel("Inventory_wide")->FindChild<Model>("Diary"));
    // Puts the quill at the end of its writing movement. Closing the book with unread pages must
    // leave it there and not start the movement again.
    quill->SetFrame(quill->GetFrameCount() - 1);

    // Opening the book alone reads the page that it shows, here story page 0. Each tab in the list
    // reads one more.
    const auto readAndClose = [this](std::initializer_list<const char*> tabs) {
        Diary().Open("Sisters", false);
        for (const char* tab : tabs)
            Turn(tab);
        Turn("button_close");
        RunSeconds(1);
    };
    readAndClose({});
    EXPECT_TRUE(isNoticed()) << "The diary must stay open, because the clue and the fact are unread";
    EXPECT_EQ(quill->GetFrame(), quill->GetFrameCount() - 1) << "The quill must not write again";
    readAndClose({"button_Mode0"});
    EXPECT_TRUE(isNoticed()) << "The diary must stay open, because the fact is unread";
    krFacts::Instance().MarkFactRead("fact_act1_05");
    readAndClose({});
    EXPECT_FALSE(isNoticed());
    // A new page must bring the notice back after it has gone.
    krDiary::OpenPage("Sisters", 5, STORY);
    EXPECT_TRUE(isNoticed());
}

TEST_F(DiaryTest, TheDiaryOnTheBarIsClosedIfEverythingWasReadInTheMainMenu)
{
    // This page stays unread, but it doesn't belong to the player's current act.
    krDiary::OpenPage("Sisters", 0, STORY);
    GoTo("Table", "Mothers");
    krDiary::OpenPage("Mothers", 1, STORY);
    // The book is now read in the main menu, away from the scene. The value for the bar must be
    // brought up to date all the same.
    PanelManager::Instance().NewPanel("MainMenu");
    WaitForPanel("MainMenu");
    // Admissions has no page of this player, so closing it must change nothing, and the check at
    // the start of the second round sees that. Mothers holds the unread page of the current act,
    // and reading it clears the notice.
    for (const char* book : {"Admissions", "Mothers"}) {
        EXPECT_TRUE(IsSet("gameplaye_menu_show_wirting_hand"));
        Diary().Open(book, true);
        Turn("button_close");
        RunSeconds(1);
    }
    EXPECT_FALSE(IsSet("gameplaye_menu_show_wirting_hand"));
}

TEST_F(DiaryTest, TheDiaryOnTheBarClosesWhenTheLastUnreadClueIsRemoved)
{
    const auto isNoticed = [] { return IsSet("gameplaye_menu_show_wirting_hand"); };
    for (const int page : {0, 3})
        krDiary::OpenPage("Sisters", page, CLUES);
    // One unread clue is left, so the notice stays. It goes with the last one.
    krDiary::DeactivatePage("Sisters", 3, CLUES);
    EXPECT_TRUE(isNoticed());
    krDiary::DeactivatePage("Sisters", 0, CLUES);
    EXPECT_FALSE(isNoticed());

    // With an unread fact, removing the last clue must not clear the notice. Pages and facts count
    // together.
    krFacts::SetFactState(3, false);
    krDiary::OpenPage("Sisters", 3, CLUES);
    krDiary::DeactivatePage("Sisters", 3, CLUES);
    EXPECT_TRUE(isNoticed());
}

// --- Finds ---

TEST_F(DiaryTest, APictureIsFirstShownAloneAndThenMovesToItsPage)
{
    ClickOn("zone_postcard");
    ASSERT_EQ(GetPage(), "Sisters_1_1");
    // The model "background" plays the part of the card: it starts small near the place where the
    // postcard lay and ends as the picture on the page.
    Model* card = InBook("background");
    EXPECT_LT(card->GetScale().x, 0.5f);
    EXPECT_LT((card->GetWorldPosition() - math::vector2(900, 400)).Length(), 80);
    EXPECT_FALSE(InBook("page_text")->IsVisible());

    RunSeconds(0.7f);
    // The middle of a screen of 1280 by 720.
    EXPECT_EQ(card->GetWorldPosition(), math::vector2(640, 360));
    Model* close = InBook("button_close");
    // The buttons still wait beyond the right edge, so the picture is seen alone on the dark
    // screen.
    EXPECT_GT(close->GetWorldPosition().x, 1280);
    EXPECT_TRUE(Find("Black_screen"));

    // The rest of the book appears while the card still stands in the middle of the screen.
    RunSeconds(0.4f);
    EXPECT_LT(close->GetWorldPosition().x, 1280);
    EXPECT_TRUE(close->IsVisible());
    EXPECT_EQ(card->GetWorldPosition(), math::vector2(640, 360));

    // WaitForLanding returns when input is no longer blocked. So this also checks that the block has no gap.
    EXPECT_NEAR(WaitForLanding(), 1.3, 0.15);
    // About 0.7 + 0.4 + 1.3 = 2.4 seconds have passed since the click, close to the 2.45 that the
    // test with two cards expects.
    EXPECT_EQ(card->GetWorldPosition(), HOME);
    EXPECT_FALSE(Find("Black_screen"));
    // After the landing, the book must look just like one that was opened normally. So it is
    // opened again and compared model by model.
    const std::vector<std::string> landed = DescribeBook();
    Diary().Open("Sisters", false);
    EXPECT_EQ(DescribeBook(), landed);
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(DiaryTest, ATextFliesStraightToItsPlace)
{
    // The type must be set before AddFact, which chooses the kind of flight by it. This one has no
    // stop in the middle and no dark screen.
    Card()->SetAttributeString("fact_type", "a_text_card");
    EXPECT_TRUE(Diary().AddFact("Sisters", 1, Card()));
    EXPECT_FALSE(Find("Black_screen"));
    Model* close = InBook("button_close");
    const math::vector2 place = close->GetWorldPosition();
    EXPECT_LT(place.x, 1280);
    // The buttons must be in their place, and must not be animated.
    const auto areThere = [=] {
        return close->IsVisible() && close->GetWorldPosition() == place &&
               !AnimationManager::Instance().FindAnimator(InBook("buttons"));
    };
    EXPECT_TRUE(areThere());
    // Much shorter than the 2.45 seconds of a picture, because the text makes no stop on its way.
    EXPECT_NEAR(WaitForLanding(), 0.8, 0.05);
    EXPECT_TRUE(areThere());
    EXPECT_EQ(InBook("background")->GetWorldPosition(), HOME);
    EXPECT_TRUE(InBook("page_text")->IsVisible());
}

TEST_F(DiaryTest, ARemarkAboutANewPageStaysUntilTheBookIsClosed)
{
    Diary().AddFact("Sisters", 1, Card());
    CurrentLevel()->SetTutorialText("$ID_LOADING");
    const auto isSaid = [] { return CurrentLevel()->GetTutorialTextPanel() != nullptr; };
    EXPECT_TRUE(isSaid());
    // Longer than the remark normally stays. Its time must not run out while the book covers it.
    RunSeconds(12);
    Turn("button_close");
    // The remark is still there 3 seconds after the book has closed and gone after 6.
    RunSeconds(3);
    EXPECT_TRUE(isSaid()) << "The remark closes too soon: the player couldn't read it behind the book";
    RunSeconds(3);
    EXPECT_FALSE(isSaid());
}

TEST_F(DiaryTest, ASecondCardCanEndTheFlightOfTheFirstAtAnyMoment)
{
    // These two pages are empty, so the book must look the same after each flight.
    krDiary::OpenPage("Sisters", 0, STORY);
    // Opening the book after each find reads the page. Otherwise the shining tabs would differ
    // between the flights and spoil the comparison.
    Diary().Open("Sisters", false);
    krDiary::OpenPage("Sisters", 3, CLUES);
    Diary().Open("Sisters", false);
    // Moves the book away from its usual place. The flight must bring everything back relative to
    // the book, not to fixed points on the screen.
    FindPanel("Diary3")->SetPosition({30, -20});
    const std::vector<std::string> atRest = DescribeBook();
    // The moments fall into different phases: the start, the way to the middle, the stop there,
    // the arrival of the book and the way to the page.
    for (const float seconds : {0.0f, 0.3f, 0.8f, 1.2f, 1.6f, 2.0f}) {
        // Both pages have been found already, and a card must fly to them all the same.
        EXPECT_TRUE(Diary().AddFact("Sisters", 0, Card()));
        RunSeconds(seconds);
        EXPECT_TRUE(Diary().AddClue("Sisters", 3, Card()));
        // The second flight must take its full time, counted from its own start, whenever it
        // interrupts the first.
        EXPECT_NEAR(WaitForLanding(), 2.45, 0.15) << seconds;
        EXPECT_EQ(DescribeBook(), atRest) << seconds;
        EXPECT_FALSE(Find("Black_screen"));
    }
}

TEST_F(DiaryTest, ATravelInMidFlightLeavesNothingBehind)
{
    for (const float seconds : {0.3f, 0.9f, 1.2f, 2.0f}) {
        Diary().AddFact("Sisters", 1, Card());
        RunSeconds(seconds);
        GoTo("Study");
        // Longer than a whole flight, so anything left over from it would have had time to appear.
        RunSeconds(3);
        EXPECT_FALSE(Find("Black_screen")) << seconds;
        EXPECT_FALSE(Find("Diary3")) << seconds;
    }
}

TEST_F(DiaryTest, EachFactCountsOnceForItsOwnChapter)
{
    // Without a card nothing can fly, so AddFact returns false and the book stays closed, but the
    // fact counts. Repeats add nothing: Sisters and Mothers make 2 for the game, and Admissions
    // counts as 1 for the bonus chapter.
    for (int again = 0; again < 2; ++again)
        for (const char* chapter : {"Sisters", "Mothers", "Admissions"})
            EXPECT_FALSE(Diary().AddFact(chapter, 1, nullptr));
    // A clue isn't a fact and must not raise these numbers.
    Diary().AddClue("Sisters", 3, nullptr);
    const AchievementManager& achievements = AchievementManager::Instance();
    EXPECT_TRUE(achievements.CheckState("AllFactsAct", false, 1));
    EXPECT_TRUE(achievements.CheckState("AllFactsGame", false, 2));
    EXPECT_TRUE(achievements.CheckState("AllFactsBonus", false, 1));
    EXPECT_EQ(Profile::Instance().GetGlobalInt("Diary_First_Fact_Found"), 1);
    EXPECT_FALSE(Diary().IsOpen());
}

TEST_F(DiaryTest, AutomaticPlayDoesNotOpenTheBook)
{
    Game().AddCheat(CHEAT_AUTO_PLAY, "", true, true);
    Game().SetCheatActive(CHEAT_AUTO_PLAY, true);
    // The page is opened, but no book is shown that would hold up the automatic play.
    EXPECT_FALSE(Diary().AddFact("Sisters", 1, Card()));
    EXPECT_TRUE(krDiary::IsPageOpened("Sisters", 1, STORY));
    EXPECT_FALSE(Diary().IsOpen());
}

TEST_F(DiaryTest, ScriptsOpenAndRemovePages)
{
    const auto run = [](const char* script) {
        PlainContext context;
        ReadScript("logic", script)->Run(context);
    };
    run("krActivateClue(Sisters, 0); krActivateClue(Sisters, 3); krDeactivateClue(Sisters, 0)");
    EXPECT_FALSE(krDiary::IsPageOpened("Sisters", 0, CLUES));
    EXPECT_TRUE(krDiary::IsPageOpened("Sisters", 3, CLUES));
    // The last argument decides whether the book opens to show the page; the page itself is opened
    // in both cases.
    run("krActivateStory(Sisters, 0, false)");
    EXPECT_FALSE(Diary().IsOpen());
    run("krActivateStory(Sisters, 5, true)");
    EXPECT_EQ(GetPage(), "Sisters_1_5");
    // This command needs a scene, and PlainContext has none. So it must add no clue.
    run("krAddClueToDiary(Sisters, 0, postcard_card)");
    EXPECT_FALSE(krDiary::IsPageOpened("Sisters", 0, CLUES));
}

TEST_F(DiaryTest, TheTextIsWrittenAfterTheFlightAndAClickCompletesIt)
{
    // With this type, the text is written out letter by letter after the flight.
    Card()->SetAttributeString("fact_type", "text");
    Diary().AddFact("Sisters", 1, Card());
    Model* pen = InBook("pen");
    EXPECT_TRUE(pen->IsVisible()) << "Without the pen, the page looks as if it stayed empty";
    // The pen starts at the left margin, so its later distance from here shows how far the writing
    // has come.
    const float margin = pen->GetWorldPosition().x;
    WaitForLanding();
    auto* effect = dynamic_cast<TextEffectGraduallyShow*>(InBook("page_text")->GetTextSprite()->GetEffect());
    // The cast gives null if the text has another effect or none, and the calls below need the
    // effect.
    ASSERT_TRUE(effect);
    // Advance the text by hand, because it normally advances only while it is drawn.
    for (int frame = 0; frame < 20; ++frame)
        effect->Update();
    EXPECT_GT(pen->GetWorldPosition().x, margin + 20);
    EXPECT_FALSE(effect->IsFinished());
    // A click on the page finishes the text at once, and the pen must disappear soon after.
    ClickOn("button_stop_effect");
    EXPECT_TRUE(effect->IsFinished());
    RunSeconds(0.5f);
    EXPECT_FALSE(pen->IsVisible());
}

// --- The case of facts ---

class FactsTest : public DiaryTest
{
protected:
    static krFacts& Facts() { return krFacts::Instance(); }
    // Finds a part of a fact's entry, such as "button", "new", "active" or "disabled". The list
    // must be open, because the lookups aren't checked for null.
    static Model* InEntry(const char* fact, const char* name)
    {
        return Find("body")->FindChild(fact)->FindChild<Model>(name);
    }
    // Waits until the fades are over. Tests that need a click during a fade call ClickOn directly.
    void Choose(Place button)
    {
        ClickOn(button);
        RunSeconds(1.5f);
    }
};

TEST_F(FactsTest, AFoundFactIsReadFromTheList)
{
    krFacts::SetFactState(3, false);
    Facts().OpenList();
    // The list isn't visible at once, so a test has to wait before it uses the entries.
    EXPECT_FALSE(Find("body")->IsVisible());
    RunSeconds(1);
    EXPECT_TRUE(InEntry("fact_act1_05", "new")->IsVisible());
    // Facts that weren't found are listed too, but a click on them must open nothing.
    EXPECT_TRUE(InEntry("fact_act1_01", "disabled")->IsVisible());
    Choose(InEntry("fact_act1_01", "button"));
    EXPECT_FALSE(FindPanel("fact_*"));

    Choose(InEntry("fact_act1_05", "button"));
    EXPECT_TRUE(FindPanel("fact_act1_05")->IsVisible());
    Choose("button_back");
    EXPECT_FALSE(FindPanel("fact_*"));
    // Reading moves the entry from "new" to "active".
    EXPECT_TRUE(InEntry("fact_act1_05", "active")->IsVisible());
    EXPECT_FALSE(InEntry("fact_act1_05", "new")->IsVisible());

    // The Escape key does the same as the buttons, and goes back one step at a time.
    Choose(InEntry("fact_act1_05", "button"));
    PressKey(27);
    RunSeconds(1.5f);
    EXPECT_FALSE(FindPanel("fact_*"));
    EXPECT_TRUE(Find("body")->IsVisible());
    PressKey(27);
    RunSeconds(1.5f);
    EXPECT_FALSE(Find("Facts"));

    Facts().OpenList();
    RunSeconds(1);
    Choose(InEntry("fact_act1_05", "button"));
    // This button closes the list along with the card, while "button_back" leads from the card to
    // the list.
    Choose("button_close");
    EXPECT_FALSE(Find("Facts"));
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(FactsTest, ASlowDoubleClickChoosesACardOnce)
{
    krFacts::SetFactState(3, false);
    Facts().OpenList();
    RunSeconds(1);
    const Place entry(InEntry("fact_act1_05", "button"));
    ClickOn(entry);
    // Holds this very card. The last check relies on the ref becoming empty when the card is
    // deleted; a search by name would also accept a second card that replaced it.
    const ref<PaneObject> card(FindPanel("fact_act1_05"));
    ASSERT_TRUE(card);
    RunSeconds(0.1f);
    ClickOn(entry);
    RunSeconds(1.5f);
    EXPECT_TRUE(card);
}

TEST_F(FactsTest, TheBookBelowTakesClicksWhileTheFactsFadeOut)
{
    for (const int page : {0, 2})
        krDiary::OpenPage("Sisters", page, STORY);
    Diary().Open("Sisters", false);
    Facts().OpenList();
    RunSeconds(1);
    // The diary below has a button of the same name, so the search is limited to the panel of the
    // facts.
    ClickOn(FindPanel("Facts")->FindChild<Model>("button_close"));
    // Makes sure that the fade-out is still running. Otherwise the next click wouldn't test what
    // it should.
    EXPECT_TRUE(Find("Main_Facts_end") || Find("body")->IsVisible());
    ClickOn(InBook("PrevPage"));
    EXPECT_EQ(GetPage(), "Sisters_1_0");
    RunSeconds(1);
    EXPECT_FALSE(Find("Main_Facts_end"));
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}

TEST_F(FactsTest, AClickCountsEvenIfSomethingFadesOutDuringIt)
{
    for (const int fact : {3, 4})
        krFacts::SetFactState(fact, false);
    // Tries 1, 3, 5 and so on up to 23 frames, so the second click falls on many moments of the
    // first 0.4 seconds of a fade.
    for (int frame = 1; frame < 24; frame += 2) {
        SCOPED_TRACE(testing::Message() << "after " << frame << " frames");
        Diary().Open("Sisters", false);
        Facts().OpenList();
        RunSeconds(1);
        Choose(InEntry("fact_act1_05", "button"));
        ClickOn("button_back");
        RunFrames(frame);
        // The first card is still fading out here, and the click on the other entry must not be
        // lost.
        Choose(InEntry("fact_act1_06", "button"));
        EXPECT_TRUE(FindPanel("fact_act1_06"));

        ClickOn(FindPanel("Facts")->FindChild<Model>("button_close"));
        RunFrames(frame);
        // This point lies beside both books. The fading facts must let the click through to the
        // diary.
        Click(50, 350);
        EXPECT_FALSE(Diary().IsOpen()) << "a click beside the diary must close it";
        RunSeconds(1.5f);
    }
}

TEST_F(FactsTest, TheFactsFadeOutEvenIfThePlayerTravelsMeanwhile)
{
    for (const bool isOneFact : {false, true}) {
        for (const float moment : {0.1f, 0.4f}) {
            SCOPED_TRACE(FormatString("%s, after %.1f seconds", isOneFact ? "a fact" : "the list", moment));
            GoTo("Hall");
            isOneFact ? Facts().OpenFact(3) : Facts().OpenList();
            RunSeconds(1);
            Facts().OnButton(Find("button_close"));
            RunSeconds(moment);
            // Starts the travel without waiting for it, so the loop below can follow the fade
            // frame by frame.
            Game().StartAdventure("Attic", "Lodge", false, false);
            // Keeps the opacity of the last frame before the panel disappeared. Less than 32 of
            // 255 means that it had nearly faded out. If the panel is already gone at the first
            // look, 255 remains and the test fails.
            std::uint32_t darkness = 255;
            for (int frame = 0; frame < 60 && Find("Facts"); ++frame) {
                darkness = Find("Facts")->FindChild("shade")->GetColor() >> 24;
                RunFrames();
            }
            EXPECT_FALSE(Find("Facts"));
            EXPECT_LT(darkness, 32u) << "The panel vanishes at once instead of fading out";
        }
    }

    // The list must also appear if it is opened again while it is still fading out.
    Facts().OpenList();
    RunSeconds(1);
    Facts().OnButton(Find("button_close"));
    RunSeconds(0.4f);
    Facts().OpenList();
    RunSeconds(1);
    EXPECT_TRUE(Find("body")->IsVisible());
    Choose("button_close");
    EXPECT_FALSE(Find("Facts"));
}

TEST_F(FactsTest, AFoundFactIsShownWithoutTheList)
{
    // Indexes just outside the range on both sides. They must be ignored without opening a panel.
    for (const int outside : {-1, 8})
        Facts().OpenFact(outside);
    EXPECT_FALSE(Find("Facts"));
    // Nobody has found this fact before. Showing it must mark it as found and as read.
    Facts().OpenFact(2);
    RunSeconds(1);
    EXPECT_TRUE(FindPanel("fact_act1_03")->IsVisible());
    EXPECT_FALSE(Find("body")->IsVisible());
    EXPECT_TRUE(krFacts::IsFactFoundByIndex(2));
    EXPECT_FALSE(krFacts::IsFactNewByIndex(2));
}

TEST_F(FactsTest, AScriptFindsAFactOnceAndTheDiaryLeadsToIt)
{
    const auto find = [](const char* arguments) {
        PlainContext context;
        ReadScript("logic", (std::string("krAddFactToCase(") + arguments + ")").c_str())->Run(context);
    };
    const auto openBook = [this] {
        Diary().Open("Sisters", false);
        RunSeconds(1);
        return FindModel("button_facts");
    };
    EXPECT_FALSE(openBook()->IsVisible());
    find("fact_act1_07, false");
    // There is no fact with this name, so the script must do nothing.
    find("fact_act1_99, false");
    EXPECT_FALSE(Find("Facts"));
    Model* tab = openBook();
    EXPECT_TRUE(tab->IsVisible());
    EXPECT_TRUE(tab->FindChild("new")->IsVisible());

    Choose("button_facts");
    Choose(InEntry("fact_act1_07", "button"));
    // The book has stayed open below the list, so the pointer to its tab is still valid. Reading
    // the only new fact must clear the mark.
    EXPECT_FALSE(tab->FindChild("new")->IsVisible());
    Choose("button_close");
    // The true asks to show the fact, but it was found before, so nothing may open.
    find("fact_act1_07, true");
    EXPECT_FALSE(Find("Facts"));
}

TEST_F(FactsTest, AFactFoundInASceneAppearsAfterAMomentAndClosesWithOneClick)
{
    PlainContext context;
    ReadScript("logic", "krAddFactToCase(fact_act1_08, true)")->Run(context);
    EXPECT_TRUE(krFacts::IsFactFound("fact_act1_08"));
    RunSeconds(1.8f);
    // Input is already blocked during the delay, so the player can't start something else before
    // the fact appears.
    EXPECT_TRUE(Game().IsInputBlocked());
    EXPECT_FALSE(Find("Facts"));
    RunSeconds(1.2f);
    EXPECT_TRUE(FindPanel("fact_act1_08")->IsVisible());
    // No list was opened before the fact, so there is nothing to go back to.
    EXPECT_FALSE(Find("button_back")->IsVisible());
    Choose("button_close_fact");
    EXPECT_FALSE(Find("Facts"));
}

TEST_F(FactsTest, AFactFoundJustBeforeLeavingIsUnreadInTheList)
{
    PlainContext context;
    ReadScript("logic", "krAddFactToCase(fact_act1_08, true)")->Run(context);
    // Leaves well within the delay, which the test above shows to be longer than 1.8 seconds.
    RunSeconds(0.5f);
    PanelManager::Instance().AddPanel("Pause");
    ClickButton("Pause", "ToMenu");
    WaitForPanel("MainMenu");
    // Long enough for the delay to run out. The fact must not pop up in the menu, and since it was
    // never seen, it stays new.
    RunSeconds(4);
    EXPECT_FALSE(Find("Facts"));
    EXPECT_TRUE(krFacts::IsFactNew("fact_act1_08"));
}

TEST_F(FactsTest, APressCountsEvenWhilePanelsFadeInOrOut)
{
    for (const int index : {0, 1, 2})
        krFacts::SetFactState(index, false);
    // Unlike Choose, this doesn't wait, so the next action falls into the fade.
    const auto choose = [this](const char* fact) { ClickOn(InEntry(fact, "button")); };
    // Joins the names of all open cards. A result of one name also proves that there is just one
    // card.
    const auto getCards = [] {
        std::string names;
        for (const PaneObject* card : PanelManager::Instance().FindPanels("fact_*"))
            names += card->GetName();
        return names;
    };
    for (const bool twice : {false, true}) {
        SetClicksTwice(twice);
        Facts().OpenList();
        RunSeconds(1);
        Choose(InEntry("fact_act1_01", "button"));
        ClickOn("button_back");
        choose("fact_act1_02");
        RunSeconds(1.5f);
        EXPECT_EQ(getCards(), "fact_act1_02");
        EXPECT_TRUE(FindPanel("fact_act1_02")->IsVisible() && !Find("body")->IsVisible());

        // The list is visible again, but still fading in.
        ClickOn("button_back");
        RunSeconds(0.4f);
        // Two choices in quick succession while the list fades in: the last one must win, and the
        // first card must not remain.
        choose("fact_act1_01");
        choose("fact_act1_02");
        RunSeconds(1.5f);
        EXPECT_EQ(getCards(), "fact_act1_02");

        // Goes back, picks the third fact and closes everything before that card can appear.
        ClickOn("button_back");
        choose("fact_act1_03");
        ClickOn("button_close");
        RunSeconds(0.7f);
        EXPECT_FALSE(Find("Facts"));
        EXPECT_TRUE(krFacts::IsFactNew("fact_act1_03")) << "A fact that the player hasn't seen must stay new";
    }

    // The Escape key must also work at any moment.
    Facts().OpenList();
    RunSeconds(1);
    choose("fact_act1_01");
    RunSeconds(1);
    // The first press leaves the card and the second the list, though the card has had no time to
    // fade out in between.
    PressKey(27);
    PressKey(27);
    RunSeconds(0.7f);
    EXPECT_FALSE(Find("Facts"));
    EXPECT_THAT(GetLogProblems(), testing::IsEmpty());
}
} // namespace
