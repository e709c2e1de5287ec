#include "game/GameCreator.h"
#include "game/profile/Profile.h"
#include "scene/ShowNode.h"
#include "shell/story/krAdventure.h"

namespace {
constexpr char FUSEBOX[] = "Sisters_Fusebox";

// The corridor, whose fuse box looks as its board was left. With the current on it has another picture.
class krSisters_Corridor : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        const auto load = [](const std::string& key) {
            return Profile::Instance().GetLocalInt(key, FUSEBOX);
        };
        Show(FindObject("bg_burnt_fuse"), load("fuse_crash_Removed") <= 0);
        Show(FindObject("bg_new_fuse"), load("fuse2_Added") > 0);
        for (const char* number : {"1", "2", "3", "4"}) {
            // Below 0 until somebody has been at the board, which begins as the data shows it here.
            if (const int on = load(std::string("object") + number + "_bOn"); on >= 0)
                Show(FindObject(std::string("bg_lamp") + number), on > 0);
        }
    }
};

const RegisterLevel<krSisters_Corridor> registration("corridor_02", "Sisters");
} // namespace
