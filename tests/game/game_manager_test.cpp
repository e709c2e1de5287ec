/*
 * Tests how the game manager runs the stack of levels and the clocks around it: opening, covering,
 * closing, saving, delayed calls, pauses, difficulty and cheats. A level can close in the middle
 * of its own code, so closing happens in two stages: the level first leaves the stack and gets no
 * more events, and its memory is freed at the end of a frame. The tests follow this through the
 * recorded events, whose order matters. To prove that a value was saved, they call RevertToSaved,
 * which drops everything unsaved, and read the value again.
 */
#include "anim/AnimationManager.h"
#include "game/DeskTest.h"
#include "game/GameCreator.h"
#include "game/GameProperties.h"
#include "game/achievements/AchievementManager.h"
#include "ui/CollectionOfItems.h"

namespace {
// A game whose hints charge more slowly at a higher difficulty. At the highest difficulty, nothing can be
// skipped.
struct Manager : GameManager {
    float GetHintTime(const std::string& level, const std::string& chapter, bool& enabled,
                      bool& perLevel) override
    {
        return GameManager::GetHintTime(level, chapter, enabled, perLevel) *
               static_cast<float>(GetGameDifficulty());
    }
    float GetSkipTime(const std::string& level, const std::string& chapter, bool& enabled,
                      bool& perLevel) override
    {
        const float seconds = GameManager::GetSkipTime(level, chapter, enabled, perLevel);
        // Set this after the call of the base method, which gets the same reference and could
        // overwrite it.
        enabled = GetGameDifficulty() < 3;
        return seconds;
    }
    bool IsLevelCovered() const override { return covered; }
    void OnCheatChanged(const std::string& name, bool active) override
    {
        cheats.push_back(name + (active ? "+" : "-"));
    }

    bool covered = false;
    std::vector<std::string> cheats;
};
} // namespace

class GameManagerTest : public DeskTest
{
protected:
    // Own() casts without a check and relies on this override. The leading :: picks the struct
    // above, because inside the fixture `Manager` is also a method.
    std::unique_ptr<GameManager> CreateGameManager() override { return std::make_unique<::Manager>(); }
    static ::Manager& Own() { return static_cast<::Manager&>(Manager()); }

    // Makes the level save a value in the profile's current scope when it closes. The value is the length of
    // the level's name, so that a test can tell which level has saved it.
    static void SaveOnClose(ProbeLevel& level)
    {
        // The handler is stored in the level that it refers to, so the reference holds whenever
        // the handler runs.
        level.on["close " + level.GetLevelName()] = [&level] {
            Profile::Instance().SetLocalInt("saved", static_cast<int>(level.GetLevelName().size()));
            return false;
        };
    }
};

// --- The stack ---

TEST_F(GameManagerTest, LevelsAreFoundByTheirExactNames)
{
    EXPECT_FALSE(Manager().CreateLevel("drawer", "Study"));
    RegisterLevel<GameLevel>("drawer", "Study");
    // A second registration under the same names replaces the first, so the level opened below is
    // a ProbeLevel.
    RegisterLevel<ProbeLevel>("drawer", "Study");
    EXPECT_FALSE(Manager().CreateLevel("Drawer", "Study"));
    // The level comes first and the chapter second; swapped names must find nothing.
    EXPECT_FALSE(Manager().CreateLevel("Study", "drawer"));
    EXPECT_TRUE(dynamic_cast<ProbeLevel*>(OpenLevel("drawer", "Study")));
}

TEST_F(GameManagerTest, OnlyTheTopLevelRunsAndTheOneBelowComesBackWhenItGoes)
{
    // The timer is due at once, but must wait while another level is on top.
    desk->SetTimer("soon", 0);
    OpenCloseUp();
    ClickOn("zone_book");
    EXPECT_THAT(Events(), IsEmpty());

    // Move the pointer to an empty place, or the returning level could also report that a zone was
    // entered.
    MovePointer(700, 50);
    CloseLevel();
    // The lower level is already running again, timers included, before the closed one is freed.
    EXPECT_THAT(Events(), ElementsAre("close drawer", "back in desk", "timer soon", "deleted drawer"));
    EXPECT_FALSE(desk->IsInputLocked());
    EXPECT_EQ(Profile::Instance().GetLocalScope(), "Study_desk");
}

TEST_F(GameManagerTest, SeveralLevelsCloseInOneFrameFromTheBottom)
{
    OpenCloseUp()->Close(false);
    // A level puts itself on the stack when it is constructed, and the manager then owns it. This
    // is why nothing here deletes it, although its deletion is expected below.
    auto* unknown = new ProbeLevel;
    unknown->Init("unknown", "Study", "", "");
    unknown->Close(false);
    RunFrames();
    // Both levels close before the lowest one returns, and it returns once, not after each of
    // them.
    EXPECT_THAT(Events(), ElementsAre("close drawer", "close unknown", "back in desk", "deleted drawer",
                                      "deleted unknown"));
}

TEST_F(GameManagerTest, ALevelClosedAtOnceDoesNotStayOnTheStack)
{
    OpenCloseUp()->Close(true);
    // With `true`, the panel goes during the call. With `false`, the level would close in the next
    // frame.
    EXPECT_FALSE(Find("Study_drawer"));
    RunFrames();
    EXPECT_THAT(Events(), ElementsAre("close drawer", "back in desk", "deleted drawer"));
}

TEST_F(GameManagerTest, AtTheEndEachLevelSavesOnceIntoItsOwnScope)
{
    SaveOnClose(*desk.Get());
    SaveOnClose(*OpenCloseUp());
    Application::Current()->Quit();
    Travel();
    // When the program ends, no level may come back to life as the one above it closes, so "back
    // in desk" is missing.
    EXPECT_THAT(Events(), ElementsAre("close desk", "close drawer"));

    Profile& profile = Profile::Instance();
    ASSERT_TRUE(profile.RevertToSaved());
    // The lengths of the two names, 4 and 6, show that neither level wrote into the scope of the
    // other.
    EXPECT_EQ(profile.GetLocalInt("saved", "Study_desk"), 4);
    EXPECT_EQ(profile.GetLocalInt("saved", "Study_drawer"), 6);
}

TEST_F(GameManagerTest, LateEffectsOfAClickAreSavedToo)
{
    ClickOn("zone_book");
    RunSeconds(4);
    // This change comes four seconds after the click, with no further input. A single save right
    // after the click would miss it.
    Profile::Instance().SetGlobalInt("late", 1);
    RunSeconds(4);
    ASSERT_TRUE(Profile::Instance().RevertToSaved());
    EXPECT_EQ(Profile::Instance().GetGlobalInt("late"), 1);
}

TEST_F(GameManagerTest, LosingTheFocusSavesTheGameOnceNoActionIsRunning)
{
    Profile& profile = Profile::Instance();
    const auto turnAway = [this] {
        // Losing the focus needs a window that has it, so activate it first.
        Application::Current()->OnActivate(true);
        Application::Current()->OnActivate(false);
        RunFrames();
    };
    profile.SetGlobalInt("done", 1);
    turnAway();
    ASSERT_TRUE(profile.RevertToSaved());
    EXPECT_EQ(profile.GetGlobalInt("done"), 1);

    // The lock stands for an action that is half done. The save must be postponed until it is
    // released, not dropped, or "half" would be lost.
    profile.Lock(true);
    profile.SetGlobalInt("half", 1);
    turnAway();
    profile.Lock(false);
    RunFrames();
    ASSERT_TRUE(profile.RevertToSaved());
    EXPECT_EQ(profile.GetGlobalInt("half"), 1);
}

TEST_F(GameManagerTest, ASceneThatFadesOutDoesNotChangeTheNextOne)
{
    Travel();
    SaveOnClose(*OpenLevel<ProbeLevel>("door", "Study"));
    // The panel of "door" is still fading when the next level opens, so "door" closes while the
    // new level is already current.
    Travel();
    desk = OpenLevel<ProbeLevel>("desk", "Study");
    desk->SetScope("Study_desk");
    desk->SetInputLocked(true);
    Events();
    RunSeconds(1);
    EXPECT_THAT(Events(), ElementsAre("close door", "deleted door"));
    // The late close must write to the scope of "door" and then leave the new level as it was:
    // input locked and its own scope selected.
    EXPECT_TRUE(desk->IsInputLocked());
    EXPECT_EQ(Profile::Instance().GetLocalInt("saved", "Study_door"), 4);
    EXPECT_EQ(Profile::Instance().GetLocalScope(), "Study_desk");
}

// A level's code can make the player travel. The level then closes at once and gets no more events, but its
// memory is freed only at the end of the frame, because its code is still running. If this code runs whole
// frames itself, the memory is freed at the end of the outer frame.
TEST_F(GameManagerTest, ALevelGetsNoMoreEventsAfterItsCodeHasTravelled)
{
    // The three ways differ in what is left when the handler returns: no panel, a panel that still
    // fades, or nothing after two complete frames inside the handler.
    const struct {
        const char* name;
        bool panelStays, wholeFrames;
    } ways[] = {
        {"the panel is destroyed at once", false, false},
        {"the panel is still fading", true, false},
        {"the level's code runs whole frames", false, true},
    };
    for (const auto& way : ways) {
        for (const std::string event :
             {"timer a", "enter zone_lamp", "press zone_lamp", "click zone_lamp", "release zone_lamp",
              "leave zone_lamp", "can drag item_key", "lift item_key", "over drop_lock", "drop on drop_lock",
              "drop outside", "put down item_key", "no drags", "win", "finished DeskFlash", "close desk"}) {
            SCOPED_TRACE(event + ", and " + way.name);
            // Skip "finished DeskFlash": it is sent while animations are updated, and no other frame can run
            // during that.
            if (way.wholeFrames && event == "finished DeskFlash")
                continue;
            Travel();
            // Keep the pointer off the zones, so that the new level starts without an event from
            // it.
            PointAt({700, 50});
            desk = OpenLevel<ProbeLevel>("desk", "Study");
            Events();
            desk->skippable = true;
            // Capture the plain pointer as well, because `desk` is empty once the handler has
            // travelled, while the object itself must still exist.
            desk->on[event] = [this, &way, level = desk.Get()] {
                way.panelStays ? Manager().RunOnCloseOfLevels() : static_cast<void>(Travel());
                if (way.wholeFrames)
                    RunFrames(2);
                EXPECT_TRUE(level->IsClosed());
                // Even the frames run in here must not free the level. Taking the events also
                // empties the record, so whatever is found at the end came after the travel.
                EXPECT_THAT(Events(), Not(Contains("deleted desk")));
                // No reference may be obtained to a closed level, not even a new one made from a
                // valid pointer.
                if (!way.panelStays)
                    EXPECT_FALSE(desk || CurrentLevel() || ref<GameLevel>(level));
                return false;
            };
            desk->SetTimer("a", 0);
            // Both timers are due in the same frame. If the player travels in the first, the
            // second must be dropped.
            desk->SetTimer("b", 0);
            // Use coordinates instead of names, because the handler may already have removed the
            // nodes. The steps from here on raise one event after another until the chosen one is
            // reached.
            ClickOn({175, 150});
            DragTo({190, 400}, {850, 350});
            // Skip the level from a delayed call and not directly, so that "win" arrives within a
            // frame. The call is bound to the level and is dropped if the level closes first.
            if (GameLevel* level = Manager().GetOpenLevel())
                Manager().AddDelayedCall(
                    0, 0, [level](int) { level->Skip(); }, level, false);
            RunFrames();
            if (GameLevel* level = Manager().GetOpenLevel()) {
                level->StartEffect("DeskFlash");
                RunSeconds(2.1f);
            }
            if (Manager().GetOpenLevel())
                CloseLevel();

            Travel();
            RunFrames();
            // Nothing but the deletion may be left. It also proves that the handler ran, because
            // otherwise the earlier events would still be in the record.
            EXPECT_THAT(Events(), ElementsAre("deleted desk"));
            EXPECT_FALSE(Mouse::Instance().IsDragHeld());
        }
    }
}

TEST_F(GameManagerTest, ACoveredLevelIgnoresInputButItsTimersRun)
{
    Own().covered = true;
    desk->SetTimer("soon", 0);
    ClickOn("zone_book");
    DragTo({190, 400}, "drop_lock");
    // The click and the drag leave no event, while the timer fires.
    EXPECT_THAT(Events(), ElementsAre("timer soon"));
}

TEST_F(GameManagerTest, ALevelCreatedWhileRegistrationIsSuspendedIsIgnored)
{
    desk->SetInputLocked(true);
    Manager().SetRegistrationSuspended(true);
    auto asked = std::make_unique<GameLevel>();
    EXPECT_EQ(CurrentLevel(), desk.Get());
    // If the destroyed level had been on the stack, its end would bring back the level below and
    // unlock its input.
    asked.reset();
    Manager().SetRegistrationSuspended(false);
    EXPECT_TRUE(desk->IsInputLocked());
}

TEST_F(GameManagerTest, AReplayIsNotSaved)
{
    desk->SetBonusReplay(true);
    desk->GameWin(false);
    CloseLevel();
    // The lock must not outlast the replay, because it would hold back later saves.
    EXPECT_FALSE(Profile::Instance().IsLocked());
    EXPECT_EQ(Profile::Instance().GetGlobalInt("Study_desk_Completed"), -1);
}

// --- Time ---

TEST_F(GameManagerTest, DelayedCallsRunOnceTheirTimeHasPassed)
{
    std::vector<int> calls;
    const auto note = [&calls](int argument) { calls.push_back(argument); };
    Manager().AddDelayedCallEx(0.5f, 1, note, false);
    Manager().AddDelayedCallEx(0, 2, note, true);
    // The owner is a temporary that dies at the end of this statement, so the call must be dropped
    // and 3 never appears.
    Manager().AddDelayedCall(0, 3, note, std::make_unique<ref_object>().get(), false);
    App::SetPause(true);
    Manager().Update(0.25f);
    // Two updates of 0.25 add up to exactly 0.5 seconds, which is not enough yet; the call runs in
    // the next one. It runs in spite of the pause, while call 2, added with `true`, waits for the
    // pause to end.
    Manager().Update(0.25f);
    EXPECT_THAT(calls, IsEmpty());
    Manager().Update(0.25f);
    EXPECT_THAT(calls, ElementsAre(1));
    App::SetPause(false);
    RunFrames(3);
    EXPECT_THAT(calls, ElementsAre(1, 2));
}

TEST_F(GameManagerTest, ADelayedCallThatRepeatsItselfRunsOnceAFrame)
{
    int polls = 0;
    GameManager::DelayedFunction poll = [&](int) {
        // The limit ends the test with a failure instead of an endless loop if a call added during
        // a frame runs in the same frame.
        if (++polls < 100)
            Manager().AddDelayedCallEx(0, 0, poll, false);
    };
    poll(0);
    RunFrames(3);
    // One direct call and one in each of three frames.
    EXPECT_EQ(polls, 4);
}

TEST_F(GameManagerTest, TheCallsOfALevelThatHasJustTravelledAreDropped)
{
    Manager().AddDelayedCall(
        0, 0, [](int) { Travel(); }, desk.Get(), false);
    // This call is due in the same frame as the one above, so it must be checked again after the
    // level has closed.
    Manager().AddDelayedCall(
        0, 0, [](int) { ADD_FAILURE() << "a closed level must get no calls"; }, desk.Get(), false);
    RunFrames();
    EXPECT_FALSE(desk);
}

TEST_F(GameManagerTest, PlayTimeCountsWholeSecondsOutsidePauses)
{
    GameProperties::Instance().SetInt("achieve_NonStop_Time1", 1);
    auto achievement = std::make_unique<Achievement>();
    achievement->name = "NonStop_Time1";
    const Achievement& hour = *achievement;
    AchievementManager::Instance().Add(std::move(achievement));
    Profile& profile = Profile::Instance();
    // Two seconds of play lead to 3599, one short of an hour. The three seconds of the pause must
    // not fill the gap.
    profile.SetSessionInt("CurrPlayTime", 3597);

    RunSeconds(2);
    App::SetPause(true);
    RunSeconds(3);
    App::SetPause(false);
    EXPECT_EQ(profile.GetGlobalInt("TotalPlayTime"), 2);
    EXPECT_FALSE(hour.IsUnlocked());
    desk->SetBonusReplay(true);
    RunSeconds(1);
    EXPECT_FALSE(hour.IsUnlocked())
        << "a replay must not unlock the achievement, because its end would undo that";
    desk->SetBonusReplay(false);
    RunSeconds(1);
    EXPECT_TRUE(hour.IsUnlocked());
}

TEST_F(GameManagerTest, AfterAPauseOnlyWhatMovedBeforeMovesAgain)
{
    Find("item_key")->MoveToIn({200, 300}, 1);
    // This movement is paused on its own before the scene is. Ending the scene's pause must not
    // set it going.
    Find("item_coin")->MoveToIn({230, 300}, 1)->SetPaused(true);
    Manager().PauseScene(true);
    RunSeconds(2);
    EXPECT_THAT(PlaceOf("item_key"), IsAt(200, 400));
    Manager().PauseScene(false);
    RunSeconds(2);
    EXPECT_THAT(PlaceOf("item_key"), IsAt(200, 300));
    EXPECT_THAT(PlaceOf("item_coin"), IsAt(230, 400));
}

// --- Difficulty, cheats, collections ---

TEST_F(GameManagerTest, ChangingTheDifficultyNeitherGivesNorTakesAHint)
{
    desk->skippable = true;
    desk->LoadHintTimer();
    desk->LoadSkipTimer();
    desk->SetHintTimeLeft(4.5f);
    Manager().SetGameDifficulty(2);
    EXPECT_EQ(desk->GetHintProgress(), 80);
    EXPECT_TRUE(desk->IsSkipTimerActive());

    Manager().SetGameDifficulty(3);
    // The remaining time is kept through both changes, apart from its fraction: 4.5 seconds become
    // 4, although the full time grows with the difficulty. At 3 the manager disables skipping,
    // which stops the other timer.
    EXPECT_EQ(desk->GetHintTimeLeft(), 4);
    EXPECT_FALSE(desk->IsSkipTimerActive());
}

TEST_F(GameManagerTest, CheatsAreTypedOnTheKeyboard)
{
    Manager().AddCheat("toggled", "AB", false, true);
    Manager().AddCheat("once", "BC", false, false);
    Manager().AddCheat("untyped", "", false, true);
    Manager().AddCheat("blanks", "\t\r ", false, true);
    const struct {
        std::string keys;
        std::vector<std::string> changes;
    } cases[] = {
        {"AXB", {}},
        {"XABC", {"toggled+", "once+"}},
        {"ABC", {"toggled-"}},
        {"\t\r ", {"blanks+"}},
    };
    for (const auto& one : cases) {
        for (const char key : one.keys) {
            // If a key types a character, the window sends this character in addition to the events of the
            // key.
            Type({static_cast<char16_t>(key)});
            PressKey(key);
        }
        // Empty the list while reading it, so that each row sees only its own changes.
        EXPECT_EQ(std::exchange(Own().cheats, {}), one.changes) << one.keys;
    }
    EXPECT_FALSE(Manager().SetCheatActive("unknown", true));
    EXPECT_FALSE(Manager().IsCheatActive("unknown"));
}

TEST_F(GameManagerTest, CollectionsAreFoundByName)
{
    Manager().AddCollection("Dolls");
    Manager().AddCollection("Cards");
    EXPECT_EQ(Manager().FindCollection("Cards")->GetName(), "Cards");
    // The beginning of a name is not enough to find a collection.
    EXPECT_FALSE(Manager().FindCollection("Card"));
}
