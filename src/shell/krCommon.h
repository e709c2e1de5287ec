#pragma once

#include "game/profile/ProfileCommon.h"

#include <cstdint>
#include <memory>

// The game's part of the file that all players share: the number of starts and the picture settings.
class krCommon : public ProfileCommon
{
public:
    // Null until the profile is initialised.
    static krCommon* Current();

    std::uint32_t GetLaunchCount() const { return m_launchCount; }
    void IncrementLaunchCount() { ++m_launchCount; }

    // The parameters are those of Gfx::SetGamma. `gamma` is the setting that the options call brightness.
    void SetDisplay(float gamma, float contrast, float brightness);
    void GetDisplay(float& gamma, float& contrast, float& brightness) const;

    // Nothing uses the flag, but the file format has a place for it.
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
