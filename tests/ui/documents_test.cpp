/*
 * Reads XML documents into panel descriptions and checks the results: default values, attribute
 * types, language versions and logged mistakes. PanelManager keeps the descriptions by panel name,
 * and a panel is built from one when it is added. The cache tests save the descriptions to a file,
 * open that file and compare what comes back, both as objects and as bytes. The last test loads
 * the examples of the documentation and plays through them.
 */
#include "PanelTest.h"

#include "app/Application.h"
#include "core/Signal.h"
#include "loading/cache/FileMapperLoad.h"
#include "loading/cache/FileMapperSaver.h"
#include "scene/sprites/SpriteText.h"
#include "support/Examples.h"
#include "ui/Functors.h"

#include <algorithm>

namespace {
class DocumentTest : public PanelTest
{
protected:
    // Whatever panel is passed in, the result is the description of "P", so tests that use the
    // result must give their panel this name.
    std::shared_ptr<const PANEL_DESCRIPTOR> Read(const std::string& panel)
    {
        LoadXml("<Panels>" + panel + "</Panels>");
        return PanelManager::Instance().FindDescription("P");
    }
    // Loads a panel with this control, and returns the control's description.
    template <class Record>
    std::shared_ptr<const Record> ReadControl(const std::string& attributes, const std::string& content = {})
    {
        // Each Record type has its own counter, because a static variable in a template exists
        // once per instantiation. The first call for every type therefore loads a panel P1, and
        // the newest P1 replaces the one before it.
        static int number = 0;
        const std::string name = "P" + std::to_string(++number);
        LoadXml("<Panels><Panel name=\"" + name + "\"><PanelControl " + attributes + ">" + content +
                "</PanelControl></Panel></Panels>");
        // The cast gives null if the type attribute led to another kind of description. If the
        // panel has no control, at(0) throws.
        return std::dynamic_pointer_cast<const Record>(
            PanelManager::Instance().FindControlDescriptors(name.c_str(), "*").at(0));
    }
};
} // namespace

TEST_F(DocumentTest, AbsentValuesHaveTheirDefaults)
{
    // The text "x" isn't a number and is read as 0, which differs from leaving the attribute out.
    const auto plain = ReadControl<CONTROL_DESCRIPTOR>(R"(sx="x" sy="0.5" type="button ")");
    EXPECT_EQ(plain->scale, math::vector2(0.0f, 0.5f));
    EXPECT_EQ(plain->rotation, 0);
    EXPECT_TRUE(plain->absolute);
    // A maxlen of 0 counts as absent and gives 10. The cursor is one character, so "_x" is cut to
    // "_". The type is found in lower case too.
    const auto editor = ReadControl<EDITOR_DESCRIPTOR>(R"(type="editbox" maxlen="0" cursor="_x")");
    EXPECT_EQ(editor->maxLength, 10);
    EXPECT_EQ(editor->cursor, std::uint32_t{'_'});
    EXPECT_EQ(ReadControl<EDITOR_DESCRIPTOR>(R"(type="Editbox")")->cursor, std::uint32_t{'|'});
    EXPECT_EQ(Read(R"(<Panel name="P" exposure="0"/>)")->exposure, -1);
    // ESC and ENTER are names for the codes 27 and 13. Any other text stands for its first
    // character, so "xy" becomes x.
    const auto button = ReadControl<BUTTON_DESCRIPTOR>(R"(type="Button")", R"(<Action name="close"/>
        <Shortcut val="ESC"/><Shortcut val="ENTER"/><Shortcut val="xy"/>)");
    EXPECT_THAT(button->shortcuts, testing::ElementsAre(27, 13, 'x'));
}

TEST_F(DocumentTest, AttributesKeepTheirTypes)
{
    // An attribute without a value still exists and reads as 0. An unknown type is kept as text,
    // so "7 words" isn't shortened to a number.
    PaneObject* panel =
        Open("A", R"(<Attribute name="i" type="INT"/><Attribute name="f" type="FLOAT" val="1.5"/>
        <Attribute name="s" type="other" val="7 words"/>)");
    EXPECT_TRUE(panel->HasIntAttribute("i"));
    EXPECT_EQ(panel->GetAttributeInt("i"), 0);
    EXPECT_FLOAT_EQ(panel->GetAttributeFloat("f"), 1.5f);
    EXPECT_STREQ(panel->GetAttributeString("s"), "7 words");
}

// If a panel has two German versions, the second must replace the first, and not the version for all
// languages.
TEST_F(DocumentTest, ARepeatedPanelReplacesOnlyThatOfItsLanguage)
{
    Read(
        R"(<Panel name="P" layer="1"/><Panel name="P" locale="de" layer="2"/><Panel name="P" locale="de" layer="3"/>)");
    EXPECT_TRUE(HasLogged("Error locale panel:P locale:de"));
    EXPECT_EQ(PanelManager::Instance().FindDescription("P")->layer, 1);
    // The version is chosen at each lookup, so the change of language takes effect without loading
    // the document again.
    Application::Current()->SetLanguage("de");
    EXPECT_EQ(PanelManager::Instance().FindDescription("P")->layer, 3);
    // The language is still "de". Q has neither a German version nor one for all languages, so it
    // can't be opened.
    Read(R"(<Panel name="Q" locale="fr"/>)");
    EXPECT_EQ(PanelManager::Instance().AddPanel("Q"), nullptr);
}

TEST_F(DocumentTest, APanelElementOutsidePanelsSetsTheFirstPanel)
{
    LoadXml(R"(<Root><Panel name="Start"/></Root>)");
    EXPECT_EQ(Application::Current()->GetFirstPanel(), "Start");
    EXPECT_EQ(PanelManager::Instance().FindDescription("Start"), nullptr);
}

// Each mistake must cause one line in the log, with the file and the problem. The panel must still open.
TEST_F(DocumentTest, MistakesAreLogged)
{
    struct Case {
        const char* content;
        const char* line;
    };
    // The documents go through a real file, because each logged line must contain the name of the
    // file.
    const std::string file = TempPath("panels.xml");
    int number = 0;
    for (const Case& c : {
             // The first entry names its type because the compiler deduces the list's element type
             // from it. The entries in plain braces can't supply that type.
             Case{R"(<PanelControl type="Button"><Action name="clsoe"/></PanelControl>)",
                  "Functor action:clsoe not found"},
             {R"(<PanelControl type="Button" style="none"/>)", "unknown style: none"},
             {R"(<PanelControl type="Panel" name="a"><PanelControl/><Text text="x"/></PanelControl>)",
              "<PanelControl>"},
             {R"(<PanelControl index="1"/><PanelControl index="1" name="again"/>)", "Control error:again"},
             {R"(<PanelControl index="1" type="Button"/><PanelControl index="1" name="de" locale="de"/>)",
              "Control error:de"},
             {R"(<PanelControl><Action name="close"/></PanelControl>)", "<Action>"},
             {R"(<PanelControl type="Button"><Shortcut/></PanelControl>)", "<Shortcut>"},
             {R"(<FadeIn name="x"/>)", "<FadeIn>"},
             {R"(<Text text="x"/>)", "<Text>"},
             {R"(<OpenState panel="x"/>)", "<OpenState>"},
             {R"(<Normal/>)", "<Normal>"},
             {R"(<PanelControl name="c" mdl_idx="none"/>)", "no model none for <PanelControl> c"},
             {R"(<PanelControl name="c" animation="none"/>)", "no animation none for <PanelControl> c"},
             {R"(<Transitions><FadeIn name="none"/></Transitions>)", "no animation none for a transition"},
             {R"(<PanelControl type="Particle" name="c" mdl_idx="none"/>)",
              "no particles none for <PanelControl> c"},
             {R"(<PanelControl type="Buton"/>)", "<PanelControl> type=\"Buton\""},
             {R"(<PanelControl flag="B_NORMAL|B_SHINY"/>)", "<PanelControl> flag="},
             {R"(<PanelControl hide="yes"/>)", "<PanelControl> hide="},
             {R"(<PanelControl><Text color="white"/></PanelControl>)", "<Text> color="},
             {R"(<PanelControl><Text align="Middle"/></PanelControl>)", "<Text> align="},
             {R"(<PanelControl type="Button" name="b"><Action name="addpanel" param="x"/></PanelControl>)",
              "no panel x for <Action> addpanel in <PanelControl> b"},
         }) {
        // A new name for each case keeps a panel from replacing that of an earlier case, which
        // could log a line of its own.
        const std::string name = "M" + std::to_string(++number);
        // The control "after" follows the mistake, so finding it later proves that reading went
        // on.
        WriteFile(file, "<Panels><Panel name=\"" + name + "\">" + c.content +
                            "<PanelControl name=\"after\"/></Panel></Panels>");
        const size_t before = GetLog().size();
        ASSERT_TRUE(Application::Current()->LoadData(file));
        PaneObject* panel = PanelManager::Instance().AddPanel(name);
        EXPECT_TRUE(panel->FindChild("after"));
        // The last case alone has a button "b". Pressing it runs the action that asks for the
        // missing panel.
        if (auto* button = panel->FindChild<PanelControlButton>("b"))
            button->Press();
        std::vector<std::string> lines = GetLog();
        lines.erase(lines.begin(), lines.begin() + static_cast<std::ptrdiff_t>(before));
        // Lines about loading are normal and don't count as a report of the mistake.
        std::erase_if(lines, [](const std::string& line) { return line.starts_with("Loading:"); });
        // The test stops here if the number is wrong, because lines[0] below needs a line.
        ASSERT_EQ(lines.size(), 1u) << c.content;
        EXPECT_THAT(lines[0], testing::HasSubstr(c.line));
        EXPECT_THAT(lines[0], testing::HasSubstr(file));
    }
}

// --- The data cache ---

namespace {
// The document uses each kind of control, nested children, a control and a panel with a German
// version, and values that differ from the defaults, so that a value lost in the cache can show
// up.
const char* const EVERYTHING = R"(<Root>
    <Styles><Style name="s"><Normal name="a.png" scale="2" x="1" y="2" color="80FFFFFF"/><Disabled/></Style></Styles>
    <Panels>
      <Panel name="All" layer="4" x="5" y="6" modal="true" moveable="true" fadeable="true" dynamic="true"
             exposure="7" music="m" createFunc="f" destroyFunc="f" animFunc="f">
        <Attribute name="a" type="INT" val="-5"/><Attribute name="b" val="text"/>
        <Transitions><FadeIn panel="x*" name="in" duration="100" delay="5" enable="0.5"/><FadeOut name="out"/></Transitions>
        <PanelControl name="first" mdl_idx="box" x="1" y="2" sx="3" sy="4" rot="45" hide="true" showchilds="true"
                      relative="true" animation="an" time="1" offset="2" delay="3" flag="DYNAMIC" data="9" sort="8"
                      index="1">
          <Text text="$ID_T" font="main" color="FF112233" align="Center" pixels="true" x="1" y="2" flag="B_NORMAL"/>
          <PanelControl name="child"/><PanelControl type="Particle" mdl_idx="rain"/>
        </PanelControl>
        <PanelControl name="erstes" index="1" locale="de"/>
        <PanelControl type="Button" name="b" silence="true" press="true" style="s"><Action name="later"/>
          <Action name="addpanel" param="Other"/><Shortcut val="ENTER"/><Attribute name="c" type="FLOAT" val="0.5"/>
        </PanelControl>
        <PanelControl type="Checkbox" name="c"/>
        <PanelControl type="Editbox" name="e" ok_btn="b" cancel_btn="c" maxlen="3" cursor="_"/>
        <PanelControl type="Progress" name="p"/><PanelControl type="Sliderhor" name="s" offset="33"/>
      </Panel>
      <Panel name="All" locale="de" layer="9"/><Panel name="Other"/>
    </Panels></Root>)";
}

TEST_F(DocumentTest, TheDataCacheStoresAllAttributes)
{
    const auto nothing = [](PaneObject*) {};
    // The functions must be known before the document is loaded, because a description keeps the
    // index of an action and not its name.
    Functors::Instance().AddPanelCreate("f", nothing);
    Functors::Instance().AddPanelDestroy("f", nothing);
    Functors::Instance().AddPanelAnimComplete("f", nothing);
    Functors::Instance().AddAction("later", [](PanelControl*) {});
    LoadXml(EVERYTHING);
    PanelManager& panels = PanelManager::Instance();
    // Holding the old description keeps its memory in use. So if the later one has a different
    // address, it really is a new object, read from the cache.
    const auto before = panels.FindDescription("All");
    const std::string path = TempPath("cache");
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, panels));
    const std::string written = ReadFile(path);

    ASSERT_TRUE(FileMapperLoad::Instance().Open(path, true));
    const auto after = panels.FindDescription("All");
    ASSERT_TRUE(after);
    EXPECT_NE(after, before);
    // A second lookup gives the same object, so a panel is read from the cache once and then kept.
    EXPECT_EQ(after, panels.FindDescription("All"));
    EXPECT_EQ(after->name, "All");
    const auto controls = panels.FindControlDescriptors("All", "b");
    ASSERT_EQ(controls.size(), 1u);
    const auto& button = dynamic_cast<const BUTTON_DESCRIPTOR&>(*controls[0]);
    // The style is compared as a pointer: the button from the cache must refer to the style that
    // the manager holds, not to a copy.
    EXPECT_EQ(button.style, panels.FindStyle("s"));
    EXPECT_EQ(button.actions.at(1).param, "Other");
    EXPECT_STREQ(Functors::Instance().GetActionName(button.actions.at(0).index), "later");

    // A document may add a version for another language to a panel that hasn't been read from the cache yet.
    LoadXml(R"(<Panels><Panel name="Other" locale="fr" layer="2"/></Panels>)");
    // The lookup still finds the version for all languages, with layer 0. The French one stands
    // beside it and makes the file saved below differ from the first.
    EXPECT_EQ(panels.FindDescription("Other")->layer, 0);
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, panels));
    EXPECT_NE(ReadFile(path), written);
}

TEST_F(DocumentTest, PanelsFromTheCacheAreWrittenWithoutChanges)
{
    LoadXml(EVERYTHING);
    const std::string path = TempPath("cache");
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, PanelManager::Instance()));
    const std::string written = ReadFile(path);
    ASSERT_TRUE(FileMapperLoad::Instance().Open(path, true));
    // No panel has been looked up since the cache was opened, and the target is the very file the
    // panels come from. The bytes must stay the same.
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, PanelManager::Instance()));
    EXPECT_EQ(ReadFile(path), written);
}

// --- The examples of docs/data-format.md ---

TEST_F(DocumentTest, TheExampleDoesWhatThePageSays)
{
    // The game is left running, so the pause found below must come from the panel.
    App::SetPause(true);
    App::SetPause(false);
    // Models and splines are loaded before the panels that refer to them. The space after "Model"
    // and "Panel" keeps these names apart from "Models" and "Panels".
    for (const char* element : {"Model ", "Splines", "Panel "}) {
        for (const std::string& example : GetExamples(element))
            LoadXml(example);
    }
    LoadXml(R"(<Panels><Panel name="Next"/></Panels>)");
    PanelManager::Instance().SetText("ID_EXAMPLE", u"Hello");
    PaneObject* panel = PanelManager::Instance().AddPanel("Example");
    ASSERT_TRUE(panel);
    EXPECT_TRUE(App::IsPaused());
    const math::rect button = FindControl<Model>("ok")->GetWorldRect();
    EXPECT_EQ(button.GetMin(), math::vector2(540, 570));
    EXPECT_EQ(button.GetMax(), math::vector2(740, 630));
    // The panel appears gradually: after 0.25 seconds it doesn't take input yet, and after 0.35 it
    // does. The key must wait for that.
    RunSeconds(0.25f);
    EXPECT_FALSE(panel->IsActive());
    RunSeconds(0.1f);
    EXPECT_TRUE(panel->IsActive());
    PressKey(13);
    EXPECT_TRUE(IsOpen("Next"));
    EXPECT_FALSE(IsOpen("Example"));
    // Example no longer counts as open right after the key, but the pause lasts a little longer
    // and ends within the next 0.35 seconds.
    EXPECT_TRUE(App::IsPaused());
    RunSeconds(0.35f);
    EXPECT_FALSE(App::IsPaused());
}
