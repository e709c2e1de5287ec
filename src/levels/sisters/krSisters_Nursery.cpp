#include "core/math/Scalar.h"
#include "game/GameCreator.h"
#include "game/profile/Profile.h"
#include "minigames/BoardNodes.h"
#include "minigames/turning/mgRotateItems.h"
#include "puzzles/sisters/House.h"
#include "shell/story/krAdventure.h"

namespace {
// The twins' room, whose Gorgon holds the discs as they were left on her board.
class krSisters_Nursery : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        for (Model* disc : FindObjects("bg_snake_*"))
            disc->SetVisible(false);
        // When they have joined, the room has one picture of all.
        if (!IsSet(SNAKES_JOINED))
            PlaceDiscs();
    }

private:
    // "bg_place_snake_1" is the board's "place_snake_1", and "bg_snake_1" its "item_snake_1".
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
            // Untouched they lie as in the films before. Later any angle will do for those that are not in
            // place: the board draws them anew at each visit.
            disc->SetRotation(solved || !touched ? 0 : DegToRad(static_cast<float>(70 * number)));
            disc->SetVisible(true);
        }
    }
};

const RegisterLevel<krSisters_Nursery> registration("night", "Sisters");
} // namespace
