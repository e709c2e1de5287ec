#include "minigames/choosing/mgRepeatSequence.h"

#include <algorithm>

// --- Opening ---

void mgRepeatSequence::InitBoard()
{
    m_items = RequireNodes("item_*");
    OnItemsCollected();
    Reset();
}

void mgRepeatSequence::Reset()
{
    m_sequence.clear();
    const int last = static_cast<int>(m_items.size()) - 1;
    for (int i = 0; last >= 0 && i < m_sequenceLength; ++i) {
        int entry = m_random.NextInt(0, last);
        // Avoid the same item twice in a row, unless there is only one item.
        if (i > 0 && entry == m_sequence.back() && last > 0)
            entry += entry == 0 ? 1 : -1;
        m_sequence.push_back(entry);
    }
    if (m_sequence.empty())
        m_state = State::Idle;
    else
        StartTurn();
}

// --- The turns ---

void mgRepeatSequence::Enter(State state, float seconds)
{
    m_state = state;
    m_timer = seconds;
}

void mgRepeatSequence::StartTurn()
{
    Enter(State::Showing, 1.0f);
    m_position = 0;
    SetInputLocked(true);
}

bool mgRepeatSequence::IsTurnOver() const
{
    return m_position >= std::min(m_stage, static_cast<int>(m_sequence.size()));
}

Model* mgRepeatSequence::GetExpectedItem() const
{
    return m_items[static_cast<std::size_t>(m_sequence[static_cast<std::size_t>(m_position)])];
}

bool mgRepeatSequence::HasControlAt(math::vector2 point)
{
    // Include hidden items, because a derived class may draw them in its own way.
    return m_state != State::Idle &&
           std::ranges::any_of(m_items, [point](Model* item) { return item->HitTest(point); });
}

bool mgRepeatSequence::Update(float time)
{
    if (!mgBase::Update(time))
        return false;
    if (IsOver())
        return true;
    if (m_state != State::Waiting) {
        if (CountDown(m_timer, time))
            OnPauseOver();
    } else if (const auto item =
                   std::ranges::find_if(m_items, [this](Model* node) { return CapturePress(node); });
               item != m_items.end()) {
        OnItemPressed(static_cast<int>(item - m_items.begin()));
    }
    return !IsClosed();
}

void mgRepeatSequence::OnPauseOver()
{
    if (m_state == State::Showing && IsTurnOver()) {
        m_state = State::Waiting;
        m_position = 0;
        SetInputLocked(false);
    } else if (m_state == State::Showing) {
        // The interval may have ended shortly before this frame. Subtract this delay from the next interval,
        // so that the rhythm is the same at any frame rate.
        m_timer = std::max(m_timer + m_showInterval, 0.0f);
        ShowItem(GetExpectedItem());
        ++m_position;
    } else if (m_state == State::AfterTurn && m_stage > static_cast<int>(m_sequence.size())) {
        m_state = State::Idle;
        OnSequenceComplete();
    } else if (m_state != State::Idle) {
        StartTurn();
    }
}

void mgRepeatSequence::OnItemPressed(int index)
{
    if (IsTurnOver())
        return;
    Model* expected = GetExpectedItem();
    if (index != m_sequence[static_cast<std::size_t>(m_position)]) {
        Enter(State::AfterMistake, 2.0f);
        OnWrongItem(expected);
        return;
    }
    ShowItem(expected);
    ++m_position;
    if (IsTurnOver()) {
        ++m_stage;
        Enter(State::AfterTurn, 0.5f);
    }
}

bool mgRepeatSequence::Skip()
{
    // Unlock the input before OnWin is called, because OnWin may lock it again.
    if (!IsWon() && std::exchange(m_state, State::Idle) == State::Showing)
        SetInputLocked(false);
    return mgBase::Skip();
}
