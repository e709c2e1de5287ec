#include "game/GameCreator.h"
#include "shell/story/krAdventure.h"

namespace {
// The stairs, and the door to the cellar. The door's lock has a snake on it, and so have the two medallions.
// If the player tries a medallion on the lock, this class shows a remark. An action in the data would use up
// the medallion, although a puzzle still needs it.
class krSisters_Stairs : public krAdventure
{
public:
    void CreateActions() override
    {
        for (const std::string medallion : {"sisters_snake_emblem1", "sisters_snake_emblem2"})
            AddZoneAction(CreateItemHintAction(TRY + medallion, "zone_cellar", medallion,
                                               "$ID_HINT_SISTERS_STAIRS_MEDALLION"));
    }

    bool IsActionAvailable(const std::string& name) override
    {
        return name.starts_with(TRY) || krAdventure::IsActionAvailable(name);
    }

private:
    static constexpr char TRY[] = "Try_";
};

const RegisterLevel<krSisters_Stairs> registration("stairs", "Sisters");
} // namespace
