#pragma once

#include "core/Callback.h"
#include "core/Signal.h"
#include "scene/MODEL_DESCRIPTOR.h"
#include "scene/Sprite.h"

class gfxVideo;

// Shows a film, its frames blending into each other, in step with its sound.
class SpriteVideo : public Sprite, public Callback
{
public:
    explicit SpriteVideo(TransformNode* owner);
    ~SpriteVideo() override;

    void Setup(const SPRITE_DESCRIPTOR& description) override;
    virtual bool Open(const SPRITE_DESCRIPTOR& description);
    virtual bool FileExists(const std::string& path);
    void Pause();
    void Resume();

    void Transform(const math::matrix3& matrix) override;
    void Draw() override;
    void Update() override;
    bool NeedsUpdate() override { return true; }

private:
    void OnActivation(SignalArgument active);
    void Buffer(const std::string& path);
    void TakeFrame();

    std::unique_ptr<gfxVideo> m_player;
    // The frame that is shown, and the one that it blends into.
    int m_textures[2] = {-1, -1};
    bool m_hasFrame = false;
    float m_videoClock = 0;
    float m_spriteClock = 0;
    SignalSlot m_activationSlot;
};
