#pragma once

class advAdventure;

// Keeps the player from clicking at random during a search. Wrong clicks are counted, and the count falls
// with time. If it gets too high, the player can't use the pointer for a while.
class WrongClicks
{
public:
    explicit WrongClicks(advAdventure& scene) : m_scene(scene) {}

    void Drain(float time);
    void Add();
    // If there were too many wrong clicks, shows the crazy cursor and returns true.
    bool Check();
    void ShowCrazyCursor();
    void Reset() { m_count = 0; }

private:
    advAdventure& m_scene;
    float m_count = 0;
};
