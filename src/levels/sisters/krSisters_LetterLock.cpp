#include "game/GameCreator.h"
#include "levels/krDialLock.h"

namespace {
// The lock on the twins' door, which has four rings with eight letters each. The player may also guess the
// word. The action "lockAction" in the data shows what happens when the lock opens.
class krSisters_LetterLock : public krDialLock
{
public:
    krSisters_LetterLock()
        : krDialLock({.panel = "Sisters_hole_zoom",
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
        return krDialLock::IsCodeFound() || IsActionExecuted("ReadScratches");
    }

protected:
    void OnOpened() override { RunActionByName("lockAction", advActionParams(this)); }
};

const RegisterLevel<krSisters_LetterLock> registration("hole_zoom", "Sisters");
} // namespace
