#pragma once

#include <string>

// A developer's switch that is operated by typing a sequence of keys.
class CheatWatcher
{
public:
    // If `toggle` is false, the sequence switches the cheat on, but never off.
    CheatWatcher(std::string name, std::string sequence, bool active, bool toggle);
    virtual ~CheatWatcher() = default;

    // Returns 1 if this character completed the sequence and the cheat is now on, otherwise 0.
    virtual int Feed(char character);

    const std::string& GetName() const { return m_name; }
    bool IsActive() const { return m_active; }
    void SetActive(bool active) { m_active = active; }

private:
    std::string m_name;
    std::string m_sequence;
    std::size_t m_matched = 0;
    bool m_active;
    bool m_toggle;
};
