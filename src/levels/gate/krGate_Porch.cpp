/*
 * Shows the porch, where the first visit starts with lightning and turns to rain when that effect
 * ends; later visits begin with the rain. PORCH_SEEN records the visit, and the garden reads it
 * for its own rain.
 */
#include "levels/gate/DoorFigures.h"
#include "levels/gate/GateShared.h"

namespace {
constexpr char LIGHTNING[] = "Main_Porch1";
constexpr char RAIN[] = "Main_Porch2";

// The porch. A storm breaks when the player comes here for the first time.
class krGate_Porch : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        PlaceDoorFigures(*this);
        StartEffect(IsSet(PORCH_SEEN) ? RAIN : LIGHTNING);
        // Set only after the line above has read it; the other way round, the lightning would not
        // play.
        SetValue(PORCH_SEEN);
        if (Profile::Instance().GetChapterInt("Gate_door_open_crash") > 0) {
            StopEffect("Main_Porch2_porch_dooropen");
            StartEffect("Main_Porch2_porch_dooropen_crash");
        }
        AddForestSounds(*this);
    }

    bool OnAnimationComplete(const std::string& name) override
    {
        if (name == LIGHTNING) {
            StopEffect(LIGHTNING);
            StartEffect(RAIN);
        }
        return false;
    }
};

const RegisterLevel<krGate_Porch> registration("porch", "Gate");
} // namespace
