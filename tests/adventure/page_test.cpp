// Plays the example chapter of docs/adventure.md, with the documents that the page shows.
#include "adventure/inventory/advInventory.h"
#include "adventure/map/advMap.h"
#include "adventure/travel/advGameManager.h"
#include "game/GameCreator.h"
#include "support/AdventureTest.h"
#include "support/Examples.h"

#include <regex>

// Loads the page's examples as a playable chapter and starts each test at the Pier.
class AdventurePage : public AdventureTest
{
protected:
    void SetUp() override
    {
        AdventureTest::SetUp();
        RegisterLevel<MillSearch>("Boat_HO", "Bay");
        // Add a close button to each close-up. In the real game, this button is part of the frame around
        // close-ups.
        const std::regex picture("(<PanelControl name=\"bg_background\"[^>]*>)");
        // "$1" puts the matched opening tag back unchanged, and the button follows directly after
        // it.
        const std::string button =
            "$1<PanelControl name=\"bg_button_close\" mdl_idx=\"bay_thing\" x=\"980\" y=\"100\"/>";
        for (const std::string& page : GetExamples("", "adventure.md")) {
            const std::string example = std::regex_replace(page, picture, button);
            // The quote before "Bay_" matters: a name such as "Bay_Pier" matches, while "Map_Bay"
            // does not. A test that needs such other panels loads them itself.
            if (example.find("\"Bay_") != example.npos) {
                // A failure here ends SetUp, and the test body is then skipped.
                ASSERT_TRUE(LoadXml(example)) << example;
            }
        }
        GoTo("Pier", "Bay");
    }
};

TEST_F(AdventurePage, TheHintLeadsThroughItsChapter)
{
    const advInventory& inventory = advInventory::Instance();
    // The chart alone isn't enough; play goes on until the player is also back at the Pier.
    ASSERT_TRUE(PlayByHints([&] { return inventory.IsItemComplete("chart") && GetPlace() == "Bay_Pier"; }));
    EXPECT_EQ(inventory.GetItemCount(), 1) << "the pliers and the oar must be used up";
    EXPECT_EQ(Profile::Instance().GetGlobalInt("Bay_Boat_HO_Completed"), 1);
    EXPECT_EQ(Profile::Instance().GetLocalInt("OpenLatch_executed", "Bay_Boat_HO"), 1);
    EXPECT_FALSE(FindModel("bg_padlock")->IsVisible());
    for (const char* trouble : {"No such", "No node", "no model", "invalid ref", "ERROR"})
        EXPECT_FALSE(HasLogged(trouble)) << trouble;
}

TEST_F(AdventurePage, TheExamplesOfABarAFilmAndAMapWork)
{
    // Takes the first example that contains the mark; at(0) throws if there is none.
    for (const char* mark : {"Panel name=\"Shelf\"", "Panel name=\"Main_Storm\"", "Panel name=\"Map_Bay\""})
        ASSERT_TRUE(LoadXml(GetExamples(mark, "adventure.md").at(0))) << mark;
    advGameManager& manager = advGameManager::Instance();
    manager.FadePanels("Inventory", "Shelf", 0, false);
    ClickZone("item_oar_index_a_2");
    // The suffix "_a_2" stands for one part of two, so the bar must count "1/2".
    EXPECT_EQ(Read("text_0"), "1/2");
    ClickZone("item_pliers");
    UseItem("pliers", "zone_padlock");

    manager.StartMovieAndAdventure("Main_Storm", "Bay", "Bay", "Hut", true, true);
    // After four seconds the film must still be running. The Hut is checked only once it has ended
    // and input is free again.
    RunSeconds(4);
    EXPECT_TRUE(manager.IsMoviePlaying());
    WaitUntilFree();
    EXPECT_EQ(GetPlace(), "Bay_Hut");

    ASSERT_TRUE(advMap::Show("Bay", 1));
    RunSeconds(0.2f);
    EXPECT_FALSE(Find("1_Glow2.tga")->IsVisible() || Find("Player")->IsVisible());
    ClickZone("zone_Pier");
    EXPECT_EQ(GetPlace(), "Bay_Pier");
}
