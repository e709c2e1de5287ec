#pragma once

#include "minigames/mgBase.h"

// A melody: the puzzle shows a sequence of its items, one more in each turn, and the player presses them in
// that order. After a mistake the turn is shown again. Nothing is saved.
class mgRepeatSequence : public mgBase
{
public:
    enum class State { Idle, Showing, Waiting, AfterMistake, AfterTurn };

    bool Update(float time) override;
    bool Skip() override;
    // Before a turn is shown again, or the next one, no press counts either.
    bool CanAct() const override { return mgBase::CanAct() && m_state == State::Waiting; }

protected:
    void InitBoard() override;
    virtual void OnItemsCollected() {}
    // Draws a new sequence and begins to show it; the stage stays as it is.
    virtual void Reset();
    // Shows it again, as far as it has got.
    void StartTurn();
    bool HasControlAt(math::vector2 point) override;
    // For each entry that is shown, and for each right press.
    virtual void ShowItem(Model* /*item*/) {}
    virtual void OnItemPressed(int index);
    virtual void OnWrongItem(Model* /*expected*/) {}
    virtual void OnSequenceComplete() { Win(); }

    std::vector<Model*> m_items;
    int m_sequenceLength = 3;
    // Seconds from one shown entry to the next.
    float m_showInterval = 0.6f;
    // Indices of items.
    std::vector<int> m_sequence;
    State m_state = State::Idle;
    // The entries of this turn, and the next of them to be shown or pressed.
    int m_stage = 1;
    int m_position = 0;

private:
    void Enter(State state, float seconds);
    void OnPauseOver();
    bool IsTurnOver() const;
    Model* GetExpectedItem() const;

    float m_timer = -1;
};
