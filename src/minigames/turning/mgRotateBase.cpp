/*
 * Turns pieces in two ways that end alike. A drag stores its start in OnDragStart and follows the
 * pointer in OnDragMove, and ReturnDraggedItem then hands the piece to SnapToGrid. A click goes
 * from OnZoneRelease to StepToGrid. Both ways can start a snap, which Update moves on frame by
 * frame until AnimateSnap calls OnRotationSettled, where a derived class can react to the new
 * angle.
 */
#include "minigames/turning/mgRotateBase.h"

#include "core/math/Scalar.h"
#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"

namespace {
// An angle this close to a limit counts as being at the limit.
constexpr float AT_LIMIT = 0.01f;

std::optional<float> ReadAngle(const Model* piece, const std::string& name)
{
    const std::optional<int> degrees = ReadInt(piece, name);
    return degrees ? std::optional(DegToRad(static_cast<float>(*degrees))) : std::nullopt;
}

// Returns the angle between two notches, in degrees. 0 for a piece that turns freely.
float GetGrid(const Model* piece)
{
    return static_cast<float>(std::max(ReadInt(piece, "Grid").value_or(0), 0));
}

// Returns the direction from the piece's origin to a point on the screen.
float GetBearing(const Model* piece, math::vector2 point)
{
    // Measured in the parent's space, which doesn't turn with the piece, so turning the piece
    // leaves its bearing unchanged.
    const math::vector2 way = ConvertPoint(point, nullptr, piece->GetParent()) - piece->GetPosition();
    return std::atan2(way.y, way.x);
}
} // namespace

// An angle that already fits is returned as it is: with limits of 0 and 720 degrees, 700 would
// otherwise become 340. Another angle is moved by full turns towards the middle: with limits of 90
// and 270 degrees, -170 becomes 180 + 10 = 190.
float mgRotateBase::Limits::Unwind(float angle) const
{
    const float middle = (low + high) / 2;
    return Holds(angle) ? angle : middle + GetTurn(middle, angle);
}

bool mgRotateBase::Limits::Holds(float angle) const
{
    return angle > low - AT_LIMIT && angle < high + AT_LIMIT;
}

// --- Opening ---

mgRotateBase::mgRotateBase()
{
    SetSnapToCursor(false);
    SetDeferredLift(true);
    // The start angle, the start bearing and the held limits exist only once, so there can be only
    // one drag at a time.
    SetMultiDrag(false);
}

void mgRotateBase::Reset()
{
    m_items = RequireNodes("item_*");
    for (Model* piece : m_items) {
        piece->SetAttributeInt("RotateItem", 0);
        piece->LoadMask();
        AddDragableItem(piece);
        // Read the attributes now, so that mistakes are logged before the first turn.
        GetLimits(piece);
        GetGrid(piece);
    }
}

mgRotateBase::Limits mgRotateBase::GetLimits(const Model* piece) const
{
    const Limits limits{ReadAngle(piece, "MinAngle").value_or(m_minAngle),
                        ReadAngle(piece, "MaxAngle").value_or(m_maxAngle)};
    // The callers pass the limits to std::clamp, which needs the lower one not to be above the
    // upper one.
    if (limits.low <= limits.high)
        return limits;
    ReportMistake(piece, "has a MinAngle above its MaxAngle: they are swapped");
    return {limits.high, limits.low};
}

// --- Turning by a drag ---

bool mgRotateBase::CanDrag(TransformNode* node, DragRecord& drag)
{
    Model* piece = IsAmong(m_items, node) ? node->AsModel() : nullptr;
    // End a running snap first, so that OnDragStart reads a settled angle and Update doesn't turn
    // the piece against the pointer. This can end the puzzle, so IsClosed is asked afterwards.
    if (m_snaps.IsRunning(piece) && !IsOver())
        AnimateSnap(piece, Snaps::TO_THE_END);
    return !IsClosed() && mgBase::CanDrag(node, drag) && (!piece || CanRotate(piece));
}

void mgRotateBase::OnDragStart(DragRecord& drag)
{
    if (!IsAmong(m_items, drag.item.Get()))
        return;
    DetachFromCarrier(drag);
    const Model* piece = drag.item->AsModel();
    m_startAngle = piece->GetRotation();
    m_startBearing = GetBearing(piece, drag.startPosition);
    m_heldLimits = GetLimits(piece);
}

void mgRotateBase::OnDragLift(TransformNode* node)
{
    // Don't call the base class for a piece: it would raise the piece above the others and hide the cursor.
    if (IsAmong(m_items, node))
        OnRotationStarted(node->AsModel());
    else
        mgBase::OnDragLift(node);
}

void mgRotateBase::OnDragMove(TransformNode* node)
{
    if (const DragRecord* drag = FindRunningDrag(node); drag && IsAmong(m_items, node))
        node->SetRotation(FindAngle(node->AsModel(), GetPointerIn(nullptr, drag->touch)));
}

// Adds the pointer's turn since the start of the drag, so the piece doesn't jump to the pointer: a
// piece at 30 degrees, grabbed at a bearing of 80, stands at 50 when the bearing is 100. It relies
// on the values from OnDragStart, so it only suits the piece of the current drag.
float mgRotateBase::FindAngle(Model* piece, math::vector2 point) const
{
    const float angle = m_startAngle + GetTurn(m_startBearing, GetBearing(piece, point));
    return std::clamp(m_heldLimits.Unwind(angle), m_heldLimits.low, m_heldLimits.high);
}

void mgRotateBase::OnDragEnd(DragRecord& drag, bool dropped)
{
    if (dropped && IsAmong(m_items, drag.item.Get()))
        drag.item->SetRotation(m_startAngle);
}

void mgRotateBase::ReturnDraggedItem(TransformNode* node, bool goBack, bool noAnimation)
{
    DragRecord* drag = FindDrag(node);
    if (!drag || !IsAmong(m_items, node)) {
        mgBase::ReturnDraggedItem(node, goBack, noAnimation);
        return;
    }
    // The piece was only turned, not moved or raised, so it doesn't have to glide back.
    drag->Detach(GetGamePanel());
    node->SetPosition(drag->homePosition);
    // Passes false, so the piece keeps the angle that the player gave it, and the snap starts from
    // there.
    OnDragEnd(*drag, false);
    if (!IsOver())
        SnapToGrid(node->AsModel());
}

// --- Turning by notches ---

bool mgRotateBase::OnZoneRelease(Model* zone, int)
{
    Model* piece = FindClickedPiece(m_items, zone);
    if (piece && !IsOver() && CanRotate(piece))
        StepToGrid(piece);
    return piece != nullptr;
}

// Moves back and forth between the limits, and keeps the direction in the attribute
// "bCounterClockwise". With a Grid of 90 and limits of 0 and 180, clicks lead from 0 to 90, 180,
// 90 and 0. A piece without a Grid ignores clicks.
void mgRotateBase::StepToGrid(Model* piece)
{
    const float step = DegToRad(GetGrid(piece));
    if (step == 0)
        return;
    const Limits limits = GetLimits(piece);
    const float from = limits.Unwind(piece->GetRotation());
    if (from > limits.high - AT_LIMIT)
        piece->SetAttributeInt("bCounterClockwise", 1);
    else if (from < limits.low + AT_LIMIT)
        piece->SetAttributeInt("bCounterClockwise", 0);
    float to = ReadFlag(piece, "bCounterClockwise") ? from - step : from + step;
    // A piece that starts outside its limits isn't clamped, so it comes back by one notch instead
    // of a longer jump.
    if (limits.Holds(from))
        to = std::clamp(to, limits.low, limits.high);

    float seconds = 0;
    GetSnapTime(from / 100, to / 100, seconds);
    m_snaps.Start(piece, from, to, seconds);
    OnRotationStarted(piece);
}

float mgRotateBase::FindNotch(const Model* piece, float angle) const
{
    const Limits limits = GetLimits(piece);
    const float grid = GetGrid(piece);
    // Notches count from 0, not from the lower limit. With a Grid of 45, 75 degrees rounds to 90,
    // but an upper limit of 80 makes it 80, so a limit can also be a resting place.
    const float notch = grid == 0 ? angle : DegToRad(grid * std::round(RadToDeg(angle) / grid));
    return std::clamp(notch, limits.low, limits.high);
}

bool mgRotateBase::CanRestAt(const Model* piece, float angle) const
{
    const float wanted = GetLimits(piece).Unwind(angle);
    return IsSameAngle(FindNotch(piece, wanted), wanted);
}

void mgRotateBase::SnapToGrid(Model* piece)
{
    // No snap will run for this piece, so report the end of its turn here.
    if (GetGrid(piece) == 0) {
        OnRotationSettled(piece);
        return;
    }
    const float from = piece->GetRotation();
    const float to = FindNotch(piece, from);
    float seconds = 0;
    GetSnapTime(RadToDeg(from) / 100, RadToDeg(to) / 100, seconds);
    m_snaps.Start(piece, from, to, seconds);
}

void mgRotateBase::GetSnapTime(float from, float to, float& seconds)
{
    seconds = 2 * std::abs(from - to);
}

bool mgRotateBase::Update(float time)
{
    if (!mgBase::Update(time))
        return false;
    for (Model* piece : m_items) {
        // IsOver is asked for each piece, because the settling of one can end the puzzle.
        if (m_snaps.IsRunning(piece) && !IsOver())
            AnimateSnap(piece, time);
    }
    return !IsClosed();
}

void mgRotateBase::AnimateSnap(Model* piece, float time)
{
    if (m_snaps.IsRunning(piece))
        piece->SetRotation(m_snaps.Advance(piece, time));
    if (!m_snaps.IsRunning(piece))
        OnRotationSettled(piece);
}

// --- The end ---

void mgRotateBase::MarkPlaced(Model* piece, bool)
{
    piece->SetAttributeInt("bPlaced", 1);
}

bool mgRotateBase::IsPlaced(Model* piece)
{
    return piece->GetAttributeInt("bPlaced") > 0;
}

// This class doesn't call it. Without pieces the condition holds as well.
void mgRotateBase::CheckWin()
{
    if (std::ranges::all_of(m_items, [this](Model* piece) { return IsPlaced(piece); }))
        Win();
}
