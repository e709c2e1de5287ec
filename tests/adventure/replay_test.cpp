#include "Testing/TestManager.h"
#include "adventure/inventory/advInventory.h"
#include "support/AdventureTest.h"
#include "ui/PanelManager.h"

namespace {
class ReplayTest : public AdventureTest
{
protected:
    // Starts in the yard with a new player.
    void BeginAnew()
    {
        PanelManager::Instance().CloseAllPanels(false);
        Profile::Instance().DeleteCurrentProfile();
        Profile::Instance().CreateDefaultProfile();
        MovePointer(1279, 0);
        GoTo("Yard");
        RunSeconds(1);
    }

    // Returns what the player has achieved: the place, the items, and the objects found in the shed.
    std::string Describe()
    {
        std::string state = GetPlace();
        for (const advInventoryRecord& record : advInventory::Instance().GetRecords())
            state += FormatString(" %s:%i", record.name.c_str(), record.collected);
        for (const char* object : {"cup", "hammer", "nail", "rope", "saw", "boot", "comb", "spoon", "tin"})
            state += FormatString(" %s:%i", object, Profile::Instance().GetLocalInt(object, "Mill_Shed_HO"));
        return state;
    }

    // Returns the actions that were logged since the last call.
    std::vector<std::string> TakeActions()
    {
        std::vector<std::string> lines = GetLog();
        const auto seen = static_cast<std::ptrdiff_t>(std::exchange(m_seenLines, lines.size()));
        lines.erase(lines.begin(), lines.begin() + seen);
        std::erase_if(lines, [](const std::string& line) { return !line.starts_with("AdvAction"); });
        return lines;
    }

private:
    std::size_t m_seenLines = 0;
};

TEST_F(ReplayTest, ARecordedSessionPlayedAgainEndsInTheSameState)
{
    const std::string path = TempPath("session.mouse");
    BeginAnew();
    TakeActions();
    ASSERT_TRUE(TestManager::Instance().StartRecording(path));
    ClickZone("item_key");
    ClickZone("item_crank_index_a_2");
    UseItem("key", "zone_door");
    ClickZone("zone_goto_Hall");
    ClickZone("zone_bell");
    ClickZone("zone_goto_Yard");
    ClickZone("zone_goto_Shed_HO");
    SearchScene();
    WaitUntilFree();
    ClickZone("zone_goto_Hall");
    RunSeconds(1);
    TestManager::Instance().StopMouse();
    ASSERT_TRUE(advInventory::Instance().IsItemComplete("ladder"));
    const std::string state = Describe();
    const std::vector<std::string> actions = TakeActions();

    // The search chooses its objects at random. The playback must choose the same ones, otherwise the
    // recorded clicks wouldn't finish the search.
    BeginAnew();
    ASSERT_NE(Describe(), state);
    TakeActions();
    ASSERT_TRUE(TestManager::Instance().PlayMouse(path));
    EXPECT_EQ(Describe(), state);
    EXPECT_EQ(TakeActions(), actions);
}
} // namespace
