#include "core/math/Scalar.h"
#include "game/GameCreator.h"
#include "game/profile/Profile.h"
#include "minigames/BoardNodes.h"
#include "minigames/turning/mgRotateItems.h"
#include "puzzles/sisters/SistersShared.h"
#include "shell/story/krAdventure.h"

namespace {
// The twins' room. The Gorgon on the cupboard shows the discs as the player has left them in the puzzle.
class krSisters_Nursery : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        for (Model* disc : FindObjects("bg_snake_*"))
            disc->SetVisible(false);
        // Once the snakes have joined up, the scene shows a single picture of them.
        if (!IsSet(SNAKES_JOINED))
            PlaceDiscs();
    }

private:
    // The scene's "bg_place_snake_1" and "bg_snake_1" stand for the puzzle's "place_snake_1" and
    // "item_snake_1".
    void PlaceDiscs()
    {
        for (const Model* place : FindObjects("bg_place_snake_*")) {
            const std::string onBoard = GetNameOnBoard(*place);
            auto [number, solved] = mgRotateItems::GetSavedPlace(onBoard, "Sisters_Gorgona");
            const bool touched = number != mgRotateItems::NEVER_SAVED;
            if (!touched)
                number = place->GetAttributeInt("InitialItem");
            Model* disc = FindObject("bg_snake_" + std::to_string(number));
            if (!disc)
                continue;
            disc->SetPosition(place->GetPosition());
            // Until the player has opened the puzzle, the discs look as they do in the films that show this
            // room. After that, unsolved discs can have any angle, because the puzzle turns them at random on
            // each visit.
            disc->SetRotation(solved || !touched ? 0 : DegToRad(static_cast<float>(70 * number)));
            disc->SetVisible(true);
        }
    }
};

const RegisterLevel<krSisters_Nursery> registration("night", "Sisters");
} // namespace
