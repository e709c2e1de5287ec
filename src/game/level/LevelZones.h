#pragma once

#include "scene/Model.h"

#include <vector>

class GameLevel;

// The part of a level that handles its click zones: finds the zone under the pointer, sets the cursor, and
// reports presses, releases and clicks to the level. GameLevel describes the functions.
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
    // Offers a click to the zones at the pointer. Needed for a click that has ended a drag, because zones
    // don't get such clicks otherwise.
    bool Click(int touch);

    // Returns the zone that a click at this point would reach now, or null.
    Model* FindAnswering(math::vector2 point) const;
    // Returns the best point for marking or clicking the zone. It lies well inside the part that clicks
    // reach, as close as possible to the zone's point "Highlight", or else to its centre. Takes about a
    // millisecond, so don't call this every frame.
    math::vector2 FindClickPoint(Model& zone) const;

private:
    // The zones that answer a click now, in the order of m_zones. FindClickPoint collects them once for all
    // the points that it tests, because checking a zone's conditions takes time.
    struct Answering {
        struct Zone {
            Model* zone;
            // Zones that take the hover get clicks first.
            bool hovers;
        };
        Model* exitBack;
        std::vector<Zone> zones;
    };
    struct Press {
        ref<Model> zone;
        int touch;
    };

    // Returns the zone of the exit that leads back, if a click at this point can take it; otherwise null.
    // This zone gets clicks after all others.
    Model* FindExitBackAt(math::vector2 point) const;
    // Also includes `wanted`, even if that zone doesn't answer clicks yet. FindClickPoint needs this for a
    // zone that still waits for an item or an earlier step. Null for none.
    Answering CollectAnswering(const Model* wanted) const;
    Model* FindAnswering(math::vector2 point, const Answering& answering) const;

    // False if no zone takes the hover.
    bool FindHover();
    void Dispatch(int touch);
    // Offers the press, release or click to the zones at the pointer, the nearest first, until a zone takes
    // it or the level closes. False if neither happens.
    template <class Function>
    bool OfferInTurn(Function offer);
    std::vector<Press>::iterator FindPress(const ref<Model>& zone);
    // True if the zone has taken the touch.
    bool Offer(const ref<Model>& zone, int touch);

    GameLevel& m_level;
    std::vector<ref<Model>> m_zones;
    ref<TransformNode> m_menuRoot;
    std::vector<ref<Model>> m_menuZones;
    ref<Model> m_hovered;
    // Stored here so that the cursor can be reset even if the zone was destroyed while the pointer was on it.
    bool m_hoveredHasCursor = false;
    // A release only counts for the zone on which the same touch went down.
    std::vector<Press> m_presses;
};
