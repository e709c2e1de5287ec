/*
 * Checks that mouse input recorded by TestManager plays back as it was recorded, and that playback
 * ends properly on short, damaged or interrupted files. Most tests build a file from records or
 * record a short session, then play it while a Watcher writes one letter per update. The expected
 * strings are therefore timelines: their length is the number of updates, and a playback that
 * reaches the end of its file adds one update after its last record. The last test runs the whole
 * path, from recording a registered test to its report.
 */
#include "Testing/TestManager.h"
#include "core/IUpdate.h"
#include "input/Mouse.h"
#include "loading/Documents.h"
#include "platform/Events.h"
#include "platform/System.h"
#include "scene/Stage.h"
#include "scene/TransformNode.h"
#include "support/GameTest.h"
#include "ui/PanelManager.h"

#include <limits>
#include <map>

namespace {
// Builds one record of 20 bytes: four floats, then four bytes for buttons, with the right button
// before the left.
std::string Record(float time, float x, bool left, bool right = false)
{
    const float numbers[] = {time, time, x, 50};
    const char buttons[] = {right, left, 0, 0};
    // The size is passed because the numbers contain zero bytes, which would end a C string.
    std::string record(reinterpret_cast<const char*>(numbers), sizeof numbers);
    return record.append(buttons, sizeof buttons);
}

// Tests the recording and playback of mouse input. In each update, the Watcher adds the state of the left
// button to its `story`: "v" for pressed, "=" for held, "^" for released, "2" for double-clicked, and "." for
// up.
class RecorderTest : public GameTest
{
protected:
    struct Watcher : IUpdate {
        bool Update(float time) override
        {
            const Mouse& mouse = Mouse::Instance();
            // The first match wins, so "=" appears only if the button neither went down nor up in
            // this update.
            story += mouse.IsDoubleClick(0) ? '2'
                     : mouse.WentDown(0)    ? 'v'
                     : mouse.WentUp(0)      ? '^'
                     : mouse.IsDown(0)      ? '='
                                            : '.';
            times.push_back(time);
            places.push_back(mouse.GetRawPosition().x);
            // The story has just grown, so its size is the number of this update. What a step
            // changes can show from the next letter on.
            if (const auto found = steps.find(story.size()); found != steps.end())
                found->second();
            return true;
        }

        std::string story;
        std::vector<float> times;
        std::vector<float> places;
        // Functions to run during certain updates. The key is the number of the update, from 1.
        std::map<std::size_t, std::function<void()>> steps;
    };

    void Send(Event::Type type) { GetPlatform().HandleEvent(Event{type}); }
    // Outside a frame, PlayMouse runs the updates itself, so the story is complete when this
    // returns.
    bool Play(const std::string& records)
    {
        WriteFile(m_path, records);
        return Tests().PlayMouse(m_path);
    }
    static TestManager& Tests() { return TestManager::Instance(); }

    // Returns the button's states during the session, and during its playback. The playback's last update is
    // left out, because it only finds the end of the file.
    std::pair<std::string, std::string> RecordAndPlay(const std::function<void()>& session)
    {
        Watcher watcher;
        Tests().StartRecording(m_path);
        session();
        Tests().StopMouse();
        // This also empties the story, so that the playback starts a new one.
        const std::string recorded = std::exchange(watcher.story, {});
        Tests().PlayMouse(m_path);
        return {recorded, watcher.story.substr(0, watcher.story.size() - 1)};
    }

    const std::string m_path = TempPath("run.mouse");
};

TEST_F(RecorderTest, APlaybackEndsWithItsFileAndReleasesTheButtons)
{
    Start();
    const std::string held = Record(0.02f, 10, true, true);
    // An empty file takes one update, which finds the end. If the button is still held at the end,
    // that last update releases it: two held records give "v=^". A record cut to 19 of its 20
    // bytes, a negative time or a NaN position ends the playback at once, so the held record after
    // it is never played. Huge finite numbers are accepted, and all three records play.
    const std::pair<std::string, const char*> cases[] = {
        {"", "."},
        {held + held + held + Record(0.02f, 10, false), "v==^."},
        {held + held, "v=^"},
        {held + held.substr(0, 19), "v^"},
        {held + Record(-1, 10, true) + held, "v^"},
        {held + Record(0.02f, std::numeric_limits<float>::quiet_NaN(), true) + held, "v^"},
        {held + Record(1e30f, 1e30f, true) + held, "v==^"},
    };
    for (const auto& [records, story] : cases) {
        Watcher watcher;
        EXPECT_TRUE(Play(records));
        EXPECT_EQ(watcher.story, story);
        // The held records also press the right button, which the story doesn't show.
        EXPECT_FALSE(Mouse::Instance().IsDown(1));
    }
}

TEST_F(RecorderTest, TheFirstClickOfAPlaybackIsNeverADoubleClick)
{
    Start();
    const std::string click = Record(0.02f, 10, true) + Record(0.02f, 10, false);
    // In the second round, the first click follows closely on the last click of the first round,
    // and still must not count as its second half.
    for (int i = 0; i < 2; ++i) {
        Watcher watcher;
        watcher.steps[1] = [] {
            EXPECT_FALSE(Mouse::Instance().MayBeDoubleClick());
            Mouse::Instance().SetPressTaker(Stage::Instance().GetRoot());
        };
        // Each click takes two records, so update 3 is the second press.
        watcher.steps[3] = [] { EXPECT_TRUE(Mouse::Instance().MayBeDoubleClick()); };
        Play(click + click);
    }
}

TEST_F(RecorderTest, StoppingOrQuittingEndsAPlayback)
{
    Start();
    const std::string held = Record(0.02f, 10, true);
    Watcher watcher;
    watcher.steps[2] = [] { Tests().StopMouse(); };
    // The Watcher counts on through both playbacks. StopMouse ends the first in update 2, so
    // update 3 is the first of the second playback, where Quit makes Play return false. Neither
    // playback reaches the end of its file, hence "v=v" without "^".
    watcher.steps[3] = [] { Application::Current()->Quit(); };
    EXPECT_TRUE(Play(held + held + held + held));
    EXPECT_FALSE(Mouse::Instance().IsDown(0));
    EXPECT_FALSE(Play(held + held + held + held));
    EXPECT_EQ(watcher.story, "v=v");
}

TEST_F(RecorderTest, TheRealMouseDoesNotDisturbAPlayback)
{
    Start();
    Watcher watcher;
    watcher.steps[1] = [this] {
        MovePointer(500, 500);
        for (const Event::Type type :
             {Event::Type::PointerLeft, Event::Type::ButtonUp, Event::Type::ButtonDown, Event::Type::ButtonUp,
              Event::Type::ButtonDown})
            Send(type);
    };
    Play(Record(0.02f, 10, true) + Record(0.02f, 20, true) + Record(0.02f, 30, false));
    RunFrames(3);
    // Three records, the update that finds the end, and three more frames make seven letters. The
    // events sent in update 1 change none of them, and the pointer stays at the last recorded
    // place.
    EXPECT_EQ(watcher.story, "v=^....");
    EXPECT_EQ(watcher.places.back(), 30);
}

TEST_F(RecorderTest, TheMouseBehavesAlikeInARecordingAndItsPlayback)
{
    Start();
    const auto [recorded, played] = RecordAndPlay([this] {
        // Each event is followed by two frames, which gives eight letters. PointerLeft releases
        // the button just as ButtonUp does.
        for (const Event::Type type : {Event::Type::ButtonDown, Event::Type::ButtonUp,
                                       Event::Type::DoubleClick, Event::Type::PointerLeft}) {
            Send(type);
            RunFrames(2);
        }
    });
    EXPECT_EQ(recorded, "v=^.v=^.");
    EXPECT_EQ(played, recorded);
}

TEST_F(RecorderTest, FramesSpentOnLoadingAreNotRecorded)
{
    Start();
    const auto [recorded, played] = RecordAndPlay([this] {
        RunFrames();
        // While a loader thread is counted, the five frames add no letters. The press and release
        // wait, and appear in the first two frames after loading, one in each.
        Application::Current()->SetLoaderThreadCount(1);
        Press();
        Release();
        RunFrames(5);
        Application::Current()->SetLoaderThreadCount(0);
        RunFrames(3);
    });
    EXPECT_EQ(recorded, ".v^.");
    EXPECT_EQ(played, recorded);
}

TEST_F(RecorderTest, APlaybackInsideAFrameWaitsForALoaderThread)
{
    Start();
    const std::string document = TempPath("late.xml");
    WriteFile(document, "<Panels><Panel name='Late'/></Panels>");
    Application::Current()->AddThreadedDocument(document, 1);
    Watcher watcher;
    // The playback starts within update 1, so the next four letters belong to it: three records
    // and the end of the file.
    watcher.steps[1] = [&] {
        Play(Record(0.02f, 10, false) + Record(0.02f, 20, true) + Record(0.02f, 30, false));
    };
    watcher.steps[2] = [&] { Documents::Load(document); };
    // Adding the panel succeeds only if the document requested in the previous update has been
    // loaded by now.
    watcher.steps[3] = [] { EXPECT_TRUE(PanelManager::Instance().AddPanel("Late")); };
    RunFrames();
    EXPECT_EQ(watcher.story, "..v^.");
}

TEST_F(RecorderTest, WithoutGraphicsARecordingHoldsTheTimesThatWereUsed)
{
    Tests().ParseCommandLine("-Without Graphics -stay here");
    StartGame();
    // Frames spent on loading aren't recorded, so the recording must not start before loading is
    // finished.
    while (Application::Current()->GetLoaderThreadCount() > 0)
        RunFrames();
    Watcher watcher;
    Tests().StartRecording(m_path);
    RunFrames();
    Tests().StopMouse();
    // The added record has a different time, which shows that the playback takes its times from
    // the file and not from a fixed step.
    Play(ReadFile(m_path) + Record(0.02f, 10, false));
    // Drops the update that finds the end. What remains is the recorded frame, its playback and
    // the added record.
    watcher.times.resize(3);
    EXPECT_THAT(watcher.times, testing::ElementsAre(0.1f, 0.1f, 0.02f));
}

// --- Tests that play recordings ---

struct ClickTest : tmTest {
    void Start() override { PanelManager::Instance().AddPanel("Board"); }
    void Run() override
    {
        // Run asks for two files, but only one is recorded below. The second call therefore causes
        // the expected failure.
        PlayNextMouseFile();
        PlayNextMouseFile();
    }
};

TEST_F(RecorderTest, TestsAreRecordedInThePlayersFolderAndPlayedFromTheCurrentOne)
{
    Start();
    LoadXml("<Panels><Panel name='Board'/><Panel name='SelectTest'/></Panels>");
    // The manager owns the tests. These pointers only serve to look at their results.
    const tmTest* test = Tests().AddTest("Click", "Boards", std::make_unique<ClickTest>());
    const tmTest* other = Tests().AddTest("Other", "Elsewhere", std::make_unique<ClickTest>());

    Tests().ShowSelectTest();
    EXPECT_TRUE(Find("SelectTest"));
    Tests().RecordTest("Click", "ALL");
    EXPECT_TRUE(Find("Board"));
    EXPECT_TRUE(Tests().IsRecordingTest());
    Click(10, 10);
    // Returning to the selection ends the recording.
    Tests().ShowSelectTest();
    EXPECT_FALSE(Tests().IsRecordingTest());

    const std::string folder = Application::Current()->GetAppDataPath();
    // The click took three updates, with one record of 20 bytes for each.
    EXPECT_EQ(ReadFile(folder + "/mouse/Boards_Click_1.mouse").size(), 3u * 20);
    // Recordings are written to the player's folder but read relative to the current one, so the
    // new file is only found after this change.
    ASSERT_TRUE(System::SetCurrentFolder(folder));
    Watcher watcher;
    Tests().RunSuite("Boards");
    EXPECT_EQ(watcher.story, ".v^.");
    EXPECT_FALSE(Find("Board"));
    EXPECT_THAT(test->GetFailures(), testing::ElementsAre(testing::HasSubstr("mouse/Boards_Click_2.mouse")));

    Tests().WriteReport(TempPath("report.xml"));
    // Two tests are registered, but only the suite "Boards" has run, so the report counts one.
    EXPECT_THAT(ReadFile(TempPath("report.xml")),
                testing::HasSubstr(R"(tests="1" failedtests="1" failures="1")"));
    EXPECT_FALSE(other->IsReported());
}
} // namespace
