#pragma once

#include "minigames/tracks/HanoiSlot.h"

// A piece of the puzzle mgHanoiAdvanced. It rests on a slot, follows the pointer, glides to a slot, or
// travels along a route.
class HanoiPiece
{
public:
    // The time that each call of Step simulates, in seconds. This time is fixed, so that a piece glides in
    // the same way at any frame rate.
    static constexpr float STEP = 1.0f / 60;

    HanoiPiece(Model* node, HanoiSlot* target) : m_node(node), m_target(target) {}

    Model* GetNode() const { return m_node; }
    // GetTarget returns the slot on which the piece must stand to win, or null if the panel defines none.
    // GetSlot returns the slot on which the piece rests, or which it left last. Null if the piece has no
    // valid start slot.
    HanoiSlot* GetTarget() const { return m_target; }
    HanoiSlot* GetSlot() const { return m_slot; }
    bool IsOnTarget() const { return m_target && m_slot == m_target; }
    bool IsAtRest() const { return m_state == State::Resting; }
    // Returns the piece's position in the coordinates of the game panel. Only call this if the piece has a
    // slot.
    math::vector2 GetPlace() const;

    // Ends any movement, and puts the piece on this slot. If the slot is null, the player can't move the
    // piece, and can only skip the puzzle.
    void Dock(HanoiSlot* slot);
    // If the piece is gliding or travelling, moves it to its destination at once. Does nothing while the
    // player holds the piece.
    void Arrive();

    // --- Held by the player ---

    // Lets the player hold the piece. If the piece is moving, it stops where it is.
    void Take();
    // Makes the held piece move towards `point`, as far as the tracks and the other pieces allow.
    void Follow(math::vector2 point);
    void LetGo();

    // --- Travelling on its own ---

    // Sends a resting piece to the slot. False if the piece can't stay on the slot, or if no route over free
    // slots leads there.
    bool TravelTo(HanoiSlot* slot);

    // Advances the piece by one step.
    void Step();

private:
    enum class State { Resting, Held, Gliding, Travelling };

    // Moves the piece by one step towards its goal. True once the piece has reached the goal.
    bool Glide();
    void Redirect();
    bool Travel(HanoiSlot* from, HanoiSlot* to);
    void StartNextRouteLeg(HanoiSlot* from);
    void RouteStep();

    Model* m_node;
    HanoiSlot* m_target;
    HanoiSlot* m_slot = nullptr;
    State m_state = State::Resting;

    // The current position: m_progress runs from 0 at m_path->from to 1 at m_path->to. Without a path, the
    // piece is on its slot. m_speed is in path lengths per second.
    HanoiPath* m_path = nullptr;
    float m_progress = 0;
    float m_speed = 0;
    // The goal: m_goal is a position on m_nextPath, from 0 to 1 like m_progress. m_nextPath is either m_path
    // or a path that joins m_path.
    HanoiPath* m_nextPath = nullptr;
    float m_goal = 0;
    std::vector<HanoiPath*> m_route;
};
