#include "adventure/inventory/advInventory.h"
#include "game/GameCreator.h"
#include "shell/story/krAdventure.h"

namespace {
// The act ends here. Who has guessed the word of the twins' door may still carry what would have led to it;
// that stays in this house.
class krSisters_Cellar : public krAdventure
{
public:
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
