/*
 * Adds sound and light to a board whose turning and connection logic lives in the base class. Both
 * connection hooks lead to ShowPower, which switches a cell's glow on or off as current reaches or
 * leaves it. The hum loops from InitBoard until OnClose.
 */
#include "minigames/turning/mgPipePuzzle.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/admissions/LoopSound.h"
#include "scene/sprites/SpriteAnim.h"

namespace {
const PuzzleTable TABLE = {
    .finished = {PuzzleFlag::Chapter, "admissions_e_box_diodes_finished"},
    .returnTo = "E_Box",
};

// The electric box. The player turns diodes and wires until current flows through the box. Each part glows
// while current reaches it.
class mgAdmissions_EBoxDiodes : public FramedPuzzle<mgPipePuzzle>
{
public:
    mgAdmissions_EBoxDiodes() : FramedPuzzle(TABLE) {}

protected:
    void InitBoard() override
    {
        m_humSound.Start();
        FramedPuzzle::InitBoard();
    }

    void RotateCell(int x, int y) override
    {
        PlaySoundEffect("Diode_Rotate");
        FramedPuzzle::RotateCell(x, y);
    }

    void OnCellConnected(int x, int y) override { ShowPower(x, y, true); }
    void OnCellDisconnected(int x, int y) override { ShowPower(x, y, false); }

    void OnClose() override
    {
        m_humSound.Stop();
        FramedPuzzle::OnClose();
    }

private:
    void ShowPower(int x, int y, bool powered)
    {
        // The coordinates must name an existing cell, but that cell may have no node, and then
        // there is nothing to light.
        const Model* node = GetCell(x, y)->GetNode();
        if (!node)
            return;
        for (SpriteAnim* glow : node->CollectSpriteAnims()) {
            glow->SetPlaying(powered);
            // Stopping the animation alone could leave a frame on show, so the colour goes to 0
            // too.
            glow->SetColor(powered ? COLOR_PLAIN : 0);
        }
    }

    LoopSound m_humSound{"Diode_E_Box"};
};

const RegisterLevel<mgAdmissions_EBoxDiodes> registration("EBoxDiodes", "Admissions");
} // namespace
