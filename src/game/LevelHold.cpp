/*
 * Counts the live holds and keeps a queue of ended levels, which the last hold deletes in the
 * order they were queued, before the count reaches 0.
 */
#include "game/LevelHold.h"

#include "game/GameLevel.h"

#include <deque>

namespace {
int holds = 0;
std::deque<ref<GameLevel>> ended;
} // namespace

LevelHold::LevelHold()
{
    ++holds;
}

LevelHold::~LevelHold()
{
    // Still held meanwhile: a destructor may end further levels.
    while (holds == 1 && !ended.empty()) {
        GameLevel* level = ended.front().Get();
        ended.pop_front();
        delete level;
    }
    --holds;
}

bool LevelHold::IsHeld()
{
    return holds > 0;
}

void LevelHold::DeleteAfterwards(GameLevel& level)
{
    ended.emplace_back(&level);
}
