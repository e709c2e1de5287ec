#include "game/CheatNames.h"
#include "minigames/choosing/mgPassword.h"
#include "puzzles/DigitSprite.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/admissions/AdmissionsShared.h"

namespace {
const PuzzleTable TABLE = {
    .kind = PuzzleTable::CloseUp,
    .finished = {PuzzleFlag::Chapter, "admissions_basement_lock_finished"},
};

// The basement's keypad. Its keys only work once the player has seen the code, so that nobody can guess it.
class mgAdmission_Basement_Lock : public FramedPuzzle<mgPassword>
{
public:
    mgAdmission_Basement_Lock() : FramedPuzzle(TABLE) {}

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (IsCodeKnown() || !NameContains(*zone, "zone_item_"))
            return FramedPuzzle::OnZoneClick(zone, touch);
        ExplainRefusal();
        return true;
    }

    bool CanSkip() const override { return IsCodeKnown(); }

    void OnWin() override
    {
        m_enteredDigits = m_rightDigits;
        ShowDigits();
        FramedPuzzle::OnWin();
        // The sound of the bolt is only played when the keypad closes. Until then, this remark shows that the
        // code was right.
        ShowTutorialText("$ID_HINT_ADMISSIONS_BASEMENT_LOCK_OPEN");
    }

protected:
    void ExplainRefusal() override
    {
        if (!IsCodeKnown())
            ShowTutorialText("$ID_HINT_ADMISSIONS_BASEMENT_LOCK_KEY");
    }

    bool HasMoves() const override { return IsCodeKnown(); }

    void InitBoard() override
    {
        FramedPuzzle::InitBoard();
        if (krGameManager::Instance().IsCheatActive(CHEAT_ADD_ITEMS))
            BASEMENT_CODE_FOUND.Set(*this);
        if (!IsCodeKnown())
            Show(FindNode("Clue"), false);
        ShowDigits();
    }

    void OnDigitEntered(int position, int value) override
    {
        FramedPuzzle::OnDigitEntered(position, value);
        PlaySoundEffect("Key_press");
        ShowDigits();
    }

    void ReturnFromPuzzle() override
    {
        // If the player can't leave yet, this function is called again after a moment. So play the sound only
        // once.
        if (!std::exchange(m_unlocked, true))
            PlaySoundEffect("SurveillanceDoor_Unlock");
        FramedPuzzle::ReturnFromPuzzle();
    }

private:
    bool IsCodeKnown() const { return IsBonusReplay() || BASEMENT_CODE_FOUND.IsSet(*this); }

    void ShowDigits() const
    {
        for (std::size_t position = 0; position < m_enteredDigits.size(); ++position)
            ShowDigitSprite(m_enteredDigits[position], FindNode("Digit_" + std::to_string(position)));
    }

    bool m_unlocked = false;
};

const RegisterLevel<mgAdmission_Basement_Lock> registration("Basement_Lock", "Admissions");
} // namespace
