/*
 * Balances two totals that are cached in m_leftVoltage and m_rightVoltage. Showing a switch state
 * adds both up again from the switches and redraws the lamps and the arrow. CheckWin compares only
 * the cached totals, so they must be up to date before it runs.
 */
#include "core/math/Scalar.h"
#include "minigames/PanelData.h"
#include "minigames/moving/mgPuzzleAdvanced.h"
#include "puzzles/DigitSprite.h"
#include "puzzles/FramedPuzzle.h"

namespace {
constexpr int FEEDS_RIGHT = 1;

const PuzzleTable TABLE = {
    .finished = {PuzzleFlag::Chapter, "admissions_surveillance_game_finished"},
    .returnTo = "Surveillance",
};

int GetVoltage(const Model* node)
{
    return RequireInt(node, "Voltage").value_or(0);
}

bool FeedsRight(const Model* node)
{
    // Any value other than 1 feeds the left side.
    return node->GetAttributeInt("Value") == FEEDS_RIGHT;
}

// Each switch sends its voltage to the left or to the right. The puzzle is solved when both sides get the
// same voltage.
class mgAdmissions_SurveillanceGame : public FramedPuzzle<mgPuzzleAdvanced>
{
public:
    mgAdmissions_SurveillanceGame() : FramedPuzzle(TABLE) {}

    void OnWin() override
    {
        ShowSolved();
        FramedPuzzle::OnWin();
    }

protected:
    void InitBoard() override
    {
        FramedPuzzle::InitBoard();
        for (Model* node : m_switches)
            node->SetText(std::to_string(GetVoltage(node)));
    }

    void SetStartValues() override
    {
        FramedPuzzle::SetStartValues();
        // If the random start is balanced by chance, change it, because it would look solved.
        const auto live = std::ranges::find_if(m_switches, GetVoltage);
        // Moving one switch of voltage v changes the difference by 2v, so a non-zero one always
        // breaks the balance: 12 and 12 become 7 and 17 for v = 5.
        if (IsBalanced() && live != m_switches.end())
            StepSwitch(*live, FeedsRight(*live) ? FEEDS_RIGHT + 1 : FEEDS_RIGHT, false);
    }

    void ShowSwitch(Model* state, bool visible, bool animate) override
    {
        if (visible)
            UpdateVoltages();
        FramedPuzzle::ShowSwitch(state, visible, animate);
    }

    void CheckWin() override
    {
        // Totals of 0 and 0 also count as balanced, so nothing can be won before m_initialised is
        // set.
        if (m_initialised && IsBalanced())
            Win();
    }

    void ShowSolved() override
    {
        // Changes only the display, not the switches: 14 and 20 become 17 and 17.
        m_leftVoltage = m_rightVoltage = (m_leftVoltage + m_rightVoltage) / 2;
        ShowVoltages();
    }

private:
    bool IsBalanced() const { return m_leftVoltage == m_rightVoltage; }

    void UpdateVoltages()
    {
        m_leftVoltage = m_rightVoltage = 0;
        for (const Model* node : m_switches)
            (FeedsRight(node) ? m_rightVoltage : m_leftVoltage) += GetVoltage(node);
        ShowVoltages();
    }

    void ShowVoltages()
    {
        ShowDigitSprite(m_leftVoltage / 10, FindNode("lamp10_left"));
        ShowDigitSprite(m_leftVoltage % 10, FindNode("lamp1_left"));
        ShowDigitSprite(m_rightVoltage / 10, FindNode("lamp10_right"));
        ShowDigitSprite(m_rightVoltage % 10, FindNode("lamp1_right"));
        const int total = m_leftVoltage + m_rightVoltage;
        // Multiplies before the integer division, which would otherwise drop the fraction: 10 left
        // and 30 right give 20 * 90 / 40 = 45 degrees. A total of 0 leaves the arrow at 0.
        const int degrees = total != 0 ? (m_rightVoltage - m_leftVoltage) * 90 / total : 0;
        if (Model* arrow = FindNode("arrow"))
            arrow->SetRotation(DegToRad(static_cast<float>(degrees)));
    }

    // The voltages that the lamps show.
    int m_leftVoltage = 0;
    int m_rightVoltage = 0;
};

const RegisterLevel<mgAdmissions_SurveillanceGame> registration("SurveillanceGame", "Admissions");
} // namespace
