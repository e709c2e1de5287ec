// Tests the puzzles with differences, locks, melodies, pairs, swapping and mail.
#include "minigames/ToyTest.h"

#include "core/RunSettings.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"
#include "ui/controls/PanelControlEditBox.h"

using DifferencesTest = ToyTest;
using LockTest = ToyTest;
using MelodyTest = ToyTest;
using PairsTest = ToyTest;
using SwapTest = ToyTest;
using MailTest = ToyTest;

// --- Differences ---

TEST_F(DifferencesTest, AClickInEitherPictureFindsTheDifferenceAndItIsSaved)
{
    OpenToy<mgFindDifference>("differences");
    ClickOn({400, 200});
    ClickOn({700, 200});
    // The board starts with 2 pairs, so the two clicks together removed just one.
    EXPECT_EQ(Current<mgFindDifference>().CountRemainingPairs(), 1);
    ClickOn({300, 400});
    ClickOn({400, 200});
    // The puzzle must also save its state if its panel is already hidden when it closes.
    CurrentLevel()->GetGamePanel()->SetVisible(false);

    // These 2 pairs belong to the second stage. The last click came right after the first stage
    // was finished and must not take a pair from the new one.
    EXPECT_EQ(Reopen<mgFindDifference>().CountRemainingPairs(), 2);
    EXPECT_FALSE(Find("Stage1")->IsVisible());
    EXPECT_TRUE(Find("Stage2")->IsVisible());
    SolveDifferences();
    EXPECT_TRUE(Reopen<mgFindDifference>().IsWon());
}

TEST_F(DifferencesTest, InvalidSavedStagesAndPairsAreIgnored)
{
    // In both rounds the saved values must be dropped, so that the board starts at Stage1 with its
    // 2 pairs.
    for (const int stage : {2, 0}) {
        Store("differences", "mgFindDifference_Stage", stage);
        Store("differences", "mgFindDifference_zone0", 0);
        EXPECT_EQ(OpenToy<mgFindDifference>("differences").CountRemainingPairs(), 2);
        EXPECT_TRUE(Find("Stage1")->IsVisible());
        EXPECT_FALSE(IsDone());
        CloseLevel();
    }
}

// --- Locks ---

TEST_F(LockTest, AWrongCodeIsClearedAndTheNextTryBeginsAtTheFirstDigit)
{
    const ToyLock& lock = OpenToy<ToyLock>("lock");
    for (const char digit : std::string("023131021"))
        ClickOn(std::string("zone_item_") + digit);
    // The code is 021. The try 023 gives "++-", 131 gives "--+" and 021 gives "+++". Without
    // clearing, the digits of the later tries would be compared with the wrong places.
    EXPECT_EQ(lock.heard, "++---++++");
    EXPECT_TRUE(lock.IsWon());
}

TEST_F(LockTest, ADoubleClickEntersADigitTwiceOnlyWhereTheCodeHasOneTwiceInARow)
{
    // The value 21 means the code 021, which has no digit twice in a row, so the second press is
    // dropped. In 211 the 1 is doubled, so both presses count. The digit 3 is wrong in both codes,
    // which shows that the code decides and not the digit pressed.
    for (const auto& [code, digits] : {std::pair("21", 1), {"211", 2}}) {
        const ToyLock& lock =
            OpenToy<ToyLock>(ChangeBoard("lock", R"(val="21")", FormatString(R"(val="%s")", code)));
        DoubleClickOn("zone_item_3");
        EXPECT_EQ(lock.m_position, digits) << code;
        CloseLevel();
    }
    const ToyLock& lock = OpenToy<ToyLock>("lock");
    // Two quick presses on different keys are two digits, even though the second one arrives as a
    // double-click.
    DoubleClickOn("zone_item_0", "zone_item_2");
    ClickOn("zone_item_1");
    EXPECT_TRUE(lock.IsWon());
}

TEST_F(LockTest, AKeyWithoutADigitClearsTheInput)
{
    const ToyLock& lock = OpenToy<ToyLock>("lock");
    Find("zone_item_3")->SetAttributeInt("Bit", -1);
    // The 3 clears the 0 before it, and 021 then wins. If the key were merely ignored, 002 would
    // be a wrong try and the 1 left over wouldn't win.
    for (const char digit : std::string("03021"))
        ClickOn(std::string("zone_item_") + digit);
    EXPECT_TRUE(lock.IsWon());
}

TEST_F(LockTest, ARandomCodeHasEachDigitOnceAndIsKeptWhileItFits)
{
    const std::string board = ChangeBoard("lock", R"(val="21")", R"(val="-1")");
    // Four digits don't fit a code of three, so the lock must draw a new one.
    Store(board, "Random_Code", 4321);
    const std::vector<int> code = OpenToy<ToyLock>(board).m_rightDigits;
    EXPECT_THAT(code, testing::UnorderedElementsAre(1, 2, 3));
    // Three different digits have 6 orders. A code drawn anew each time would match five times by
    // chance in only 1 of 7776 runs.
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(Reopen<ToyLock>().m_rightDigits, code);
}

// --- Melodies ---

TEST_F(MelodyTest, EachTurnShowsOneMoreAndAMistakeRepeatsIt)
{
    ToyMelody& melody = OpenToy<ToyMelody>("melody");
    // Returns the items shown until the player's turn begins. Call it while the melody isn't
    // waiting, or the list is empty.
    const auto listen = [&] {
        melody.shown.clear();
        EXPECT_TRUE(RunUntil([&] { return melody.m_state == ToyMelody::State::Waiting; }));
        return melody.shown;
    };
    // Clicks the right item before the player's turn. If it counted, the first turn would already
    // be over and listen would not return a single item.
    ClickOn(melody.GetNext());
    const std::vector<Model*> first = listen();
    ASSERT_EQ(first.size(), 1u);
    // One second and 0.6 seconds for the one item.
    EXPECT_NEAR(melody.GetLevelTime(), 1.6f, 0.03f);
    ClickOn(first[0]);

    const std::vector<Model*> second = listen();
    ASSERT_THAT(second, ElementsAre(first[0], testing::Ne(first[0])));
    // The turn starts with second[0], and the two items differ, so this is a mistake.
    ClickOn(second[1]);
    const float mistake = melody.GetLevelTime();
    EXPECT_EQ(listen(), second);
    // After a mistake come 2 more seconds, then again 1 second and 0.6 for each of the two items:
    // 4.2 in all.
    EXPECT_NEAR(melody.GetLevelTime() - mistake, 2 + 1 + 2 * 0.6f, 0.05f);
}

TEST_F(MelodyTest, NoItemFollowsItselfUnlessItIsTheOnlyOne)
{
    auto* melody = new ToyMelody;
    // Set before the board is opened, so that the sequence is drawn with this length. With 200
    // items, a missing rule against repeats would almost surely show.
    melody->m_sequenceLength = 200;
    OpenToy(*melody, "melody");
    EXPECT_EQ(std::ranges::adjacent_find(melody->GetSequence()), melody->GetSequence().end());
    CloseLevel();

    // With one item each note has to repeat the last. A search for a different item would never
    // end here.
    OpenToy<ToyMelody>(
        LoadBoard(R"(<Panel><PanelControl name="item_do" mdl_idx="toy_piece" x="99" y="99"/></Panel>)"));
    SolveMelody();
    EXPECT_TRUE(IsDone());
}

// --- Pairs ---

TEST(PairSelectionTest, TwoPiecesCanBeSelectedAndAClosedPuzzleGetsNoCalls)
{
    // Stands in for a puzzle and writes down each call: "+" for a selection, "=" for a repeated
    // click and "." for the end of a click.
    struct Board {
        void Select(int piece) { Note("+", piece); }
        void Repeat(int piece) { Note("=", piece); }
        void EndClick(int piece) { Note(".", piece); }
        void Note(const char* what, int piece) { calls += what + std::to_string(piece); }
        bool IsClosed() const { return isClosed; }

        std::string calls;
        bool isClosed = false;
    } board;
    PairSelection<int> selection;
    const auto click = [&](int piece) {
        selection.Click(board, piece, &Board::Select, &Board::Repeat, &Board::EndClick);
    };
    for (const int piece : {1, 1, 2, 3})
        click(piece);
    // The first click gives "+1", the second "=1.1" and the click on 2 "+2.2". Two pieces are then
    // selected, so the click on 3 gives just ".3".
    EXPECT_EQ(board.calls, "+1=1.1+2.2.3");
    EXPECT_EQ(selection.Get(), std::vector({1, 2}));

    // Makes room for a piece, so the next click selects again. The board counts as closed by then,
    // so "+3" isn't followed by ".3".
    selection.Remove(2);
    board.isClosed = true;
    click(3);
    EXPECT_EQ(board.calls, "+1=1.1+2.2.3+3");
}

TEST_F(PairsTest, OnlyMatchingItemsDisappearAndTheNextTurnCanBeginAtOnce)
{
    const mgSelectPairs& pairs = OpenToy<mgSelectPairs>("pairs");
    for (const char* place : {"place_1", "place_1", "place_5"})
        ClickOn(place);
    EXPECT_EQ(pairs.CountRemaining(), 6);
    for (const char* place : {"place_6", "place_5"})
        ClickOn(place);
    EXPECT_EQ(pairs.CountRemaining(), 4);
    // The pair is no longer counted but still visible. The next click must hide it at once instead
    // of waiting or being ignored.
    EXPECT_TRUE(Find("item_key")->IsVisible());
    ClickOn("place_1");
    EXPECT_FALSE(Find("item_key")->IsVisible());
    ClickOn("place_2");
    EXPECT_EQ(pairs.CountRemaining(), 2);
}

TEST_F(PairsTest, ADoubleClickOnAWrongItemDoesNotBeginTheNextTurn)
{
    const mgSelectPairs& pairs = OpenToy<mgSelectPairs>("pairs");
    // The items on place_1 and place_5 don't match. If the second press on place_5 selected it for
    // the next turn, place_1 would complete a wrong pair, place_2 would be left alone and 6 items
    // would remain.
    for (const char* place : {"place_1", "place_5"}) {
        ClickOn(place);
        PressAgain();
        Release();
    }
    for (const char* place : {"place_1", "place_2"})
        ClickOn(place);
    EXPECT_EQ(pairs.CountRemaining(), 4);
}

TEST_F(PairsTest, APairIsSavedAndInvalidSavedCountsAreIgnored)
{
    OpenToy<mgSelectPairs>("pairs");
    ClickOn("place_2");
    ClickOn("place_4");
    EXPECT_EQ(Reopen<mgSelectPairs>().CountRemaining(), 4);
    // Items leave in pairs, so 3 or 1 of a kind can't come from play, even where the total is
    // even, as with 1 and 1. Six cups are impossible too, because two of the six items are keys.
    for (const auto& [cups, keys] : {std::pair(3, 0), {6, 0}, {1, 1}}) {
        CloseLevel();
        Store("pairs", "item_cup", cups);
        Store("pairs", "item_key", keys);
        EXPECT_EQ(OpenToy<mgSelectPairs>("pairs").CountRemaining(), 6) << cups;
    }
}

TEST_F(PairsTest, HiddenItemsAreVisibleOnlyWhileSelectedAndAreShuffled)
{
    OpenToy<mgBlindSelectPairs>("memory");
    Model* key = FindModel("item_key");
    EXPECT_FALSE(key->IsVisible());
    ClickOn(key);
    // Time alone must not hide a selected item. Only the second, wrong choice below does.
    RunSeconds(1);
    EXPECT_TRUE(key->IsVisible());
    ClickOn("item_cup");
    RunSeconds(0.4f);
    EXPECT_FALSE(key->IsVisible());

    std::set<float> places;
    // If the six places are equally likely, 40 shuffles miss one of them in about 0.4 percent of
    // runs.
    for (int i = 0; i < 40; ++i) {
        Reopen<mgBlindSelectPairs>();
        places.insert(PlaceOf("item_key").x);
    }
    EXPECT_EQ(places.size(), 6u);
}

// --- Swapping ---

TEST_F(SwapTest, TwoClicksOrTapsSwapAndASecondClickOnTheFirstTakesItBack)
{
    for (const int touchScreen : {0, 1}) {
        GetRunSettings().touchScreen = touchScreen;
        OpenToy<ToySwap>("swap");
        ClickOn("item_1");
        EXPECT_EQ(Find("item_1")->GetColor(), COLOR_SELECTED);
        // The click on item_1 takes back its selection. Then item_3 is selected and changes places
        // with item_2, while item_1 stays at 500.
        for (const char* item : {"item_1", "item_3", "item_2"})
            ClickOn(item);
        RunSeconds(1);
        EXPECT_THAT(PlaceOf("item_2"), IsNear(400, 300));
        EXPECT_THAT(PlaceOf("item_1"), IsNear(500, 300));
        EXPECT_THAT(PlaceOf("item_3"), IsNear(600, 300));
        for (const char* item : {"item_1", "item_2", "item_3"})
            EXPECT_EQ(Find(item)->GetColor(), COLOR_PLAIN);
        CloseLevel();
    }
}

TEST_F(SwapTest, ADoubleClickSelectsOnlyOneItem)
{
    for (const int touchScreen : {0, 1}) {
        GetRunSettings().touchScreen = touchScreen;
        OpenToy<ToySwap>("swap");
        DoubleClickOn("item_1");
        EXPECT_EQ(Find("item_1")->GetColor(), COLOR_SELECTED);
        // Remembered before the swap, because item_1 will move there.
        const math::vector2 place = PlaceOf("item_3");
        // The second press lands where item_1 is arriving. It must not select item_1, so the
        // colour has to be plain below.
        DoubleClickOn("item_3", OnScreen(place));
        EXPECT_THAT(PlaceOf("item_1"), IsNear(place.x, place.y));
        EXPECT_EQ(Find("item_1")->GetColor(), COLOR_PLAIN);
        // Here the two quick presses hit different items, so both count: the first selects item_2
        // and the second swaps it with item_1.
        DoubleClickOn("item_2", "item_1");
        EXPECT_THAT(PlaceOf("item_2"), IsNear(place.x, place.y));
        CloseLevel();
    }
}

TEST_F(SwapTest, ADropSwapsWithTheNearestItemEvenIfThatIsStillMoving)
{
    OpenToy<ToySwap>("swap");
    // The point is about 22 units from the place at 600 and about 81 from the one at 500, so the
    // drop goes to 600.
    DragTo("item_3", {580, 310});
    EXPECT_THAT(PlaceOf("item_3"), IsNear(600, 300));

    // Dropped far away, item_3 has to travel back. It is still moving while item_2 is dropped on
    // it.
    DragTo("item_3", {1200, 550});
    Grab("item_2");
    CarryTo("item_3");
    // The item moved on while the pointer was being carried, so the pointer has to aim again.
    PointAt("item_3");
    Release();
    RunSeconds(1);
    // The two items must exchange their proper places, not the point where item_3 was at the drop.
    EXPECT_THAT(PlaceOf("item_3"), IsNear(400, 300));
    EXPECT_THAT(PlaceOf("item_2"), IsNear(600, 300));
}

// --- Mail ---

namespace {
bool IsOpen(const std::string& window)
{
    return PanelManager::Instance().FindPanel(("Admission_EMail1_" + window).c_str()) != nullptr;
}
} // namespace

TEST_F(MailTest, TheLoginIsCaseSensitive)
{
    const ToyMail& mail = OpenToy<ToyMail>("mail");
    // The name is right, and the password differs only in its first letter.
    LogIn(u"Ann", u"lee");
    EXPECT_EQ(mail.failures, 1);
    EXPECT_FALSE(IsOpen("Mailbox"));
}

TEST_F(MailTest, TheListShowsWhetherMailIsUnreadReadDraftedOrSent)
{
    // Joins the names of the visible marks without a space, so a row with two marks gives, for
    // example, "readsent".
    const auto marker = [](const char* row) {
        std::string shown;
        for (const char* name : {"unread", "read", "draft", "sent"})
            shown += Find(row)->FindChild(name)->IsVisible() ? name : "";
        return shown;
    };
    // Looks the button up at each call, because the window with it may have been closed and opened
    // again.
    const auto canSend = [] { return static_cast<PanelControl*>(Find("btn_send"))->IsEnabled(); };
    PanelManager::Instance().SetText("ID_NEWS", u"News");
    const ToyMail& mail = OpenToy<ToyMail>("mail");
    LogIn(u"Ann", u"Lee");
    EXPECT_THAT(Find("letter_1")->GetPosition(), IsNear(400, 122));
    EXPECT_EQ(Find("letter_0")->FindChild<Model>("subject")->GetText(), u"News");
    EXPECT_EQ(marker("letter_0") + " " + marker("letter_1"), "unread draft");
    // The draft counts as unread too until it is opened, although its row shows just the draft
    // mark.
    EXPECT_EQ(mail.GetCurrentMailbox()->CountUnread(), 2);

    PressButton("btn_letter_news");
    EXPECT_FALSE(canSend());
    EXPECT_FALSE(
        PanelManager::Instance().FindPanel("Admission_EMail1_Letter")->FindChild("sent")->IsVisible());
    PressButton("btn_close");
    EXPECT_FALSE(IsOpen("Letter"));
    PressButton("btn_letter_reply");
    EXPECT_TRUE(canSend());
    PressButton("btn_send");
    EXPECT_FALSE(canSend());
    EXPECT_TRUE(
        PanelManager::Instance().FindPanel("Admission_EMail1_Letter")->FindChild("sent")->IsVisible());
    // Opening both letters made them read. Sending replaced the draft mark with the sent mark, in
    // a list that was open all the time.
    EXPECT_EQ(marker("letter_0") + " " + marker("letter_1"), "read readsent");
}

TEST_F(MailTest, LeavingAMailboxAlwaysClosesItsWindows)
{
    // Call the buttons' function directly, because the open letter covers the buttons.
    const auto press = [](const char* button) {
        mgEMail::OnAction(dynamic_cast<PanelControl*>(FindModel(button)));
    };
    // A login without a name fails, and this must also close the windows of the mailbox opened
    // before.
    const auto failLogin = [&] {
        dynamic_cast<PanelControlEditBox&>(*FindModel("editbox_name")).Clear();
        press("btn_ok");
    };
    const std::function<void()> ways[] = {[&] { press("btn_logout"); }, failLogin, [this] { CloseLevel(); }};
    for (const auto& leave : ways) {
        OpenToy<ToyMail>("mail");
        LogIn(u"Ann", u"Lee");
        PressButton("btn_letter_news");
        // This real click hits the letter that covers the button, so both windows must stay open.
        // The check that follows also makes sure that the ways to leave have something to close.
        PressButton("btn_logout");
        ASSERT_TRUE(IsOpen("Mailbox") && IsOpen("Letter"));
        leave();
        // `leave` refers to the element itself, so the difference of the addresses is its index in
        // `ways`.
        EXPECT_FALSE(IsOpen("Mailbox") || IsOpen("Letter")) << "way " << &leave - ways;
        // The last way has closed the level already.
        if (CurrentLevel())
            CloseLevel();
    }
}
