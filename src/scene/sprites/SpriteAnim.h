#pragma once

#include "core/Callback.h"
#include "scene/MODEL_DESCRIPTOR.h"
#include "scene/sprites/Sprite.h"

// A flip-book: pictures shown one after another. Its time goes on only in frames in which it was drawn.
// Who joins its callbacks hears when it has been played once.
class SpriteAnim : public Sprite, public Callback
{
public:
    using Sprite::Sprite;
    ~SpriteAnim() override;

    void SetAnimation(const ANIM_DESCRIPTOR& animation);
    // One frame for each picture, into frames that were allocated before; modes and time stay.
    void AllocFrames(int count);                               // nothing calls it
    void SetAnimationFrames(const ANIM_DESCRIPTOR& animation); // nothing calls it

    // --- Play ---

    void SetPlaying(bool playing) { m_playing = playing; }
    bool IsPlaying() const { return m_playing; }
    void SetOnce(bool once) { m_once = once; }
    bool IsOnce() const { return m_once; } // nothing calls it
    void SetResetAtEnd(bool reset) { m_resetAtEnd = reset; }
    bool IsResetAtEnd() const { return m_resetAtEnd; } // nothing calls it
    void SetReverse(bool reverse) { m_reverse = reverse; }
    bool IsReverse() const { return m_reverse; } // nothing calls it
    // Stands still whatever else is set.
    void SetHeld(bool held) { m_held = held; }
    bool IsHeld() const { return m_held; }

    // --- Time, in seconds, and frames ---

    void SetTime(float seconds);
    // From 0, the first picture, to 1, the last one.
    void SetProgress(float progress);
    float GetTime() const { return m_time; }
    float GetLength() const { return m_frameTime * static_cast<float>(GetFrameCount()); }
    // 0 or less: it stands still and never ends.
    void SetFrameRate(float framesPerSecond) override;
    float GetFrameTime() const { return m_frameTime; }
    void SetFrame(int index);
    int GetFrame() const { return m_frame; }
    int GetFrameCount() const { return m_pictures.empty() ? 0 : m_pictures.back().end; }
    // Where something that follows the model's points would be at this time.
    math::vector2 GetPathPoint() const; // nothing calls it

    void Transform(const math::matrix3& matrix) override;
    void Draw() override;
    void Update() override;
    bool NeedsUpdate() override { return true; }
    bool IsOnScreen() override;

private:
    // A picture that is shown up to the frame before its end.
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
    // 0 stands still.
    float m_frameTime = 0.04f;
    bool m_held = false;
    bool m_playing = true;
    bool m_once = false;
    bool m_resetAtEnd = false;
    bool m_reverse = false;
    bool m_endPending = false;
};
