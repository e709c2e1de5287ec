#pragma once

class advAdventure;

// Counts wrong clicks during a search, to keep the player from clicking at random. The count falls with time.
// If it gets too high, the scene's ShowCrazyCursor is called. By default, that function blocks the player's
// input for a while.
class WrongClicks
{
public:
    explicit WrongClicks(advAdventure& scene) : m_scene(scene) {}

    void Drain(float time);
    void Add();
    // If there were too many wrong clicks, calls the scene's ShowCrazyCursor, resets the count and returns
    // true.
    bool Check();
    void ShowCrazyCursor();
    void Reset() { m_count = 0; }

private:
    advAdventure& m_scene;
    float m_count = 0;
};
