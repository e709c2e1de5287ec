/*
 * Drives a pointer over the zones of a desk and checks which of them hear about it, and in which
 * order. A test points, presses or carries with the helpers of the fixture, and Events() then
 * hands over what has happened since it was last called, so a bare call throws old events away.
 * The handlers in `desk->on` give a zone's answer: a Yes to a click ends its way through the
 * zones, and without one the press goes on to the zone behind. The later tests put a panel, the
 * bar, a lock or input areas in the way.
 */
#include "game/DeskTest.h"

using LevelZonesTest = DeskTest;

TEST_F(LevelZonesTest, TheFirstVisibleZoneUnderThePointerGivesTheCursor)
{
    // The lamp, with cursor 3, and the shade behind it, with cursor 5, overlap here. The pointer
    // then stays still while the lamp is hidden, so the frames alone must find the new zone.
    PointAt({190, 150});
    EXPECT_EQ(Manager().GetCursor(), 3);
    Find("zone_lamp")->SetVisible(false);
    RunFrames(3);
    EXPECT_EQ(Manager().GetCursor(), 5);
    PointAt({700, 50});
    EXPECT_EQ(Manager().GetCursor(), 0);
    EXPECT_THAT(Events(),
                ElementsAre("enter zone_lamp", "leave zone_lamp", "enter zone_shade", "leave zone_shade"));

    // Leaving the shade has just set the cursor back to 0. The book has no cursor of its own, so
    // neither entering nor leaving it may do that to this 7.
    Manager().SetCursor(7);
    PointAt("zone_book");
    PointAt({700, 50});
    EXPECT_EQ(Manager().GetCursor(), 7) << "a zone without a cursor must not change the current one";
}

TEST_F(LevelZonesTest, IfAZoneRefusesThePointerTheZoneBehindItSetsTheCursor)
{
    desk->on["enter zone_lamp"] = No;
    MovePointer(175, 150);
    for (int frame = 0; frame < 3; ++frame) {
        RunFrames();
        EXPECT_EQ(Manager().GetCursor(), 5);
        EXPECT_EQ(desk->GetHoverZone(), Find("zone_shade"));
    }
}

TEST_F(LevelZonesTest, AMouseClicksWithItsPressAndTheHoveredZoneComesFirst)
{
    // This point is closer to the middle of the shade than to that of the lamp, but the lamp is the hovered
    // zone.
    ClickOn({195, 150});
    EXPECT_THAT(Events(),
                ElementsAre("enter zone_lamp", "press zone_lamp", "click zone_lamp", "press zone_shade",
                            "click zone_shade", "release zone_lamp", "release zone_shade"));
    // After a Yes from the lamp, the shade hears nothing, and no release follows. There is no
    // enter event, because the pointer has been on the lamp since the first click.
    desk->on["click zone_lamp"] = Yes;
    ClickOn({195, 150});
    EXPECT_THAT(Events(), ElementsAre("press zone_lamp", "click zone_lamp"));
}

TEST_F(LevelZonesTest, BothPressesOfADoubleClickReachZonesAndItems)
{
    desk->on["click zone_book"] = Yes;
    ClickOn("zone_book");
    PressAgain();
    Release();
    EXPECT_THAT(Events(), Contains("click zone_book").Times(2));

    // No ordinary press comes before the repeated one here, so that press alone has to lift the
    // key.
    PointAt({190, 400});
    PressAgain();
    CarryTo("drop_lock");
    Release();
    EXPECT_THAT(Events(), Contains("lift item_key"));
    EXPECT_FALSE(desk->GetRunningDrag());
}

TEST_F(LevelZonesTest, ADoubleClickReachesTheZoneBehindARemovedOneOnlyInAQuickLevel)
{
    for (const int touchScreen : {0, 1}) {
        for (const bool quick : {false, true}) {
            SCOPED_TRACE(testing::Message() << (touchScreen ? "finger, " : "mouse, ")
                                            << (quick ? "quick level" : "other level"));
            GetRunSettings().touchScreen = touchScreen;
            desk->quick = quick;
            // Keeps hold of the lamp while it is out of the level, so that the end of the round
            // can put it back.
            const ref<Model> lamp(Find("zone_lamp")->AsModel());
            desk->on["click zone_lamp"] = [&] { return desk->RemoveZone(lamp.Get()); };
            ClickOn({195, 150});
            Events();
            PressAgain();
            Release();
            // `quick` is compared as a number: one click on the shade in a quick level, none in
            // another. The count follows the release, because a finger clicks with its release.
            EXPECT_EQ(std::ranges::count(Events(), "click zone_shade"), quick);
            desk->AddZone(lamp.Get());
        }
    }
}

// If the first press of a double click opens or closes a level, the second press isn't meant for the level
// that has just appeared.
TEST_F(LevelZonesTest, TheSecondPressOfADoubleClickDoesNothingInALevelThatHasJustAppeared)
{
    LoadXml(R"(<Panels><Panel name="Note"><PanelControl type="Button" name="button_close" mdl_idx="desk_lock"
        x="400" y="100"><Action name="close"/></PanelControl></Panel></Panels>)");
    const auto hearAgain = [this] {
        Events();
        PressAgain();
        Release();
        return Events();
    };
    const auto hearsNothing = testing::Each(testing::StartsWith("enter"));
    for (const int touchScreen : {0, 1}) {
        SCOPED_TRACE(touchScreen ? "finger" : "mouse");
        GetRunSettings().touchScreen = touchScreen;
        desk->on["click zone_book"] = Yes;
        for (const bool holdsItem : {true, false}) {
            SCOPED_TRACE(holdsItem ? "with an item in hand" : "without an item");
            ClickOn("zone_book");
            ProbeLevel* drawer = OpenCloseUp();
            drawer->on["click zone_letter"] = Yes;
            // The letter goes to where the book was clicked, so the second press would click it if
            // it got through.
            Find("zone_letter")->SetPosition({400, 100});
            if (holdsItem)
                drawer->StartDrag(Find("bar_match"), 0, false, touchScreen != 0);
            EXPECT_THAT(hearAgain(), hearsNothing);
            drawer->CancelAllDrags(true, true);
            RunFrames();
            // The block must end with that one press: a new click on the letter is heard, and so
            // is its repetition.
            ClickOn("zone_letter");
            EXPECT_THAT(hearAgain(), Contains("click zone_letter"));

            ClickOn("zone_letter");
            CloseLevel();
            EXPECT_THAT(hearAgain(), hearsNothing);
        }
        PanelManager::Instance().AddPanel("Note");
        RunSeconds(0.2f);
        ClickOn({450, 150});
        EXPECT_THAT(hearAgain(), hearsNothing);
        ClickOn("zone_book");
        EXPECT_THAT(Events(), Contains("click zone_book"));
    }
}

TEST_F(LevelZonesTest, AFingerClicksWithItsReleaseOnTheZoneThatItPressed)
{
    GetRunSettings().touchScreen = 1;
    ClickOn("zone_book");
    EXPECT_THAT(Events(), ElementsAre("press zone_book", "release zone_book", "click zone_book"));

    // The earlier press on the book must not count for a new touch.
    Grab({110, 150});
    // The finger goes down on the lamp and is lifted over the book. Neither gets a click, as that
    // needs the press and the release on the same zone.
    MovePointer(450, 150);
    Release();
    EXPECT_THAT(Events(), ElementsAre("press zone_lamp"));
}

TEST_F(LevelZonesTest, ATapReachesTheSameZoneAsAClickOrTheNearestZoneInAPuzzle)
{
    GetRunSettings().touchScreen = 1;
    desk->on["click zone_lamp"] = desk->on["click zone_shade"] = Yes;
    for (const bool puzzle : {false, true}) {
        desk->quick = puzzle;
        // FindAnsweringZone() has to name the zone that the tap below really clicks: in a puzzle
        // the shade, whose middle is nearer, and otherwise the lamp.
        EXPECT_EQ(desk->FindAnsweringZone({195, 150}), Find(puzzle ? "zone_shade" : "zone_lamp"));
        ClickOn({195, 150});
        EXPECT_THAT(Events(), Contains(puzzle ? "click zone_shade" : "click zone_lamp"));
    }
}

TEST_F(LevelZonesTest, ATapBesideAButtonPressesItUnlessAZoneIsThere)
{
    GetRunSettings().touchScreen = 1;
    desk->on["click zone_book"] = Yes;
    // The bell stands right beside the book, which ends at x = 500.
    LoadXml(R"(<Panels><Panel name="Bell"><PanelControl type="Button" name="bell" mdl_idx="desk_lock"
        x="510" y="100"><Action name="close"/></PanelControl></Panel></Panels>)");
    const auto rings = [this](float pressed, float released, bool isInBar) {
        const ref<PaneObject> bell(PanelManager::Instance().AddPanel("Bell"));
        desk->SetMenuZoneRoot(isInBar ? bell.Get() : nullptr);
        RunSeconds(0.2f);
        Events();
        Grab({pressed, 150});
        PointAt({released, 150});
        Release();
        const bool closed = !bell || bell->IsClosing();
        // The book is clicked exactly when the button wasn't pressed, unless input areas keep the
        // click from the book as well.
        EXPECT_EQ(std::ranges::count(Events(), "click zone_book"),
                  !closed && !Mouse::Instance().HasInputAreas());
        return closed;
    };
    // At 495 the finger is on the book, so the button, which starts at 510, gets nothing. At 505
    // it is in the gap between them, and the button takes the tap.
    EXPECT_FALSE(rings(495, 495, true));
    EXPECT_TRUE(rings(505, 505, true));
    EXPECT_TRUE(rings(515, 495, true))
        << "a finger that slips off the button as it is lifted must still press it";
    EXPECT_TRUE(rings(495, 495, false))
        << "the button's panel covers the book, so the tap must press the button";
    Mouse::Instance().AddInputArea({510, 100, 610, 200});
    EXPECT_FALSE(rings(495, 495, true))
        << "the tap is meant for the book, even if a tutorial blocks the book";
}

TEST_F(LevelZonesTest, ZonesUnderTheBarGetNoClicks)
{
    // The rug reaches under the bar, which covers the point at y = 680 but not the one at 620.
    // Removing the menu zone frees the first point, so it is this zone that stops the click.
    ClickOn({650, 680});
    EXPECT_THAT(Events(), IsEmpty());
    ClickOn({650, 620});
    EXPECT_THAT(Events(), Contains("click zone_rug"));

    desk->RemoveMenuZone(Find("MenuZone_all"));
    ClickOn({650, 680});
    EXPECT_THAT(Events(), Contains("click zone_rug"));
}

TEST_F(LevelZonesTest, ZonesBelowAModalPanelGetNoClicks)
{
    LoadXml(R"(<Panels><Panel name="Book" modal="true"/></Panels>)");
    PaneObject* book = PanelManager::Instance().AddPanel("Book");
    ClickOn("zone_book");
    EXPECT_THAT(Events(), testing::IsEmpty());

    book->Close();
    ClickOn("zone_book");
    EXPECT_THAT(Events(), testing::Contains("click zone_book"));
}

TEST_F(LevelZonesTest, ALockStopsClicksButNotTheHover)
{
    desk->SetInputLocked(true);
    ClickOn("zone_book");
    EXPECT_THAT(Events(), ElementsAre("enter zone_book"));
    EXPECT_FALSE(IsCursorShown());
}

TEST_F(LevelZonesTest, APressOutsideTheInputAreasClicksNoZone)
{
    Find("zone_book")->SetPosition({0, 0});
    Mouse::Instance().AddInputArea({500, 500, 600, 600});
    ClickOn({900, 50});
    EXPECT_FALSE(desk->ClickZones(0)) << "a dropped item must not click a zone there either";
    EXPECT_THAT(Events(), IsEmpty());
}

TEST_F(LevelZonesTest, AZoneMayBeDestroyedUnderThePointer)
{
    desk->on["press zone_lamp"] = [] {
        // The lamp goes away in the middle of its own press. The level must carry on without
        // sending it a click, a release or a leave event.
        Find("zone_lamp")->Release();
        return false;
    };
    ClickOn({110, 150});
    RunFrames(5);
    EXPECT_THAT(Events(), ElementsAre("enter zone_lamp", "press zone_lamp"));
    EXPECT_EQ(Manager().GetCursor(), 0);
    // Five frames have passed, so a ref that was looked up again in each of them would be logged
    // more than once.
    EXPECT_EQ(std::ranges::count(GetLog(), "Null ptr from ref"), 1);
}

TEST_F(LevelZonesTest, AClickWhereAHintPointsReachesTheHintedZone)
{
    for (const int touchScreen : {0, 1}) {
        GetRunSettings().touchScreen = touchScreen;
        for (const ref<Model>& zone : std::vector(desk->GetZones())) {
            if (GameLevel::IsDragable(zone.Get()))
                continue;
            // No zone lies at this point. The hovered zone comes first in a click, so the zone of
            // the last round must be left before the next one is tried.
            PointAt({700, 50});
            Events();
            ClickOn(desk->FindClickPoint(*zone.Get()));
            const std::vector<std::string> events = Events();
            const auto press = std::ranges::find_if(
                events, [](const std::string& event) { return event.starts_with("press"); });
            ASSERT_NE(press, events.end()) << zone->GetName();
            EXPECT_EQ(*press, "press " + zone->GetName());
        }
    }
}
