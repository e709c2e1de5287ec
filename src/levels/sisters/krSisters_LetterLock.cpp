#include "game/GameCreator.h"
#include "levels/admissions/krAdmissions_Dials.h"

namespace {
// The lock on the twins' door: four rings with eight letters each. A good guess opens it too. Data says what
// is seen and heard then, in the action "lockAction".
class krSisters_LetterLock : public krAdmissions_Dials
{
public:
    krSisters_LetterLock()
        : krAdmissions_Dials({.panel = "Sisters_hole_zoom",
                              .codeFound = "letter_lock_code_found",
                              .unlocked = "letter_lock_unlocked",
                              .firstPosition = 0,
                              .lastPosition = 7,
                              .sound = "Sisters_Bed_Lock_Turn",
                              .hintZone = "zone_lock",
                              .takesGuesses = true,
                              .codeMissingText = "$ID_HINT_SISTERS_DOOR_RINGS"})
    {
    }

    bool IsCodeFound() const override
    {
        const advActionBase* reading = FindAction("ReadScratches");
        return krAdmissions_Dials::IsCodeFound() || (reading && reading->IsExecuted());
    }

protected:
    void OnOpened() override { RunActionByName("lockAction", advActionParams(this)); }
};

const RegisterLevel<krSisters_LetterLock> registration("hole_zoom", "Sisters");
} // namespace
