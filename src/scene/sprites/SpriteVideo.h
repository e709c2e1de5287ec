#pragma once

#include "core/Callback.h"
#include "core/Signal.h"
#include "scene/sprites/Sprite.h"

#include <array>
#include <memory>
#include <string>

class gfxVideo;

// Shows a film, each frame blending into the next, in step with its sound. Who joins its callbacks hears when
// it can't be played any more; at its end the last frame stays.
class SpriteVideo : public Sprite, public Callback
{
public:
    explicit SpriteVideo(TransformNode* owner);
    ~SpriteVideo() override;

    void Setup(const SPRITE_DESCRIPTOR& description) override;
    void Pause();
    void Resume();
    // While it is held, the film's clock stands still, whatever the window does.
    void SetHeld(bool held) { m_held = held; }

    void Transform(const math::matrix3& matrix) override;
    void Draw() override;
    void Update() override;
    bool NeedsUpdate() override { return true; }

protected:
    // Slow machines get the small version of the film, where there is one.
    virtual void Open(const SPRITE_DESCRIPTOR& description);
    virtual bool FileExists(const std::string& path);

private:
    void OnActivation(SignalArgument active);
    // Waits for the first frames, so that picture and sound begin together.
    void Buffer(const std::string& film);
    void TakeFrame();

    std::unique_ptr<gfxVideo> m_player;
    // The frame that is shown, and above it the one that it blends into.
    std::array<int, 2> m_textures = {-1, -1};
    int m_framesTaken = 0;
    // Where the film should be, and where it is; a stall parts them.
    float m_videoClock = 0;
    float m_spriteClock = 0;
    bool m_held = false;
    SignalSlot m_activationSlot;
};
