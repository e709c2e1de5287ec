#pragma once

#include "scene/Model.h"

class GameLevel;

// Replaces the player's pointer for a while after too many wrong clicks. Create it with new: it locks the
// level's input while it plays, and then releases itself.
class CrazyCursor : public Model
{
protected:
    explicit CrazyCursor(GameLevel& level);
    ~CrazyCursor() override;

    virtual void Begin();
    void Show(const char* model);
    // Plays the animation after `delay` seconds. Locks the input at once, for the animation's length plus
    // `extraLock`. If there is no such animation, the effect ends at once.
    void Play(const char* animation, float delay, float extraLock);
    virtual void Finish();

private:
    ref<GameLevel> m_level;
    math::vector2 m_pointer;
};

// For a mouse: the pointer spins and grows.
class CrazyCursorAnim final : public CrazyCursor
{
public:
    explicit CrazyCursorAnim(GameLevel& level) : CrazyCursor(level) {}

    void Start(const char* animation);
    void PlayCrazy(const char* animation) { Play(animation, 0, 0); }
};

// For a touch screen: a picture appears where the finger was, then fades.
class CrazyCursorModel final : public CrazyCursor
{
public:
    explicit CrazyCursorModel(GameLevel& level) : CrazyCursor(level) {}

    void Start(const char* model, const char* animation);
};
