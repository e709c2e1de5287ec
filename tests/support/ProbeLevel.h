#pragma once

#include "core/Singleton.h"
#include "game/GameLevel.h"

#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

// A level that records its events, such as "click zone_lamp". Nodes named "zone_*" in its panel are zones,
// "item_*" can be dragged, and "drop_*" are targets of a drag. A test can decide what the event functions
// return.
class ProbeLevel : public GameLevel
{
public:
    // Maps events, such as "click zone_lamp", to functions of the test. When the event occurs, the level
    // calls the test's function, and returns its result to the engine. The test's function may destroy the
    // level.
    std::map<std::string, std::function<bool()>> on;
    bool skippable = false;
    bool zoomable = false;
    bool quick = true;

    // Returns the events since the last call, from all levels of this class, including destroyed ones.
    static std::vector<std::string> TakeEvents() { return std::exchange(s_events, {}); }

    ~ProbeLevel() override { s_events.push_back("deleted " + GetLevelName()); }

    void SetGamePanel(PaneObject* panel) override
    {
        GameLevel::SetGamePanel(panel);
        if (!panel)
            return;
        for (Model* zone : panel->FindChildren<Model>("zone_*"))
            AddZone(zone);
        for (Model* item : panel->FindChildren<Model>("item_*"))
            AddDragableItem(item);
        for (Model* zone : panel->FindChildren<Model>("drop_*"))
            AddDropZone(zone);
    }

    bool CanSkip() const override { return skippable; }
    bool IsZoomEnabled() const override { return zoomable; }

    ref_object& GetPressTaker(Model& zone) override
    {
        if (quick)
            return *this;
        return zone;
    }
    bool PrefersNearest() const override { return quick; }
    bool OnZoneHover(Model* zone, bool entered) override
    {
        return IsDragable(zone) || Hear(entered ? "enter" : "leave", zone, true);
    }
    bool OnZonePress(Model* zone, int) override { return Hear("press", zone); }
    bool OnZoneRelease(Model* zone, int) override { return Hear("release", zone); }
    bool OnZoneClick(Model* zone, int) override { return Hear("click", zone); }

    bool CanDrag(TransformNode* node, DragRecord& drag) override
    {
        return Hear("can drag", node, true) && GameLevel::CanDrag(node, drag);
    }
    void OnDragLift(TransformNode* node) override
    {
        GameLevel::OnDragLift(node);
        Hear("lift", node);
    }
    void OnDragOverZone(TransformNode*, Model* zone, bool inside) override
    {
        Hear(inside ? "over" : "off", zone);
    }
    bool OnDrop(TransformNode*, Model* target) override
    {
        return target ? Hear("drop on", target) : Hear("drop outside");
    }
    void OnDragEnd(DragRecord& drag, bool dropped) override
    {
        Hear(dropped ? "let go" : "put down", drag.item.Get());
    }
    void OnAllDragsEnded() override { Hear("no drags"); }

    void OnTimer(const std::string& name) override { Hear("timer " + name); }
    void OnWin() override { Hear("win"); }
    bool OnAnimationComplete(const std::string& name) override { return Hear("finished " + name, true); }
    void LoadState() override
    {
        GameLevel::LoadState();
        Hear("back in " + GetLevelName());
    }

private:
    void OnClose() override
    {
        Hear("close " + GetLevelName());
        GameLevel::OnClose();
    }

    bool Hear(const char* what, const TransformNode* node, bool answer = false)
    {
        return Hear(what + (" " + node->GetName()), answer);
    }
    bool Hear(const std::string& event, bool answer = false)
    {
        s_events.push_back(event);
        const auto found = on.find(event);
        return found != on.end() ? std::function(found->second)() : answer;
    }

    inline static std::vector<std::string> s_events;
    inline static const ResetAfterServices s_reset{[] { s_events.clear(); }};
};
