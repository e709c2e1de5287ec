#include "minigames/turning/mgRotateParts.h"

#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"
#include "render/Gfx.h"

namespace {
bool IsOnTarget(const Model* piece)
{
    const int target = RequireInt(piece, "TargetAngle").value_or(-1);
    return IsSameAngle(piece->GetRotation(), DegToRad(static_cast<float>(target)));
}
} // namespace

void mgRotateParts::Reset()
{
    mgRotateBase::Reset();
    for (Model* piece : m_items) {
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
