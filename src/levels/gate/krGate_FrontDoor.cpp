#include "game/GameCreator.h"
#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"
#include "minigames/tracks/mgHanoiAdvanced.h"
#include "shell/krUnique.h"
#include "shell/story/krAdventure.h"
#include "shell/story/krGameManager.h"

namespace {
// The front door from near by. The figures of its lock stand as they were left on their board.
class krGate_FrontDoor : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        PlaceFigures();
    }

private:
    // "bg_dummy_1" is the board's "dummy_1", and "bg_slot_a" its "slot_a".
    void PlaceFigures()
    {
        const char* start = mgHanoiAdvanced::GetStartAttribute(krGameManager::Instance().GetGameDifficulty());
        const krUnique* player = krUnique::Current();
        for (Model* figure : FindObjects("bg_dummy_*")) {
            const std::string onBoard = GetNameOnBoard(*figure);
            std::string slot = ReadText(figure, start).value_or("");
            if (player && player->GetStringMap().contains(onBoard))
                slot = player->GetStringMap().at(onBoard);
            if (const Model* place = FindObject("bg_" + slot))
                figure->SetPosition(place->GetPosition());
        }
    }
};

const RegisterLevel<krGate_FrontDoor> registration("door_house", "Gate");
} // namespace
