/*
 * Opens the achievement list on the example panels and checks what a player sees: order, colours,
 * stars, texts, bars and scrolling. A test first changes achievements or profile values and then
 * calls OpenList; changes made while the list is open are brought in with Refresh. The helpers
 * find items by node name, read their state from the scene and click at their place on the screen.
 */
#include "AchievementTest.h"
#include "game/achievements/AchievementPanel.h"
#include "render/Gfx.h"
#include "scene/sprites/Sprite.h"
#include "ui/Functors.h"

namespace {
using testing::ElementsAre;

class AchievementList : public AchievementTest
{
protected:
    void SetUp() override
    {
        // Register both names before the base class loads the panels, so that they are known by
        // the time the XML is read.
        Functors::Instance().AddPanelCreate("achievements",
                                            [](PaneObject* panel) { AchievementPanel::Create(panel); });
        Functors::Instance().AddAction("achievements", AchievementPanel::OnItemClick);
        AchievementTest::SetUp();
    }

    AchievementPanel& OpenList()
    {
        PaneObject* panel = PanelManager::Instance().AddPanel("Achievements");
        RunSeconds(0.2f);
        return static_cast<AchievementPanel&>(*panel->GetCustomData());
    }
    static Model* Item(const std::string& name) { return FindControl<Model>("achieve_" + name); }
    // Returns the achievements from top to bottom. Those that look locked are in brackets.
    static std::vector<std::string> GetItems()
    {
        std::vector<Model*> items = Find("Achievement_list")->FindChildren<Model>("achieve_*");
        std::ranges::sort(items, {}, [](Model* item) { return item->GetPosition().y; });
        std::vector<std::string> names;
        for (const Model* item : items) {
            // Cut off the eight characters of "achieve_". Only opaque white counts as unlocked, so
            // an item that is still fading in would get brackets too. This is why OpenList lets
            // some time pass.
            const std::string name = item->GetName().substr(8);
            names.push_back(item->GetColor() == 0xFFFFFFFF ? name : "(" + name + ")");
        }
        return names;
    }
    void ClickItem(const std::string& name)
    {
        // The click goes to the item's place even if the item has scrolled out of view, and then
        // hits whatever is there.
        const math::rect area = Item(name)->GetWorldRect();
        Click(area.left + 200, area.top + 50);
    }
    // Returns how full the progress bar is, from 0 to 253. -1 if there is no bar.
    static int GetBarFactor(const std::string& name)
    {
        // The low byte of the blend tells the bar from the item's other sprites, and the high byte
        // holds how far it is filled.
        for (const Model* part : Item(name)->FindChildren<Model>("*", false))
            if (const Sprite* sprite = part->GetSprite(0); sprite && (sprite->GetBlend() & 0xFF) == 5)
                return static_cast<int>(sprite->GetBlend() >> 24);
        return -1;
    }
};

TEST_F(AchievementList, UnlockedAchievementsComeFirstAndAGroupHasOneItem)
{
    Add("Hidden", "hide='1' group='Finder' group_num='2'");
    Add("Off", "", "0");
    // This unlocks Finder1 as well, hence 2 of 6. The group's item then carries the name of
    // Finder3, the next one to reach, but looks unlocked. "Hidden" adds a fourth star without
    // counting towards the total, and "Off" gets no item.
    Achievements().Unlock("Finder2", 0, false);
    OpenList();
    EXPECT_THAT(GetItems(), ElementsAre("Finder3", "(FirstNight)", "(Stowaway)", "(AllAchievements)"));
    EXPECT_EQ(GetText(Find("Achievements"), "Achievement_num"), u"2/6");
    EXPECT_EQ(Item("Finder3")->GetWorldPosition(), math::vector2(340, 160));
    EXPECT_EQ(Item("FirstNight")->GetWorldPosition(), math::vector2(340, 260));
    EXPECT_EQ(GetStars(Item("Finder3")), "**..");

    EXPECT_EQ(GetText(Item("FirstNight"), "Caption*"), u"ID_FIRST_NIGHT");
    // A locked secret gives away its score, but neither its name nor its description.
    EXPECT_EQ(GetText(Item("Stowaway"), "Caption*"), u"(none)");
    EXPECT_EQ(GetText(Item("Stowaway"), "Description*"), u"(none)");
    EXPECT_EQ(GetText(Item("Stowaway"), "Score*"), u"05");
}

TEST_F(AchievementList, AClickShowsWhatHasBeenAchieved)
{
    Achievements().Unlock("Finder2", 0, false);
    OpenList();
    ClickItem("FirstNight");
    EXPECT_FALSE(Achievements().GetWindowAchievement());
    // The item is named after the locked Finder3, but the window must show Finder2, the highest
    // member that has been reached.
    ClickItem("Finder3");
    EXPECT_EQ(Achievements().GetWindowAchievement(), &Get("Finder2"));
}

TEST_F(AchievementList, ARefreshUpdatesTheItemsWithoutMovingThem)
{
    AchievementPanel& list = OpenList();
    EXPECT_EQ(GetStars(Item("Finder1")), "...");
    Achievements().Unlock("Stowaway", 0, false);
    Achievements().Unlock("Finder1", 0, false);
    list.Refresh();
    // Stowaway stays below the locked FirstNight, although a newly opened list would put it first.
    // The group's item keeps its place too, but now stands for Finder2.
    EXPECT_THAT(GetItems(), ElementsAre("(FirstNight)", "Stowaway", "Finder2", "(AllAchievements)"));
    EXPECT_EQ(GetStars(Item("Finder2")), "*..");
    // A refresh must replace the parts of an item. If it only added new ones, there would be two
    // scores here.
    EXPECT_EQ(Item("Stowaway")->FindChildren("Score*", false).size(), 1u);
    EXPECT_EQ(GetText(Item("Stowaway"), "Caption*"), u"ID_STOWAWAY");
}

TEST_F(AchievementList, LockedItemsStayPaleWhileThePanelFadesIn)
{
    PaneObject* panel = OpenList().GetPanel();
    const auto getAlphaAt = [&](std::uint32_t alpha) {
        panel->SetColor(alpha << 24, TransformNode::OnlyAlpha);
        // Draw the scene here, because frames without graphics don't draw it.
        Gfx::Instance().DrawScene();
        Gfx::Instance().FlushQueue();
        return Item("FirstNight")->GetColor() >> 24;
    };
    // The panel's alpha multiplies the item's own 0xA7 and must not replace it: at about half, 167
    // becomes about 83.
    EXPECT_NEAR(getAlphaAt(0x80), 0xA7 / 2, 2);
    EXPECT_NEAR(getAlphaAt(0xFF), 0xA7, 2);
}

TEST_F(AchievementList, ABarShowsTheCounterWithinItsLimits)
{
    Add("Lowered", "progress='1' value_to_open='2'");
    Add("Endless", "progress='1'");
    Profile::Instance().SetGlobalInt("ach_Lowered_val", 9);
    Profile::Instance().SetGlobalInt("ach_Endless_val", 9);
    Achievements().AddProgress("Finder1", 1, false);
    OpenList();
    // A full bar is 253. Finder1 has 1 of 3 steps, and 253 / 3 gives 84. "Lowered" has 9 of 2 and
    // stops at 253. "Endless" has no threshold to divide by and stays at 0.
    EXPECT_EQ(GetBarFactor("Finder1"), 84);
    EXPECT_EQ(GetBarFactor("Lowered"), 253);
    EXPECT_EQ(GetBarFactor("Endless"), 0);
    EXPECT_EQ(GetBarFactor("FirstNight"), -1);
}

TEST_F(AchievementList, ALongDescriptionGetsATallerTemplate)
{
    // The font gives the 26 letters from 'a' (hexadecimal 61) to 'z' (7A) a fixed size, so that
    // the height of a text depends only on its lines.
    std::string letters;
    for (int i = 0; i < 26; ++i)
        letters += "<Letter w='10' h='20'/>";
    WriteFile(TempPath("font.xml"), "<Font texture='none' first='61' last='7A'>" + letters + "</Font>");
    LoadXml("<Fonts><Font name='main' file='" + TempPath("font.xml") + "'/></Fonts>");
    PanelManager::Instance().SetText("ID_FIRST_NIGHT_TEXT", u"one\ntwo");
    PanelManager::Instance().SetText("ID_FINDER1_TEXT", u"one\ntwo\nthree");
    PanelManager::Instance().SetText("ID_ALL_TEXT", u"more\nlines\nthan\nany\nof\nthem\nholds");
    OpenList();
    // Two lines fit the ordinary template, and three need the taller one. Seven lines get the same
    // 140, because there is no template beyond it.
    EXPECT_EQ(Item("FirstNight")->GetWorldRect().GetHeight(), 100);
    EXPECT_EQ(Item("Finder1")->GetWorldRect().GetHeight(), 140);
    EXPECT_EQ(Item("AllAchievements")->GetWorldRect().GetHeight(), 140);
}

TEST_F(AchievementList, ADragScrollsToTheLastItemAndOpensNone)
{
    for (const char* name : {"Fifth", "Last"})
        Add(name, "");
    // Unlock everything, so that any item would open the window if a click reached it.
    Achievements().UnlockAll();
    OpenList();
    MovePointer(600, 540);
    Press();
    // Move in steps of 20 with a frame after each, so that the list sees a drag and not a jump.
    // The pointer ends at 120, after 420 units.
    for (float y = 540; y > 100; y -= 20) {
        MovePointer(600, y);
        RunFrames();
    }
    Release();
    RunSeconds(3);
    EXPECT_NEAR(Item("Last")->GetWorldRect().bottom, 560, 1);
    ClickItem("Stowaway");
    // No window has been closed until here, so this also proves that the release of the drag
    // opened none.
    EXPECT_FALSE(Achievements().GetWindowAchievement())
        << "Stowaway has scrolled under the frame, so a click must not open it";
    ClickItem("Last");
    EXPECT_EQ(Achievements().GetWindowAchievement(), &Get("Last"));
}
} // namespace
