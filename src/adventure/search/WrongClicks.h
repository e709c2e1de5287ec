#pragma once

class advAdventure;

// The part of a scene that keeps the player from clicking at random during a search: wrong clicks add up and
// drain away, and too many of them take the pointer from him for a while.
class WrongClicks
{
public:
    explicit WrongClicks(advAdventure& scene) : m_scene(scene) {}

    void Drain(float time);
    void Add();
    // True when they were too many.
    bool Check();
    void ShowCrazyCursor();
    void Reset() { m_count = 0; }

private:
    advAdventure& m_scene;
    float m_count = 0;
};
