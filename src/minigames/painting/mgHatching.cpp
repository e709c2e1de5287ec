#include "minigames/painting/mgHatching.h"

#include "core/RunSettings.h"
#include "input/Mouse.h"
#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"
#include "scene/ShowNode.h"

namespace {
int RoundForLabel(int percent)
{
    return percent / 5 * 5;
}

struct Way {
    math::vector2 from;
    math::vector2 to;
};

// Returns the part of `way` between its first and its last point inside the zone. Empty if no point of `way`
// lies inside the zone.
std::optional<Way> ClipToZone(Model& zone, const Way& way)
{
    const math::vector2 whole = way.to - way.from;
    const int steps = std::max(static_cast<int>(std::ceil(whole.Length())), 1);
    std::optional<Way> inside;
    for (int i = 0; i <= steps; ++i) {
        const math::vector2 point = way.from + whole * (static_cast<float>(i) / static_cast<float>(steps));
        if (zone.HitTest(point))
            inside = {inside ? inside->from : point, point};
    }
    return inside;
}
} // namespace

// --- Opening ---

void mgHatching::InitBoard()
{
    Model* background = RequireNode("background_*");
    Model* brush = RequireNode("brush");
    m_cover = RequireNode("cover_*");
    m_zone = RequireNode("zone_cover");
    m_tool = RequireNode("item_*");
    m_percentLabel = FindNode("percent");

    AddDropZone(m_zone);
    AddDragableItem(m_tool);
    Show(brush, false);
    if (background && brush && m_cover && m_zone)
        m_scratch = ScratchCover::Create(*m_cover, *background, *brush, *m_zone);
    if (m_scratch && m_scratch->GetTotal() == 0)
        ReportMistake(m_cover, "covers nothing inside zone_cover: the first stroke solves the puzzle");
    ShowPercent();
}

// --- Rubbing ---

math::vector2 mgHatching::GetTip() const
{
    return ConvertPoint(m_tool->GetPositions().Get("Hatching"), m_tool, nullptr);
}

void mgHatching::OnDragLift(TransformNode* node)
{
    m_lastTip.reset();
    mgBase::OnDragLift(node);
}

void mgHatching::OnDragMove(TransformNode* node)
{
    const DragRecord* drag = FindRunningDrag(node);
    if (node != m_tool || !m_scratch || !drag || !drag->lifted)
        return;
    const Mouse& mouse = Mouse::Instance();
    // Include the frame of the release, so that the stroke ends where the player has let go.
    const bool rubs =
        (mouse.IsDown(drag->touch) || mouse.WentUp(drag->touch)) && !IsInputLocked() && !IsOutOfReach();
    if (!rubs || mouse.WentDown(drag->touch))
        m_lastTip.reset();
    if (rubs)
        RubTo(GetTip());
}

void mgHatching::RubTo(math::vector2 tip)
{
    const bool goesOn = m_lastTip.has_value();
    const math::vector2 start = std::exchange(m_lastTip, tip).value_or(tip);
    // Only rub inside the zone. In a single frame, a fast movement may cross the zone's edge, or cut across a
    // corner.
    const std::optional<Way> inside = ClipToZone(*m_zone, {start, tip});
    if (!inside)
        return;
    const math::vector2 first = m_scratch->ToPixels(inside->from);
    const math::vector2 way = m_scratch->ToPixels(inside->to) - first;
    // Scratch at points close together, so that even a fast movement leaves an unbroken line.
    const int strides = static_cast<int>(std::ceil(way.Length() / m_scratch->GetStride()));
    // Skip the point that was scratched last. Otherwise, a tool that doesn't move would scratch the same
    // point again in each frame.
    const bool isTouched = goesOn && inside->from == start;
    const int before = GetPercent();
    for (int i = isTouched ? 1 : 0; i <= strides; ++i)
        m_scratch->Scratch(first + way * (static_cast<float>(i) / static_cast<float>(std::max(strides, 1))));

    if (RoundForLabel(GetPercent()) != RoundForLabel(before))
        ShowPercent();
    CheckDone();
}

bool mgHatching::OnDrop(TransformNode* node, Model* target)
{
    if (node != m_tool)
        return false;
    if (GetRunSettings().IsTouchScreen() || !target || target != m_zone || !m_zone->HitTest(GetTip()))
        EndDrag(node);
    return true;
}

// --- Progress ---

int mgHatching::GetPercent() const
{
    if (!m_scratch)
        return 0;
    const std::int64_t total = m_scratch->GetTotal();
    const auto percent =
        total > 0 ? static_cast<int>(100 * std::int64_t{m_scratch->GetCleared()} / total) : 100;
    return percent >= m_threshold ? 100 : percent;
}

void mgHatching::ShowPercent()
{
    if (m_percentLabel)
        m_percentLabel->SetText(std::to_string(RoundForLabel(GetPercent())) + "%");
}

void mgHatching::CheckDone()
{
    if (GetPercent() == 100)
        Win();
}

void mgHatching::FadeCover()
{
    FadeOut(m_cover, 0.3f);
    // After a skip, hide the label as well: it would show less than 100 % although the whole picture is
    // visible.
    if (GetPercent() < 100)
        FadeOut(m_percentLabel, 0.3f);
}
