// Tests the doors that close forever behind the player. Things left in front of such a door can't be fetched
// later. So if something is missing, the first click of each visit only shows a remark about it, and the next
// click goes through the door.
#include "game/profile/Profile.h"
#include "world/ChapterPlayer.h"
#include "world/proof/Manuscript.h"

namespace {
struct Door {
    std::string chapter;
    std::string place;
    std::string zone;
    // The action that leads through the door, and its conditions: the actions that must have run in this
    // place, and the player's values that must be set.
    std::string wayOut;
    std::vector<std::string> steps;
    std::vector<std::string> values = {};
};

void PrintTo(const Door& door, std::ostream* out)
{
    *out << door.chapter;
}

class LastDoorTest : public ChapterPlayer, public testing::WithParamInterface<Door>
{
protected:
    void StandBeforeIt()
    {
        const Door& door = GetParam();
        SkipIntroduction();
        for (const std::string& step : door.steps)
            Profile::Instance().SetLocalInt(step + "_executed", 1, door.chapter + "_" + door.place);
        for (const std::string& value : door.values) {
            Profile::Instance().SetGlobalInt(value, 1);
            Profile::Instance().SetChapterInt(value, 1, door.chapter);
        }
        GoTo(door.place, door.chapter);
    }

    static bool IsOpen()
    {
        return Profile::Instance().GetLocalInt(GetParam().wayOut + "_executed",
                                               GetParam().chapter + "_" + GetParam().place) > 0;
    }
    // Returns true if a click leads through the door. Waits a few seconds, because a wheel may turn first, or
    // a film may play.
    bool LeadsOnAtAClick()
    {
        ClickOn(GetParam().zone);
        return RunUntil(IsOpen, 5);
    }
    // Returns the conditions of `action`. HasFigures checks the chapter's figurines, and HasRest checks
    // everything else that the player may have missed. The first argument of each condition names the value
    // that is set when the player finds the thing.
    static std::vector<const Manuscript::Element*> GetFinds(const Manuscript& book, const std::string& action)
    {
        std::vector<const Manuscript::Element*> finds = book.GetElements("gsCmd");
        std::erase_if(finds, [&](const Manuscript::Element* command) {
            return command->action != action || GetChapterOf(command->panel) != GetParam().chapter;
        });
        return finds;
    }
    static void SetFound(const Manuscript::Element& find, bool found)
    {
        const std::string& name = find.arguments.at(0);
        find["type"] == "gsGetGlobalVar"
            ? Profile::Instance().SetGlobalInt(name, found ? 1 : -1)
            : Profile::Instance().SetChapterInt(name, found ? 1 : -1, GetParam().chapter);
    }
    static bool Has(const std::string& action)
    {
        return Scene()->FindAction(action)->CanExecute(advActionParams(Scene()));
    }
};
} // namespace

TEST_P(LastDoorTest, WarnsOfThingsLeftBehindAtEachVisitAndOpensOnTheNextClick)
{
    for (int visit = 0; visit < 2; ++visit) {
        StandBeforeIt();
        ClickOn(GetParam().zone);
        PressAgain();
        Release();
        RunSeconds(1.5f);
        ClickZone(GetParam().zone);
        ASSERT_FALSE(IsOpen());
        EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel());
    }
    const std::vector<ref<Model>> shown = AskForHint();
    ASSERT_FALSE(shown.empty());
    EXPECT_EQ(shown.front()->GetName(), GetParam().zone)
        << "The hint must point at the door, not at the missing things";
    EXPECT_TRUE(LeadsOnAtAClick());
}

TEST_P(LastDoorTest, TheWarningSaysWhatIsMissing)
{
    StandBeforeIt();
    const Manuscript book(GameRoot());
    for (const bool lacksFigures : {true, false}) {
        for (const Manuscript::Element* find : GetFinds(book, "HasFigures"))
            SetFound(*find, !lacksFigures);
        for (const Manuscript::Element* find : GetFinds(book, "HasRest"))
            SetFound(*find, lacksFigures);
        Profile::Instance().SetLocalInt("warned", -1);
        ClickZone(GetParam().zone);
        ASSERT_TRUE(CurrentLevel()->GetTutorialTextPanel());
        const std::string line = Read("Text");
        EXPECT_EQ(line.find("figurine") != line.npos, lacksFigures) << line;
    }
}

TEST_P(LastDoorTest, OpensAtOnceIfNothingIsMissing)
{
    StandBeforeIt();
    const Manuscript book(GameRoot());
    for (const std::string action : {"HasFigures", "HasRest"}) {
        const std::vector<const Manuscript::Element*> finds = GetFinds(book, action);
        ASSERT_FALSE(finds.empty()) << "The action " << action << " has no conditions";
        for (const Manuscript::Element* find : finds)
            SetFound(*find, true);
        for (const Manuscript::Element* find : finds) {
            SetFound(*find, false);
            EXPECT_FALSE(Has(action))
                << "The conditions of " << action << " must fail without " << find->arguments[0];
            SetFound(*find, true);
        }
    }
    EXPECT_TRUE(LeadsOnAtAClick());
}

INSTANTIATE_TEST_SUITE_P(, LastDoorTest,
                         testing::Values(Door{.chapter = "Gate",
                                              .place = "door_house",
                                              .zone = "zone_entrance",
                                              .wayOut = "NewActionTMP",
                                              .steps = {"Slam"},
                                              .values = {"Gate_house_door_shutdown",
                                                         "Gate_door_minigame_finished"}},
                                         Door{.chapter = "Sisters",
                                              .place = "basement",
                                              .zone = "zone_dummy",
                                              .wayOut = "OnActEnd",
                                              .steps = {"PullCord", "CutBandage", "ReadNote"}},
                                         Door{.chapter = "Mothers",
                                              .place = "Table",
                                              .zone = "zone_wall",
                                              .wayOut = "OnActEnd",
                                              .steps = {"TryFifthCandle"}},
                                         Door{.chapter = "Admissions",
                                              .place = "Basement",
                                              .zone = "zone_door",
                                              .wayOut = "OnActEnd",
                                              .steps = {"FitWheel", "ReadNote"},
                                              .values = {"admissions_basement_lock_finished"}}),
                         [](const testing::TestParamInfo<Door>& door) { return door.param.chapter; });
