/*
 * Tests music, themes and sounds by listening: the fixture renders the game's output into memory,
 * and the tests compare its loudness, its length or its zero crossings with what the tones must
 * give. Most tests call Listen, which advances the music in steps on the test's own thread. Others
 * call MusicManager::Start, so that the streaming thread works in real time and the test has to
 * poll. An alcOpenDevice defined here lets the tests take the sound card away and count the
 * attempts to open one.
 */
#include "audio/Listener.h"
#include "audio/Volume.h"
#include "core/RunningTime.h"
#include "loading/formats/XMLDocumentLoad.h"
#include "platform/System.h"
#include "support/Examples.h"

#include <atomic>
#include <thread>

#include <dlfcn.h>

namespace {
// Both are atomic because the streaming thread opens devices while the test reads or changes them.
std::atomic<bool> hasSoundCard = true;
std::atomic<int> connections = 0;
} // namespace

// Has the name of OpenAL's function, so calls from the program arrive here first. RTLD_NEXT then
// finds the library's own function, which comes later in the search order.
extern "C" void* alcOpenDevice(const char* name)
{
    static const auto open = reinterpret_cast<void* (*)(const char*)>(dlsym(RTLD_NEXT, "alcOpenDevice"));
    // Counts failed attempts too. A null result is how OpenAL reports that no device could be
    // opened.
    ++connections;
    return hasSoundCard ? open(name) : nullptr;
}

namespace {
constexpr float NEAR = 0.02f;

class Music : public Listener
{
protected:
    Music()
    {
        m_music.SetVolume(1);
        // The listening times in the tests build on this: after a little more than one second, a
        // fade is over.
        m_music.SetFadeTime(1);
        m_music.AddMusic("Loud", {Sound("tone.ogg"), 1, true});
        m_music.AddMusic("Soft", {Sound("tone.ogg"), 0.5f, true});
        m_music.AddMusic("Once", {Sound("tone.ogg"), 1, false});
        m_music.AddMusic("Mono", {Sound("tone_mono.ogg"), 1, true});
        // A missing file is accepted here, and only shows when the track is to be played.
        m_music.AddMusic("Broken", {Sound("missing.ogg"), 1, true});
    }

    // Loads `xml` as if it were a document in data/.
    void Load(const std::string& xml) { ASSERT_TRUE(XMLDocumentLoad(nullptr).Parse(xml.c_str(), 0)); }
    // Plays the current track to its end, and then starts the next track as the game's main loop does.
    // Returns the next track's name.
    std::string EndTrack()
    {
        // Gives up after 100 steps of 0.02 seconds, so a track that never ends makes the test fail
        // instead of hang.
        for (int i = 0; i < 100 && !m_music.TakeTrackEnded(); ++i)
            Listen(STEP);
        m_music.Invoke();
        return m_music.GetCurrentName();
    }

    MusicManager& m_music = MusicManager::Instance();
    MusicThemePlayer& m_themes = MusicThemePlayer::Instance();
};

TEST_F(Music, FadesFromTrackToTrackWithoutAGap)
{
    m_music.Play("Loud", false);
    EXPECT_LT(GetLevel(Listen(0.04f)), 0.01f);
    Listen(1);
    EXPECT_NEAR(ListenForLevel(), FULL, NEAR);

    m_music.Play("Mono", false);
    // Ten pieces of 0.1 seconds cover the whole fade. In none of them may the sum of both tracks
    // drop to the gain of volume 0.4.
    for (int i = 0; i < 10; ++i)
        EXPECT_GT(GetLevel(Listen(0.1f)), FULL * VolumeToGain(0.4f)) << i;
    EXPECT_NEAR(ListenForLevel(), FULL, NEAR);
    EXPECT_EQ(m_music.GetCurrentName(), "Mono");
    // The new tone is a sine of 480 Hz. Check its speed by counting the periods.
    const std::vector<float> heard = Listen(1);
    int changes = 0;
    // Counts the changes from below zero to above, one in each period. The file has 100 samples a
    // period, so 480 Hz means 48000 samples a second. Played at the device's 44100 without
    // conversion, it would give only 441.
    for (std::size_t i = 1; i < heard.size(); ++i)
        changes += heard[i - 1] < 0 && heard[i] >= 0;
    EXPECT_NEAR(changes, 480, 2);
}

TEST_F(Music, CanBeStartedAgainWhileItFadesOutAndPlaysOnlyOnce)
{
    const int stream = m_music.Play("Loud", false);
    Listen(1.2f);
    m_music.Play("Soft", false);
    Listen(0.1f);
    // "Loud" is still fading out, so it keeps its stream. It has faded for only 0.1 seconds and
    // must climb back from there, which is why the short wait below is enough for the full level.
    EXPECT_EQ(m_music.Play("Loud", false), stream);
    Listen(0.14f);
    EXPECT_NEAR(ListenForLevel(), FULL, NEAR);
    m_music.Stop(stream);
    // Silence also shows that "Soft" has faded out and that "Loud" was not playing twice.
    EXPECT_LT(ListenForLevel(), 0.001f);
}

TEST_F(Music, StartsOnlyWhatItCanPlay)
{
    EXPECT_GT(m_music.Play("Soft", false), 0);
    // Names must match in case too. A failed start returns -1 and leaves the current track
    // playing.
    for (const char* name : {"soft", "unknown", "Broken"})
        EXPECT_EQ(m_music.Play(name, false), -1) << name;
    EXPECT_EQ(m_music.GetCurrentName(), "Soft");
    Listen(1);
    EXPECT_NEAR(ListenForLevel(), FULL * VolumeToGain(0.5f), NEAR);

    m_music.StopAll();
    EXPECT_LT(ListenForLevel(), 0.001f);
    EXPECT_GT(m_music.Play("Soft", false), 0);
}

TEST_F(Music, ComesBackFromAPauseOfAnyLength)
{
    m_music.Play("Loud", false);
    Listen(1.1f);
    // The fade takes one second, so the first three pauses end before the music is silent, and the
    // last one long after.
    for (const float seconds : {0.0f, 0.2f, 0.9f, 3.0f}) {
        m_music.Pause();
        m_music.Pause();
        // Pauses are counted. After two of them, one Resume must leave the music paused, and the
        // second one brings it back.
        m_music.Resume();
        const std::vector<float> pause = Listen(seconds);
        if (seconds > 2) {
            // Looks only at the last second, since the first one still contains the fade.
            EXPECT_LT(GetLevel({pause.end() - RATE, pause.end()}), 0.001f);
        }
        m_music.Resume();
        Listen(1.1f);
        // No earlier fade may make the music quieter again.
        EXPECT_NEAR(GetLevel(Listen(1.5f)), FULL, NEAR) << seconds;
        EXPECT_NEAR(ListenForLevel(), FULL, NEAR) << seconds;
    }
}

TEST_F(Music, DoesNotReturnAfterAPauseInWhichItWasReplaced)
{
    // This track has the volume 0, so whatever is heard after the change is left over from "Loud".
    m_music.AddMusic("Silence", {Sound("tone.ogg"), 0, true});
    for (const float seconds : {0.0f, 0.5f, 0.9f, 3.0f}) {
        m_music.Play("Loud", false);
        Listen(1.1f);
        m_music.Pause();
        const std::vector<float> pause = Listen(seconds);
        // The last 44100 / 50 = 882 samples hold more than eight periods of the tone, so they
        // contain its peak. A pause of 0 seconds has no samples, and the music is then still at
        // its full level.
        float level = pause.empty() ? FULL : GetLevel({pause.end() - RATE / 50, pause.end()});
        m_music.Play("Silence", false);
        m_music.Resume();
        for (int i = 0; i < 10; ++i) {
            const float next = GetLevel(Listen(0.1f));
            EXPECT_LE(next, level + NEAR) << seconds << " " << i;
            // The limit only ever sinks, so even a slow return of "Loud" over several pieces is
            // noticed.
            level = std::min(level, next);
        }
        EXPECT_LT(level, NEAR);
    }
}

TEST_F(Music, ReportsTheEndOfItsCurrentTrackOnce)
{
    m_music.Play("Once", false);
    Listen(0.58f);
    EXPECT_FALSE(m_music.TakeTrackEnded());
    // "Once" ends while it fades out. TakeTrackEnded must not report this.
    m_music.Play("Loud", false);
    Listen(0.3f);
    EXPECT_FALSE(m_music.TakeTrackEnded());
    EXPECT_EQ(m_music.GetCurrentName(), "Loud");

    // "Mono" was added as a looped track, but with true it plays only once, so it has an end to
    // report.
    m_music.Play("Mono", true);
    Listen(0.6f);
    EXPECT_EQ(m_music.GetCurrentName(), "");
    EXPECT_TRUE(m_music.TakeTrackEnded());
    // The first call has taken the report, so there is none left.
    EXPECT_FALSE(m_music.TakeTrackEnded());
    // TakeTrackEnded must not report the end of "Mono" once another track has been started.
    m_music.Play("Mono", true);
    Listen(0.6f);
    m_music.Play("Loud", false);
    EXPECT_FALSE(m_music.TakeTrackEnded());
}

TEST_F(Music, IsQuieterWhileASoundPlays)
{
    // The sound itself is far too quiet to measure, so the level shows the music alone. It is
    // lowered to 0.3 for half a second.
    SoundManager::Instance().LoadSound({.volume = 0.00001f, .musicVolume = 0.3f, .musicTime = 0.5f}, "Voice",
                                       Sound("tone.ogg"));
    m_music.Play("Loud", false);
    Listen(1.1f);
    SoundManager::Instance().Play("Voice");
    // This measurement already uses 0.1 seconds, so the next 0.5 lead past the end of the quiet
    // time.
    EXPECT_NEAR(ListenForLevel(), FULL * VolumeToGain(0.3f), NEAR);
    Listen(0.5f);
    EXPECT_NEAR(ListenForLevel(), FULL, NEAR);
}

TEST_F(Music, ThemesPlayTheirTracksInOrder)
{
    const std::string list = "<Root><Musics>"
                             "<Music name='a' val='" +
                             Sound("tone.ogg") +
                             "' volume='1'/>"
                             "<Music name='b' val='" +
                             Sound("tone_short.ogg") +
                             "' volume='1'/>"
                             "<Music name='gone' val='gone.ogg' volume='1'/>"
                             "<Music name='c' val='" +
                             Sound("tone_mono.ogg") +
                             "' volume='1'/>"
                             "</Musics>"
                             "<MusicTheme name='all'><MusicThemeSong name='a'/><MusicThemeSong name='b'/>"
                             "<MusicThemeSong name='gone'/><MusicThemeSong name='c'/></MusicTheme>"
                             "<MusicTheme name='again' continue='false'><MusicThemeSong name='b'/>"
                             "<MusicThemeSong name='c'/></MusicTheme>"
                             "<MusicTheme name='first' bFirstSong='true' ordered='false'>"
                             "<MusicThemeSong name='a'/><MusicThemeSong name='b'/></MusicTheme></Root>";
    Load(list);
    m_themes.PlayTheme("all");
    EXPECT_EQ(m_music.GetCurrentName(), "a");
    EXPECT_EQ(EndTrack(), "b");
    // A track that can't be played is skipped.
    EXPECT_EQ(EndTrack(), "c");
    EXPECT_EQ(EndTrack(), "a");

    // If the new theme also contains the current track, the track plays on. When it ends, the new theme's own
    // order applies.
    m_themes.PlayTheme("first");
    EXPECT_EQ(m_music.GetCurrentName(), "a");
    EXPECT_EQ(EndTrack(), "a") << "the theme must begin with its first track, even if that has just ended";
    EXPECT_EQ(EndTrack(), "b");
    EXPECT_EQ(EndTrack(), "a");

    // Each track also has a theme of its own, with the same name.
    m_themes.PlayTheme("c");
    m_themes.PlayTheme("all");
    EXPECT_EQ(m_music.GetCurrentName(), "c")
        << "the theme contains the current track, so this track must play on";
    EXPECT_EQ(EndTrack(), "a");
    m_themes.PlayTheme("again");
    EXPECT_EQ(m_music.GetCurrentName(), "b");
    EXPECT_EQ(EndTrack(), "c");
    EXPECT_EQ(EndTrack(), "b");

    // Loading the document again replaces the tracks of the theme that is playing. The next track must still
    // start.
    Load(list);
    // "b" was the current track and "c" would have been next. Getting "b" again shows that the
    // reloaded theme starts from its beginning.
    EXPECT_EQ(EndTrack(), "b");
}

TEST_F(Music, FollowsTheExampleOfTheDataFormat)
{
    // The examples name their sound files relative to this folder, so it must be set before they
    // are loaded.
    ASSERT_TRUE(System::SetCurrentFolder(TestData()));
    const std::vector<std::string> examples = GetExamples("Sounds");
    ASSERT_FALSE(examples.empty());
    for (const std::string& example : examples)
        Load(example);
    EXPECT_GT(PlaySoundEffect("ex_click"), 0);
    EXPECT_GT(PlaySoundEffect("ex_click"), 0);
    // Two copies are still playing, and the example allows no third.
    EXPECT_EQ(PlaySoundEffect("ex_click"), -1);
    EXPECT_TRUE(SoundManager::Instance().IsLooped(PlaySoundEffect("ex_wind")));
    m_themes.PlayTheme("ex_garden");
    EXPECT_EQ(m_music.GetCurrentName(), "ex_day");
    EXPECT_EQ(EndTrack(), "ex_night");
    EXPECT_EQ(EndTrack(), "ex_day");
    m_music.StopAll();
    m_themes.PlayTheme("ex_garden");
    // The theme was stopped during "ex_day". Started again, it goes on with the track after that
    // and not with its first one.
    EXPECT_EQ(m_music.GetCurrentName(), "ex_night");
}

TEST_F(Music, EachTrackOfTheGameEndsInSilenceBeforeTheNextBegins)
{
    ASSERT_TRUE(System::SetCurrentFolder(GameRoot()));
    ASSERT_TRUE(XMLDocumentLoad(nullptr).Load("data/common/music.xml", 0));
    m_themes.PlayTheme("Puzzle");
    const std::string first = m_music.GetCurrentName();
    std::vector<float> heard;
    // Stops after 300 seconds of sound at the latest, so a track without an end can't run forever.
    while (!m_music.TakeTrackEnded() && heard.size() < 300 * RATE)
        std::ranges::copy(Listen(STEP), std::back_inserter(heard));
    const auto lastSecond = heard.end() - RATE;
    // Without this check, a track that is silent throughout would pass the next one.
    EXPECT_GT(GetLevel({heard.begin(), lastSecond}), 0.05f);
    EXPECT_LT(GetLevel({lastSecond, heard.end()}), 0.001f);
    m_music.Invoke();
    EXPECT_NE(m_music.GetCurrentName(), first);
    EXPECT_GT(GetLevel(Listen(3)), 0.01f);
}

// A sound card that was unplugged.
struct GoneDevice : AudioDevice {
    void Activate() override {}
    // This answer is what makes the streaming thread look for another device.
    bool IsConnected() override { return false; }
    // Buffers and voices get a valid number, so the managers go on as if the device had accepted
    // them.
    int CreateBuffer(AudioFormat, const void*, std::size_t) override { return 1; }
    void ReleaseBuffer(int) override {}
    int CreateVoice() override { return 1; }
    void ReleaseVoice(int) override {}
    void SetBuffer(int, int, bool) override {}
    void QueuePart(int, AudioFormat, const void*, std::size_t) override {}
    int GetQueuedParts(int) override { return 0; }
    void ClearParts(int) override {}
    void SetGain(int, float) override {}
    void SetRate(int, float) override {}
    void Play(int) override {}
    void Pause(int) override {}
    void Rewind(int) override {}
    bool IsPlaying(int) override { return false; }
    void Render(float*, int) override {}
};

TEST_F(Music, ContinuesWithAllLoopsWhenItsThreadHasFoundAnotherSoundCard)
{
    SoundManager& sounds = SoundManager::Instance();
    m_music.MoveTo(std::make_unique<GoneDevice>());
    sounds.LoadSound({.looped = true}, "Hum", Sound("tone.ogg"));
    sounds.LoadSound({.looped = true, .streamed = true}, "Wind", Sound("tone.ogg"));
    // Start music and looped sounds without a sound card. They must begin to play as soon as the streaming
    // thread has found another sound card.
    m_music.Play("Loud", false);
    const int hum = sounds.Play("Hum");
    const int wind = sounds.Play("Wind");
    // Shows that the answer after the wait comes from the new device and not from before.
    EXPECT_FALSE(sounds.IsPlaying(hum));

    m_music.Start();
    // The thread works in real time, so poll for up to 5000 * 2 ms = 10 seconds.
    for (int i = 0; i < 5000 && !sounds.IsPlaying(hum); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    EXPECT_TRUE(sounds.IsPlaying(hum));
    EXPECT_TRUE(sounds.IsPlaying(wind));
    EXPECT_EQ(m_music.GetCurrentName(), "Loud");
}

TEST_F(Music, SoundsStartedWithoutASoundCardDoNotPlayOnceThereIsOne)
{
    SoundManager& sounds = SoundManager::Instance();
    // Must be set before the thread starts, or it could find a real device at once.
    hasSoundCard = false;
    m_music.MoveTo(std::make_unique<GoneDevice>());
    const int crack = sounds.PlayFile(Sound("tone.ogg"), false, 1);
    // A sound counts as playing at first even without a device. The thread then has to end it, or
    // it would be heard much too late.
    ASSERT_TRUE(sounds.IsPlaying(crack));
    m_music.Start();
    for (int i = 0; i < 5000 && sounds.IsPlaying(crack); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_FALSE(sounds.IsPlaying(crack));
    // The flag belongs to the whole program, so later tests need it back.
    hasSoundCard = true;
}

TEST_F(Music, ContinuesAtTheSamePositionOnAnotherDevice)
{
    SoundManager& sounds = SoundManager::Instance();
    sounds.LoadSound({.volume = 0.5f, .looped = true}, "Hum", Sound("tone.ogg"));
    sounds.LoadSound({}, "Click", Sound("tone.ogg"));
    const auto moveAndListen = [&] {
        m_music.MoveTo(AudioDevice::OpenLoopback(RATE));
        return ListenForLevel();
    };
    m_music.Play("Loud", false);
    Listen(1);
    // Measured within 0.1 seconds of the move. A new fade of one second would still be far below
    // the full level.
    EXPECT_NEAR(moveAndListen(), FULL, NEAR) << "the track must not fade in again";
    m_music.Pause();
    Listen(1.1f);
    // The pause must move to the new device along with the track.
    EXPECT_EQ(moveAndListen(), 0);
    m_music.Resume();
    Listen(1.1f);
    EXPECT_NEAR(ListenForLevel(), FULL, NEAR);
    m_music.StopAll();

    const int hum = sounds.Play("Hum");
    const int click = sounds.Play("Click");
    // The hum alone gives this level. If the click had moved too, both would add up.
    EXPECT_NEAR(moveAndListen(), FULL * VolumeToGain(0.5f), NEAR);
    EXPECT_TRUE(sounds.IsPlaying(hum));
    EXPECT_FALSE(sounds.IsPlaying(click))
        << "a short sound must not continue on the new device: it would come too late";
    sounds.Pause();
    EXPECT_EQ(moveAndListen(), 0);
    sounds.Resume();
    EXPECT_NEAR(ListenForLevel(), FULL * VolumeToGain(0.5f), NEAR);
    sounds.Stop(hum);
    sounds.Play("Click");
    EXPECT_NEAR(ListenForLevel(), FULL, NEAR);
}

TEST_F(Music, TheVoicesOfAFilmStayInSyncWithItOnAnotherDevice)
{
    SoundManager& sounds = SoundManager::Instance();
    sounds.LoadSound({.streamed = true}, "Words", Sound("tone.ogg"));
    std::int64_t now = 1'000'000'000;
    System::SetFixedCounter(now);
    const auto waitTenSteps = [&] {
        for (int i = 0; i < 10; ++i) {
            // The counter is in nanoseconds, so each step is 0.02 seconds and ten of them are 0.2.
            System::SetFixedCounter(now += 20'000'000);
            GetRunningTime();
        }
    };
    // The tone lasts about 0.6 seconds, and 0.2 of them are played before the move. If the streams
    // are held during the search, 0.4 remain. If not, the film has gone on for 0.2 seconds
    // meanwhile, the voice must skip these, and only 0.2 remain.
    for (const bool held : {false, true}) {
        sounds.Play("Words");
        Listen(10 * STEP);
        // Listen doesn't move the fixed clock, so let it catch up with the 0.2 seconds that were
        // just played.
        waitTenSteps();
        sounds.HoldStreams(held);
        // Let 0.2 seconds pass, as if the search for another device took that long.
        waitTenSteps();
        m_music.MoveTo(AudioDevice::OpenLoopback(RATE));
        sounds.HoldStreams(false);
        const std::vector<float> heard = Listen(0.8f);
        const auto soundless = [](float sample) { return std::fabs(sample) < 0.01f; };
        // Searches from the back for the last audible sample. base() points just behind it, so the
        // distance from the start is the time that was still heard.
        const auto end = std::find_if_not(heard.rbegin(), heard.rend(), soundless).base();
        EXPECT_NEAR(static_cast<float>(end - heard.begin()) / RATE, held ? 0.4f : 0.2f, 0.03f);
    }
    System::SetFixedCounter(-1);
}

TEST_F(Music, ReconnectsToTheSoundServerAfterTheWholeProgramWasSuspended)
{
    std::int64_t now = 1'000'000'000;
    System::SetFixedCounter(now);
    m_music.Start();
    const int before = connections;
    for (int i = 0; i < 1000 && connections == before; ++i) {
        // The clock jumps by 4 seconds while only about 5 ms pass, which looks to the thread as if
        // the program had been suspended. The jump is repeated because the thread may not have
        // looked at the clock before the first one.
        System::SetFixedCounter(now += 4'000'000'000);
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    System::SetFixedCounter(-1);
    EXPECT_GT(connections, before);
}

TEST_F(Music, PlaysOnItsThreadWhileSongsChange)
{
    m_music.Start();
    // A second start must do no harm while the thread is already running.
    m_music.Start();
    SoundManager::Instance().LoadSound({.looped = true, .streamed = true}, "Wind", Sound("tone.ogg"));
    const char* names[] = {"Loud", "Once", "Mono", "Soft"};
    // Has no checks of its own: it fails if the calls and the thread crash or block each other.
    // The cycles of 4, 3 and 5 meet again only after 60 rounds, so each combination of track,
    // play-once flag and pause occurs exactly once.
    for (int i = 0; i < 60; ++i) {
        m_music.Play(names[i % 4], i % 3 == 0);
        const int wind = PlaySoundEffect("Wind");
        i % 5 == 0 ? m_music.Pause() : m_music.Resume();
        m_music.Duck(0.1f, 0.5f);
        m_music.SetVolume(static_cast<float>(i % 10) / 10);
        if (m_music.TakeTrackEnded())
            m_music.Invoke();
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        // Stops the sound in odd rounds only, so some sounds are still playing when the next one
        // starts.
        if (i % 2)
            SoundManager::Instance().Stop(wind);
    }
}
} // namespace
