#pragma once

#include "core/Callback.h"
#include "core/Signal.h"
#include "scene/sprites/Sprite.h"

#include <array>
#include <memory>
#include <string>

class gfxVideo;

// Shows a film in step with its sound, and blends each frame into the next. At the end, the last frame stays.
// The callbacks are only called if the film can't be played.
class SpriteVideo : public Sprite, public Callback
{
public:
    explicit SpriteVideo(TransformNode* owner);
    ~SpriteVideo() override;

    void Setup(const SPRITE_DESCRIPTOR& description) override;
    void Pause();
    void Resume();
    // While held, the film stands still. Unlike a pause, this doesn't end when the window gets the focus.
    void SetHeld(bool held) { m_held = held; }

    void Transform(const math::matrix3& matrix) override;
    void Draw() override;
    void Update() override;
    bool NeedsUpdate() override { return true; }

protected:
    // Opens the film, or its small version if the machine is slow and there is one.
    virtual void Open(const SPRITE_DESCRIPTOR& description);
    virtual bool FileExists(const std::string& path);

private:
    void OnActivation(SignalArgument active);
    // Starts the sound, and waits for the first frames, so that picture and sound begin together.
    void Buffer(const std::string& film);
    void FetchFrame();

    std::unique_ptr<gfxVideo> m_player;
    // The current frame, and the next one, which is drawn over it and fades in.
    std::array<int, 2> m_textures = {-1, -1};
    int m_fetchedFrames = 0;
    // The time that has really passed, and the time by which the film has advanced. They differ a little,
    // because the film advances by the smoothed length of each frame.
    float m_videoClock = 0;
    float m_spriteClock = 0;
    bool m_held = false;
    SignalSlot m_activationSlot;
};
