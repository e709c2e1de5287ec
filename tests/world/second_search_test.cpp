// Tests the scenes that have two searches.
#include "adventure/scene/HOStage.h"
#include "world/ChapterPlayer.h"

namespace {
using Picture = std::pair<const char*, const char*>;

// The parameter is the name of a scene and then of its chapter.
class SecondSearchTest : public ChapterPlayer, public testing::WithParamInterface<Picture>
{
protected:
    // The stage is set before the scene is entered, so that the scene opens with the wanted
    // search.
    void Enter(int stage)
    {
        SetHOStage(GetParam().first, GetParam().second, stage);
        GoTo(GetParam().first, GetParam().second);
    }
};
} // namespace

// Notes the words of all objects visible in the first search, finishes it, and counts how many of
// them the second list repeats.
TEST_P(SecondSearchTest, ListsMostlyObjectsThatTheFirstDidNotShow)
{
    SkipIntroduction();
    // Mark the player's first arrival in the hall as done, because it would open the diary.
    Profile::Instance().SetLocalInt("Arrive_executed", 1, "Admissions_Entrance");
    Game().SetGameDifficulty(krGameManager::ADVANCED);
    Enter(1);
    // Holds copies of the words, because the scene is left before they are compared.
    std::set<std::string, std::less<>> seen;
    for (const ref<Model>& node : Scene()->GetSearch().objects.Get()) {
        if (node->IsVisible())
            seen.emplace(SceneObjects::GetWord(*node.Get()));
    }
    EXPECT_GT(seen.size(), Scene()->GetSearch().list.GetEntries().size())
        << "The search must also show objects that aren't on its list";
    SearchScene();
    // The second Enter has to start from outside the search.
    ASSERT_TRUE(RunUntil([] { return !GetPlace().ends_with("_HO"); }));

    Enter(2);
    const std::vector<advHOEntry>& words = Scene()->GetSearch().list.GetEntries();
    const auto known =
        std::ranges::count_if(words, [&](const advHOEntry& word) { return seen.contains(word.name); });
    // Fewer than half may be known. The division rounds down, so with 12 or 13 words at most 5 may
    // repeat.
    EXPECT_LT(known, std::ssize(words) / 2);
}

// The tests are named after the scene alone, so a scene can be listed only once.
INSTANTIATE_TEST_SUITE_P(, SecondSearchTest,
                         testing::Values(Picture("Tree_House_HO", "Mothers"), Picture("Kings_HO", "Mothers"),
                                         Picture("Girls_Closet_HO", "Mothers"),
                                         Picture("Suitcase_HO", "Mothers"), Picture("Trunk_HO", "Mothers"),
                                         Picture("Reception_HO", "Admissions"),
                                         Picture("Monitors_HO", "Admissions")),
                         [](const auto& test) { return std::string(test.param.first); });
