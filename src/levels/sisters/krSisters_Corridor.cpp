#include "game/GameCreator.h"
#include "game/profile/Profile.h"
#include "minigames/moving/mgSwitches.h"
#include "puzzles/sisters/SistersShared.h"
#include "scene/ShowNode.h"
#include "shell/story/krAdventure.h"

namespace {
constexpr char FUSEBOX[] = "Sisters_Fusebox";

// The corridor. Its fuse box looks as the player has left it in the puzzle. Once the current is on, another
// picture replaces the box.
class krSisters_Corridor : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        const auto isSet = [](const char* key) { return Profile::Instance().GetLocalInt(key, FUSEBOX) > 0; };
        Show(FindObject("bg_burnt_fuse"), !isSet(BURNT_FUSE_REMOVED));
        Show(FindObject("bg_new_fuse"), isSet(NEW_FUSE_ADDED));
        for (const std::string number : {"1", "2", "3", "4"}) {
            // If the player hasn't opened the puzzle yet, keep the lamps as the data shows them.
            if (const int on = mgSwitches::GetSavedState("object" + number, FUSEBOX); on >= 0)
                Show(FindObject("bg_lamp" + number), on > 0);
        }
    }
};

const RegisterLevel<krSisters_Corridor> registration("corridor_02", "Sisters");
} // namespace
