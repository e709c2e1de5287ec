#include "game/GameCreator.h"
#include "minigames/grids/mgLookupBehind.h"
#include "shell/story/krAdventure.h"

namespace {
constexpr char BOXES[] = "Mothers_Boxes";

// The kitchen. Its rack shows the grocer's boxes as the player has left them in the puzzle.
class krMothers_Kitchen : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        StackBoxes();
    }

private:
    // The scene's "goods_Tea" and "bay_1" stand for the puzzle's "item_Tea" and "grid_1".
    void StackBoxes()
    {
        for (Model* box : FindObjects("goods_*")) {
            const std::string item = "item_" + box->GetName().substr(std::string_view("goods_").size());
            const auto [number, cell] = mgLookupBehind::GetSavedPlace(item, BOXES);
            Model* bay = FindObject("bay_" + std::to_string(number));
            if (!bay)
                continue;
            const float side = bay->GetAttributeFloat("CellSize");
            if (mgSnapGrid grid; grid.Setup(bay, {side, side}))
                grid.PlaceAt(box, cell);
        }
    }
};

const RegisterLevel<krMothers_Kitchen> kitchen("Kitchen", "Mothers");
} // namespace
