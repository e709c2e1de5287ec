#include "core/Signal.h"
#include "scene/Model.h"
#include "support/GameTest.h"
#include "ui/PanelManager.h"

#include <filesystem>

namespace {
// Runs the game's own application with a data folder that only contains the test's files.
class StartTest : public GameTest
{
protected:
    void StartOn(const std::string& startDocument)
    {
        std::filesystem::create_directories(TempPath("game/data"));
        if (!startDocument.empty())
            WriteFile(TempPath("game/data/download.xml"), startDocument);
        StartGame(false, TempPath("game"));
    }

    void ExpectFailureOf(const std::string& panel)
    {
        EXPECT_FALSE(Application::Current()->HasFailed());
        EXPECT_TRUE(RunUntil(App::IsQuitting));
        EXPECT_TRUE(Application::Current()->HasFailed());
        EXPECT_THAT(Application::Current()->GetError(), testing::HasSubstr('"' + panel + '"'));
    }
};

TEST_F(StartTest, WithoutDataTheStartFails)
{
    StartOn("");
    ExpectFailureOf("Main_Loading_zoom");
}

TEST_F(StartTest, WithoutAMenuTheStartFails)
{
    WriteFile(TempPath("loading.xml"), R"(<Root>
        <Splines aniname="zoom"><Spline type="scale" time="0.2"><Point t="0" x="1"/><Point t="1" x="2"/></Spline></Splines>
        <Panels><Panel name="Main_Loading_zoom" animFunc="zoom_finish">
            <Transitions><FadeIn name="zoom" enable="1"/></Transitions></Panel></Panels></Root>)");
    StartOn("<XMLLoad filename='" + TempPath("loading.xml") + "'/>");
    ExpectFailureOf("MainMenu");
}

TEST_F(StartTest, TheFirstDocumentChoosesTheLanguage)
{
    StartOn("<Parametrs Localization='fr' LocalisationTexts='" + TestData() + "/data/%%/texts.txt'/>");
    RunFrames(2);
    EXPECT_EQ(PanelManager::Instance().GetText("ID_AWAY_TEXT"),
              u"Rien n’arrive en votre absence.\nCliquez pour vous rasseoir.");
}

TEST_F(StartTest, AnEventKeyInTheFirstDocumentSendsItsNumber)
{
    struct Listener {
        void OnEvent(SignalArgument number) { numbers.push_back(number.AsInt()); }
        std::vector<int> numbers;
        SignalSlot slot;
    } listener;
    listener.slot.Connect(SIGNAL_ANIMATION_EVENT, &listener, &Listener::OnEvent);
    StartOn(R"(<Root>
        <Splines aniname="ring"><Spline type="event" time="0.2"><Point t="0.5" x="event1"/></Spline></Splines>
        <Panels><Panel name="Main_Loading_zoom"/></Panels></Root>)");

    Model::Create(nullptr)->PlayAnimation("ring");
    RunSeconds(0.5f);
    EXPECT_THAT(listener.numbers, testing::ElementsAre(1));
}
} // namespace
