#include "PanelTest.h"

#include "core/Signal.h"
#include "scene/sprites/MorphControl.h"
#include "ui/Functors.h"
#include "ui/controls/PanelControlCheckBox.h"

using testing::ElementsAre;

namespace {
std::string Button(const std::string& actions)
{
    return "<PanelControl type=\"Button\" name=\"b\" mdl_idx=\"box\" x=\"0\" y=\"0\">" + actions +
           "</PanelControl>";
}
} // namespace

// The action "close" runs last, wherever it stands. Of several "addpanel" actions, only the first counts.
TEST_F(PanelTest, ActionsRunInOrderAndCloseComesLast)
{
    std::vector<std::string> heard;
    for (const char* name : {"one", "two"}) {
        Functors::Instance().AddAction(name, [&heard, name](PanelControl* control) {
            heard.push_back(name + static_cast<PanelControlButton*>(control)->GetActionParam() +
                            (IsOpen("B") ? " B" : "") + (IsOpen("A") ? " A" : ""));
        });
    }
    LoadXml(R"(<Panels><Panel name="B"/><Panel name="C"/></Panels>)");
    Open("A",
         Button(R"(<Action name="close"/><Action name="one" param="!"/><Action name="addpanel" param="B"/>
                        <Action name="addpanel" param="C"/><Action name="two"/>)"));
    Click(10, 10);
    EXPECT_THAT(heard, ElementsAre("one! A", "two B A"));
    EXPECT_FALSE(IsOpen("A"));
    EXPECT_TRUE(IsOpen("B"));
    EXPECT_FALSE(IsOpen("C"));
}

// "newpanel" closes the button's own panel at once. The actions after it must still run, and the button and
// its panel must still exist.
TEST_F(PanelTest, ActionsGoOnAfterTheirPanelWasReplaced)
{
    bool parentAlive = false;
    Functors::Instance().AddAction("look", [&parentAlive](PanelControl* control) {
        parentAlive = control->GetPane()->GetName() == "A";
    });
    LoadXml(R"(<Panels><Panel name="B"/></Panels>)");
    Open("A", Button(R"(<Action name="newpanel" param="B"/><Action name="look"/>)"));
    Click(10, 10);
    EXPECT_TRUE(parentAlive);
    EXPECT_TRUE(IsOpen("B"));
    EXPECT_FALSE(Find("b"));
}

TEST_F(PanelTest, PanelsCallTheirFunctions)
{
    std::vector<std::string> heard;
    const auto hear = [&heard](const char* what) {
        return [&heard, what](PaneObject*) { heard.push_back(what); };
    };
    Functors& functors = Functors::Instance();
    functors.AddPanelCreate("f", hear("created"));
    functors.AddPanelDestroy("f", hear("destroyed"));
    functors.AddPanelAnimComplete("f", hear("shown"));
    struct SetUpListener {
        void OnSetUp(SignalArgument) { heard.push_back("set up"); }
        std::vector<std::string>& heard;
        SignalSlot slot;
    } listener{heard, {}};
    listener.slot.Connect(SIGNAL_PANEL_SET_UP, &listener, &SetUpListener::OnSetUp);
    Open("A", R"(<Transitions><FadeIn duration="100"/></Transitions>)",
         R"(createFunc="f" destroyFunc="f" animFunc="f")")
        ->Release();
    EXPECT_THAT(heard, ElementsAre("created", "set up", "shown", "destroyed"));
}

TEST_F(PanelTest, FunctionsAreFoundByName)
{
    Functors& functors = Functors::Instance();
    EXPECT_STREQ(functors.GetActionName(0), "close");
    EXPECT_STREQ(functors.GetActionName(11), "tut_click");
    EXPECT_EQ(functors.GetActionName(-1), nullptr);
    bool called = false;
    functors.AddAction("close", [&called](PanelControl*) { called = true; });
    EXPECT_TRUE(HasLogged("Functor action exist:close"));
    Open("A", Button(R"(<Action name="close"/>)"));
    Click(10, 10);
    EXPECT_FALSE(called);

    EXPECT_EQ(functors.FindAction("none"), -1);
    EXPECT_TRUE(HasLogged("Functor action:none not found"));
    EXPECT_EQ(functors.FindPanelCreate(nullptr), -1);
    EXPECT_FALSE(HasLogged("panel_create"));
    EXPECT_EQ(functors.FindActionByKey(functors.GetActionKey(5)), 5);
    EXPECT_EQ(functors.FindActionByKey(functors.GetActionKey(-1)), -1);

    EXPECT_TRUE(functors.CreateMorph("tug", "data"));
    EXPECT_FALSE(functors.CreateMorph("soup", nullptr));
    EXPECT_TRUE(HasLogged("Can't create morph_class:soup"));
}

TEST_F(PanelTest, BuiltInActionsReachTheProgram)
{
    struct Listener {
        void OnFade(SignalArgument on) { heard.push_back(on.AsInt() ? "dim" : "bright"); }
        void OnTutorial(SignalArgument column)
        {
            heard.push_back("tutorial " + std::to_string(column.AsInt()));
        }
        std::vector<std::string> heard;
        SignalSlot fade, tutorial;
    } listener;
    App::SetPause(true);
    listener.fade.Connect(SIGNAL_FADE_SCREEN, &listener, &Listener::OnFade);
    listener.tutorial.Connect(SIGNAL_TUTORIAL_EVENT, &listener, &Listener::OnTutorial);
    Open("A", Button(R"(<Action name="fadein"/><Action name="fadeout"/><Action name="tut_click"/>
                        <Action name="tut_close"/><Action name="pause"/><Action name="resume"/>)"));
    Click(10, 10);
    EXPECT_THAT(listener.heard, ElementsAre("dim", "bright", "tutorial 1"));
    EXPECT_TRUE(App::IsPaused());
    App::SetPause(false);
    EXPECT_FALSE(App::IsPaused());
}

// When a panel sends a signal, a listener may close all panels, including that panel.
TEST_F(PanelTest, ListenersMayCloseEverything)
{
    struct Listener {
        void OnSignal(SignalArgument) { PanelManager::Instance().CloseAllPanels(false); }
        SignalSlot slot;
    };
    const std::string button = Button(R"(<Action name="addpanel" param="A"/><Action name="close"/>)");
    for (int channel :
         {SIGNAL_PANEL_CREATED, SIGNAL_PANEL_SET_UP, SIGNAL_PANEL_DESTROYED, SIGNAL_BUTTON_PRESSED,
          SIGNAL_BUTTON_ENTERED, SIGNAL_BUTTON_NORMAL, SIGNAL_ANIMATION_COMPLETE}) {
        const std::string name = "P" + std::to_string(channel);
        PanelManager::Instance().CloseAllPanels(false);
        Open(name, R"(<Transitions><FadeIn duration="50"/><FadeOut duration="50"/></Transitions>)" + button,
             "modal=\"true\"");
        MovePointer(10, 10);
        RunFrames(2);
        Press();
        Listener listener;
        listener.slot.Connect(channel, &listener, &Listener::OnSignal);
        Release();
        PanelManager::Instance().NewPanel(name);
        PanelManager::Instance().CreatePanel(name);
        RunFrames(3);
        Click(10, 10);
        PanelManager::Instance().NewPanel(name);
        RunSeconds(0.2f);
    }
}

// When a control is destroyed, its animation jumps to the end and sends its events. Here, a listener then
// closes all panels.
TEST_F(PanelTest, APanelMayBeClosedWhileOneOfItsControlsIsDestroyed)
{
    struct Listener {
        void OnEvent(SignalArgument) { PanelManager::Instance().CloseAllPanels(false); }
        SignalSlot slot;
    } listener;
    listener.slot.Connect(SIGNAL_ANIMATION_EVENT, &listener, &Listener::OnEvent);
    LoadXml(
        R"(<Splines aniname="told"><Spline type="event" time="9"><Point t="0.9" x="3"/></Spline></Splines>)");
    Open("A", R"(<PanelControl name="control" animation="told"/>)");
    Find("control")->Release();
    EXPECT_FALSE(Find("A"));
}
