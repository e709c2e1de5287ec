#include "ControlTest.h"

#include "ui/controls/PanelControlEditBox.h"

#include <SDL.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
class EditBoxTest : public ControlTest
{
protected:
    void SetUp() override
    {
        ControlTest::SetUp();
        PanelManager::Instance().SetText("ID_ALPHABET", u"äé ");
        Open("A", R"(
            <PanelControl type="Editbox" name="edit" mdl_idx="box" x="0" y="0" maxlen="5" ok_btn="ok"
                          cancel_btn="cancel"/>
            <PanelControl type="Button" name="ok" mdl_idx="box" x="0" y="100"><Action name="count"/></PanelControl>
            <PanelControl type="Button" name="cancel" mdl_idx="box" x="0" y="200"><Action name="close"/>
            </PanelControl>)");
        m_edit = FindControl<PanelControlEditBox>("edit");
        m_ok = FindControl<PanelControlButton>("ok");
    }

    PanelControlEditBox* m_edit = nullptr;
    PanelControlButton* m_ok = nullptr;
};
} // namespace

TEST_F(EditBoxTest, TextIsTypedAndCorrected)
{
    constexpr int BACKSPACE = 8, END = 35, HOME = 36, LEFT = 37, RIGHT = 39, DEL = 46;
    Type(u"a");
    PressKey(LEFT);
    Type(u"bä!_");
    EXPECT_EQ(m_edit->GetText(), u"bäa");
    PressKey(DEL);
    PressKey(DEL);
    EXPECT_EQ(m_edit->GetText(), u"bä");
    PressKey(HOME);
    PressKey(BACKSPACE);
    PressKey(RIGHT);
    Type(u"cdef");
    EXPECT_EQ(m_edit->GetText(), u"bcdeä");
    PressKey(END);
    PressKey(BACKSPACE);
    EXPECT_EQ(m_edit->GetText(), u"bcde");
}

TEST_F(EditBoxTest, TextInputIsActiveOnlyWhileABoxHasTheKeyboardFocus)
{
    EXPECT_TRUE(SDL_IsTextInputActive());
    Find("A")->Release();
    EXPECT_FALSE(SDL_IsTextInputActive());
}

TEST_F(EditBoxTest, TabMovesThroughTheVisibleBoxesOfThePanel)
{
    constexpr int TAB = 9;
    Open("B", R"(<PanelControl type="Editbox" name="first" mdl_idx="box" x="200" y="0"/>
                 <PanelControl type="Editbox" name="hidden" mdl_idx="box" x="200" y="100" hide="true"/>
                 <PanelControl type="Editbox" name="last" mdl_idx="box" x="200" y="200"/>)");
    for (const char16_t* letter : {u"a", u"b", u"c"}) {
        Type(letter);
        PressKey(TAB);
    }
    EXPECT_EQ(FindControl<PanelControlEditBox>("first")->GetText(), u"ac");
    EXPECT_EQ(FindControl<PanelControlEditBox>("last")->GetText(), u"b");
}

TEST_F(EditBoxTest, TheFirstLetterReplacesASelectedText)
{
    m_edit->SetTextSelected(u"Alice");
    Type(u"!");
    EXPECT_EQ(m_edit->GetText(), u"Alice");
    Type(u"Bo");
    EXPECT_EQ(m_edit->GetText(), u"Bo");
    m_edit->SetTextSelected(u"Alice");
    PressKey(8);
    EXPECT_EQ(m_edit->GetText(), u"");
}

TEST_F(EditBoxTest, AfterMovingTheCaretTypingNoLongerReplacesASelectedText)
{
    constexpr int END = 35, HOME = 36, LEFT = 37, RIGHT = 39;
    for (const int key : {END, HOME, LEFT, RIGHT}) {
        m_edit->SetTextSelected(u"Bo");
        PressKey(key);
        Type(u"b");
        EXPECT_EQ(m_edit->GetText().size(), 3u) << key;
    }
}

TEST_F(EditBoxTest, AnEmptyNameCannotBeConfirmed)
{
    EXPECT_FALSE(m_ok->IsEnabled());
    Type(u"  ");
    EXPECT_FALSE(m_ok->IsEnabled());
    Type(u"a");
    EXPECT_TRUE(m_ok->IsEnabled());
    m_edit->Clear();
    EXPECT_FALSE(m_ok->IsEnabled());
    m_edit->SetText(u"   ");
    EXPECT_TRUE(m_ok->IsEnabled());
}

TEST_F(EditBoxTest, ABoxGetsKeysOnlyWhileItsPanelTakesInput)
{
    Type(u"a");
    Listener listener;
    PressKey(13);
    EXPECT_THAT(listener.Take(), ElementsAre("press ok", "leave ok"));
    LoadXml("<Panels><Panel name=\"Modal\" modal=\"true\"/></Panels>");
    PaneObject* modal = PanelManager::Instance().AddPanel("Modal");
    PressKey(13);
    Type(u"b");
    EXPECT_THAT(listener.Take(), IsEmpty());
    EXPECT_EQ(m_edit->GetText(), u"a");
    modal->Close();
    PressKey(27);
    EXPECT_FALSE(IsOpen("A"));
    // The panel has closed, so these keys must have no effect.
    Type(u"c");
    PressKey(13);
}

// Escape closes panel A. The same key press must not also press the button in the panel "Below", which has
// the same shortcut.
TEST_F(EditBoxTest, OneKeyPressesOneButton)
{
    Open("Below", R"(<PanelControl type="Button" name="menu" mdl_idx="box"><Action name="fadein"/>
        <Shortcut val="ESC"/></PanelControl>)");
    Listener listener;
    PressKey(27);
    EXPECT_THAT(listener.Take(), ElementsAre("press cancel"));
    PressKey(27);
    EXPECT_THAT(listener.Take(), ElementsAre("press menu", "leave menu"));
}

TEST_F(EditBoxTest, AClickGivesABoxTheKeyboardFocus)
{
    Open("B", R"(<PanelControl type="Editbox" name="second" mdl_idx="box" x="300" y="0"/>)");
    Type(u"b");
    Click(50, 25);
    Type(u"a");
    EXPECT_EQ(m_edit->GetText(), u"a");
    EXPECT_EQ(FindControl<PanelControlEditBox>("second")->GetText(), u"b");
}
