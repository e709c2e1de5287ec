#include "minigames/painting/mgPaint.h"

#include "core/RunSettings.h"
#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "loading/IElementLoad.h"
#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"
#include "minigames/painting/ColorToColor.h"
#include "scene/ShowNode.h"
#include "ui/controls/PanelControl.h"

namespace {
constexpr const char* BRUSH_KEY = "brush2_CurrentColor";
constexpr const char* COLOR_KEY = "_CurrentColor";
constexpr const char* COLOR_VALUE = "long_color";

void BlendTo(Model* node, std::uint32_t color, float seconds)
{
    node->StartAnimation(new ColorToColor(node->GetColor(), color), seconds);
}
} // namespace

// --- Opening ---

void mgPaint::InitBoard()
{
    // On a touch screen, don't lift the brush as soon as a finger touches it. The player may only want to tap
    // a pot or region under the brush.
    SetDeferredLift(GetRunSettings().IsTouchScreen());
    ReadColors();
    AddRegions();
    for (Model* node : RequireNodes("paint_*")) {
        m_pots.push_back({node, ColorFromName(node)});
        AddTarget(node);
    }
    AddBrushes();
    RestoreState();
    ApplyColors();
    UpdatePercent();
}

void mgPaint::ReadColors()
{
    const PaneObject* panel = GetGamePanel();
    const std::optional<int> count = RequireInt(panel, "NUM_COLOR");
    for (int i = 0; i < count.value_or(0); ++i) {
        const std::optional<std::string> name = RequireText(panel, "name_color" + std::to_string(i));
        if (!name)
            break;
        const std::string value = RequireText(panel, COLOR_VALUE + std::to_string(i)).value_or("");
        m_colors.push_back({*name, ParseColor(value.c_str())});
        if (name->starts_with("white"))
            m_white = i;
    }
    if (count && m_white == NO_COLOR)
        ReportMistake(panel,
                      "has no white among its NUM_COLOR colours: unpainted regions keep their own colour");
}

int mgPaint::ColorFromName(const Model* node) const
{
    const auto found = std::ranges::find_if(m_colors, [node](const Color& color) {
        return node->GetName().find(color.name, 1) != std::string::npos;
    });
    if (found != m_colors.end())
        return static_cast<int>(found - m_colors.begin());
    if (!m_colors.empty())
        ReportMistake(node, "has no colour in its name: it gets the first colour");
    return 0;
}

int mgPaint::NumberFromName(const Model* node)
{
    const std::string& name = node->GetName();
    const int number = ParseInt(name.substr(name.rfind('_') + 1, 2).c_str());
    return number >= 1 ? number : -1;
}

void mgPaint::AddTarget(Model* node)
{
    node->LoadMask();
    AddDropZone(node);
    if (GetRunSettings().IsTouchScreen())
        AddZone(node);
}

void mgPaint::AddRegions()
{
    const std::vector<Model*> pictures = FindNodes("true_*");
    for (Model* picture : pictures)
        picture->SetVisible(false);
    for (Model* node : RequireNodes("white_*")) {
        const auto picture =
            std::ranges::find(pictures.rbegin(), pictures.rend(), NumberFromName(node), NumberFromName);
        if (picture == pictures.rend()) {
            ReportMistake(node, "has no true_* with the same number: it can't be painted");
            continue;
        }
        m_regions.push_back({node, *picture, ColorFromName(*picture), m_white});
        AddTarget(node);
    }
}

void mgPaint::AddBrushes()
{
    m_brush = RequireNode("brush1");
    m_colorBrush = RequireNode("brush2");
    m_brushColor = m_white;
    if (m_brush && !m_brush->GetPositions().Has("Cursor"))
        ReportMistake(m_brush, "has no point Cursor for its tip: it doesn't paint");
    if (m_brush)
        AddDragableItem(m_brush);
}

void mgPaint::ApplyColors()
{
    for (const Region& region : m_regions) {
        Tint(region.node, GetColorValue(region.color));
        region.node->SetVisible(!region.IsDone());
        region.picture->SetVisible(region.IsDone());
    }
    if (m_colorBrush)
        Tint(m_colorBrush, GetColorValue(m_brushColor));
}

std::uint32_t mgPaint::GetColorValue(int color) const
{
    return IsColor(color) ? m_colors[static_cast<std::size_t>(color)].value : COLOR_PLAIN;
}

// --- Painting ---

bool mgPaint::OnDrop(TransformNode* node, Model* target)
{
    if (!m_brush || node != m_brush)
        return false;
    if (const DragRecord* drag = FindRunningDrag(node); drag && !drag->lifted) {
        // The player has only tapped the brush, and may mean the pot or region under the brush. So end the
        // drag.
        EndDrag(node, true, true);
        return true;
    }
    if (!target) {
        // Put the brush back if its tip or its middle lies under the bar. The tip counts because it may be
        // the only part that the player can take: the handle may lie outside the screen.
        EndDrag(node, IsPointInMenuZone(GetTip()) || IsReleasedOverMenu(node));
        return true;
    }
    if (!IsTipOn(target) || !Dab(target))
        return false;
    if (GetRunSettings().IsTouchScreen())
        PutDown(node);
    UpdatePercent();
    return true;
}

bool mgPaint::OnZoneClick(Model* zone, int touch)
{
    // If the finger lies on a region, ignore all zones that are only near the finger. Regions may curve
    // around each other, so the nearest zone isn't always the right one.
    const math::vector2 point = Mouse::Instance().GetPosition();
    if (!zone->HitTest(point) &&
        std::ranges::any_of(m_regions, [point](const Region& region) { return region.node->HitTest(point); }))
        return false;
    // If the brush has no paint, ignore taps on regions.
    const bool answers = IsDipped() || std::ranges::find(m_pots, zone, &Pot::node) != m_pots.end();
    if (!GetRunSettings().IsTouchScreen() || IsOver() || !answers || !Dab(zone))
        return mgBase::OnZoneClick(zone, touch);
    UpdatePercent();
    return true;
}

bool mgPaint::Dab(const Model* target)
{
    const auto pot = std::ranges::find(m_pots, target, &Pot::node);
    const auto region = std::ranges::find(m_regions, target, &Region::node);
    if (pot != m_pots.end())
        PickColor(*pot);
    else if (region == m_regions.end())
        return false;
    else if (!region->IsDone())
        PaintRegion(*region);
    SaveState();
    return true;
}

math::vector2 mgPaint::GetTip() const
{
    return ConvertPoint(m_brush->GetPositions().Get("Cursor"), m_brush, nullptr);
}

bool mgPaint::IsTipOn(Model* target) const
{
    return m_brush->GetPositions().Has("Cursor") && target->HitTest(GetTip());
}

void mgPaint::PickColor(const Pot& pot)
{
    m_brushColor = pot.color;
    if (m_colorBrush)
        BlendTo(m_colorBrush, GetColorValue(pot.color), 0.2f);
}

void mgPaint::PaintRegion(Region& region)
{
    constexpr float seconds = 1;
    region.color = m_brushColor;
    if (region.IsDone()) {
        FadeOut(region.node, seconds);
        FadeIn(region.picture, seconds);
    } else {
        BlendTo(region.node, GetColorValue(region.color), seconds);
    }
}

int mgPaint::GetPercent() const
{
    return m_regions.empty() ? 0
                             : static_cast<int>(std::ranges::count_if(m_regions, &Region::IsDone) * 100 /
                                                std::ssize(m_regions));
}

void mgPaint::UpdatePercent()
{
    if (Model* label = FindNode("Percent"))
        label->SetText(std::to_string(GetPercent()) + "%");
    if (GetPercent() == 100)
        Win();
}

// --- The profile ---

void mgPaint::SaveState()
{
    for (const Region& region : m_regions) {
        SaveValue(region.picture->GetName() + "_Visible", region.IsDone() ? 1 : 0);
        SaveValue(region.node->GetName() + "_Visible", region.IsDone() ? 0 : 1);
        SaveValue(region.node->GetName() + "_TrueColor", region.trueColor);
        SaveValue(region.node->GetName() + COLOR_KEY, region.color);
    }
    for (const Pot& pot : m_pots)
        SaveValue(pot.node->GetName() + COLOR_KEY, pot.color);
    if (m_colorBrush)
        SaveValue(BRUSH_KEY, m_brushColor);
}

void mgPaint::RestoreState()
{
    for (Region& region : m_regions) {
        // Ignore the saved colour if the region had another right colour when it was saved. The picture or
        // the list of colours has been changed since then.
        const int color = LoadValue(region.node->GetName() + COLOR_KEY);
        if (IsColor(color) && LoadValue(region.node->GetName() + "_TrueColor") == region.trueColor)
            region.color = color;
    }
    if (const int color = LoadValue(BRUSH_KEY); IsColor(color))
        m_brushColor = color;
}

void mgPaint::ShowSavedPaint(Model* region, std::string_view scope)
{
    const int color = Profile::Instance().GetLocalInt(GetNameOnBoard(*region) + COLOR_KEY, scope);
    // If the player hasn't opened the puzzle yet, no colour is stored, and `color` is below 0.
    const auto value = color < 0
                           ? std::nullopt
                           : RequireText(PanelControl::FindPane(region), COLOR_VALUE + std::to_string(color));
    Tint(region, value ? ParseColor(value->c_str()) : COLOR_PLAIN);
    region->SetVisible(region->GetColor() != COLOR_PLAIN);
}
