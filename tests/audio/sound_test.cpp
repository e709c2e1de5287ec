/*
 * Checks the audio code by rendering its output into memory and measuring the samples. The Sounds
 * tests load an entry under a name, play it through the shared SoundManager and compare what
 * Listen returns with the sine in the test files. Listen moves the time forward and lets the
 * streaming thread work, while Render on the device moves only the time, and one test depends on
 * that difference. Play returns a positive instance number, or -1 if nothing could be played. The
 * last part builds WAV files byte by byte and compares what ReadWavFile makes of them.
 */
#include "audio/IVolumeSlider.h"
#include "audio/Listener.h"
#include "audio/SoundFile.h"
#include "audio/Volume.h"
#include "core/Signal.h"
#include "support/TempFolder.h"

#include <al.h>

#include <filesystem>
#include <fstream>

using testing::Each;
using testing::FloatNear;

namespace {
constexpr float NEAR = 0.01f;

TEST(Volume, BecomesAnAttenuationAndBack)
{
    // Attenuations are hundredths of a decibel, limited to the range from -10000 to 0. A volume of
    // 0.5 becomes -1003, that is -10.03 dB, which is a gain of 10^(-10.03 / 20) = 0.315, as
    // checked below. NAN must end as silence, not as an undefined integer.
    for (const auto& [volume, attenuation] : {std::pair(1.0f, 0),
                                              {0.5f, -1003},
                                              {0.375f, -1419},
                                              {0.001f, -9999},
                                              {0.0001f, -10000},
                                              {0.0f, -10000},
                                              {2.0f, 0},
                                              {NAN, -10000}})
        EXPECT_EQ(VolumeToAttenuation(volume), attenuation) << volume;
    // The way back can't return 0 for the lowest attenuation: -10000 belongs to a volume of about
    // 0.001 as well.
    EXPECT_NEAR(AttenuationToVolume(-10000), 0.001f, 0.0001f);
    EXPECT_EQ(AttenuationToVolume(0), 1.0f);
    EXPECT_EQ(AttenuationToVolume(100), 1.0f);
    EXPECT_NEAR(VolumeToGain(0.5f), 0.315f, 0.001f);
    EXPECT_EQ(VolumeToGain(0), 0.0f);
}

// Gives the tests short access to the manager. It is a singleton, so a setting changed through
// m_sounds acts on every sound that is loaded or played afterwards.
class Sounds : public Listener
{
protected:
    void Load(const std::string& name, const SoundEntry& entry, const std::string& file = "tone.ogg")
    {
        // ASSERT_TRUE leaves only this function if loading fails. The test itself goes on, and its
        // next Play then reports -1.
        ASSERT_TRUE(SoundManager::Instance().LoadSound(entry, name, Sound(file)));
    }
    SoundManager& m_sounds = SoundManager::Instance();
};

TEST_F(Sounds, DecodedOnDemandAreNotReadUntilTheyPlay)
{
    m_sounds.SetDecodeOnDemand(true);
    Load("tone", {});
    // An XML file can't be decoded, but loading it must succeed here, because with decoding on
    // demand the content isn't looked at before Play.
    Load("no sound", {}, "../data/download.xml");
    m_sounds.SetDecodeOnDemand(false);
    EXPECT_EQ(m_sounds.Play("no sound"), -1);
    m_sounds.Play("tone");
    EXPECT_NEAR(ListenForLevel(), FULL, NEAR);
}

TEST_F(Sounds, DecodedDataIsReadAgainAfterForgetDecodedUnlessTheSoundPlays)
{
    const TempFolder folder;
    const std::string file = folder.Path("tone.ogg");
    std::filesystem::copy_file(Sound("tone_mono.ogg"), file);
    m_sounds.SetDecodeOnDemand(true);
    m_sounds.LoadSound({.streamed = true}, "tone", file);
    // Prepare decodes the data now, so the sound can be played although its file is removed in the
    // next step. It also finds the entry by a name in different case.
    m_sounds.Prepare("Tone");
    std::filesystem::remove(file);

    const int instance = m_sounds.Play("tone");
    // The instance is using the data at this moment, so this call must leave it alone. The same
    // call after Stop, further down, must free it.
    m_sounds.FreeDecodedSounds();
    EXPECT_GT(GetLevel(Listen(0.1f)), 0.1f);
    m_sounds.Stop(instance);
    EXPECT_EQ(m_sounds.Play("tone"), instance)
        << "The sound was playing, so its data must not have been freed";
    m_sounds.Stop(instance);
    m_sounds.FreeDecodedSounds();
    EXPECT_EQ(m_sounds.Play("tone"), -1) << "Without its file, a sound whose data was freed can't be played";
}

TEST_F(Sounds, CanBeRestartedAfterTheyHaveEndedOrWereStopped)
{
    Load("tone", {.volume = 0.5f});
    // The volume given to Play replaces the 0.5 of the entry. If the two were multiplied, the
    // level after the restart would be below FULL.
    const int instance = m_sounds.Play("tone", 1);
    // Two seconds are longer than the file, so the instance ends by itself. Its number must still
    // be good for Restart.
    Listen(2);
    ASSERT_FALSE(m_sounds.IsPlaying(instance));
    m_sounds.Restart(instance);
    EXPECT_NEAR(ListenForLevel(), FULL, NEAR);
    m_sounds.Stop(instance);
    EXPECT_LT(ListenForLevel(), 0.001f);
    m_sounds.Restart(instance);
    EXPECT_NEAR(ListenForLevel(), FULL, NEAR);
}

TEST_F(Sounds, AHeldStreamStaysPausedWhileShortSoundsPlay)
{
    Load("film", {.streamed = true});
    Load("click", {}, "tone_mono.ogg");
    m_sounds.Play("film");
    Listen(0.2f);
    m_sounds.HoldStreams(true);
    // A pause and its end must not release the held stream: the hold and the pause are separate
    // states, and the film may only go on when neither is set.
    m_sounds.Pause();
    m_sounds.Resume();
    EXPECT_NEAR(ListenForLevel(), 0, NEAR);
    m_sounds.Play("click");
    // One second is enough for the click to end, so it adds nothing to the level of the film
    // measured next.
    EXPECT_GT(GetLevel(Listen(1)), 0.1f);

    m_sounds.HoldStreams(false);
    EXPECT_NEAR(ListenForLevel(), FULL, NEAR);
    // The film lasts 0.6 seconds and 0.2 of them were heard before the hold, so 0.4 are left at
    // most. From its start it would need 0.6 again.
    Listen(0.4f);
    EXPECT_NEAR(ListenForLevel(), 0, NEAR) << "The sound must have continued, not restarted";
}

TEST_F(Sounds, PlayToTheirEndsAtTheirOwnSpeed)
{
    // The files last 0.6 and 0.5 seconds.
    for (const bool streamed : {false, true}) {
        for (const auto& [file, frames] : {std::pair("tone.ogg", 26400), {"tone_mono.ogg", 22050}}) {
            const std::string name = std::string(file) + (streamed ? " streamed" : "");
            Load(name, {.streamed = streamed}, file);
            const int instance = m_sounds.Play(name);
            ASSERT_GT(instance, 0);
            const std::vector<float> heard = Listen(1);
            EXPECT_NEAR(GetLevel(heard), FULL, NEAR) << name;
            const auto last =
                std::find_if(heard.rbegin(), heard.rend(), [](float s) { return std::fabs(s) > 0.05f; });
            // The search runs backwards, so rend() - last is the number of frames up to and
            // including the last audible one. A wrong speed or a lost last part would move it by
            // far more than 100 frames.
            EXPECT_NEAR(heard.rend() - last, frames, 100) << name;
            EXPECT_FALSE(m_sounds.IsPlaying(instance));
        }
    }
}

TEST_F(Sounds, LoopWithoutAnyGap)
{
    // tone_short.ogg is so short that each part of a stream contains it more than twice.
    for (const bool streamed : {false, true}) {
        for (const char* file : {"tone.ogg", "tone_short.ogg"}) {
            const std::string name = std::string(file) + (streamed ? " streamed" : "");
            Load(name, {.looped = true, .streamed = streamed}, file);
            const int instance = m_sounds.Play(name);
            // Three seconds contain the end of tone.ogg about five times. A gap of n samples would
            // shift the sine by n / 100 of a period from there on, so the error would stay and not
            // pass with the gap.
            const std::vector<float> heard = Listen(3);
            // The file contains whole periods, so the sine must continue as if the file had no end.
            for (std::size_t i = 100; i < heard.size(); ++i)
                ASSERT_NEAR(heard[i], FULL * std::sin(2 * M_PI * static_cast<double>(i) / 100), 0.03f)
                    << name << ", sample " << i;
            m_sounds.Stop(instance);
            // A stopped sound fades out instead of breaking off. Its rest must be over before the
            // next sound starts, or it would be mixed into the samples compared there.
            Listen(0.1f);
        }
    }
}

TEST_F(Sounds, PlayOnlyAsManyInstancesAsTheirEntryAllows)
{
    Load("Click", {.instanceCount = 2});
    const int first = m_sounds.Play("click");
    // Names are compared without regard to case, so all spellings share one entry and its limit of
    // two instances.
    const int second = m_sounds.Play("CLICK");
    EXPECT_NE(first, second);
    EXPECT_EQ(m_sounds.Play("Click"), -1);
    m_sounds.Stop(first);
    EXPECT_EQ(m_sounds.Play("Click"), first);
    EXPECT_EQ(m_sounds.Play("unknown"), -1);
    // Numbers that belong to no playing instance must be accepted and ignored, among them the -1
    // that a failed Play returns.
    for (const int nothing : {-1, 0, 99}) {
        m_sounds.Stop(nothing);
        EXPECT_FALSE(m_sounds.IsPlaying(nothing));
    }
}

TEST_F(Sounds, ReleaseTheirVoices)
{
    // Allow as many instances as the device has voices. The streaming thread releases the voices of sounds
    // that have ended.
    Load("Click", {.instanceCount = 256}, "tone_short.ogg");
    // Each round plays until no voice or instance is left. If ended sounds kept their voices, the
    // second round would already fall short of 200.
    for (int i = 0; i < 5; ++i) {
        int played = 0;
        while (m_sounds.Play("Click", 0.1f) > 0)
            ++played;
        EXPECT_GE(played, 200);
        Listen(0.3f);
    }
}

TEST_F(Sounds, ReleaseTheirBuffersEvenIfTheyNeverPlayed)
{
    AudioDevice& device = *m_sounds.GetDevice();
    // Counts the buffers that exist by asking for each name from 1 to 999, since OpenAL has no
    // call that lists them. Only differences to the count taken before matter, as other sounds may
    // own buffers too.
    const auto countParts = [] {
        int count = 0;
        for (ALuint name = 1; name < 1000; ++name)
            count += alIsBuffer(name);
        return count;
    };
    // RATE values in two channels make half a second of sound. Their amplitude is 20000 / 32768,
    // about 0.61, and thus louder than the test files.
    const std::vector<std::int16_t> loud(RATE, 20000);
    const int before = countParts();
    const int voice = device.CreateVoice();
    for (int i = 0; i < 3; ++i) {
        device.QueuePart(voice, {2, RATE}, loud.data(), loud.size() * sizeof loud[0]);
        EXPECT_GT(countParts(), before);
        device.ClearParts(voice);
        EXPECT_EQ(countParts(), before);
        // The part was queued and cleared without Play, so nothing of it may be heard.
        EXPECT_EQ(GetLevel(Listen(0.1f)), 0);
    }
    device.QueuePart(voice, {2, RATE}, loud.data(), loud.size() * sizeof loud[0]);
    device.Play(voice);
    EXPECT_GT(ListenForLevel(), FULL) << "ClearParts must not change the volume";
    device.ReleaseVoice(voice);
}

TEST_F(Sounds, FollowTheirVolumes)
{
    Load("Hum", {.volume = 0.5f, .looped = true});
    Load("Song", {.looped = true, .isMusic = true});
    const int hum = m_sounds.Play("Hum");
    EXPECT_NEAR(ListenForLevel(), FULL * VolumeToGain(0.5f), NEAR);

    // The new volume replaces the 0.5 of the entry for this instance and isn't multiplied by it.
    m_sounds.SetInstanceVolume(hum, 0.8f);
    EXPECT_NEAR(ListenForLevel(), FULL * VolumeToGain(0.8f), NEAR);
    // The volume that SetSoundVolume sets is multiplied by the instance's own volume.
    m_sounds.SetSoundVolume(0.5f);
    // 0.5 * 0.8 = 0.4. The volume of the music, set next, must not change this level, because Hum
    // isn't music.
    EXPECT_NEAR(ListenForLevel(), FULL * VolumeToGain(0.4f), NEAR);
    m_sounds.SetMusicSoundVolume(0.1f);
    EXPECT_NEAR(ListenForLevel(), FULL * VolumeToGain(0.4f), NEAR);
    // Hum has to stop first, or its level would be added to that of the song.
    m_sounds.Stop(hum);

    m_sounds.Play("Song");
    EXPECT_NEAR(ListenForLevel(), FULL * VolumeToGain(0.1f), NEAR);
    // Both calls set the same volume of the music: the result is 0.7, not 0.1 * 0.7.
    MusicManager::Instance().SetVolume(0.7f);
    EXPECT_NEAR(ListenForLevel(), FULL * VolumeToGain(0.7f), NEAR);
}

TEST_F(Sounds, AreSilentDuringAPause)
{
    Load("Hum", {.looped = true});
    Load("Bell", {}, "tone_mono.ogg");
    Load("Wind", {.looped = true, .streamed = true});
    const int hum = m_sounds.Play("Hum");
    m_sounds.Play("Bell");
    m_sounds.Pause();
    // Pauses are counted. After two calls of Pause, one Resume leaves everything silent, and only
    // the second one below ends the pause.
    m_sounds.Pause();
    m_sounds.Resume();
    EXPECT_LT(ListenForLevel(), 0.001f);

    // A sound that starts during the pause must be silent too.
    EXPECT_GT(m_sounds.Play("Wind"), 0);
    // A sound stopped during the pause must not come back with Resume. The final level is
    // therefore that of Wind alone.
    m_sounds.Stop(hum);
    EXPECT_LT(ListenForLevel(), 0.001f);
    m_sounds.Resume();
    Listen(0.5f); // until the bell has ended
    EXPECT_NEAR(ListenForLevel(), FULL, NEAR);
}

TEST_F(Sounds, StopWithoutAClick)
{
    for (const bool streamed : {false, true}) {
        const std::string name = streamed ? "Wind" : "Hum";
        Load(name, {.looped = true, .streamed = streamed});
        const int instance = m_sounds.Play(name);
        // Each sample must be close to the previous one. A larger step can be heard as a click.
        float last = 0;
        // Keeps the last sample from call to call, so the step across each command is checked as
        // well. At 100 samples per period, a sine of amplitude 1 changes by at most 0.063 per
        // sample, which leaves the limit of 0.1 for real jumps.
        const auto expectSmooth = [&](const char* what) {
            for (const float sample : Listen(0.1f)) {
                ASSERT_LT(std::fabs(sample - last), 0.1f) << name << " " << what;
                last = sample;
            }
            // Render another quarter of a period, so that the next command interrupts the sine near its peak.
            std::vector<float> samples(25 * 2);
            m_sounds.GetDevice()->Render(samples.data(), 25);
            // Render writes two values per frame, so index 48 is the first channel of frame 24,
            // the last one rendered.
            last = samples[48];
        };
        expectSmooth("plays");
        m_sounds.Pause();
        expectSmooth("pauses");
        m_sounds.Resume();
        expectSmooth("goes on");
        m_sounds.Stop(instance);
        expectSmooth("stops");
    }
}

TEST_F(Sounds, DoNotRepeatTheirLastPartAfterAPauseAtTheirEnd)
{
    Load("Wind", {.streamed = true});
    m_sounds.Play("Wind");
    Listen(0.58f);
    // Play the last part to its end, but don't run a step of the streaming thread.
    std::vector<float> rest(RATE / 10 * 2);
    // About 0.02 seconds of the file are left and 0.1 are rendered, so the voice runs out while
    // the manager hasn't noticed it yet. Resume must not start the finished voice again.
    m_sounds.GetDevice()->Render(rest.data(), RATE / 10);
    m_sounds.Pause();
    m_sounds.Resume();
    EXPECT_LT(ListenForLevel(), 0.001f);
}

TEST_F(Sounds, CanBePlayedFromFilesWithoutAnEntry)
{
    EXPECT_GT(m_sounds.PlayFile(Sound("tone.ogg"), false, 1), 0);
    EXPECT_NEAR(ListenForLevel(), FULL, NEAR);
    EXPECT_EQ(m_sounds.PlayFile(Sound("missing.ogg"), false, 1), -1);
}

// A minimal slider for the signals below. Receivers tell the volumes apart by the control name and
// read the value from the slider itself.
struct Slider : ref_object, IVolumeSlider {
    Slider(const std::string& name_, float value_) : name(name_), value(value_) {}
    const std::string& GetControlName() const override { return name; }
    float GetSliderValue() const override { return value; }
    std::string name;
    float value;
};

TEST_F(Sounds, FollowTheSlidersOfTheOptions)
{
    Load("SoundTest", {});
    Slider sound("snd_volume", 0.6f);
    Slider music("mus_volume", 0.3f);
    // Moving the slider of the sounds changes nothing until it is committed, whereas the music
    // follows each move.
    EmitSignal(SIGNAL_SLIDER_MOVED, &sound);
    EXPECT_EQ(m_sounds.GetSoundVolume(), 1);
    EmitSignal(SIGNAL_SLIDER_COMMITTED, &sound);
    EmitSignal(SIGNAL_SLIDER_MOVED, &music);
    EXPECT_EQ(m_sounds.GetSoundVolume(), 0.6f);
    EXPECT_EQ(MusicManager::Instance().GetVolume(), 0.3f);
    // The test never calls Play: committing the slider plays the entry SoundTest at the new
    // volume, so it must have been loaded before.
    EXPECT_NEAR(ListenForLevel(), FULL * VolumeToGain(0.6f), NEAR);
}

// --- WAV files ---

std::string Number(unsigned value, int size)
{
    // Writes the lowest byte first, as WAV files need it: Number(18, 4) gives the bytes 18, 0, 0,
    // 0. The size must not exceed that of unsigned, or the shift would be undefined.
    std::string bytes;
    for (int i = 0; i < size; ++i)
        bytes += static_cast<char>(value >> 8 * i);
    return bytes;
}

struct Wav {
    unsigned tag = 1;
    unsigned channels = 1;
    unsigned bits = 16;
    std::string before = {}; // chunks between "fmt " and "data"
    std::string samples = {'\1', '\2', '\3', '\4'};
    // Written as it is and not derived from samples, so a test can claim more data than the file
    // holds.
    unsigned dataSize = 4;
};

std::string MakeWav(const Wav& wav)
{
    const std::string format = Number(wav.tag, 2) + Number(wav.channels, 2) + Number(22050, 4) +
                               Number(44100, 4) + Number(wav.bits / 8, 2) + Number(wav.bits, 2) +
                               Number(0, 2);
    // The format has 2 + 2 + 4 + 4 + 2 + 2 + 2 = 18 bytes. The size after RIFF stays 0, so the
    // reader must manage without it.
    return "RIFF" + Number(0, 4) + "WAVE" + "fmt " + Number(18, 4) + format + wav.before + "data" +
           Number(wav.dataSize, 4) + wav.samples;
}

TEST(WavFile, IsReadWithItsFormat)
{
    using Samples = std::vector<char>;
    // Samples are expected as 16-bit values, low byte first. With 8 bits the middle is 0x80, so
    // 0x80 becomes 0 and 0xFF becomes 127 * 256, the bytes 0 and 127. Chunks of odd size are
    // followed by a fill byte. Of six bytes in two channels, only the first four make a whole
    // pair.
    struct {
        const char* what;
        std::string file;
        Samples expected;
    } cases[] = {
        {"plain", MakeWav({}), {1, 2, 3, 4}},
        {"after a chunk of odd size",
         MakeWav({.before = "LIST" + Number(3, 4) + "abc" + '\0'}),
         {1, 2, 3, 4}},
        {"8 bits", MakeWav({.bits = 8, .samples = "\x80\xFF", .dataSize = 2}), {0, 0, 0, 127}},
        {"cut short", MakeWav({.dataSize = 4000000000}), {1, 2, 3, 4}},
        {"cut within a pair of samples",
         MakeWav({.channels = 2, .samples = "\1\2\3\4\5\6", .dataSize = 8}),
         {1, 2, 3, 4}},
        {"compressed", MakeWav({.tag = 3}), {}},
        {"cut in its header", MakeWav({}).substr(0, 30), {}},
        {"another file format", "OggS", {}},
    };
    const std::string path = testing::TempDir() + "test.wav";
    for (const auto& test : cases) {
        // The stream is a temporary object, so the file is written and closed before ReadWavFile
        // opens it.
        std::ofstream(path, std::ios::binary) << test.file;
        SoundData sound;
        // An empty expectation means that the file must be refused, and then no samples may be
        // left in the result.
        EXPECT_EQ(ReadWavFile(path, sound), !test.expected.empty()) << test.what;
        EXPECT_EQ(sound.samples, test.expected) << test.what;
    }
}
} // namespace
