#pragma once

#include "minigames/tracks/HanoiSlot.h"

// A piece of the puzzle mgHanoiAdvanced. It rests on a slot, follows the pointer, glides to a slot, or
// travels along a route.
class HanoiPiece
{
public:
    // Seconds. All steps have the same length, whatever the frame rate, because the speed of a gliding piece
    // is reduced in each step.
    static constexpr float STEP = 1.0f / 60;

    HanoiPiece(Model* node, HanoiSlot* target) : m_node(node), m_target(target) {}

    Model* GetNode() const { return m_node; }
    // GetTarget returns null if the data names no target. GetSlot returns the slot on which the piece rests,
    // or which it left last.
    HanoiSlot* GetTarget() const { return m_target; }
    HanoiSlot* GetSlot() const { return m_slot; }
    bool IsOnTarget() const { return m_target && m_slot == m_target; }
    bool IsAtRest() const { return m_state == State::Resting; }
    // In the coordinates of the game panel. Only call this if the piece has a slot.
    math::vector2 GetPlace() const;

    // Ends any movement, and puts the piece on this slot. If the slot is null, the piece takes no part in the
    // puzzle.
    void Dock(HanoiSlot* slot);
    // If the piece is gliding or travelling, moves it to its destination at once. Does nothing while the
    // player holds the piece.
    void Arrive();

    // --- Held by the player ---

    // The player can also take a moving piece, which then stops where it is.
    void Take();
    // Sets a new goal: the point nearest to this one on the tracks within the piece's reach.
    void Follow(math::vector2 point);
    void LetGo();

    // --- Travelling on its own ---

    // False if no route over free slots leads there.
    bool TravelTo(HanoiSlot* slot);

    // Moves the piece for the time of one step.
    void Step();

private:
    enum class State { Resting, Held, Gliding, Travelling };

    // True if the piece has reached its goal.
    bool Glide();
    void Redirect();
    bool Travel(HanoiSlot* from, HanoiSlot* to);
    void StartNextRouteLeg(HanoiSlot* from);
    void RouteStep();

    Model* m_node;
    HanoiSlot* m_target;
    HanoiSlot* m_slot = nullptr;
    State m_state = State::Resting;

    // The current position: a progress on m_path. Without a path, the piece is on its slot. The speed is in
    // path lengths per second.
    HanoiPath* m_path = nullptr;
    float m_progress = 0;
    float m_speed = 0;
    // The goal: a progress on m_nextPath, which is the current path or one that joins it.
    HanoiPath* m_nextPath = nullptr;
    float m_goal = 0;
    std::vector<HanoiPath*> m_route;
};
