// Tests a scene without actions, which is defined only by the names of its nodes. Also tests the functions
// that every scene has.
#include "adventure/inventory/advInventory.h"
#include "adventure/travel/advGameManager.h"
#include "game/GameCreator.h"
#include "input/Mouse.h"
#include "scene/Stage.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/sprites/SpriteAnim.h"
#include "support/AdventureTest.h"

using testing::ElementsAre;

namespace {
// Notes each zone that is asked to react, in the order of asking, and then lets the base class
// decide as usual. A zone is noted before its answer is known, so zones that decline are in the
// list too.
class PlainScene : public advAdventure
{
public:
    bool ActivateZone(Model* zone, Model* item, int touch) override
    {
        activated.push_back(zone->GetName());
        return advAdventure::ActivateZone(zone, item, touch);
    }
    std::vector<std::string> activated;
};

class PlainSceneTest : public AdventureTest
{
protected:
    void SetUp() override
    {
        AdventureTest::SetUp();
        // The class must be registered before GoTo() creates the level, because Field() casts the
        // current level to PlainScene.
        RegisterLevel<PlainScene>("Field", "Mill");
        LoadXml(R"(<Root>
          <Models><Model id="marked"><Rect xmin="0" ymin="0" xmax="100" ymax="100"/>
                    <Positions><Vector id="Highlight" x="10" y="20"/></Positions></Model></Models>
          <Panels><Panel name="Mill_Field">
            <PanelControl name="item_key" mdl_idx="key" x="100" y="100"/>
            <PanelControl name="item_crank_index_2" mdl_idx="crank" x="200" y="100"/>
            <PanelControl name="zone_gate_goto_Hall" mdl_idx="mill_zone" x="400" y="100" data="13"/>
            <PanelControl name="zone_goto_Yard" mdl_idx="mill_zone" x="600" y="100"/>
            <PanelControl name="zone_post" mdl_idx="marked" x="600" y="100"/>
            <PanelControl name="zone_goto_Loft" mdl_idx="mill_zone" x="800" y="100" data="11" hide="true"/>
            <PanelControl name="zone_gomini_Chest" mdl_idx="mill_zone" x="1000" y="100" data="2"/>
            <PanelControl name="bg_cart" x="300" y="300">
              <PanelControl name="zone_wheel" mdl_idx="mill_zone" x="340" y="340"/></PanelControl>
            <PanelControl name="bg_fire_1" mdl_idx="mill_sparkle"/> <PanelControl name="bg_fire_2" mdl_idx="mill_sparkle"/>
          </Panel></Panels></Root>)");
        GoTo("Field");
    }

    // The cast is unchecked, so call this only while the Field scene is the current level. After a
    // change of scene, use Scene() instead.
    static PlainScene& Field() { return static_cast<PlainScene&>(*CurrentLevel()); }
    // Returns the names in the order of the scene's highlight list, which the tests compare
    // exactly.
    static std::vector<std::string> Glinting()
    {
        std::vector<std::string> names;
        for (const advZoneHighlight& highlight : Field().GetHighlights()) {
            // A stopped emitter may still show its last sparks, but it no longer counts as
            // glinting.
            if (highlight.emitter && !highlight.emitter->IsStopped())
                names.push_back(highlight.node->GetName());
        }
        return names;
    }
};
} // namespace

TEST(Exit, TheNameSaysWhereItLeads)
{
    // A marker such as goto_ counts only at the start of the name or after an underscore, so
    // "forgoto_x" is no exit. If a name has several markers, the last one decides:
    // "zone_gomg_a_goto_b" leads to the location b. Everything after the marker is the target,
    // including underscores, as in "Hall_2".
    const struct {
        const char* name;
        std::optional<Exit::Kind> kind;
        const char* target = "";
    } cases[] = {
        {"zone_goto_Hall", Exit::Location, "Hall"},
        {"zone_door_goto_Hall_2", Exit::Location, "Hall_2"},
        {"zone_gomg_Lock", Exit::Minigame, "Lock"},
        {"gomini_Desk", Exit::CloseUp, "Desk"},
        {"zone_gomg_a_goto_b", Exit::Location, "b"},
        {"zone_forgoto_x_goto_y", Exit::Location, "y"},
        {"zone_forgoto_x", std::nullopt},
        {"zone_bell", std::nullopt},
    };
    for (const auto& c : cases) {
        const std::optional<Exit> exit = Exit::Find(c.name);
        EXPECT_EQ(exit ? std::optional(exit->kind) : std::nullopt, c.kind) << c.name;
        EXPECT_EQ(exit ? exit->target : "", c.target) << c.name;
    }
}

TEST_F(PlainSceneTest, AnItemIsPickedUpOnce)
{
    const advInventory& inventory = advInventory::Instance();
    ClickZone("item_crank_index_2");
    // The click has already taken the part. Neither this direct call, nor the return to the scene,
    // nor the click on the hidden node may count it again, so the number stays 1.
    Field().PickUpItem(FindModel("item_crank_index_2"));
    GoTo("Yard");
    GoTo("Field");
    EXPECT_FALSE(FindModel("item_crank_index_2")->IsVisible());
    EXPECT_TRUE(FindModel("item_key")->IsVisible());
    ClickZone("item_crank_index_2");
    EXPECT_EQ(inventory.ParseItemId("crank").collected, 1);

    ClickZone("btn_0");
    EXPECT_EQ(Read("Text"), "A part of the crank is missing.");
    EXPECT_FALSE(Field().GetItemHelpText("crank"));
}

TEST_F(PlainSceneTest, ExitsHaveTheCursorOfTheirDirection)
{
    // Each point lies 50 pixels inside a zone, except for the last, which hits none. The cursor is
    // the zone's data value, as in 13 for the gate. An exit without data gets 10, and the hidden
    // Loft exit gives 0 in spite of its data 11.
    const std::pair<math::vector2, int> cases[] = {
        {{450, 150}, 13}, {{650, 150}, 10}, {{850, 150}, 0}, {{1050, 150}, 2}, {{640, 700}, 0}};
    for (const auto& [point, cursor] : cases) {
        PointAt(point);
        EXPECT_EQ(Manager().GetCursor(), cursor) << point.x;
    }
    EXPECT_FALSE(FindModel("zone_goto_Yard")->IsVisible(true)) << "a zone must be transparent";
    // The argument is a direction. The directions that must fail are tried first, because
    // direction 0 works and takes the player through the gate to the Hall, after which Field()
    // could no longer be used.
    EXPECT_FALSE(Field().ClickZone(1)) << "there must be no exit to the right";
    EXPECT_FALSE(Field().ClickZone(3)) << "a hidden exit must not work";
    EXPECT_FALSE(Field().ClickZone(4));
    EXPECT_TRUE(Field().ClickZone(0));
    WaitUntilFree();
    EXPECT_EQ(GetPlace(), "Mill_Hall");
}

TEST_F(PlainSceneTest, AnItemIsOfferedToExitsLastAndNeverTravels)
{
    ClickZone("item_key");
    // The post and the exit to the yard both lie at 600, 100, so the drop hits both. The post is
    // asked first although the exit comes first in the panel. When neither takes the key, it
    // returns to its slot.
    DragTo("btn_0", "zone_post");
    WaitUntilFree();
    EXPECT_THAT(Field().activated, ElementsAre("zone_post", "zone_goto_Yard"));
    EXPECT_EQ(advInventory::Instance().FindItemObject("key")->GetParent()->GetName(), "btn_0");
}

TEST_F(PlainSceneTest, ADropWhileInputIsLockedLeavesTheItemInTheHand)
{
    ClickZone("item_key");
    Grab("btn_0");
    CarryTo("zone_post");
    // The lock comes after the item has been carried to the zone, so only the release happens in a
    // locked scene. No zone may be asked then, and the drag must go on.
    Field().SetInputLocked(true);
    Release();
    EXPECT_TRUE(Field().GetDraggedNode());
    EXPECT_THAT(Field().activated, ElementsAre());
}

TEST_F(PlainSceneTest, AReplayHasNoExits)
{
    // The last argument starts the scene as a replay. The gate that normally leads to the Hall
    // must then do nothing.
    advGameManager::Instance().StartAdventure("Field", "Mill", false, true);
    WaitUntilFree();
    ClickZone("zone_gate_goto_Hall");
    EXPECT_EQ(GetPlace(), "Mill_Field");
}

TEST_F(PlainSceneTest, TheHintsChargeIsKeptFromSceneToScene)
{
    RunSeconds(5);
    const int charge = Field().GetHintProgress();
    GoTo("Yard");
    // The charge may have grown during the change of scene, hence "at least". The check below
    // shows that the hint isn't full yet, so a reset followed by a full charge can't be mistaken
    // for a kept one.
    EXPECT_GE(Scene()->GetHintProgress(), charge);
    EXPECT_FALSE(Scene()->IsHintReady());
}

// --- Highlights ---

TEST_F(PlainSceneTest, OneOfTheMostImportantHighlightsGlintsAtATime)
{
    EXPECT_THAT(Glinting(), ElementsAre()) << "nothing may glint in the first two seconds";
    Field().AddStrongHighlight(FindModel("zone_post"), false, false, false, 1);
    // The lock lasts longer than the two quiet seconds at the start. After 2.5 seconds it still
    // holds the glint back; after 3.5 seconds the glint must be there.
    Field().LockInput(3);
    RunSeconds(2.5f);
    EXPECT_THAT(Glinting(), ElementsAre());
    RunSeconds(1);
    const ref<TransformNode> first = Find("zone_post_highlight");
    ASSERT_TRUE(first);
    // The zone stands at 600, 100 and its model defines the position "Highlight" as 10, 20, which
    // gives 610, 120.
    EXPECT_EQ(first->GetWorldPosition(), math::vector2(610, 120));
    EXPECT_EQ(CountAllocationsOfFrames(6 * 60), 0)
        << "the glint restarts after five seconds, and must not allocate memory";
    EXPECT_THAT(Glinting(), ElementsAre("zone_post"));

    // No frame runs before the next check, so the removal itself must start the next glint. The
    // second argument marks the zone as used, which is why adding it again below leaves only the
    // highlights of the two items.
    Field().RemoveZoneHighlight(FindModel("zone_post"), true);
    EXPECT_THAT(Glinting(), ElementsAre("item_key"));
    EXPECT_TRUE(first) << "the last sparks must fade out before the effect is destroyed";
    RunSeconds(1);
    EXPECT_FALSE(first);
    Field().AddHighlight(FindModel("zone_post"), false, true, false, 1);
    EXPECT_EQ(Field().GetHighlights().size(), 2u) << "the highlight of a used zone must not be added again";
    ClickZone("item_key");
    EXPECT_THAT(Glinting(), ElementsAre("item_crank_index_2"));
}

TEST_F(PlainSceneTest, DuringATutorialOnlyItsTargetGlints)
{
    Field().AddStrongHighlight(FindModel("zone_post"), false, false, false, 1);
    RunSeconds(2.1f);
    ASSERT_THAT(Glinting(), ElementsAre("zone_post"));
    // The post is more important than the items, but while an input area is set only a highlight
    // within it may glint. The old area is cleared in each round, otherwise the first item would
    // remain allowed in the second.
    for (const char* item : {"item_key", "item_crank_index_2"}) {
        Mouse::Instance().ClearInputAreas();
        Mouse::Instance().AddInputArea(FindModel(item)->GetWorldRect());
        RunFrames();
        EXPECT_THAT(Glinting(), ElementsAre(item));
    }
    Mouse::Instance().ClearInputAreas();
    RunSeconds(5);
    EXPECT_THAT(Glinting(), ElementsAre("zone_post"));
}

TEST_F(PlainSceneTest, OtherModesShowSeveralHighlights)
{
    // In this mode all highlights of the best importance glint together. The two items are equal,
    // so both show until the more important wheel is added, which then glints alone.
    Field().SetHighlightMode(ZoneHighlights::Mode::Best);
    RunSeconds(2);
    EXPECT_THAT(Glinting(), ElementsAre("item_key", "item_crank_index_2"));
    Field().AddMiddleHighlight(FindModel("zone_wheel"), true, false, false, 2);
    RunFrames();
    EXPECT_THAT(Glinting(), ElementsAre("zone_wheel"));
    // The first flag makes the glint follow its zone, so it becomes a child of the cart. The
    // nested control's 340, 340 are panel coordinates and not offsets from the cart, and the glint
    // is 50 pixels further in on both axes.
    EXPECT_EQ(Find("zone_wheel_highlight")->GetParent()->GetName(), "bg_cart");
    EXPECT_EQ(Find("zone_wheel_highlight")->GetWorldPosition(), math::vector2(390, 390));

    Field().SetHighlightMode(ZoneHighlights::Mode::All);
    Field().EnableHighlights(false);
    // This removes the wheel's zone together with the cart while its highlight is still listed.
    // The next frames must cope with that and leave the two items glinting.
    FindModel("bg_cart")->Release();
    RunFrames();
    EXPECT_THAT(Glinting(), ElementsAre("item_key", "item_crank_index_2"));
}

// --- Sounds and services ---

TEST_F(PlainSceneTest, AnAmbientSoundIsRepeatedWithinItsTimeLimits)
{
    Field().AddAmbientSound("mill_crow", 1, 1, true, -1);
    // The second call must replace the settings of the first instead of adding another entry. The
    // pause then varies by a fifth around 30 seconds, so it lies between 24 and 36.
    Field().AddAmbientSoundPeriodic("mill_crow", 30, false, -1);
    ASSERT_EQ(Field().GetAmbientSounds().size(), 1u);
    const advAmbientSound& crow = Field().GetAmbientSounds().front();
    for (int time = 0; time < 3; ++time) {
        EXPECT_THAT(crow.timeLeft, testing::AllOf(testing::Ge(24), testing::Le(36)));
        EXPECT_EQ(crow.played, time > 0);
        const float wait = crow.timeLeft;
        // The time left must run down within the pause that was drawn. When it rises above 1
        // again, the sound has been played and a new pause drawn, which the next round checks.
        EXPECT_TRUE(RunUntil([&] { return crow.timeLeft < 1; }, wait));
        EXPECT_TRUE(RunUntil([&] { return crow.timeLeft > 1; }, 1.1f));
    }
}

TEST_F(PlainSceneTest, SoundLoopsEndWithTheirScene)
{
    const advGameManager& manager = advGameManager::Instance();
    Field().AddSound("mill_brook");
    // Stopping must remove the loop at once. It is then added again, so that the change of scene
    // is what ends it.
    Field().StopSound("mill_brook");
    EXPECT_FALSE(manager.FindSound("mill_brook"));
    Field().AddSound("mill_brook");
    EXPECT_TRUE(manager.FindSound("mill_brook"));
    GoTo("Hall");
    EXPECT_FALSE(manager.FindSound("mill_brook"));
}

TEST_F(PlainSceneTest, ASlowDoubleClickOnACloseUpsZoneLeavesTheCloseUpOpen)
{
    for (const bool finger : {false, true}) {
        if (finger)
            UseFinger();
        // The second click lands on the zone beside the close-up. After 0.7 seconds it still
        // belongs to the click that opened the close-up and is ignored; after 1.1 seconds it is a
        // click of its own and closes the close-up.
        for (const auto& [pause, place] : {std::pair(0.7f, "Mill_Chest"), {1.1f, "Mill_Field"}}) {
            SCOPED_TRACE(FormatString("%s, %.1f seconds", finger ? "finger" : "mouse", pause));
            GoTo("Field");
            ClickOn("zone_gomini_Chest");
            RunSeconds(pause);
            ASSERT_EQ(GetPlace(), "Mill_Chest");
            ClickOn({1060, 160});
            RunSeconds(1);
            EXPECT_EQ(GetPlace(), place);
        }
    }
}

TEST_F(PlainSceneTest, ASlowDoubleClickBesideACloseUpOnlyClosesTheCloseUp)
{
    for (const bool finger : {false, true}) {
        if (finger)
            UseFinger();
        ClickZone("zone_gomini_Chest");
        RunSeconds(1);
        ASSERT_EQ(GetPlace(), "Mill_Chest");
        for (int click = 0; click < 2; ++click) {
            // Click beside the close-up, at the zone that has opened it.
            ClickOn({1060, 160});
            // The first click closes the close-up. The second one hits the zone below it 0.7
            // seconds later and must not open the close-up again.
            RunSeconds(0.7f);
        }
        RunSeconds(1);
        EXPECT_EQ(GetPlace(), "Mill_Field") << (finger ? "finger" : "mouse");
    }
}

TEST_F(PlainSceneTest, DarknessOutlastsACloseUpButNotItsScene)
{
    Field().SetLightOff(true, false);
    // Only the last flag changes while the darkness is already on. The screen checked after the
    // close-up must match this second call.
    Field().SetLightOff(true, true);
    ClickZone("zone_gomini_Chest");
    ASSERT_EQ(GetPlace(), "Mill_Chest");
    LeaveCloseUp();
    ASSERT_EQ(GetPlace(), "Mill_Field");
    ASSERT_TRUE(Find("Black_Screen"));
    EXPECT_EQ(FindModel("Black_Screen")->GetDescriptor()->name, "Cursor_bscreen_fonarik");
    GoTo("Yard");
    EXPECT_FALSE(Find("Black_Screen"));
}

TEST_F(PlainSceneTest, ADialogLocksTheSceneAndItsGlintsWhileItRuns)
{
    LoadXml(R"(<Panels><Panel name="Talk" layer="9">
          <PanelControl name="text_talk" mdl_idx="mill_zone"/>
          <PanelControl name="ok_talk" mdl_idx="mill_zone" x="600" y="400" type="Button"><Action name="tut_close"/></PanelControl>
        </Panel></Panels>)");
    LoadXml(R"(<Tutorial name="talk" panel="Talk"><State val="0" plus="CLICK" ok="true"/></Tutorial>)");
    RunSeconds(2);
    // A dialog that doesn't exist must not lock the scene, since no button would be there to
    // unlock it.
    Field().ShowDialog("no such talk");
    EXPECT_FALSE(Field().IsInputLocked());
    EXPECT_EQ(Glinting().size(), 1u);

    Field().ShowDialog("talk");
    RunSeconds(1);
    EXPECT_TRUE(Field().IsInputLocked());
    EXPECT_TRUE(Stage::Instance().IsCursorVisible());
    EXPECT_THAT(Glinting(), ElementsAre());
    ClickOn("ok_talk");
    EXPECT_FALSE(Field().IsInputLocked());
    // The lock ends together with the dialog, but the glint may need some frames to start again.
    EXPECT_TRUE(RunUntil([] { return !Glinting().empty(); }));

    Field().ShowDialog("talk");
    // Cancelling the drags must also lift the lock of a dialog that is still open.
    Field().CancelDrags();
    EXPECT_FALSE(Field().IsInputLocked());

    advAdventure::ShowQuestion("$ID_HINT_WELL");
    EXPECT_EQ(Read("Text"), "Deep and dark.");
}

TEST_F(PlainSceneTest, FlipBooksStartAtRandomFramesAndPointsGetParticles)
{
    advAdventure::RandomizeSpritePhases(Field().GetGamePanel(), "bg_fire_*");
    const auto phase = [](const char* name) { return FindModel(name)->CollectSpriteAnims()[0]->GetTime(); };
    // The sum is 0 only if both flip books start at their first frame, so one that starts later is
    // enough.
    EXPECT_GT(phase("bg_fire_1") + phase("bg_fire_2"), 0);

    Model* post = FindModel("zone_post");
    // An unknown position must not create an emitter. A known one is relative to the zone, so the
    // child stands at 10, 20 and not at 610, 120.
    advAdventure::StartEmitterAtPosition(post, "Nowhere", "flow");
    EXPECT_FALSE(post->GetFirstChild());
    advAdventure::StartEmitterAtPosition(post, "Highlight", "flow");
    EXPECT_EQ(post->GetFirstChild()->GetPosition(), math::vector2(10, 20));
}
