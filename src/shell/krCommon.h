#pragma once

#include "game/profile/ProfileCommon.h"

#include <cstdint>
#include <memory>

// The game's part of the file that all players share: how often it was started, and how the picture is set.
class krCommon : public ProfileCommon
{
public:
    // Null before the profile has begun.
    static krCommon* Current();

    std::uint32_t GetLaunchCount() const { return m_launchCount; }
    void IncrementLaunchCount() { ++m_launchCount; }

    // In the order of Gfx::SetGamma. The first is what the player calls brightness.
    void SetDisplay(float gamma, float contrast, float brightness);
    void GetDisplay(float& gamma, float& contrast, float& brightness) const;

    // The flag only has its place in the file: nothing reads it.
    void SetFlag(bool flag) { m_flag = flag; }

    bool WriteGamePart(Saver& stream) override;
    bool ReadGamePart(Saver& stream) override;

private:
    std::uint32_t m_launchCount = 0;
    float m_gamma = 0;
    float m_contrast = 0;
    float m_brightness = 0;
    bool m_flag = true;
};

std::unique_ptr<ProfileCommon> CreateCommon();
