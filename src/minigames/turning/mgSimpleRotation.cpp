/*
 * Scrambles the rings to angles outside the tolerance around upright, then tests each resting ring
 * against that same tolerance.
 */
#include "minigames/turning/mgSimpleRotation.h"

#include "core/math/Scalar.h"
#include "minigames/BoardNodes.h"

void mgSimpleRotation::Reset()
{
    mgRotateBase::Reset();
    for (Model* piece : m_items) {
        // Avoid angles that look upright: the player would have to turn the ring although it seems right.
        const int degrees = m_random.NextInt(1 + m_tolerance, 359 - m_tolerance);
        piece->SetRotation(DegToRad(static_cast<float>(degrees)));
        OnItemScrambled(piece, false);
    }
}

void mgSimpleRotation::OnRotationSettled(Model* piece)
{
    // With a tolerance of 10, a ring at 9 degrees snaps, while one at 12 stays turnable.
    if (std::abs(GetTurn(0, piece->GetRotation())) >= DegToRad(static_cast<float>(m_tolerance)))
        return;
    // Straighten the ring before marking it: CanRotate refuses placed rings, so the player
    // couldn't correct a remaining tilt.
    piece->SetRotation(0);
    MarkPlaced(piece, false);
    CheckWin();
}

void mgSimpleRotation::ShowAllUpright()
{
    for (Model* piece : m_items) {
        piece->RemoveAnimators();
        piece->SetRotation(0);
        Tint(piece, COLOR_PLAIN);
        piece->PlayAnimation("fadein", 0.5f);
    }
}
