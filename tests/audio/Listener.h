#pragma once

#include "audio/MusicManager.h"
#include "audio/MusicThemePlayer.h"
#include "audio/SoundManager.h"
#include "support/Paths.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <string>
#include <vector>

// For tests of music and sounds. Listen returns the samples that the game plays. The fixture doesn't start
// the streaming thread, so Listen also does that thread's work, in steps.
//
// The tones in tests/data/sound are sine waves with an amplitude of 0.5 and 100 samples a period. They were
// made with ffmpeg's aevalsrc=0.5*sin(2*PI*n/100).
class Listener : public testing::Test
{
protected:
    static constexpr int RATE = 44100;
    static constexpr float STEP = 0.02f;
    // The amplitude of the tones in their files.
    static constexpr float FULL = 0.5f;

    Listener()
    {
        // Play without a sound card. Otherwise, the sound library would look for a sound server, and start
        // more threads for this.
        setenv("ALSOFT_DRIVERS", "null", 1);
        SoundManager::Instance().SetDevice(AudioDevice::OpenLoopback(RATE));
        SoundManager::Instance().SetSoundVolume(1);
        SoundManager::Instance().SetMusicSoundVolume(1);
        MusicManager::Instance();
    }

    ~Listener() override
    {
        MusicThemePlayer::Destroy();
        MusicManager::Destroy();
        SoundManager::Destroy();
    }

    // Plays for `seconds`, and returns the samples of the left channel.
    std::vector<float> Listen(float seconds)
    {
        constexpr int FRAMES = static_cast<int>(RATE * STEP);
        std::vector<float> heard;
        for (float time = 0; time < seconds - STEP / 2; time += STEP) {
            MusicManager::Instance().Update(STEP);
            SoundManager::Instance().UpdateStreams();
            std::vector<float> samples(FRAMES * 2);
            SoundManager::Instance().GetDevice()->Render(samples.data(), FRAMES);
            for (std::size_t i = 0; i < samples.size(); i += 2)
                heard.push_back(samples[i]);
        }
        return heard;
    }

    static float GetLevel(const std::vector<float>& samples)
    {
        float level = 0;
        for (const float sample : samples)
            level = std::max(level, std::fabs(sample));
        return level;
    }
    // Plays until a new volume, a pause or a stop has taken effect, and returns the level after that.
    float ListenForLevel()
    {
        Listen(0.06f);
        return GetLevel(Listen(0.04f));
    }

    static std::string Sound(const std::string& name) { return TestData("/sound/" + name); }
};
