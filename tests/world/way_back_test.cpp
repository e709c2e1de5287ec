// The doors that close for good: what lies before one can't be had afterwards. Its first click says what
// is left behind, and the next leads on.
#include "game/profile/Profile.h"
#include "shell/diary/krDiary.h"
#include "ui/PanelManager.h"
#include "world/ChapterPlayer.h"

namespace {
struct Door {
    std::string chapter;
    std::string place;
    std::string zone;
    // The action that leads through it, and what it waits for: actions of the place, and the player's values.
    std::string wayOut;
    std::vector<std::string> steps;
    std::vector<std::string> values = {};
    // All that can only be had before it: the first and the last fact in the chapter's diary, and other
    // values.
    int firstFact = 0;
    int lastFact = -1;
    std::vector<std::string> finds;
};

void PrintTo(const Door& door, std::ostream* out)
{
    *out << door.chapter;
}

class WayBackTest : public ChapterPlayer, public testing::WithParamInterface<Door>
{
protected:
    void StandBeforeIt()
    {
        const Door& door = GetParam();
        BecomeKnown();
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
    // A wheel may have to be turned first, and a film may follow.
    bool LeadsOnAtAClick()
    {
        ClickOn(GetParam().zone);
        return RunUntil(IsOpen, 5);
    }
    // The book has gaps.
    static std::vector<int> GetFacts()
    {
        Game().LoadChapter("Diary");
        const Door& door = GetParam();
        std::vector<int> facts;
        for (int page = door.firstFact; page <= door.lastFact; ++page) {
            const std::string panel =
                FormatString("Diary_%s_%d_%d", door.chapter.c_str(), krDiary::STORY, page);
            if (PanelManager::Instance().FindDescription(panel.c_str()))
                facts.push_back(page);
        }
        return facts;
    }
    static bool Has(const char* kind)
    {
        return Scene()->FindAction(kind)->CanExecute(advActionParams(Scene()));
    }
    static bool HasAll() { return Has("HasFigures") && Has("HasRest"); }
    // What he has and what he lacks.
    static void Find(std::string_view kind, bool found)
    {
        const bool figures = kind == "HasFigures";
        for (const std::string& find : GetParam().finds) {
            if (find.starts_with("Figures_") == figures)
                Profile::Instance().SetGlobalInt(find, found ? 1 : -1);
        }
        for (const int page : figures ? std::vector<int>() : GetFacts())
            krDiary::SetPageOpened(GetParam().chapter, page, krDiary::STORY, found);
    }
};
} // namespace

TEST_P(WayBackTest, TheFirstClickOfWhoeverLeavesSomethingBehindIsALineAndTheNextLeadsOn)
{
    StandBeforeIt();
    ClickZone(GetParam().zone);
    EXPECT_TRUE(CurrentLevel()->GetTutorialTextPanel());
    EXPECT_FALSE(IsOpen());
    const std::vector<ref<Model>> shown = AskForHint();
    ASSERT_FALSE(shown.empty());
    EXPECT_EQ(shown.front()->GetName(), GetParam().zone) << "The doll is held up";
    EXPECT_TRUE(LeadsOnAtAClick());
}

TEST_P(WayBackTest, TheLineNamesWhatIsLeftBehind)
{
    StandBeforeIt();
    for (const bool lacksFigures : {true, false}) {
        Find("HasFigures", !lacksFigures);
        Find("HasRest", lacksFigures);
        Profile::Instance().SetLocalInt("warned", -1);
        ClickZone(GetParam().zone);
        ASSERT_TRUE(CurrentLevel()->GetTutorialTextPanel());
        const std::string line = Read("Text");
        EXPECT_EQ(line.find("figurine") != line.npos, lacksFigures) << line;
    }
}

TEST_P(WayBackTest, WhoeverHasAllIsLedOnAtOnce)
{
    StandBeforeIt();
    Profile& profile = Profile::Instance();
    const auto setPage = [](int page, bool found) {
        krDiary::SetPageOpened(GetParam().chapter, page, krDiary::STORY, found);
    };
    const std::vector<int> facts = GetFacts();
    for (const int page : facts)
        setPage(page, true);
    for (const std::string& find : GetParam().finds)
        profile.SetGlobalInt(find, 1);

    for (const int page : facts) {
        setPage(page, false);
        EXPECT_FALSE(HasAll()) << "Without page " << page;
        setPage(page, true);
    }
    for (const std::string& find : GetParam().finds) {
        profile.SetGlobalInt(find, -1);
        EXPECT_FALSE(HasAll()) << "Without " << find;
        profile.SetGlobalInt(find, 1);
    }
    EXPECT_TRUE(LeadsOnAtAClick());
}

INSTANTIATE_TEST_SUITE_P(
    , WayBackTest,
    testing::Values(
        Door{.chapter = "Gate",
             .place = "door_house",
             .zone = "zone_entrance",
             .wayOut = "NewActionTMP",
             .steps = {"Slam"},
             .values = {"Gate_house_door_shutdown", "Gate_door_minigame_finished"},
             .finds = {"Gate_crates_fact_get", "Figures_Mailman_added"}},
        Door{.chapter = "Sisters",
             .place = "basement",
             .zone = "zone_dummy",
             .wayOut = "OnActEnd",
             .steps = {"PullCord", "CutBandage", "ReadNote"},
             .firstFact = 4,
             .lastFact = 15,
             .finds = {"Figures_Grandfather_added", "Figures_YoungHeather_added",
                       "Sisters_secretaire_HO_Completed", "Sisters_Hatching_Completed",
                       "Sisters_GlassesCase_Completed", "Sisters_hairdryer_Completed",
                       "Wallpapers_Wallpapers_House_added"}},
        Door{.chapter = "Mothers",
             .place = "Table",
             .zone = "zone_wall",
             .wayOut = "OnActEnd",
             .steps = {"TryFifthCandle"},
             .firstFact = 1,
             .lastFact = 21,
             .finds = {"Figures_YoungHolly_added", "Figures_Mother_added", "Figures_Grandmother_added",
                       "Figures_Cook_added", "Figures_DarkDahlia_added", "Figures_Gardener_added",
                       "Figures_Vicar_added", "Figures_Dressmaker_added", "Figures_Sexton_added"}},
        Door{.chapter = "Admissions",
             .place = "Basement",
             .zone = "zone_door",
             .wayOut = "OnActEnd",
             .steps = {"FitWheel", "ReadNote"},
             .values = {"admissions_basement_lock_finished"},
             .firstFact = 2,
             .lastFact = 15,
             .finds = {"Figures_DoctorCrane_added", "Figures_NightPorter_added", "Figures_Nurse_added"}}),
    [](const testing::TestParamInfo<Door>& door) { return door.param.chapter; });
