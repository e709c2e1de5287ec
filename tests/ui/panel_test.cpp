#include "PanelTest.h"

#include "anim/AnimationManager.h"
#include "app/Application.h"
#include "ui/Functors.h"
#include "ui/PanelComponentCreator.h"

using testing::ElementsAre;

namespace {
const char* const FADES = R"(
    <Splines aniname="half_second"><Spline type="alpha" time="0.5">
        <Point t="0" x="00FFFFFF"/><Point t="1" x="FFFFFFFF"/></Spline></Splines>
    <Splines aniname="endless" loop="true"><Spline type="alpha" time="0.5">
        <Point t="0" x="00FFFFFF"/><Point t="1" x="FFFFFFFF"/></Spline></Splines>)";

std::string Transitions(const std::string& records)
{
    return "<Transitions>" + records + "</Transitions>";
}

std::string Button(const std::string& name, const std::string& place, const std::string& content = {})
{
    return "<PanelControl type=\"Button\" name=\"" + name + "\" mdl_idx=\"box\" " + place + ">" + content +
           "</PanelControl>";
}

// Returns the seconds until no panel has this name any more, not even a closing one. -1 if that takes too
// long.
float MeasureEnd(const std::function<void()>& runFrame, const char* name)
{
    for (int frames = 0; frames < 600; ++frames) {
        if (PanelManager::Instance().FindPanels(name).empty())
            return static_cast<float>(frames) / 60;
        runFrame();
    }
    return -1;
}
} // namespace

TEST_F(PanelTest, AButtonClosesItsPanel)
{
    Open("Dialog", "<PanelControl name=\"picture\" mdl_idx=\"box\" x=\"300\" y=\"100\"/>" +
                       Button("ok", "x=\"10\" y=\"20\"", "<Action name=\"close\"/>"));
    EXPECT_EQ(Find("picture")->GetWorldPosition(), math::vector2(300, 100));
    Click(310, 110);
    EXPECT_TRUE(IsOpen("Dialog"));
    Click(50, 40);
    EXPECT_FALSE(IsOpen("Dialog"));
    EXPECT_FALSE(Find("picture"));
}

TEST_F(PanelTest, AddPanelOpensASecondPanelOnlyIfTheFirstIsClosing)
{
    LoadXml(FADES);
    PaneObject* first = Open("A", Transitions("<FadeOut name=\"half_second\"/>"));
    EXPECT_EQ(PanelManager::Instance().AddPanel("A"), first);
    first->Close();
    first->Close();
    PaneObject* second = PanelManager::Instance().AddPanel("A");
    EXPECT_NE(second, first);
    EXPECT_EQ(PanelManager::Instance().FindPanel("A*"), second);
    EXPECT_THAT(PanelManager::Instance().FindPanels("A*"), ElementsAre(first, second));
    RunSeconds(0.6f);
    EXPECT_THAT(PanelManager::Instance().FindPanels("*"), ElementsAre(second));
}

TEST_F(PanelTest, AnUnknownPanelIsNamedInTheLog)
{
    EXPECT_EQ(PanelManager::Instance().AddPanel("Unknown"), nullptr);
    EXPECT_EQ(PanelManager::Instance().NewPanel("Other"), nullptr);
    EXPECT_TRUE(HasLogged("No such panel:Unknown") && HasLogged("No such panel:Other"));
}

TEST_F(PanelTest, PanelsCloseWithTheTransitionForTheNewPanel)
{
    LoadXml(FADES);
    Open("Plain", "");
    Open("Chooses", Transitions(R"(<FadeOut name="half_second" duration="2000"/>
                                   <FadeOut panel="Ne?" name="half_second" duration="1000"/>)"));
    Open("Default", Transitions(R"(<FadeOut panel="Other" name="half_second" duration="1000"/>
                                   <FadeOut name="half_second" duration="200"/>)"));
    LoadXml(R"(<Panels><Panel name="New"/></Panels>)");
    PanelManager::Instance().NewPanel("New");
    EXPECT_TRUE(PanelManager::Instance().FindPanels("Plain").empty());
    RunSeconds(0.3f);
    EXPECT_TRUE(PanelManager::Instance().FindPanels("Default").empty());
    RunSeconds(0.5f);
    EXPECT_FALSE(PanelManager::Instance().FindPanels("Chooses").empty());
    RunSeconds(0.3f);
    EXPECT_EQ(PanelManager::Instance().FindPanels("*").size(), 1u);
}

TEST_F(PanelTest, TheFirstTransitionForAnOpenPanelIsUsed)
{
    LoadXml(FADES);
    for (const char* name : {"Unnamed", "Second", "First", "Third"})
        Open(name, "");
    LoadXml(R"(<Panels><Panel name="New">)" + Transitions(R"(
        <FadeIn panel="First" name="half_second" duration="100"/>
        <FadeIn panel="Second" name="half_second" duration="200"/>
        <FadeIn panel="Third" name="half_second" duration="300"/>
        <FadeOut name="half_second" duration="1000"/>
        <FadeOut panel="First" name="half_second" duration="400"/>
        <FadeOut panel="Second" name="half_second" duration="600"/>
        <FadeOut panel="Third" name="half_second" duration="800"/>)") +
            "</Panel></Panels>");
    PaneObject* panel = PanelManager::Instance().AddPanel("New");
    EXPECT_FLOAT_EQ(panel->GetDuration(), 0.1f);
    RunSeconds(0.5f);
    panel->Close();
    EXPECT_NEAR(MeasureEnd([this] { RunFrames(); }, "New"), 0.4f, 0.05f);
}

// Whatever the data contains, a closed panel must disappear. Otherwise, it might pause the game or block
// other panels for ever.
TEST_F(PanelTest, EveryFadeOutEnds)
{
    struct Case {
        const char* record;
        float seconds;
    };
    LoadXml(FADES);
    int number = 0;
    for (const Case& c : {Case{R"(<FadeOut name="half_second"/>)", 0.5f},
                          {R"(<FadeOut name="half_second" duration="200" delay="300"/>)", 0.5f},
                          {R"(<FadeOut name="unknown" duration="300" delay="100"/>)", 0.4f},
                          {R"(<FadeOut name="unknown"/>)", 0.0f},
                          {R"(<FadeOut name="endless" duration="300"/>)", 0.3f},
                          {R"(<FadeIn name="half_second"/>)", 0.0f}}) {
        const std::string name = "P" + std::to_string(++number);
        Open(name, Transitions(c.record))->Close();
        EXPECT_NEAR(MeasureEnd([this] { RunFrames(); }, name.c_str()), c.seconds, 0.05f) << c.record;
    }
}

TEST_F(PanelTest, APanelTakesInputAfterTheGivenPartOfItsFadeIn)
{
    LoadXml(FADES);
    LoadXml("<Panels><Panel name=\"Slow\">" +
            Transitions("<FadeIn name=\"half_second\" duration=\"1000\" enable=\"0.5\"/>") +
            "</Panel><Panel name=\"Quick\"/></Panels>");
    PaneObject* slow = PanelManager::Instance().AddPanel("Slow");
    PaneObject* quick = PanelManager::Instance().AddPanel("Quick");
    RunSeconds(0.08f);
    EXPECT_FALSE(quick->IsActive());
    RunSeconds(0.05f);
    EXPECT_TRUE(quick->IsActive());
    RunSeconds(0.3f);
    EXPECT_FALSE(slow->IsActive());
    RunSeconds(0.15f);
    EXPECT_TRUE(slow->IsActive());
}

TEST_F(PanelTest, AModalPanelBlocksThoseBelowIt)
{
    LoadXml(FADES);
    int pressed = 0;
    Functors::Instance().AddAction("count", [&pressed](PanelControl*) { ++pressed; });
    Open("Below", Button("below", "x=\"0\" y=\"0\"", "<Action name=\"count\"/>"));
    PaneObject* dialog = Open("Dialog", Transitions("<FadeOut name=\"half_second\"/>"), "modal=\"true\"");
    Open("Above", Button("above", "x=\"0\" y=\"200\"", "<Action name=\"count\"/>"));
    Click(10, 10);
    EXPECT_EQ(pressed, 0);
    Click(10, 210);
    EXPECT_EQ(pressed, 1);
    dialog->Close();
    RunFrames();
    Click(10, 10);
    EXPECT_EQ(pressed, 2);
}

TEST_F(PanelTest, BlockingWithoutAPanelLastsAFrame)
{
    PaneObject* panel = Open("A", Button("b", "x=\"0\" y=\"0\""));
    MovePointer(10, 10);
    RunFrames();
    Press();
    auto* button = FindControl<PanelControlButton>("b");
    ASSERT_EQ(button->GetTouch(), 0);
    panel->AddModal(nullptr);
    EXPECT_EQ(button->GetTouch(), -1);
    EXPECT_FALSE(panel->IsActive());
    RunFrames();
    EXPECT_TRUE(panel->IsActive());
}

TEST_F(PanelTest, ThePauseLastsAsLongAsItsPanel)
{
    const std::string pause = "<Attribute name=\"SetPause\" type=\"INT\" val=\"1\"/>";
    App::SetPause(true);
    App::SetPause(false);
    ASSERT_FALSE(App::IsPaused());
    PaneObject* first = Open("A", pause);
    PaneObject* second = Open("B", "<Attribute name=\"SetPause\" val=\"1\"/>");
    first->SetAttributeInt("SetPause", 0);
    first->Release();
    EXPECT_TRUE(App::IsPaused());
    second->Release();
    EXPECT_FALSE(App::IsPaused());
    EXPECT_TRUE(HasLogged("A Create"));
    EXPECT_TRUE(HasLogged("B Destroy"));
}

TEST_F(PanelTest, ExposurePressesItsButtonOnce)
{
    int pressed = 0;
    Functors::Instance().AddAction("count", [&pressed](PanelControl*) { ++pressed; });
    const std::string buttons = Button("exposure", "x=\"0\" y=\"0\"", "<Action name=\"count\"/>") +
                                Button("stop", "x=\"0\" y=\"100\"");
    Open("A", buttons, "exposure=\"1\"");
    RunSeconds(0.75f);
    EXPECT_EQ(pressed, 0);
    RunSeconds(2);
    EXPECT_EQ(pressed, 1);
    PanelManager::Instance().CloseAllPanels(false);

    Open("B", buttons, "exposure=\"1\"");
    Click(10, 110);
    RunSeconds(2);
    EXPECT_EQ(pressed, 1);
}

TEST_F(PanelTest, AMoveablePanelFollowsThePointer)
{
    PaneObject* panel =
        Open("A", "<PanelControl mdl_idx=\"box\" x=\"0\" y=\"0\"/>" + Button("b", "x=\"200\" y=\"0\""),
             "moveable=\"true\"");
    MovePointer(50, 25);
    Press();
    MovePointer(90, 45);
    RunFrames();
    EXPECT_EQ(panel->GetPosition(), math::vector2(40, 20));
    Release();
    MovePointer(300, 300);
    RunFrames();
    EXPECT_EQ(panel->GetPosition(), math::vector2(40, 20));

    // The panel can't be moved by its buttons, and a press outside the panel doesn't grab it.
    MovePointer(250, 40);
    RunFrames();
    Press();
    MovePointer(300, 60);
    RunFrames(2);
    Release();
    MovePointer(600, 500);
    Press();
    MovePointer(60, 40);
    RunFrames(2);
    Release();
    EXPECT_EQ(panel->GetPosition(), math::vector2(40, 20));

    MovePointer(60, 40);
    Press();
    MovePointer(70, 40);
    RunFrames();
    EXPECT_EQ(panel->GetPosition(), math::vector2(50, 20));
}

TEST_F(PanelTest, RulesReplaceTransitions)
{
    LoadXml(FADES);
    LoadXml(R"(<AnimStates>
        <AnimState><OpenState panel="New" anim="0"/><CloseState panel="Old" anim="1"/>
                   <AbsentState panel="Shop"/></AnimState>
    </AnimStates>)");
    const std::string fades = Transitions(R"(<FadeIn name="half_second" duration="400"/>
        <FadeOut name="half_second" duration="100"/><FadeOut name="half_second" duration="1000" panel="x"/>)");
    Open("Old", fades);
    // The rule above doesn't mention the panel "Bystander". Opening the panel "New" must close it all the
    // same.
    Open("Bystander", fades);
    LoadXml("<Panels><Panel name=\"New\">" + fades + "</Panel></Panels>");
    PaneObject* panel = PanelManager::Instance().NewPanel("New");
    EXPECT_FLOAT_EQ(panel->GetDuration(), 0.4f);
    RunSeconds(0.2f);
    EXPECT_TRUE(PanelManager::Instance().FindPanels("Bystander").empty());
    EXPECT_FALSE(PanelManager::Instance().FindPanels("Old").empty());
    RunSeconds(0.9f);
    EXPECT_TRUE(PanelManager::Instance().FindPanels("Old").empty());
}

TEST_F(PanelTest, ControlsAreBuiltInTheOrderOfTheDocument)
{
    PaneObject* panel = Open("A", R"(
        <PanelControl name="first" x="10" y="10" mdl_idx="box">
            <PanelControl name="inside" x="5" y="6" relative="true"><PanelControl name="deep"/></PanelControl>
        </PanelControl>
        <PanelControl name="german" locale="de"/>
        <PanelControl name="second" x="100" y="0" sx="2" rot="90" hide="true" showchilds="true" data="7"
                      flag="DYNAMIC"><Attribute name="Speed" type="FLOAT" val="2.5"/></PanelControl>
        <PanelControl name="third" relative="true" x="1" y="1"/>)",
                             "x=\"500\" y=\"400\" layer=\"3\"");
    std::vector<std::string> names;
    for (const TransformNode* node : panel->FindChildren("*"))
        names.push_back(node->GetName());
    EXPECT_THAT(names, ElementsAre("first", "inside", "deep", "second", "third"));

    EXPECT_EQ(Find("inside")->GetWorldPosition(), math::vector2(15, 16));
    EXPECT_EQ(Find("third")->GetWorldPosition(), math::vector2(501, 401));
    EXPECT_EQ(Find("deep")->GetLayer(), 3);
    TransformNode* second = Find("second");
    EXPECT_EQ(second->GetScale(), math::vector2(2, 1));
    EXPECT_FLOAT_EQ(second->GetRotation(), 1.5707964f);
    EXPECT_FALSE(second->IsVisible());
    EXPECT_TRUE(second->IsShowChilds());
    EXPECT_TRUE(second->IsDynamic());
    EXPECT_EQ(second->GetTag(), 7);
    EXPECT_FLOAT_EQ(second->GetAttributeFloat("Speed"), 2.5f);
}

TEST_F(PanelTest, AFadeablePanelDarkensAllItsPictures)
{
    const char* const content = R"(<PanelControl name="picture" mdl_idx="box"/>
        <PanelControl type="Sliderhor" name="slider" mdl_idx="knob" offset="10"/>)";
    for (const bool fadeable : {true, false}) {
        PaneObject* panel = Open(fadeable ? "A" : "B", content, fadeable ? "fadeable=\"true\"" : "");
        for (const char* name : {"picture", "sldr"})
            EXPECT_EQ(panel->FindChild<Model>(name)->IsFadeable(), fadeable) << name;
    }
}

TEST_F(PanelTest, ControlsDifferFromLanguageToLanguage)
{
    const char* const content = R"(
        <PanelControl name="en" index="3" x="1"><PanelControl name="shared"/></PanelControl>
        <PanelControl name="de" index="3" x="2" locale="de"/>
        <PanelControl name="fr" index="3" x="3" locale="fr"><PanelControl name="own"/></PanelControl>)";
    struct Case {
        const char* language;
        std::vector<std::string> names;
    };
    for (const Case& c : {Case{"en", {"en", "shared"}}, {"de", {"de", "shared"}}, {"fr", {"fr", "own"}}}) {
        Application::Current()->SetLanguage(c.language);
        const std::string name = std::string("Panel_") + c.language;
        std::vector<std::string> names;
        for (const TransformNode* node : Open(name, content)->FindChildren("*"))
            names.push_back(node->GetName());
        EXPECT_EQ(names, c.names) << c.language;
    }
}

TEST_F(PanelTest, AControlStartsItsAnimation)
{
    LoadXml(FADES);
    Open("A", R"(<PanelControl name="own" animation="half_second"/>
                 <PanelControl name="middle" animation="half_second" time="10" offset="0.5"/>
                 <PanelControl name="late" animation="half_second" delay="5"/>
                 <PanelControl name="none" animation="unknown"/>)");
    EXPECT_FLOAT_EQ(Find("own")->GetDuration(), 0.5f);
    EXPECT_NEAR(Find("own")->GetTime(), 0.15f, 0.02f);
    EXPECT_NEAR(Find("middle")->GetTime(), 5.15f, 0.02f);
    EXPECT_NEAR(Find("late")->GetTime(), -4.85f, 0.02f);
    EXPECT_FALSE(AnimationManager::Instance().FindAnimator(Find("none")));
}

// --- Listeners of panels ---

namespace {
struct Behaviour : Component, PanelEventHandler {
    static inline std::vector<std::string> s_events;
    void OnPanelCreated(PaneObject* panel) override { s_events.push_back("created " + panel->GetName()); }
    void OnPanelDestroyed(PaneObject* panel) override { s_events.push_back("destroyed " + panel->GetName()); }
    void OnPanelAnimationComplete(PaneObject*) override { s_events.push_back("shown"); }
    void OnButtonPressed(PanelControl* control) override { s_events.push_back(control->GetName()); }
};
} // namespace

TEST_F(PanelTest, ComponentsAreNotifiedOfTheirPanelsEvents)
{
    LoadXml(FADES);
    PanelComponentCreator::Instance().Register("A", [] { return std::make_unique<Behaviour>(); });
    PanelComponentCreator::Instance().Register("A", [] { return nullptr; });
    PaneObject* panel =
        Open("A", Transitions("<FadeIn name=\"half_second\"/>") + Button("ok", "x=\"0\" y=\"0\""));
    Open("Other", "");
    RunSeconds(0.6f);
    Click(5, 5);
    panel->Release();
    // "created" and "destroyed" occur twice, because Behaviour is notified as a component and as an event
    // handler.
    EXPECT_THAT(Behaviour::s_events,
                ElementsAre("created A", "created A", "shown", "ok", "destroyed A", "destroyed A"));
}

namespace {
struct Controller : CustomData {
    bool& closed;
    bool& deleted;
    Controller(bool& c, bool& d) : closed(c), deleted(d) {}
    ~Controller() override { deleted = true; }
    void OnClose() override { closed = GetPanel() != nullptr; }
};
} // namespace

TEST_F(PanelTest, AControllerIsDestroyedWithItsPanel)
{
    bool closed = false;
    bool deleted = false;
    LoadXml("<Panels><Panel name=\"A\"/></Panels>");
    auto* controller = new Controller(closed, deleted);
    PaneObject* panel = PanelManager::Instance().CreatePanel("A", controller);
    EXPECT_EQ(controller->GetPanel(), panel);
    panel->Release();
    EXPECT_TRUE(closed);
    EXPECT_TRUE(deleted);

    panel = PanelManager::Instance().CreatePanel("A", new Controller(closed, deleted));
    delete panel->GetCustomData();
    EXPECT_FALSE(panel->GetCustomData());
    panel->Release();
}

namespace {
// Closes or releases the panel "Doomed" at the first signal that occurs while the panel is being created.
struct Spoiler {
    void OnSignal(SignalArgument)
    {
        auto* panel = dynamic_cast<PaneObject*>(find());
        if (panel && close)
            panel->Close();
        else if (panel)
            panel->Release();
    }
    void OnCreated(SignalArgument) { ++created; }

    std::function<TransformNode*()> find;
    bool close = false;
    int created = 0;
    SignalSlot slot{};
    SignalSlot createdSlot{};
};
} // namespace

TEST_F(PanelTest, APanelClosedWhileItIsCreatedLeavesNothingBehind)
{
    App::SetPause(false);
    PaneObject* older = Open("Older", "");
    LoadXml(R"(<Root><Splines aniname="tell"><Spline type="event"><Point t="0" x="null"/></Spline></Splines>
        <Panels><Panel name="Doomed" modal="true"><Attribute name="SetPause" type="INT" val="1"/>
            <PanelControl mdl_idx="box"><PanelControl mdl_idx="box" hide="true"/>
                <PanelControl mdl_idx="box" type="Progress"/><PanelControl mdl_idx="box" animation="tell"/>
            </PanelControl>
            <PanelControl mdl_idx="box" hide="true" animation="tell"/><PanelControl mdl_idx="box" type="Progress"/>
        </Panel></Panels></Root>)");
    for (const auto channel : {SIGNAL_NODE_VISIBILITY, SIGNAL_PROGRESS_CHANGED, SIGNAL_ANIMATION_EVENT}) {
        for (const bool close : {false, true}) {
            Spoiler spoiler{[] { return Find("Doomed"); }, close};
            spoiler.slot.Connect(channel, &spoiler, &Spoiler::OnSignal);
            spoiler.createdSlot.Connect(SIGNAL_PANEL_CREATED, &spoiler, &Spoiler::OnCreated);
            EXPECT_FALSE(PanelManager::Instance().AddPanel("Doomed")) << channel;
            EXPECT_FALSE(PanelManager::Instance().NewPanel("Doomed")) << channel;
            EXPECT_FALSE(Find("Doomed"));
            EXPECT_EQ(spoiler.created, 0);
            EXPECT_FALSE(App::IsPaused());
            EXPECT_TRUE(older->IsActive());
        }
    }
}
