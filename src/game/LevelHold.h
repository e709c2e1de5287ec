#pragma once

class GameLevel;

// While one of these exists, a level whose panel dies leaves the stack but stays in memory, until the last
// hold ends. For code of a level that calls something that may travel, and has more to do afterwards: it asks
// GameLevel::IsClosed before it touches a node. The game manager holds during its own update.
class LevelHold
{
public:
    LevelHold();
    ~LevelHold();
    LevelHold(const LevelHold&) = delete;
    LevelHold& operator=(const LevelHold&) = delete;

private:
    friend class GameLevel;
    friend class GameManager;

    static bool IsHeld();
    static void DeleteAfterwards(GameLevel& level);
};
