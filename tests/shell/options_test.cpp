#include "audio/MusicManager.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "support/GameTest.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlCheckBox.h"
#include "ui/controls/PanelControlSliderHor.h"

namespace {
TEST_F(GameTest, OptionsShowWhatIsAndActAtOnce)
{
    StartGame();
    LoadXml(R"(<Panels><Panel name="TestOptions" createFunc="options">
        <PanelControl type="Sliderhor" name="mus" offset="100"/>
        <PanelControl type="Sliderhor" name="brightness" offset="100"/>
        <PanelControl type="Checkbox" name="cb_custom_cursors"><Action name="options"/></PanelControl>
        </Panel></Panels>)");
    MusicManager::Instance().SetVolume(0.25f);
    PaneObject* panel = PanelManager::Instance().AddPanel("TestOptions");
    ASSERT_TRUE(panel);
    auto* music = panel->FindChild<PanelControlSliderHor>("mus");
    auto* brightness = panel->FindChild<PanelControlSliderHor>("brightness");
    auto* cursors = panel->FindChild<PanelControlCheckBox>("cb_custom_cursors");
    ASSERT_TRUE(music && brightness && cursors);
    EXPECT_FLOAT_EQ(music->GetValue(), 0.25f);
    EXPECT_GT(brightness->TransformNode::GetPosition().x, 1280) << "there is no shader that it could set";
    EXPECT_TRUE(cursors->IsChecked());

    music->SetValue(0.75f, true);
    EXPECT_FLOAT_EQ(MusicManager::Instance().GetVolume(), 0.75f);
    brightness->SetValue(0.9f, true);
    float value = 0;
    float contrast = 0;
    float gamma = 0;
    Gfx::Instance().GetGamma(value, contrast, gamma);
    EXPECT_FLOAT_EQ(value, 0.9f);
    cursors->Press();
    EXPECT_TRUE(Stage::Instance().IsSystemCursor());
}

TEST_F(GameTest, TextKeepsItsSizeWithoutADesktop)
{
    StartGame();
    Gfx::Instance().SetFullScreen(true);
    EXPECT_EQ(Application::Current()->GetTextScale(), 1);
    EXPECT_FALSE(HasLogged("nan"));
}
} // namespace
