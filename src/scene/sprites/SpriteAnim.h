#pragma once

#include "core/Callback.h"
#include "scene/MODEL_DESCRIPTOR.h"
#include "scene/sprites/Sprite.h"

// A frame animation: shows pictures one after another. Its time only advances while its node is visible. If
// the animation is played only once (see SetOnce), its callbacks are called at the end.
class SpriteAnim : public Sprite, public Callback
{
public:
    using Sprite::Sprite;
    ~SpriteAnim() override;

    void SetAnimation(const ANIM_DESCRIPTOR& animation);
    // AllocFrames creates empty pictures, each for one frame. SetAnimationFrames then fills them, and changes
    // neither the play mode nor the time.
    void AllocFrames(int count);                               // nothing calls it
    void SetAnimationFrames(const ANIM_DESCRIPTOR& animation); // nothing calls it

    // --- Playing ---

    void SetPlaying(bool playing) { m_playing = playing; }
    bool IsPlaying() const { return m_playing; }
    void SetOnce(bool once) { m_once = once; }
    bool IsOnce() const { return m_once; } // nothing calls it
    void SetResetAtEnd(bool reset) { m_resetAtEnd = reset; }
    bool IsResetAtEnd() const { return m_resetAtEnd; } // nothing calls it
    void SetReverse(bool reverse) { m_reverse = reverse; }
    bool IsReverse() const { return m_reverse; } // nothing calls it
    // While held, the animation stands still, even after SetPlaying(true).
    void SetHeld(bool held) { m_held = held; }
    bool IsHeld() const { return m_held; }

    // --- Time, in seconds, and frames ---

    void SetTime(float seconds);
    // From 0 (the beginning) to 1 (the end).
    void SetProgress(float progress);
    float GetTime() const { return m_time; }
    float GetLength() const { return m_frameTime * static_cast<float>(GetFrameCount()); }
    // If the rate is 0 or less, the animation stands still and never ends.
    void SetFrameRate(float framesPerSecond) override;
    float GetFrameTime() const { return m_frameTime; }
    void SetFrame(int index);
    int GetFrame() const { return m_frame; }
    int GetFrameCount() const { return m_pictures.empty() ? 0 : m_pictures.back().end; }
    // Treats the model's points as a path, and returns the position on it that the animation has reached.
    math::vector2 GetPathPoint() const; // nothing calls it

    void Transform(const math::matrix3& matrix) override;
    void Draw() override;
    void Update() override;
    bool NeedsUpdate() override { return true; }
    bool IsOnScreen() override;

private:
    // A picture, and the first frame in which it is no longer shown.
    struct Picture {
        SpriteQuad quad;
        math::rect rect;
        std::uint32_t color = 0xFFFFFFFF;
        int end = 0;
    };
    void SetLook(const ANIM_DESCRIPTOR& animation, std::uint32_t flags);
    void SetPicture(Picture& picture, const SPRITE_DESCRIPTOR& description);
    void ReleasePictures();
    int FrameAt(float time) const;
    int GetLastFrame() const { return m_reverse ? 0 : GetFrameCount() - 1; }

    std::vector<Picture> m_pictures;
    math::matrix3 m_matrix;
    bool m_dirty = false;
    int m_frame = -1;
    float m_time = 0;
    // Seconds. 0 means that the animation stands still.
    float m_frameTime = 0.04f;
    bool m_held = false;
    bool m_playing = true;
    bool m_once = false;
    bool m_resetAtEnd = false;
    bool m_reverse = false;
    bool m_endPending = false;
};
