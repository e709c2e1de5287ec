#include "adventure/actions/advActionBase.h"
#include "adventure/inventory/advInventory.h"
#include "game/GameCreator.h"
#include "shell/story/krAdventure.h"

namespace {
constexpr char GLASSES[] = "sisters_glasses";

// The cellar, where the act ends. The player then loses all items of this chapter that they haven't used.
class krSisters_Cellar : public krAdventure
{
public:
    // After the action "CutBandage", removes the glasses if the player still has them, and shows a remark.
    // The player only needs the glasses to read the word for the twins' door, but may have guessed this word.
    void OnActionEnd(advActionBase* action) override
    {
        krAdventure::OnActionEnd(action);
        advInventory& inventory = advInventory::Instance();
        if (!action || action->GetName() != "CutBandage" || !inventory.IsItemComplete(GLASSES))
            return;
        inventory.RemoveItem(GLASSES);
        ShowTutorialText("$ID_HINT_SISTERS_BASEMENT_GLASSES");
    }

    void OnActEnd(advActionBase* action) override
    {
        advInventory& inventory = advInventory::Instance();
        const std::vector<advInventoryRecord> carried = inventory.GetRecords();
        for (const advInventoryRecord& record : carried) {
            if (record.name.starts_with("sisters_"))
                inventory.RemoveItem(record.name);
        }
        krAdventure::OnActEnd(action);
    }
};

const RegisterLevel<krSisters_Cellar> registration("basement", "Sisters");
} // namespace
