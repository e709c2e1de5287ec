#pragma once

#include "core/ref.h"

class GameLevel;

// Keeps a level's input locked while it exists, whatever locks and unlocks that level meanwhile. For those who
// lock until they have ended; GameLevel::LockInput is for a time.
class InputHold
{
public:
    // Null holds nothing.
    explicit InputHold(GameLevel* level);
    ~InputHold();
    InputHold(const InputHold&) = delete;
    InputHold& operator=(const InputHold&) = delete;

private:
    ref<GameLevel> m_level;
};
