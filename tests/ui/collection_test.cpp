/*
 * Feeds a collection from text properties and saved numbers, which three lambdas supply, and
 * checks what two panels then show. SetStorage and LoadXml come before Init, and AddItem changes
 * the saved map that ShowPanel and ShowItemInfo depend on.
 */
#include "PanelTest.h"

#include "ui/CollectionOfItems.h"

#include <map>

namespace {
struct Figures : CollectionOfItems {
    std::vector<std::string> added;
    void OnItemAdded(const std::string& name) override { added.push_back(name); }
};
} // namespace

TEST_F(PanelTest, ACollectionShowsWhatWasFound)
{
    // Item 2 has no name, so three announced places give two items. The gap doesn't end the list:
    // crow, in place 3, still counts.
    const std::map<std::string, std::string> properties = {
        {"birds_num_items", "3"}, {"birds_item1_name", "owl"}, {"birds_item3_name", "crow"}};
    std::map<std::string, int> profile;
    CollectionOfItems::SetStorage({
        [&](const std::string& name) {
            return properties.contains(name) ? properties.at(name) : std::string();
        },
        [&](const std::string& name) { return profile.contains(name) ? profile.at(name) : -1; },
        [&](const std::string& name, int value) { profile[name] = value; },
    });
    LoadXml(R"(<Root><Models><Model id="Collection_item_owl"><Sprite w="7" h="7"/></Model></Models>
        <Panels><Panel name="Collection_birds"><PanelControl name="Item_owl"/><PanelControl name="Item_crow"/>
                <PanelControl name="Item_unknown"/></Panel>
            <Panel name="Info_birds"><PanelControl name="Item"/><PanelControl name="Caption" mdl_idx="box"/></Panel>
        </Panels></Root>)");

    Figures birds;
    birds.Init("birds");
    EXPECT_EQ(birds.GetItemCount(), 2);
    birds.AddItem("owl");
    // No property names an eagle, so this call reports nothing through OnItemAdded and saves
    // nothing.
    birds.AddItem("eagle");
    EXPECT_THAT(birds.added, testing::ElementsAre("owl"));
    EXPECT_EQ(profile, (std::map<std::string, int>{{"birds_owl_added", 1}}));
    EXPECT_EQ(birds.CountAddedItems(), 1);

    EXPECT_TRUE(birds.ShowPanel(false));
    EXPECT_FALSE(birds.ShowPanel(false));
    // Crow is known but not yet added, so its control is hidden. Item_unknown belongs to no item
    // and stays visible.
    EXPECT_TRUE(Find("Item_owl")->IsVisible());
    EXPECT_FALSE(Find("Item_crow")->IsVisible());
    EXPECT_TRUE(Find("Item_unknown")->IsVisible());

    EXPECT_FALSE(birds.ShowItemInfo("eagle"));
    EXPECT_TRUE(birds.ShowItemInfo("owl"));
    // A width of 7 shows that the control got the model Collection_item_owl.
    EXPECT_EQ(FindControl<Model>("Item")->GetLocalRect().GetWidth(), 7);
    EXPECT_FALSE(birds.ShowItemInfo("crow"));
}
