/*
 * Compares each part's angle with its target, once on reset and again whenever a part settles, but
 * checks for the win only after a part has settled on its target.
 */
#include "minigames/turning/mgRotateParts.h"

#include "core/math/Scalar.h"
#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"

namespace {
float GetTarget(const Model* piece)
{
    return DegToRad(static_cast<float>(RequireInt(piece, "TargetAngle").value_or(-1)));
}

bool IsOnTarget(const Model* piece)
{
    return IsSameAngle(piece->GetRotation(), GetTarget(piece));
}
} // namespace

void mgRotateParts::Reset()
{
    mgRotateBase::Reset();
    for (Model* piece : m_items) {
        // Skip parts without a TargetAngle: GetTarget falls back to -1 degree for them, which
        // could be reported here as unreachable.
        if (ReadInt(piece, "TargetAngle") && !CanRestAt(piece, GetTarget(piece)))
            ReportMistake(piece,
                          "can't be turned to its TargetAngle: Grid, MinAngle or MaxAngle prevents it");
        if (IsOnTarget(piece))
            MarkPlaced(piece, true);
    }
}

void mgRotateParts::OnRotationStarted(Model* piece)
{
    piece->SetAttributeInt("bPlaced", 0);
}

void mgRotateParts::OnRotationSettled(Model* piece)
{
    if (!IsOnTarget(piece))
        return;
    MarkPlaced(piece, false);
    CheckWin();
}
