/*
 * Sets up a small chapter named Tower in which tests define actions as XML and run them. AddAction
 * builds the XML of one action from its attributes and script blocks, Enter travels to a place,
 * and the remaining helpers give the parameters for a direct call or read the state in the profile
 * and the scene. Places are named without the chapter, which the helpers add.
 */
#pragma once

#include "adventure/inventory/advInventory.h"
#include "adventure/scene/advAdventure2.h"
#include "adventure/travel/advGameManager.h"
#include "support/AdventureTest.h"
#include "support/Scripts.h"

// The script blocks of an action, in the shorthand of support/Scripts.h.
struct Blocks {
    std::string condition = {};
    std::string visual = {};
    std::string logic = {};
};

// Loads a chapter with the places "Top" and "Foot" and the close-up "Box", which have no actions. Each test
// adds the actions that it needs.
class ActionTest : public AdventureTest
{
protected:
    void SetUp() override
    {
        // GoogleTest calls only this SetUp, so the base class must be set up from here, before the
        // panels are loaded.
        AdventureTest::SetUp();
        LoadXml(R"(<Root>
          <Splines aniname="swing">
            <Spline type="rotation" time="1"><Point t="0" x="0"/><Point t="1" x="1"/></Spline>
          </Splines>
          <Panels>
            <Panel name="Tower_Top">
              <PanelControl name="bg_bell" mdl_idx="mill_light" x="200" y="100"/>
              <PanelControl name="zone_bell" mdl_idx="mill_zone" x="200" y="100"/>
              <PanelControl name="zone_door" mdl_idx="mill_zone" x="600" y="100"/>
              <PanelControl name="item_gear" mdl_idx="gear" x="200" y="400"/>
              <PanelControl name="lockeditem_candle" mdl_idx="candle" x="400" y="400"/>
            </Panel>
            <Panel name="Main_Tower_Top"><PanelControl name="crow" mdl_idx="mill_red"/></Panel>
            <Panel name="Tower_Foot"><PanelControl name="zone_gate" mdl_idx="mill_zone"/></Panel>
            <Panel name="Main_Tower_Foot"/>
            <Panel name="Tower_Box"><PanelControl name="bg_background" mdl_idx="mill_close_up" x="340" y="120"/></Panel>
            <Panel name="Main_Tower_Box"/>
            <Panel name="flash"><Transitions><FadeIn name="fadein" duration="1000"/></Transitions></Panel>
            <Panel name="glow"><Transitions><FadeIn name="fadein" duration="2000"/></Transitions></Panel>
            <Panel name="still"/>
          </Panels></Root>)");
    }

    void AddAction(const std::string& place, const std::string& name, const std::string& attributes,
                   const Blocks& blocks = {})
    {
        // The attributes go into the tag as they are, so they need their own quotes. For example,
        // the place Top, the name Ring and the attribute ZoneName='zone_bell' give
        // PanelName='Tower_Top' name='Ring' ZoneName='zone_bell'. A single quote in the place or
        // the name would end its attribute early.
        ReadTestDocument("<AdventureAction PanelName='Tower_" + place + "' name='" + name + "' " +
                         attributes + ">" + ScriptXml("condition", blocks.condition) +
                         ScriptXml("visual", blocks.visual) + ScriptXml("logic", blocks.logic) +
                         "</AdventureAction>");
    }

    void Enter(const std::string& place) { GoTo(place, "Tower"); }
    // Takes the scene at the time of the call, so call it after Enter.
    static advActionParams Plain() { return advActionParams(Scene()); }
    static bool IsMarked(const std::string& place, const std::string& action)
    {
        // Read from the profile, so it also works for a place that isn't the current scene.
        return Profile::Instance().GetLocalInt(action + "_executed", "Tower_" + place) > 0;
    }
    // The profile and the scene each have a lock, and one of them is enough.
    static bool IsLocked() { return Profile::Instance().IsLocked() || Scene()->IsInputLocked(); }
};
