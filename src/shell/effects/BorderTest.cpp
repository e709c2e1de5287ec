// A level for developers, "Border" of the chapter "Tests". It shows one frame, which the pointer can turn,
// and controls that try out the functions of Border.

#include "core/math/Scalar.h"
#include "shell/effects/Border.h"
#include "anim/AnimationManager.h"
#include "game/GameCreator.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "input/ObjRotator.h"
#include "shell/UiCallbackTable.h"
#include "ui/Functors.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlCheckBox.h"
#include "ui/controls/PanelControlEditBox.h"

#include <cstdlib>

namespace {
// Init builds the panel, the frame and the rotator; Update turns the frame and writes the status
// line; OnControl passes the panel's controls on to the frame. Without a panel, m_frame, m_rotator
// and m_status stay null, and Update and OnControl check for that.
class BorderTest : public GameLevel
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    void CreateGamePanel(const std::string& level, const std::string& chapter, const std::string&,
                         const std::string&) override
    {
        // With the names registered at the end, the panel is "Tests_Border".
        SetGamePanel(PanelManager::Instance().NewPanel(chapter + "_" + level, this));
    }
    bool Update(float time) override;

    static void OnControlAction(PanelControl* control);
    void OnControl(const std::string& name);

private:
    // The rotator was given a plain pointer to the frame, so it goes when the level closes. Update
    // and UpdateStatus then skip it.
    void OnClose() override { m_rotator.reset(); }

    template <class T>
    T* Find(const std::string& name) const
    {
        // Callers check the result for null. The panel itself must exist: Init returns early
        // without one, and OnControl returns without a frame.
        return GetGamePanel()->FindChild<T>(name.c_str());
    }
    void SetPivotMode(Border::PivotMode mode);
    void ApplyCustomPivot();
    void UpdatePivotEdits();
    void ToggleRotation(Model* button);
    void UpdateStatus();

    ref<Border> m_frame;
    std::unique_ptr<ObjRotator> m_rotator;
    ref<PanelControl> m_status;
};

void BorderTest::Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
                      const std::string& previousChapter)
{
    SetNames(level, chapter);
    CreateGamePanel(level, chapter, previousLevel, previousChapter);
    PaneObject* panel = GetGamePanel();
    if (!panel)
        return;
    m_frame = Border::Create(panel);
    m_frame->SetModelByName("Border_Stretch3");
    if (const Model* place = Find<Model>("Border"))
        m_frame->SetPosition(place->GetPosition());
    // A box's "Tag" is the number of a Border::Part. A part for which the model has no sprite
    // starts unchecked.
    for (auto* box : panel->FindChildren<PanelControlCheckBox>("CheckBox_*"))
        box->SetChecked(m_frame->IsPartVisible(box->GetAttributeInt("Tag")));
    UpdatePivotEdits();

    m_rotator = std::make_unique<ObjRotator>(m_frame.Get(), 0.0f);
    m_rotator->SetEnabled(true);
    m_rotator->SetSpinDownTime(0);
    m_status = Find<PanelControl>("Status");
}

bool BorderTest::Update(float time)
{
    if (!GameLevel::Update(time))
        return false;
    // The rotator comes first, so that the status text shows its new angles.
    if (m_rotator)
        m_rotator->Update();
    UpdateStatus();
    return true;
}

void BorderTest::UpdateStatus()
{
    // The two angles are converted to degrees; the velocity and the deceleration are shown as the
    // rotator returns them.
    if (m_status && m_rotator)
        m_status->SetText(FormatString("target = %.2f deg, angle = %.2f deg, w = %.2f, dw = %.2f",
                                       static_cast<double>(RadToDeg(m_rotator->GetTargetAngle())),
                                       static_cast<double>(RadToDeg(m_rotator->GetAngle())),
                                       static_cast<double>(m_rotator->GetAngularVelocity()),
                                       static_cast<double>(m_rotator->GetDeceleration())));
}

void BorderTest::OnControlAction(PanelControl* control)
{
    // The action is a static function, so it has to look up the level. The cast gives null if
    // another kind of level is running, and the action is then ignored.
    if (auto* level = dynamic_cast<BorderTest*>(GameManager::CurrentLevel()))
        level->OnControl(control->GetName());
}

void BorderTest::OnControl(const std::string& name)
{
    if (!m_frame)
        return;
    if (name.find("CheckBox_") != std::string::npos) {
        if (const auto* box = Find<PanelControlCheckBox>(name))
            m_frame->SetPartVisible(box->GetAttributeInt("Tag"), box->IsChecked());
    } else if (name == "Button_Pivot_Left") {
        // Left means the top left corner and Right the bottom right one, so these buttons set both
        // coordinates.
        SetPivotMode(Border::PIVOT_TOP_LEFT);
    } else if (name == "Button_Pivot_Right") {
        SetPivotMode(Border::PIVOT_BOTTOM_RIGHT);
    } else if (name == "Button_Pivot_Center") {
        SetPivotMode(Border::PIVOT_CENTRE);
    } else if (name == "Button_CustomPivot") {
        ApplyCustomPivot();
    } else if (name == "Button_Rotation") {
        ToggleRotation(Find<Model>(name));
    } else if (name == "Button_Frame_Stretch") {
        m_frame->SetModelByName("Border_Stretch");
    } else if (name == "Button_Frame_Stretch_Simple") {
        m_frame->SetModelByName("Border_Stretch2");
    }
}

void BorderTest::SetPivotMode(Border::PivotMode mode)
{
    m_frame->SetPivotMode(mode);
    // The edit boxes would otherwise still show the previous pivot.
    UpdatePivotEdits();
}

void BorderTest::ApplyCustomPivot()
{
    const auto* x = Find<PanelControlEditBox>("CustomPivot_X");
    const auto* y = Find<PanelControlEditBox>("CustomPivot_Y");
    const auto read = [](const PanelControlEditBox& box) {
        // The number ends at the first character that doesn't fit: "12.7" gives 12, and an empty
        // box gives 0.
        return static_cast<float>(std::strtol(WideToNarrow(box.GetText()).c_str(), nullptr, 10));
    };
    if (x && y)
        m_frame->SetPivot(read(*x), read(*y));
}

void BorderTest::UpdatePivotEdits()
{
    const auto write = [this](const char* name, float value) {
        // The cast drops the fraction. A frame 101 wide has its centre at 50.5, and the box shows
        // 50; applying the boxes afterwards moves the pivot to 50.
        if (auto* box = Find<PanelControlEditBox>(name))
            box->SetText(NarrowToWide(std::to_string(static_cast<int>(value))));
    };
    write("CustomPivot_X", m_frame->GetPivot().x);
    write("CustomPivot_Y", m_frame->GetPivot().y);
}

void BorderTest::ToggleRotation(Model* button)
{
    Animator* animator = AnimationManager::Instance().FindAnimator(m_frame.Get());
    // Without an animator, the animation is started; a paused one goes on; a running one is
    // paused. The button's text names what the next click will do.
    const bool turns = !animator || animator->IsPaused();
    if (animator)
        animator->SetPaused(!turns);
    else
        m_frame->PlayAnimation("rotation", 30);
    if (button)
        button->SetText(turns ? "Disable Rotation" : "Enable Rotation");
}

// Nothing reads these two constants. They register the level and its action when they are
// constructed.
const RegisterLevel<BorderTest> level("Border", "Tests");
const RegisterUiCallbacks callbacks([](Functors& functors) {
    functors.AddAction("border_test", BorderTest::OnControlAction);
});
} // namespace
