/*
 * Compares typed characters with the sequence one by one and switches the cheat at the last match.
 * Between calls m_matched stays below the length of a nonempty sequence, so it is a valid index.
 */
#include "game/CheatWatcher.h"

#include <utility>

CheatWatcher::CheatWatcher(std::string name, std::string sequence, bool active, bool toggle)
    : m_name(std::move(name)), m_sequence(std::move(sequence)), m_active(active), m_toggle(toggle)
{
}

int CheatWatcher::Feed(char character)
{
    if (m_sequence.empty())
        return 0;
    m_matched = character == m_sequence[m_matched] ? m_matched + 1 : 0;
    if (m_matched < m_sequence.size())
        return 0;
    m_matched = 0;
    m_active = !(m_active && m_toggle);
    return m_active;
}
