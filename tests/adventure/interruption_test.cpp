// Tests that no step of the story is left half done, wherever the player quits or the program is killed.
#include "adventure/TravelTest.h"

#include "adventure/scene/HOStage.h"
#include "core/math/Random.h"

#include <map>

namespace {
bool IsDone(const std::string& place, const std::string& action)
{
    return Profile::Instance().GetLocalInt(action + "_executed", "Mill_" + place) > 0;
}

// Returns how many parts of each item the player must have at this point of the story.
std::map<std::string, int> GetExpectedItems()
{
    const bool searching = GetHOStage("Shed_HO", "Mill") > 0;
    const bool secondSearch = IsDone("Loft", "PullLever");
    const int crank = IsDone("Yard", "crank_index_a_2") + IsDone("Chest", "crank_index_b_2");
    std::map<std::string, int> due = {
        {"key", IsDone("Yard", "key") && !IsDone("Chest", "OpenLid")},
        {"candle", IsDone("Chest", "candle") && !IsDone("Loft", "LightLantern")},
        {"crank", IsDone("Loft", "TurnCrank") ? 0 : crank},
        {"ladder", IsDone("Hall", "RingBell") && !searching && !IsDone("Hall", "PlaceLadder")},
        {"gear", secondSearch && !searching && !IsDone("Loft", "FitGear")},
    };
    std::erase_if(due, [](const auto& item) { return item.second == 0; });
    return due;
}

void CheckItems(const char* when)
{
    std::map<std::string, int> carried;
    for (const advInventoryRecord& record : advInventory::Instance().GetRecords())
        carried[record.name] += record.collected;
    EXPECT_EQ(carried, GetExpectedItems()) << when;
}

// Checks the player's items in every save, even in one that a later save in the same frame replaces. The
// program can be killed right after any save.
class WatchedPlayer : public MillPlayer
{
    bool WriteGamePart(Saver& stream) override
    {
        CheckItems("in a save");
        return MillPlayer::WriteGamePart(stream);
    }
};

class InterruptionTest : public TravelTest
{
protected:
    void SetUp() override
    {
        TravelTest::SetUp();
        Profile::Instance().SetUniqueFactory([] { return std::make_unique<WatchedPlayer>(); });
        ASSERT_TRUE(Profile::Instance().Save());
        ASSERT_EQ(Profile::Instance().LoadCurrentProfile(), Profile::DONE);
        GoTo("Yard");
    }

    void Quit()
    {
        Application::Current()->OnQuit();
        Crash();
    }

    void Continue(const std::string& location)
    {
        CheckItems("after the start");
        if (IsDone("Loft", "GoHome"))
            GoTo("Garden", "Home");
        else
            GoTo(location);
        EXPECT_FALSE(Profile::Instance().IsLocked());
    }
};

class ManyInterruptionsTest : public InterruptionTest, public testing::WithParamInterface<int>
{
};

TEST_P(ManyInterruptionsTest, TheStoryCanBeFinishedDespiteManyInterruptions)
{
    math::Random random;
    random.Seed(static_cast<std::uint32_t>(GetParam()));
    const auto isOver = [] {
        // Don't check the items while the profile is locked. An action may be half done then, but nothing is
        // saved.
        if (!Profile::Instance().IsLocked())
            CheckItems("between two frames");
        return IsHome() || HasFailure();
    };
    for (int life = 0; !isOver(); ++life) {
        ASSERT_LT(life, 500) << "The story is stuck in " << GetPlace();
        SCOPED_TRACE("after " + std::to_string(life) + " interruptions");
        const float seconds = random.NextFloat() * (life % 4 == 3 ? 5.0f : 1.5f);
        if (random.NextBelow(3) == 0)
            PlayRoughly(isOver, static_cast<std::uint32_t>(GetParam() * 1000 + life), seconds);
        else
            PlayAutomatically(isOver, seconds);
        // Wait until no transition is queued. If the program really ended, the queue would be lost, but here
        // it remains.
        RunUntil([] { return !Travel().HasQueuedTransition(); });

        const advAdventure* scene = Travel().GetTopAdventure();
        const std::string location = scene ? scene->GetLevelName() : "Loft";
        random.NextBelow(2) == 0 ? Quit() : Crash();
        Continue(location == "Shed_HO" && GetHOStage(location, "Mill") < 0 ? "Yard" : location);
    }
}

INSTANTIATE_TEST_SUITE_P(, ManyInterruptionsTest, testing::Range(1, 5));

TEST_F(InterruptionTest, AnItemInFlightIsInTheBarOrInTheSceneButNeverInBoth)
{
    ClickOn("item_key");
    RunSeconds(0.3f);
    Crash();
    Continue("Yard");
    EXPECT_NE(FindModel("item_key")->IsVisible(), Items().IsItemComplete("key"));

    ClickOn("item_crank_index_a_2");
    RunSeconds(0.3f);
    Quit();
    Continue("Yard");
    EXPECT_FALSE(FindModel("item_crank_index_a_2")->IsVisible());
    EXPECT_EQ(Items().ParseItemId("crank").collected, 1);
}

TEST_F(InterruptionTest, AnActionInterruptedByQuittingCanBeRepeated)
{
    ClickZone("item_key");
    DragTo("btn_0", "zone_door");
    ASSERT_TRUE(Find("Yard_door_opens"));
    Quit();
    Continue("Yard");
    EXPECT_FALSE(IsDone("Yard", "OpenDoor"));
    UseItem("key", "zone_door");
    EXPECT_TRUE(IsDone("Yard", "OpenDoor"));
}

TEST_F(InterruptionTest, ASearchContinuesWhereThePlayerLeftIt)
{
    ASSERT_TRUE(PlayByHints([] { return GetPlace() == "Mill_Shed_HO"; }));
    ClickZone("coin_1");
    // The second coin is still in flight when the player quits.
    ClickOn("coin_2");
    Quit();
    Continue("Shed_HO");
    EXPECT_FALSE(FindModel("coin_1")->IsVisible());
    SearchScene();
    WaitUntilFree();
    EXPECT_TRUE(Items().IsItemComplete("ladder"));
}

TEST_F(InterruptionTest, AfterQuittingInTheLastFilmThePlayerMustUseTheWindowAgain)
{
    ASSERT_TRUE(PlayAutomatically([] { return Travel().IsMoviePlaying(); }));
    Quit();
    Continue("Loft");
    EXPECT_EQ(GetPlace(), "Mill_Loft");
    EXPECT_TRUE(IsDone("Loft", "TurnCrank"));
    EXPECT_TRUE(PlayAutomatically(IsHome));
}
} // namespace
