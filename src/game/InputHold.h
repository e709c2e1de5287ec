#pragma once

#include "core/ref.h"

class GameLevel;

// Keeps a level's input locked while this object exists, even if other code unlocks the level. If you know
// how long the lock must last, use GameLevel::LockInput instead.
class InputHold
{
public:
    // Does nothing for null.
    explicit InputHold(GameLevel* level);
    ~InputHold();
    InputHold(const InputHold&) = delete;
    InputHold& operator=(const InputHold&) = delete;

private:
    ref<GameLevel> m_level;
};
