/*
 * Builds the scene on which tests drive the level stack: one level with its bar, and a second
 * level on top when a test asks for it. SetUp loads the data first, because the level and its bar
 * come from it. Tests then act on the scene and compare what the levels have recorded. The
 * reference `desk` empties when its level closes.
 */
#pragma once

#include "core/App.h"
#include "core/RunSettings.h"
#include "input/Mouse.h"
#include "scene/Stage.h"
#include "support/LevelTest.h"
#include "support/ProbeLevel.h"
#include "ui/PanelManager.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

// Opens the level of tests/data/data/levels/desk.xml, with its bar.
class DeskTest : public LevelTest
{
protected:
    void SetUp() override
    {
        LevelTest::SetUp();
        LoadData("data/levels/desk.xml");
        desk = OpenLevel<ProbeLevel>("desk", "Study");
        desk->SetScope("Study_desk");
        desk->SetMenuZoneRoot(PanelManager::Instance().AddPanel("DeskBar"));
        desk->ResetCursor();
    }

    ProbeLevel* OpenCloseUp()
    {
        // Suspend and lock the lower level before the new one opens; when the new one closes, both
        // must be undone.
        desk->OnSuspend();
        desk->SetInputLocked(true);
        auto* drawer = OpenLevel<ProbeLevel>("drawer", "Study", true);
        drawer->SetScope("Study_drawer");
        return drawer;
    }
    // Closes all panels and thus their levels, as travelling does.
    static bool Travel()
    {
        PanelManager::Instance().CloseAllPanels(true);
        return false;
    }

    // Taking the events empties the record, so a test can also call this to discard what happened
    // before a step.
    static std::vector<std::string> Events() { return ProbeLevel::TakeEvents(); }
    static bool IsCursorShown() { return Stage::Instance().IsCursorVisible(); }
    static math::vector2 PlaceOf(const char* name) { return Find(name)->GetPositionIn(nullptr); }
    static bool Yes() { return true; }
    static bool No() { return false; }

    ref<ProbeLevel> desk;
};

MATCHER_P2(IsAt, x, y, "")
{
    *result_listener << "is at " << arg.x << ", " << arg.y;
    return (arg - math::vector2(x, y)).Length() < 0.01f;
}
