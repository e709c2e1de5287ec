#include "adventure/actions/advActionBase.h"
#include "adventure/inventory/advInventory.h"
#include "game/GameCreator.h"
#include "shell/story/krAdventure.h"

namespace {
constexpr char GLASSES[] = "sisters_glasses";

// The act ends here. Whatever of this house was never needed stays in it.
class krSisters_Cellar : public krAdventure
{
public:
    // A player who has guessed the word of the twins' door may still carry the glasses that it is read with.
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
