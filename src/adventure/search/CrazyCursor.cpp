/*
 * Hides the real pointer, plays an animated model in its place, and then brings the pointer back
 * to where it was. Show must come before Play: it calls Begin, which stores the position that
 * Finish restores.
 */
#include "adventure/search/CrazyCursor.h"

#include "anim/AnimationManager.h"
#include "game/GameLevel.h"
#include "input/Mouse.h"
#include "scene/Stage.h"

namespace {
constexpr int ABOVE_ALL = 1000000;
} // namespace

CrazyCursor::CrazyCursor(GameLevel& level) : m_level(&level) {}

CrazyCursor::~CrazyCursor() = default;

void CrazyCursor::Begin()
{
    m_pointer = Mouse::Instance().GetRawPosition();
    Stage::Instance().HideCursor();
    AttachTo(nullptr);
    SetName("CrazyCursor");
    SetPosition(m_pointer);
}

void CrazyCursor::Show(const char* model)
{
    Begin();
    SetModelByName(model);
    SetSort(ABOVE_ALL, true, true);
}

void CrazyCursor::Play(const char* animation, float delay, float extraLock)
{
    // Without an animation, no callback would come, and the pointer would stay hidden.
    if (AnimationManager::Instance().FindAnimation(animation) < 0) {
        Finish();
        return;
    }
    PlayAnimationThen(animation, [this](TransformNode*) { Finish(); });
    // A negative time makes the animation wait: -3 starts it after 3 seconds.
    SetTime(-delay);
    if (m_level)
        m_level->LockInput(GetDuration() + extraLock);
}

void CrazyCursor::Finish()
{
    Stage::Instance().ShowCursor();
    Mouse::Instance().ClearInputAreas();
    Mouse::Instance().SetCursorPosition(m_pointer);
    Release();
}

void CrazyCursorAnim::Start(const char* animation)
{
    Show(Stage::Instance().IsSystemCursor() ? "Cursor_sys" : "Cursor");
    PlayCrazy(animation);
}

void CrazyCursorModel::Start(const char* model, const char* animation)
{
    Show(model);
    // The input is free again 0.01 seconds before the animation ends, because the extra lock is
    // 2.99 and the delay 3.0.
    Play(animation, 3.0f, 2.99f);
}
