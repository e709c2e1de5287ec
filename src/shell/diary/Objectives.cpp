/*
 * Builds the view of objectives in a book: a text, and below it two lists whose lines are cloned
 * from template buttons. ShowObjectives fills the view once and marks the node itself, so a newly
 * created node is filled again.
 */
#include "shell/diary/Objectives.h"

#include "scene/sprites/SpriteText.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlButton.h"

namespace {
// Returns the height of the node's text, including the gap below it.
float GetTextHeight(Model* node)
{
    math::rect text;
    if (node)
        node->GetTextSprite()->GetTextureRect(text);
    // A tenth of the height is the gap: a text 30 high counts as 33.
    return 1.1f * text.GetHeight();
}

void AddLines(PanelControlButton* pattern, TransformNode* list, const std::string& words, float step)
{
    if (!pattern)
        return;
    pattern->SetVisible(false);
    for (int i = 0; list && i < 10; ++i) {
        auto* line = static_cast<PanelControlButton*>(pattern->Clone());
        line->AttachTo(list);
        line->SetPosition(pattern->GetPosition() + math::vector2(0.0f, static_cast<float>(i) * step));
        line->SetVisible(true);
        line->SetText(words + std::to_string(i));
        line->SetPressAtOnce(false);
    }
}

void FillObjectives(const TransformNode& view)
{
    auto* objective = view.FindChild<PanelControl>("text_objective");
    if (objective)
        objective->SetTextW(PanelManager::Instance().GetText("ID_TUT_Plan_0"));
    auto* tasks = view.FindChild<PanelControl>("label_tasks");
    // Measure only after the text is set above, because the tasks move by its height.
    const float above =
        GetTextHeight(objective) + GetTextHeight(view.FindChild<PanelControl>("label_objectives")) + 20;
    // The shift is relative, so filling the same view twice would move the tasks twice. The
    // attribute "Filled" prevents that.
    if (tasks)
        tasks->SetPosition(tasks->GetPosition() + math::vector2(0.0f, above));

    auto* task = view.FindChild<PanelControlButton>("task_text_template");
    auto* object = view.FindChild<PanelControlButton>("object_text_template");
    const float step = GetTextHeight(task);
    AddLines(task, tasks, "- Very difficult task number ", step);
    AddLines(object, view.FindChild<PanelControl>("label_objects"), "- Piece of crap #", step);
}
} // namespace

void ShowObjectives(const TransformNode& book, bool shown)
{
    auto* view = book.FindChild<PanelControl>("objectives");
    if (!view)
        return;
    view->SetVisible(shown);
    if (shown && !view->HasIntAttribute("Filled")) {
        view->SetAttributeInt("Filled", 1);
        FillObjectives(*view);
    }
}
