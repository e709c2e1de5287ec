// The chapter that docs/adventure.md builds is played as it stands there.
#include "adventure/inventory/advInventory.h"
#include "game/GameCreator.h"
#include "support/AdventureTest.h"
#include "support/Examples.h"

class AdventurePage : public AdventureTest
{
protected:
    void SetUp() override
    {
        AdventureTest::SetUp();
        RegisterLevel<MillSearch>("Boat_HO", "Bay");
        for (const std::string& example : GetExamples("", "adventure.md")) {
            if (example.find("\"Bay_") != example.npos) {
                ASSERT_TRUE(LoadXml(example)) << example;
            }
        }
        GoTo("Pier", "Bay");
    }
};

TEST_F(AdventurePage, TheHintLeadsThroughItsChapter)
{
    const advInventory& inventory = advInventory::Instance();
    ASSERT_TRUE(PlayByHints([&] { return inventory.IsItemComplete("chart") && GetPlace() == "Bay_Pier"; }));
    EXPECT_EQ(inventory.GetItemCount(), 1) << "pliers and oar have done their work";
    EXPECT_EQ(Profile::Instance().GetGlobalInt("Bay_Boat_HO_Completed"), 1);
    EXPECT_EQ(Profile::Instance().GetLocalInt("OpenLatch_executed", "Bay_Boat_HO"), 1);
    EXPECT_FALSE(FindModel("bg_padlock")->IsVisible());
    for (const char* trouble : {"No such", "No node", "no model", "invalid ref", "ERROR"})
        EXPECT_FALSE(HasLogged(trouble)) << trouble;
}
