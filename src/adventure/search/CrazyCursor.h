#pragma once

#include "scene/Model.h"

class GameLevel;

// What the player sees in place of his pointer after too many wrong clicks. Made with new; it locks the level
// for as long as it plays, and then releases itself.
class CrazyCursor : public Model
{
protected:
    explicit CrazyCursor(GameLevel& level);
    ~CrazyCursor() override;

    virtual void Begin();
    void Show(const char* model);
    // After the delay; without such an animation it ends at once.
    void Play(const char* animation, float delay, float extraLock);
    virtual void Finish();

private:
    ref<GameLevel> m_level;
    math::vector2 m_pointer;
};

// For a mouse: the pointer runs wild.
class CrazyCursorAnim final : public CrazyCursor
{
public:
    explicit CrazyCursorAnim(GameLevel& level) : CrazyCursor(level) {}

    void Start(const char* animation);
    void PlayCrazy(const char* animation) { Play(animation, 0, 0); }
};

// For a touch screen: a picture stays where the finger was, and fades.
class CrazyCursorModel final : public CrazyCursor
{
public:
    explicit CrazyCursorModel(GameLevel& level) : CrazyCursor(level) {}

    void Start(const char* model, const char* animation);
};
