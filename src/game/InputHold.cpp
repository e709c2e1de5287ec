#include "game/InputHold.h"

#include "game/GameLevel.h"
#include "scene/Stage.h"

InputHold::InputHold(GameLevel* level) : m_level(level)
{
    if (level)
        level->ChangeInputLock(level->m_inputLocked, level->m_inputHolds + 1);
}

InputHold::~InputHold()
{
    // At exit, a level may still exist after the scene tree (Stage) was destroyed. Don't unlock the level
    // then, because unlocking needs the tree.
    if (m_level && Stage::IsAlive())
        m_level->ChangeInputLock(m_level->m_inputLocked, m_level->m_inputHolds - 1);
}
