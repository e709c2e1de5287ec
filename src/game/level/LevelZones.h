#pragma once

#include "scene/Model.h"

#include <vector>

class GameLevel;

// The part of a level that is pointed at: finds the zone under the pointer, sets its cursor and tells the
// level of presses, releases and clicks. GameLevel says what each operation means.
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
    // For a click that ended a drag: the zones at the pointer get it after all.
    bool Click(int touch);

    // The zone that a click there would reach now; null for none.
    Model* FindAnswering(math::vector2 point) const;
    // Where to point at the zone: of the places well inside what a click reaches of it, the nearest to its
    // point "Highlight", or else to its middle. It takes a millisecond, so it is no work for each frame.
    math::vector2 FindSpot(Model& zone) const;

private:
    // The zones that answer a click now, in the order of the list. FindSpot collects them once for all its
    // points, since each has conditions to work out.
    struct Answering {
        struct Zone {
            Model* zone;
            // Those that take the hover are asked first.
            bool hovers;
        };
        Model* wayBack;
        std::vector<Zone> zones;
    };
    struct Press {
        ref<Model> zone;
        int touch;
    };

    // The zone of the way back, if that is open at this point: it is asked after all others. Null for none.
    Model* FindLast(math::vector2 point) const;
    // FindSpot also wants the place of a zone that doesn't answer yet, since it waits for an item or for its
    // time: that one counts as if it did. Null for none.
    Answering CollectAnswering(const Model* wanted) const;
    Model* FindAnswering(math::vector2 point, const Answering& answering) const;

    // False when no zone takes the hover.
    bool FindHover();
    void Dispatch(int touch);
    // Gives the press, release or click to the zones at the pointer, the nearest first, until one takes it or
    // the level closes. False when neither happens.
    template <class Give>
    bool OfferInTurn(Give give);
    std::vector<Press>::iterator FindPress(const ref<Model>& zone);
    // True when the zone took the touch.
    bool Offer(const ref<Model>& zone, int touch);

    GameLevel& m_level;
    std::vector<ref<Model>> m_zones;
    ref<TransformNode> m_menuRoot;
    std::vector<ref<Model>> m_menuZones;
    ref<Model> m_hovered;
    // The cursor must go back even when the zone dies under it.
    bool m_hoveredHasCursor = false;
    // A release counts only on a zone on which the same touch went down.
    std::vector<Press> m_presses;
};
