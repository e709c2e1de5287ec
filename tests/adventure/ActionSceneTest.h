/*
 * Lets tests build a scene from actions of their own and watch what runs in it. EnterBarn stores
 * the test's function, registers the scene class, loads its panel and travels there, and the scene
 * then calls the function to make its actions. The scene notes what happens in a list of events,
 * which tests compare in order. The other helpers read the current scene, so a place must have
 * been entered before.
 */
#pragma once

#include "adventure/actions/advAction.h"
#include "adventure/inventory/advInventory.h"
#include "game/GameCreator.h"
#include "support/AdventureTest.h"

#include <algorithm>

// A scene whose actions are added by `create`, a function that each test sets. All actions are available,
// except for exits that are closed.
class Barn : public MillScene
{
public:
    // Static, because the game makes the scene and a test has no object to hand the function to.
    // It must be set before the travel, since calling an empty function throws.
    inline static std::function<void(Barn&)> create;

    // The action runs only once. After that, a click on its zone goes to the next action there.
    advAction* Add(const std::string& name, const std::string& zone, bool important = true)
    {
        return AddZoneAction(std::make_unique<advAction>(name, zone, true, important));
    }
    // Actions from XML are missing unless the test's function calls MillScene::CreateActions
    // itself.
    void CreateActions() override { create(*this); }
    bool IsActionAvailable(const std::string& name) override
    {
        return !name.starts_with("go") || MillScene::IsActionAvailable(name);
    }
    bool ExecuteAction(const std::string& name, const advActionParams& params) override
    {
        // Noted before the action runs, so that events caused by it come after its name.
        events.push_back(name);
        return MillScene::ExecuteAction(name, params);
    }
    void OnActEnd(advActionBase*) override { events.push_back("act ends"); }
    void OnAutoPlayRepeat(advActionBase* action) override { events.push_back("again " + action->GetName()); }
    void OnAutoPlayDeadlock() override { deadlocked = true; }

    std::vector<std::string> events;
    bool deadlocked = false;
};

// The level can be skipped as soon as the profile's global number has_parts is above 0.
class Lock : public GameLevel
{
    bool CanSkip() const override { return Profile::Instance().GetGlobalInt("has_parts") > 0; }
};

class ActionSceneTest : public AdventureTest
{
protected:
    Barn& EnterBarn(std::function<void(Barn&)> create)
    {
        Barn::create = std::move(create);
        RegisterLevel<Barn>("Barn", "Mill");
        // The items of a stub belong to its stages in order: at stage 2, Pit_HO gives the gear.
        LoadXml(R"(<Panels><Panel name="Mill_Barn">
                     <PanelControl name="zone_hay" mdl_idx="mill_zone" x="100" y="100"/>
                     <PanelControl name="zone_cart" mdl_idx="mill_zone" x="300" y="100"/>
                     <PanelControl name="zone_goto_Yard" mdl_idx="mill_zone" x="500" y="100"/>
                     <PanelControl name="zone_gomg_Lock" mdl_idx="mill_zone" x="700" y="100"/>
                     <PanelControl name="zone_goto_Pit_HO" mdl_idx="mill_zone" x="900" y="100">
                       <Attribute name="stub" type="INT" val="1"/><Attribute name="items" val="ladder;gear"/>
                     </PanelControl>
                     <PanelControl name="zone_gomini_Bin_HO" mdl_idx="mill_zone" x="900" y="400">
                       <Attribute name="stub" type="INT" val="1"/><Attribute name="items" val="key"/>
                     </PanelControl>
                     <PanelControl name="drag_fork" mdl_idx="mill_red" x="100" y="400"/>
                   </Panel></Panels>)");
        GoTo("Barn");
        return static_cast<Barn&>(*Scene());
    }
    void Give(const std::string& item)
    {
        advInventory::Instance().AddItem(item, false);
        WaitUntilFree();
    }
    static std::string Held()
    {
        const TransformNode* item = Scene()->GetDraggedNode();
        return item ? item->GetName() : "";
    }
    // The action must exist in the current scene, because FindAction returns null for a name that
    // the scene lacks.
    static bool HasRun(const char* action) { return Scene()->FindAction(action)->IsExecuted(); }
    // Returns the highlighted zones with their priorities, the most important first.
    static std::vector<std::pair<std::string, int>> Highlights()
    {
        std::vector<std::pair<std::string, int>> all;
        for (const advZoneHighlight& highlight : Scene()->GetHighlights())
            all.emplace_back(highlight.node->GetName(), highlight.priority);
        return all;
    }
    std::vector<std::string> Hint()
    {
        std::vector<std::string> names;
        for (const ref<Model>& node : AskForHint())
            names.push_back(node->GetName());
        return names;
    }
    long CountLines(const std::string& part) const
    {
        // Counts lines, so a line that has the part twice counts once.
        return std::ranges::count_if(GetLog(),
                                     [&](const std::string& line) { return line.find(part) != line.npos; });
    }
};
