#pragma once

#include "scene/Model.h"

#include <vector>

class GameLevel;

// The part of a level that handles its click zones: finds the zone under the pointer, sets the cursor, and
// reports presses, releases and clicks to the level. GameLevel.h explains the functions.
class LevelZones
{
public:
    explicit LevelZones(GameLevel& level) : m_level(level) {}

    void Add(TransformNode* node);
    bool Remove(const TransformNode* node);
    const std::vector<ref<Model>>& Get() const { return m_zones; }

    void SetMenuRoot(TransformNode* node);
    TransformNode* GetMenuRoot() const { return m_menuRoot.Get(); }
    void AddMenuZone(TransformNode* node);
    void RemoveMenuZone(const TransformNode* node);
    void ClearMenuZones() { m_menuZones.clear(); }
    bool IsInMenu(math::vector2 point) const;
    bool IsTouchOverMenu(int touch) const;

    void Update();
    bool SetHover(Model* zone, bool entered);
    bool ClearHover();
    Model* GetHovered() const { return m_hovered.Get(); }
    bool Click(int touch);

    // Returns the zone under this point that a click would reach now, or null.
    Model* FindAnswering(math::vector2 point) const;
    // Returns the best point for marking or clicking the zone. The point lies well inside the part of the
    // zone that clicks reach. It is as close as possible to the zone's point "Highlight" or, if there is
    // none, to the zone's centre. If clicks don't reach the zone, returns "Highlight" or the centre itself.
    // Don't call this every frame: it takes about a millisecond.
    math::vector2 FindClickPoint(Model& zone) const;

private:
    // The zones that react to a click now, in the order of m_zones. FindClickPoint collects them once for all
    // the points that it tests, because checking a zone's conditions takes time.
    struct Answering {
        struct Zone {
            Model* zone;
            // True if the pointer can hover over the zone. Such zones get mouse clicks first.
            bool hovers;
        };
        Model* exitBack;
        std::vector<Zone> zones;
    };
    struct Press {
        ref<Model> zone;
        int touch;
    };

    // Returns the zone of the exit that leads back, if a click at this point can reach it; otherwise null.
    // All other zones under the pointer get the click first.
    Model* FindExitBackAt(math::vector2 point) const;
    // Collects the zones that react to a click now. Also includes `wanted`, even if it doesn't react yet:
    // FindClickPoint may need a point on a zone that still waits for an item or an earlier step. `wanted` can
    // be null.
    Answering CollectAnswering(const Model* wanted) const;
    Model* FindAnswering(math::vector2 point, const Answering& answering) const;

    // Finds the zone under the pointer, and makes it the hovered zone. False if there is none.
    bool FindHover();
    void Dispatch(int touch);
    // Offers the press, release or click to each zone at the pointer in turn, until a zone takes it or the
    // level closes. False if neither happens.
    template <class Function>
    bool OfferInTurn(Function offer);
    std::vector<Press>::iterator FindPress(const ref<Model>& zone);
    // Calls OnZonePress or OnZoneRelease for the zone. If this returns false, and the press or release also
    // counts as a click, calls OnZoneClick. Returns true if the zone has taken the touch.
    bool Offer(const ref<Model>& zone, int touch);

    GameLevel& m_level;
    std::vector<ref<Model>> m_zones;
    ref<TransformNode> m_menuRoot;
    std::vector<ref<Model>> m_menuZones;
    ref<Model> m_hovered;
    // True if the hovered zone has its own cursor. Stored here so that the cursor can be reset even if the
    // zone is destroyed while the pointer is on it.
    bool m_hoveredHasCursor = false;
    // For each touch, the zones to which its last press was offered. Its release is only offered to these
    // zones.
    std::vector<Press> m_presses;
};
