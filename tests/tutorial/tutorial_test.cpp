#include "anim/AnimationManager.h"
#include "core/Signal.h"
#include "input/Mouse.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "loading/cache/FileMapperLoad.h"
#include "loading/cache/FileMapperSaver.h"
#include "scene/Model.h"
#include "scene/sprites/SpriteText.h"
#include "support/Examples.h"
#include "support/GameTest.h"
#include "tutorial/TutorialManager.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"

using testing::ElementsAre;

namespace {
constexpr char screen[] = R"(<Root>
    <Models>
        <Model id="box"><Rect xmin="0" ymin="0" xmax="200" ymax="50"/></Model>
        <Model id="arrow"><Rect xmin="0" ymin="0" xmax="20" ymax="20"/></Model>
    </Models>
    <Splines aniname="out"><Spline type="alpha" time="0.5"><Point t="0" x="FFFFFFFF"/><Point t="1" x="00FFFFFF"/></Spline></Splines>
    <Panels>
        <Panel name="Level"><PanelControl name="thing" mdl_idx="box" x="0" y="0"/></Panel>
        <Panel name="Help" layer="9">
            <Transitions><FadeOut name="out" duration="500"/></Transitions>
            <PanelControl name="text_help" mdl_idx="box" x="0" y="0"><Text text="" font="main" align="Center" y="4"/></PanelControl>
            <PanelControl type="Button" name="click_area" mdl_idx="box" x="0" y="300"><Action name="tut_click"/></PanelControl>
            <PanelControl type="Button" name="ok_button" mdl_idx="box" x="0" y="400"><Action name="tut_close"/></PanelControl>
        </Panel>
    </Panels></Root>)";

constexpr char tour[] = R"(<Tutorial name="Tour" panel="Help" prefix="TEXT_">
    <State val="0" plus="CLICK" text="1" click="true" x="10" y="20" caption="6" fadeout="out">
        <Object name="arrow" x="100" y="200" rot="90" fadeout="out" delayout="0.25"/></State>
    <State val="1" plus="CLICK" minus="BACK" x="30" y="40"><Rect xmin="500" ymin="500" xmax="600" ymax="600"/></State>
    <State val="2" plus="CLICK" minus="BACK" pause="true" text="3" ok="true"/>
    </Tutorial>)";
} // namespace

class TutorialTest : public GameTest
{
protected:
    void SetUp() override
    {
        Start();
        LoadXml(screen);
        LoadXml(tour);
        m_level = PanelManager::Instance().AddPanel("Level");
        m_stepSlot.Connect(SIGNAL_TUTORIAL_STEP_SHOWN, this, &TutorialTest::OnStep);
        m_activeSlot.Connect(SIGNAL_TUTORIAL_ACTIVE, this, &TutorialTest::OnActive);
    }
    void OnStep(SignalArgument step) { m_steps.push_back(step.AsInt()); }
    void OnActive(SignalArgument active) { m_active.push_back(active.AsInt()); }

    static bool StartTour(TransformNode* panel)
    {
        return TutorialManager::Instance().StartTutorial("Tour", panel);
    }
    bool TakesClicksAt(float x, float y)
    {
        MovePointer(x, y);
        RunFrames();
        return Mouse::Instance().IsInInputArea();
    }

    ref<PaneObject> m_level;
    std::vector<int> m_steps;
    std::vector<int> m_active;

private:
    SignalSlot m_stepSlot;
    SignalSlot m_activeSlot;
};

TEST_F(TutorialTest, LeadsThePlayerThroughItsSteps)
{
    ASSERT_TRUE(StartTour(m_level.Get()));
    const ref<PaneObject> help = PanelManager::Instance().FindPanel("Help");
    ASSERT_TRUE(help);
    EXPECT_TRUE(Find("click_area")->IsVisible());
    EXPECT_FALSE(Find("ok_button")->IsVisible());
    EXPECT_EQ(Find("text_help")->GetPosition(), math::vector2(10, 20));
    EXPECT_EQ(static_cast<Model*>(Find("text_help"))->GetTextSprite()->GetPosition(), math::vector2(0, 10));
    const ref<TransformNode> arrow = Find("__delme_arrow");
    ASSERT_TRUE(arrow);
    EXPECT_EQ(arrow->GetParent(), m_level.Get());
    EXPECT_NEAR(arrow->GetRotation(), 1.5708f, 0.001f);
    EXPECT_EQ(arrow->GetLayer(), 9)
        << "in another layer, the bar hides the arrow, or the arrow is visible through a book";
    EXPECT_FALSE(TakesClicksAt(550, 550));

    // The panel's button must work although the pointer is limited to an area.
    RunSeconds(0.2f);
    Click(20, 310);
    EXPECT_THAT(m_steps, ElementsAre(0, 1));
    EXPECT_FALSE(Find("text_help")->IsVisible());
    EXPECT_TRUE(TakesClicksAt(550, 550));
    EXPECT_FALSE(TakesClicksAt(450, 550));

    // The first step's arrow starts to fade after its delay, and is then removed.
    ASSERT_TRUE(arrow);
    EXPECT_EQ(arrow->GetWorldPosition(), math::vector2(100, 200));
    RunSeconds(0.2f);
    EXPECT_EQ(arrow->GetColor() >> 24, 0xFFu);
    RunSeconds(0.3f);
    EXPECT_LT(arrow->GetColor() >> 24, 0xE0u);
    RunSeconds(0.4f);
    EXPECT_FALSE(arrow);

    TutorialManager::Instance().PostClick();
    TutorialManager::Instance().PostClick();
    EXPECT_THAT(m_steps, ElementsAre(0, 1, 2));
    EXPECT_TRUE(Find("ok_button")->IsVisible());

    Click(20, 410);
    EXPECT_THAT(m_active, ElementsAre(1, 0));
    EXPECT_TRUE(TakesClicksAt(450, 550));
    EXPECT_TRUE(help && help->IsClosing());
    RunSeconds(0.6f);
    EXPECT_FALSE(help);
    EXPECT_EQ(Find("__delme*"), nullptr);
}

TEST_F(TutorialTest, ASlowDoubleClickOnItsLastButtonClicksNothingBelow)
{
    LoadXml(
        R"(<Root><Tutorial name="Lesson" panel="Help"><State val="0" plus="CLICK" ok="true"/></Tutorial></Root>)");
    ASSERT_TRUE(TutorialManager::Instance().StartTutorial("Lesson", m_level.Get()));
    RunSeconds(1);
    Click(20, 410);
    ASSERT_THAT(m_active, ElementsAre(1, 0));
    RunSeconds(0.6f);
    Press();
    EXPECT_FALSE(Mouse::Instance().IsDown(0));
}

TEST_F(TutorialTest, AStepThatCannotBeClickedAwayIsLogged)
{
    LoadXml(
        R"(<Root><Panels><Panel name="Mute"><PanelControl name="text_mute" mdl_idx="box"><Text text=""/></PanelControl></Panel></Panels>
               <Tutorial name="Trap" panel="Mute"><State val="0" plus="CLICK" text="1" click="true"/></Tutorial></Root>)");
    TutorialManager::Instance().StartTutorial("Trap", m_level.Get());
    EXPECT_TRUE(HasLogged("panel Mute has no button click_*"));
}

TEST_F(TutorialTest, GoesBackToTheStepBefore)
{
    StartTour(m_level.Get());
    // At the first step, PostBack does nothing.
    TutorialManager::Instance().PostBack();
    TutorialManager::Instance().PostClick();
    TutorialManager::Instance().PostBack();
    TutorialManager::Instance().PostClick();
    EXPECT_THAT(m_steps, ElementsAre(0, 1, 0, 1));
}

TEST_F(TutorialTest, TheTextStaysInItsPlaceStepAfterStep)
{
    LoadXml(R"(<Tutorial name="Still" panel="Help">
        <State val="0" plus="CLICK" text="a" caption="6" fadeout="out"/><State val="1" plus="CLICK" text="b" caption="6" fadeout="out"/>
        <State val="2" plus="CLICK" text="c" caption="6" fadeout="out"/></Tutorial>)");
    TutorialManager::Instance().StartTutorial("Still", m_level.Get());
    for (int step = 0; step < 3; ++step) {
        EXPECT_EQ(static_cast<Model*>(Find("text_help"))->GetTextSprite()->GetPosition(),
                  math::vector2(0, 10));
        EXPECT_EQ(PanelManager::Instance().FindPanel("Help")->FindChildren("__delme*").size(), 1u);
        TutorialManager::Instance().PostClick();
        RunSeconds(1);
    }
}

TEST_F(TutorialTest, ContinuesWhenItsPanelOrLevelIsGone)
{
    StartTour(m_level.Get());
    PanelManager::Instance().FindPanel("Help")->Release();
    EXPECT_TRUE(TakesClicksAt(450, 550));
    TutorialManager::Instance().PostClick();
    EXPECT_TRUE(PanelManager::Instance().FindPanel("Help"));
    m_level->Release();
    TutorialManager::Instance().PostClick();
    EXPECT_THAT(m_steps, ElementsAre(0, 1, 2));
    TutorialManager::Instance().GetTutorial("Tour")->Deactivate();
    // Start the tutorial again while the old panel is still fading out.
    StartTour(nullptr);
    EXPECT_THAT(m_steps, ElementsAre(0, 1, 2, 0));
    EXPECT_TRUE(PanelManager::Instance().FindPanel("Help"));
}

TEST_F(TutorialTest, ATutorialThatCannotBeShownDoesNotLimitTheMouse)
{
    const char* broken[] = {
        R"(<Tutorial name="Broken0" panel="Help"/>)",
        R"(<Tutorial name="Broken1" panel="Nowhere"><State val="0" plus="CLICK"/></Tutorial>)",
        R"(<Tutorial name="Broken2" panel="Level"><State val="0" plus="CLICK"/></Tutorial>)",
        R"(<Tutorial name="Broken3"><State val="0" plus="CLICK"/></Tutorial>)",
    };
    for (const char* document : broken) {
        LoadXml(document);
        const std::string name =
            "Broken" + std::to_string(std::find(std::begin(broken), std::end(broken), document) - broken);
        EXPECT_TRUE(TutorialManager::Instance().StartTutorial(name, nullptr));
        EXPECT_FALSE(TutorialManager::Instance().GetTutorial(name)->IsActive()) << name;
        EXPECT_TRUE(TakesClicksAt(450, 550)) << name;
    }
}

TEST_F(TutorialTest, AnInactiveTutorialDoesNotFreeTheMouseOfTheActiveOne)
{
    LoadXml(R"(<Tutorial name="Other" panel="Help"><State val="0" plus="CLICK" text="a"/></Tutorial>)");
    StartTour(m_level.Get());
    TutorialManager::Instance().GetTutorial("Other")->Deactivate();
    EXPECT_FALSE(TakesClicksAt(450, 550));
    EXPECT_THAT(m_active, ElementsAre(1));
}

TEST_F(TutorialTest, TheTableOfStepsFollowsTheDocument)
{
    Tutorial* tutorial = TutorialManager::Instance().GetTutorial("Tour");
    const struct {
        int row, column, next, state;
        bool flag;
    } cases[] = {
        {0, TUTORIAL_CLICK, 1, 0, false}, {1, TUTORIAL_CLICK, 2, 1, false}, {2, TUTORIAL_CLICK, -2, 2, true},
        {1, TUTORIAL_BACK, 0, -1, false}, {2, TUTORIAL_BACK, 1, 0, true},   {0, TUTORIAL_ANIM, -1, -1, false},
    };
    ASSERT_EQ(tutorial->GetRowCount(), 3);
    for (const auto& c : cases) {
        const TutorialCell* cell = tutorial->GetCell(c.row, c.column);
        EXPECT_THAT((std::vector<int>{cell->next, cell->state, cell->flag}),
                    ElementsAre(c.next, c.state, c.flag))
            << c.row << " " << c.column;
    }
    EXPECT_EQ(tutorial->GetStates()[0].text, "TEXT_1");
    EXPECT_EQ(TutorialManager::Instance().CreateTutorial("Tour"), nullptr);
    EXPECT_TRUE(HasLogged("Tutorial Tour exists"));
}

TEST_F(TutorialTest, TheDataCacheReplacesADocument)
{
    TutorialManager& manager = TutorialManager::Instance();
    const std::string path = TempPath("cache");
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, manager));
    manager.GetTutorial("Tour")->SetPanelName("Other");
    StartTour(m_level.Get());
    ASSERT_TRUE(FileMapperLoad::Instance().Open(path, true));
    EXPECT_TRUE(TakesClicksAt(450, 550));
    EXPECT_EQ(manager.GetTutorial("Tour")->GetPanelName(), "Help");
}

TEST_F(TutorialTest, ACacheLoadedWhileADocumentIsReadReplacesItsTutorial)
{
    struct CacheLoad : ILoadable {
        void Load(ILoadable*, IElementLoad&) override
        {
            TutorialManager::Instance().AddObject(0, "Late", 1 << 30, nullptr);
        }
    };
    NodeRegistrator::Register("Cache", [] { return std::unique_ptr<ILoadable>(new CacheLoad); });
    ASSERT_TRUE(
        LoadXml(R"(<Tutorial name="Late" panel="Help"><Cache/><State val="0" plus="CLICK"/></Tutorial>)"));
    EXPECT_TRUE(HasLogged("Tutorial Late exists"));
}

TEST_F(TutorialTest, TheExampleDoesWhatThePageSays)
{
    for (const char* element : {"Models", "Panels"}) {
        for (const std::string& example : GetExamples(element))
            ASSERT_TRUE(LoadXml(example));
    }
    PaneObject* panel = PanelManager::Instance().AddPanel("Example");
    ASSERT_TRUE(TutorialManager::Instance().StartTutorial("ex_tour", panel));
    EXPECT_TRUE(panel->FindChild("__delme_ex_spark"));
    EXPECT_TRUE(TakesClicksAt(640, 600));
    EXPECT_FALSE(TakesClicksAt(640, 500));
    TutorialManager::Instance().PostClick();
    EXPECT_TRUE(Find("ok_help")->IsVisible());
    RunSeconds(0.2f);
    Click(640, 500);
    EXPECT_THAT(m_active, ElementsAre(1, 0));
}
