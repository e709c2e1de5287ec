#pragma once

#include "minigames/tracks/HanoiSlot.h"

// A figure on the tracks: it rests on a slot, follows the hand, glides on to a slot, or travels a route.
class HanoiPiece
{
public:
    // Gliding is damped step by step, so all steps have this length, whatever a frame's is.
    static constexpr float STEP = 1.0f / 60;

    HanoiPiece(Model* node, HanoiSlot* target) : m_node(node), m_target(target) {}

    Model* GetNode() const { return m_node; }
    // Null where the data names none. The slot is the one that it rests on, or has left last.
    HanoiSlot* GetTarget() const { return m_target; }
    HanoiSlot* GetSlot() const { return m_slot; }
    bool IsOnTarget() const { return m_target && m_slot == m_target; }
    bool IsAtRest() const { return m_state == State::Resting; }
    // In the frame of the game panel; only for one that has a slot.
    math::vector2 GetPlace() const;

    // Ends whatever it does. Null: it takes no part.
    void Dock(HanoiSlot* slot);
    // Ends its glide or travel, where that leads. In the hand it stays there.
    void Arrive();

    // --- By hand ---

    // A piece on its way can be taken too, where it is then.
    void Take();
    // Makes for the point of the tracks within its reach that is nearest to this one.
    void Follow(math::vector2 point);
    void LetGo();

    // --- By itself ---

    // False when no way leads there over free slots.
    bool TravelTo(HanoiSlot* slot);

    // Moves it by one step of time.
    void Step();

private:
    enum class State { Resting, Held, Gliding, Travelling };

    // True on arrival.
    bool Glide();
    void Redirect();
    bool Travel(HanoiSlot* from, HanoiSlot* to);
    void StartNextRouteLeg(HanoiSlot* from);
    void RouteStep();

    Model* m_node;
    HanoiSlot* m_target;
    HanoiSlot* m_slot = nullptr;
    State m_state = State::Resting;

    // Where it is; the speed is in lengths of a path a second. No path: on its slot.
    HanoiPath* m_path = nullptr;
    float m_progress = 0;
    float m_speed = 0;
    // Where it wants to be: on its path, or on one that joins it.
    HanoiPath* m_nextPath = nullptr;
    float m_goal = 0;
    std::vector<HanoiPath*> m_route;
};
