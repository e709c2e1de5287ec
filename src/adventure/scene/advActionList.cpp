/*
 * Shows the actions of a scene as rows in a panel and runs an action when its row is pressed. Open
 * creates the panel, Fill clones a button and a label for each listed action, and Layout colours
 * the rows, places their labels and fits the panel to them. Each button stores its row's index,
 * which leads from a press back to the action. Layout needs the rows, so Fill must run first.
 */
#include "adventure/scene/advActionList.h"

#include "adventure/actions/advHintAction.h"
#include "adventure/actions/advItemAction.h"
#include "adventure/scene/advAdventure2.h"
#include "adventure/travel/advGameManager.h"
#include "game/profile/Profile.h"
#include "scene/sprites/SpriteText.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlButton.h"

#include <algorithm>

namespace {
constexpr char BUTTON[] = "ActionName";
constexpr float ROW_SPACING = 1.1f;
constexpr float MARGIN = 10;
// A list that ends below LOWEST is shrunk to end at SHRUNK, a little above the bar.
constexpr float LOWEST = 600;
constexpr float SHRUNK = 580;

bool IsListed(const advActionBase& action)
{
    return !action.IsMove() && !dynamic_cast<const advHintAction*>(&action) &&
           !dynamic_cast<const advItemAction*>(&action);
}

math::vector2 GetTextSize(Model& node)
{
    math::rect text;
    node.GetTextSprite()->GetTextureRect(text);
    return text.IsEmpty() ? math::vector2() : math::vector2(text.GetWidth(), text.GetHeight());
}

template <class Control>
Control* CloneInto(Control& original, TransformNode* parent)
{
    // The cast relies on Clone returning an object of the original's own type.
    auto* copy = static_cast<Control*>(original.Clone());
    copy->AttachTo(parent);
    return copy;
}

void StartOver()
{
    advGameManager& manager = advGameManager::Instance();
    // Close the levels now, because they save their state when they close. If they closed during the fade,
    // their state would be saved to the cleared record.
    manager.RunOnCloseOfLevels();
    if (ProfileUnique* record = Profile::Instance().GetUnique())
        record->Clear();
    // Starts the top scene again by its name and chapter. If no adventure is open, the record is
    // cleared, but nothing starts.
    if (const advAdventure* scene = manager.GetTopAdventure())
        manager.StartAdventure(scene->GetLevelName(), scene->GetChapter(), true, false);
}
} // namespace

advActionList::advActionList(advAdventure2& scene) : m_scene(&scene)
{
    m_buttonSlot.Connect(SIGNAL_BUTTON_PRESSED, this, &advActionList::OnButtonPressed);
}

bool advActionList::Open(const std::string& panelName)
{
    PaneObject* panel = PanelManager::Instance().CreatePanel(panelName, this);
    if (!panel)
        return false;
    Fill();
    Layout();
    panel->SetWorldPosition({0, 0});
    return true;
}

void advActionList::Fill()
{
    auto* button = GetPanel()->FindChild<PanelControlButton>(BUTTON);
    auto* label = GetPanel()->FindChild<PanelControl>("ActionLabel");
    if (!button || !label) {
        Log("The panel %s needs a button ActionName and a control ActionLabel: its list stays empty",
            GetPanel()->GetName().c_str());
        return;
    }
    // The height of this text determines the distance between the rows.
    button->SetText("No actions...");
    // A text 20 units high gives a step of 22, so the row with index 3 lies at y = 66.
    const float step = GetTextSize(*button).y * ROW_SPACING;
    for (advActionBase* action : m_scene->GetAllActions()) {
        if (!IsListed(*action))
            continue;
        // Actions that aren't listed use up no number, so the index equals the row's place in
        // m_rows. RunRow depends on this.
        const int index = static_cast<int>(m_rows.size());
        Model* row = Model::Create(GetPanel());
        row->SetPosition({0.0f, step * static_cast<float>(index)});
        PanelControlButton* rowButton = CloneInto(*button, row);
        rowButton->SetAttributeInt("Index", index);
        rowButton->SetPressAtOnce(false);
        m_rows.push_back({action, rowButton, CloneInto(*label, row)});
    }
    label->SetVisible(false);
    // If no action is listed, the original button stays visible and shows "No actions...".
    button->SetVisible(m_rows.empty());
}

void advActionList::Layout()
{
    if (!m_scene)
        return;
    PaneObject* panel = GetPanel();
    // Go back to full size, so that a repeated call doesn't keep an earlier shrink.
    panel->SetScale({1, 1});
    float right = 0;
    int index = 0;
    for (const Row& row : m_rows) {
        // This moves the label behind the button's text, so the right edge can only be measured
        // afterwards.
        SetupRow(index++, row);
        right = std::max(right, row.label->GetPosition().x + GetTextSize(*row.label).x);
    }

    Model* background = panel->FindChild<Model>("Stretch_Background");
    if (!background || m_rows.size() < 2)
        return;
    Model& last = *m_rows.back().button;
    const float bottom = last.GetPositionIn(panel).y + GetTextSize(last).y;
    // The scale is set to the wanted size itself, which suits a background that measures 1 by 1.
    background->SetScale({right + MARGIN, bottom + MARGIN});
    // If the last row ends at 725, the scale becomes 0.8 and the row ends at 580.
    if (bottom > LOWEST)
        panel->SetScale({SHRUNK / bottom, SHRUNK / bottom});
}

void advActionList::SetupRow(int index, const Row& row)
{
    const bool possible = row.action->CanExecute(advActionParams(m_scene.Get()));
    // An executed action is green even if it could run again. Of the others, those that can run
    // now are white and the rest grey.
    row.button->GetTextSprite()->SetColor(row.action->IsExecuted() ? 0xFF00FF00
                                          : possible               ? 0xFFFFFFFF
                                                                   : 0xFFA0A0A0);
    // Set the text before the label's position, which depends on the width of the text.
    row.button->SetText(std::to_string(index) + ") " + row.action->GetName() + " - ");
    row.label->SetPosition(
        {row.button->GetPosition().x + GetTextSize(*row.button).x, row.label->GetPosition().y});
}

void advActionList::OnButtonPressed(SignalArgument button)
{
    const auto* control = button.As<PanelControl>();
    // The slot isn't bound to one panel, so presses in other panels must be sorted out here. The
    // separate null test matters because a control without a pane would otherwise match a list
    // without a panel.
    if (!control || control->GetPane() != GetPanel() || !GetPanel() || !GetPanel()->IsVisible() || !m_scene ||
        m_scene->IsInputLocked())
        return;
    if (control->GetName() == BUTTON)
        RunRow(control->GetAttributeInt("Index"));
    else if (control->GetName() == "SOUND_Debug_Reset")
        StartOver();
}

void advActionList::RunRow(int index)
{
    // The original button has the same name as its copies, so a press on "No actions..." gets
    // here, too. As m_rows is empty then, this check drops it.
    if (index < 0 || index >= std::ssize(m_rows))
        return;
    advActionBase* action = m_rows[static_cast<std::size_t>(index)].action;
    // The action gets its own zone and no item. The colour of a row is only a display: a grey row
    // is passed on as well.
    m_scene->RunAction(action, {nullptr, m_scene->FindObject(action->GetZoneName()), 0, m_scene.Get()});
}
