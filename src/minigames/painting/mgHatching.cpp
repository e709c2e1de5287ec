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
        ReportMistake(m_cover, "hides nothing inside zone_cover, the first stroke wins");
    ShowPercent();
}

// --- Rubbing ---

math::vector2 mgHatching::GetTip() const
{
    return ConvertPoint(m_tool->GetPositions().Get("Hatching"), m_tool, nullptr);
}

void mgHatching::OnDragLift(TransformNode* node)
{
    m_lastPixel.reset();
    mgBase::OnDragLift(node);
}

void mgHatching::OnDragMove(TransformNode* node)
{
    const DragRecord* drag = FindRunningDrag(node);
    if (node != m_tool || !m_scratch || !drag || !drag->lifted)
        return;
    const bool presses = Mouse::Instance().IsDown(drag->touch) && !IsInputLocked() && !IsOutOfReach();
    if (presses && m_zone->HitTest(GetTip()))
        RubTo(m_scratch->ToPixels(GetTip()));
    else
        m_lastPixel.reset();
}

void mgHatching::RubTo(math::vector2 pixel)
{
    // A hand at rest would otherwise wear a hole, the sooner the more frames there are.
    if (m_lastPixel == pixel)
        return;
    const int before = GetPercent();
    // A quick hand leaves a line too, however far it gets in a frame.
    const math::vector2 way = pixel - m_lastPixel.value_or(pixel);
    const int touches = std::max(static_cast<int>(std::ceil(way.Length() / m_scratch->GetStride())), 1);
    for (int i = 0; i < touches; ++i)
        m_scratch->Scratch(pixel - way * (static_cast<float>(i) / static_cast<float>(touches)));
    m_lastPixel = pixel;

    if (RoundForLabel(GetPercent()) != RoundForLabel(before))
        ShowPercent();
    CheckDone();
}

bool mgHatching::OnDrop(TransformNode* node, Model* target)
{
    if (node != m_tool)
        return false;
    if (GetRunSettings().IsTouchScreen() || !target || target != m_zone || !m_zone->HitTest(GetTip()))
        EndDrag(node, true, false, false);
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
}
