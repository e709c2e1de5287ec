#pragma once

#include "minigames/mgBase.h"

// A memory puzzle, for example with a melody. It shows a sequence of its items, and the player presses them
// in the same order. Each turn shows one item more. After a mistake, the turn is shown again. The profile
// doesn't store the sequence.
class mgRepeatSequence : public mgBase
{
public:
    enum class State { Idle, Showing, Waiting, AfterMistake, AfterTurn };

    bool Update(float time) override;
    bool Skip() override;
    // The player can't act while the puzzle shows the sequence, or during the pauses between turns.
    bool CanAct() const override { return mgBase::CanAct() && m_state == State::Waiting; }

protected:
    void InitBoard() override;
    virtual void OnItemsCollected() {}
    // Creates a new random sequence and starts to show it. m_stage doesn't change.
    virtual void Reset();
    // Starts to show the first m_stage items of the sequence.
    void StartTurn();
    bool HasControlAt(math::vector2 point) override;
    // Called for each item that the puzzle shows, and for each correct press.
    virtual void ShowItem(Model* /*item*/) {}
    virtual void OnItemPressed(int index);
    virtual void OnWrongItem(Model* /*expected*/) {}
    virtual void OnSequenceComplete() { Win(); }

    std::vector<Model*> m_items;
    int m_sequenceLength = 3;
    // Seconds from one shown item to the next.
    float m_showInterval = 0.6f;
    // The items of the sequence, as indices in m_items.
    std::vector<int> m_sequence;
    State m_state = State::Idle;
    // m_stage is the number of items in this turn. m_position is the index in m_sequence of the next item to
    // be shown or pressed.
    int m_stage = 1;
    int m_position = 0;

private:
    void Enter(State state, float seconds);
    void OnPauseOver();
    bool IsTurnOver() const;
    Model* GetExpectedItem() const;

    float m_timer = -1;
};
