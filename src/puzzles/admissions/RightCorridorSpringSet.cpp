#include "puzzles/admissions/RightCorridorSpringSet.h"

#include "minigames/BoardNodes.h"

#include <utility>

RightCorridorSpringSet::RightCorridorSpringSet(Model& controller)
    : m_controller(&controller), m_parent(controller.GetParent())
{
    const std::string spring =
        "spring_" + controller.GetName().substr(std::string_view("controller_").size());
    m_top = FindColumn(spring + "_top_*", "marker_top", 47);
    m_bottom = FindColumn(spring + "_down_*", "marker_down", 551);
    Update();
}

RightCorridorSpringSet::Column RightCorridorSpringSet::FindColumn(const std::string& pictures,
                                                                  const char* marker, float usualAnchor) const
{
    TransformNode* parent = m_parent.Get();
    TransformNode* anchor = parent->FindChild(marker);
    Column column = {.pictures = {}, .anchor = anchor ? anchor->GetPositionIn(parent).y : usualAnchor};
    for (Model* node : parent->FindChildren<Model>(pictures.c_str())) {
        node->SetScale({1, 1});
        const math::rect box = GetBoxIn(node, parent);
        column.pictures.push_back(
            {ref<Model>(node), box.GetHeight(), box.GetCenter().y - node->GetPositionIn(parent).y});
    }
    return column;
}

float RightCorridorSpringSet::GetControllerY() const
{
    return m_controller ? m_controller->GetPositionIn(m_parent.Get()).y : 0;
}

void RightCorridorSpringSet::Update()
{
    const float y = GetControllerY();
    if (!m_parent || std::exchange(m_shownY, y) == y)
        return;
    UpdateSpringColumn(m_top, y);
    UpdateSpringColumn(m_bottom, y);
}

void RightCorridorSpringSet::UpdateSpringColumn(const Column& column, float y) const
{
    const float length = std::abs(y - column.anchor);
    const auto best = std::ranges::min_element(
        column.pictures, {}, [length](const Picture& picture) { return std::abs(picture.height - length); });
    for (const Picture& picture : column.pictures) {
        if (picture.node)
            picture.node->SetVisible(&picture == &*best);
    }
    if (best == column.pictures.end() || !best->node)
        return;
    const float stretch = best->height > 0 ? length / best->height : 1;
    const float x = best->node->GetPositionIn(m_parent.Get()).x;
    best->node->SetScale({1.0f, stretch});
    best->node->SetPositionIn({x, (y + column.anchor) / 2 - best->toMiddle * stretch}, m_parent.Get());
}
