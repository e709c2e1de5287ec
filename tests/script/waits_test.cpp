/*
 * Runs short scripts against a level with two controls, x and y, and checks in which second a
 * waiting script goes on. Start reads a script, attaches the shared listener and runs it. Watch
 * then lets four seconds pass and returns what was noted, as one string with a "|" before each
 * second. Script commands and the listener write to the same static notes, so the order of the
 * letters and the "!" shows who came first. Start must come before Watch, because it clears what
 * an earlier script left behind.
 */
#include "ScriptTest.h"

#include "core/App.h"
#include "scene/Stage.h"
#include "script/Action.h"

namespace {
// play(NODE, ANIMATION, SECONDS) starts an animation for which a script can wait.
SCRIPT_COMMAND(play, gsScriptCommand, .arguments = 3)
{
    // Without such a node there is nothing to await, but the command still returns true, so the
    // script goes on. The case play(nothing, turn, 3) relies on this.
    if (TransformNode* node = Stage::Instance().GetRoot()->FindChild(Text(0).c_str()))
        Await(node->PlayAnimation(Text(1).c_str(), Float(2)), context);
    return true;
}

class Listener : public Action
{
public:
    Listener() : Action("listener") {}
    bool Do(const ActionParams&) override { return true; }
    void Resume() override
    {
        ScriptTest::notes += "!";
        // The callback is taken out of the member before it is called, so it runs once. Otherwise
        // a callback that runs the function again would be called at the end of that run too, and
        // the function would repeat without end.
        if (const auto then = std::exchange(onResume, nullptr))
            then();
    }

    std::function<void()> onResume;
};

// Tests scripts that wait. Each call of the listener's Resume adds "!" to the notes.
class WaitTest : public ScriptTest
{
protected:
    void SetUp() override
    {
        ScriptTest::SetUp();
        // "turn" and "spin" differ in the loop flag alone, so that a test can show that a wait
        // ignores an endless animation.
        LoadXml(R"(<Root>
            <Splines aniname="turn"><Spline type="rotation"><Point t="0" x="0"/><Point t="1" x="1"/></Spline></Splines>
            <Splines aniname="spin" loop="true"><Spline type="rotation"><Point t="0" x="0"/><Point t="1" x="1"/></Spline></Splines>
            <Panels><Panel name="House_Room"><PanelControl name="x"/><PanelControl name="y"/></Panel></Panels></Root>)");
        OpenLevel<GameLevel>("Room", "House");
    }

    bool Start(std::string_view shorthand, const char* type = "visual")
    {
        notes.clear();
        // The notes are cleared before this, so what the function notes during Run itself is kept.
        // The result is false if the function has stopped at a wait.
        m_function = ReadScript(type, shorthand);
        m_function->SetListener(&m_listener);
        return Run(*m_function);
    }

    // Returns the notes so far, and then the notes of each of the next four seconds, with "|" in front.
    std::string Watch()
    {
        // What is noted here came before any time passed, so it stands in front of the first "|".
        std::string story = std::exchange(notes, {});
        for (int second = 0; second < 4; ++second) {
            RunSeconds(1);
            story += "|" + std::exchange(notes, {});
        }
        return story;
    }

    Listener m_listener;
    std::unique_ptr<gsCommandFunction> m_function;
};

TEST_F(WaitTest, AFunctionContinuesWhenItsWaitsAreOver)
{
    // In "a||b!||", a is noted at once, the first second adds nothing, and the wait of 1.5 seconds
    // ends in the next one. The "!" follows b because the listener resumes after the rest of the
    // function has run. With animations of different lengths, gmWait goes on after the first to
    // end and gmWaitAll after the last. A gmWait without anything to wait for still puts off the
    // rest until time passes, hence "|a!".
    const std::pair<const char*, const char*> cases[] = {
        {"note(a); gmWaitTime(1.5); note(b)", "a||b!||"},
        {"play(x, turn, 1.5); gmWait(); note(a)", "||a!||"},
        {"play(x, turn, 1.5); note(a)", "a||||"},
        {"play(x, turn, 3.5); play(y, turn, 1.5); gmWait(); note(a)", "||a!||"},
        {"play(x, turn, 2.5); play(y, turn, 1.5); gmWaitAll(); note(a)", "|||a!|"},
        {"play(x, turn, 3.5); gmWaitTime(0.5); note(a)", "|a!|||"},
        {"play(x, turn, 0.5); gmWait(); note(a); play(x, turn, 1); play(y, turn, 2); gmWaitAll(); note(b)",
         "|a||b!|"},
        {"gsOR(true) -> play(x, turn, 1.5); gmWait(); note(a)", "||a!||"},
        // There is nothing to wait for.
        {"gmWait(); note(a)", "|a!|||"},
        {"play(nothing, turn, 3); gmWait(); note(a)", "|a!|||"},
        {"play(x, spin, 3); gmWait(); note(a)", "|a!|||"},
        {"gsNot(play(x, turn, 3)); gmWait(); note(a)", "|a!|||"},
        {"gsNot(gmWaitTime(3)); note(a)", "a||||"},
        // The second animation cuts the first one short.
        {"play(x, turn, 9); play(x, turn, 1.5); gmWaitAll(); note(a)", "||a!||"},
        // A command that returns false ends the function, even if something is still running.
        {"gsNot(true); gmWait(); note(a)", "||||"},
        {"note(a); play(x, turn, 1.5); gsNot(true); gmWaitAll(); note(b)", "a||||"},
        {"gmWaitTime(0.5); gsNot(true); note(a)", "|!|||"},
    };
    for (const auto& [script, story] : cases) {
        Start(script);
        EXPECT_EQ(Watch(), story) << script;
    }
}

TEST_F(WaitTest, AWaitNotifiesItsListenerAndDoesNotRunDuringAPause)
{
    EXPECT_FALSE(Start("gmWaitTime(1.5)"));
    EXPECT_TRUE(m_listener.IsWaiting());
    App::SetPause(true);
    // The pause must not use up the 1.5 seconds either: after it, the wait still ends in the
    // second second.
    EXPECT_EQ(Watch(), "||||");
    App::SetPause(false);
    EXPECT_EQ(Watch(), "||!||");
}

TEST_F(WaitTest, LogicAndConditionsDontWait)
{
    for (const char* type : {"logic", "condition"}) {
        // For these types the waits are passed over: a is noted during Run, which returns true,
        // and no "!" follows.
        EXPECT_TRUE(Start("play(x, turn, 1); gmWait(); gmWaitTime(1); note(a)", type));
        EXPECT_FALSE(m_listener.IsWaiting());
        EXPECT_EQ(Watch(), "a||||");
    }
}

TEST_F(WaitTest, DestroyingTheAnimatedNodeEndsTheWaitInTheNextUpdate)
{
    // Nine seconds are far more than the few frames that follow, so the note can only come from
    // the release of the node.
    Start("play(x, turn, 9); gmWait(); note(a)");
    RunFrames(3);
    Find("x")->Release();
    EXPECT_EQ(notes, "") << "the function must not continue while the node is being destroyed";
    RunFrames();
    EXPECT_EQ(notes, "a!");
}

TEST_F(WaitTest, AResetCancelsTheWaitsOfTheEarlierRun)
{
    Start("note(a); gmWaitTime(1.5); note(b)");
    RunSeconds(1);
    // The first wait has 0.5 seconds left here. If it survived, b would appear in the first second
    // of the story. Both runs have noted an a, because Run does not clear the notes.
    m_function->Reset();
    Run(*m_function);
    EXPECT_EQ(Watch(), "aa||b!||");

    Run(*m_function);
    m_function->Reset();
    EXPECT_EQ(Watch(), "a||||");

    Start("play(x, turn, 0.5); gmWaitTime(0.5); gmWaitAll()");
    // Both the animation and the timer are still running. Neither may reach the destroyed
    // function, nor send a "!" to the listener.
    m_function.reset();
    EXPECT_EQ(Watch(), "||||");
}

TEST_F(WaitTest, TheListenerMayRunTheFunctionAgain)
{
    // The first wait ends after 1.3 seconds, and the callback starts the second run there, which
    // ends after 2.6 seconds. This gives "b!a" in the second second and "b!" in the third.
    m_listener.onResume = [this] { Run(*m_function); };
    Start("note(a); gmWaitTime(1.3); note(b)");
    EXPECT_EQ(Watch(), "a||b!a|b!|");
}

TEST_F(WaitTest, AScriptDoesNotOutliveItsScene)
{
    // A context whose scene is already gone. A clone gives the same answer, so it does not matter
    // whether the wait asks the original or a copy.
    struct Mortal : gsCommandParametr {
        std::unique_ptr<gsCommandParametr> Clone() const override { return std::make_unique<Mortal>(); }
        bool IsSceneAlive() const override { return false; }
    } context;
    m_function = ReadScript("visual", "note(a); gmWait(); note(b)");
    m_function->SetListener(&m_listener);
    m_function->Run(context);
    EXPECT_EQ(Watch(), "a||||");
    // With a living scene the same function gets past its wait, so the missing b above was due to
    // the context.
    Run(*m_function);
    EXPECT_EQ(Watch(), "a|b!|||");
}
} // namespace
