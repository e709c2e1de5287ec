// Fuzzes actions, and runs them in the places of the small adventure that AdventureTest plays. Whatever the
// actions do, the player must still be able to leave, and it must be possible to save the game.
#include "RunningGame.h"
#include "UntrustedObject.h"

#include "adventure/actions/advActionRegistry.h"
#include "adventure/inventory/advInventory.h"
#include "adventure/travel/advGameManager.h"
#include "support/AdventureTest.h"
#include "support/Scripts.h"
#include "ui/PanelManager.h"

#include <cstdlib>

namespace {
class Mill : public AdventureTest
{
public:
    Mill()
    {
        SetUp();
        KeepLoaders(
            {"AdventureAction", "AdventureItemAction", "ScriptFunction", "gsCmd", "gsVal", "gsResult"});
        Leave();
    }

    void Play(const std::string& document)
    {
        ReadTestDocument(document);
        if (!advActionRegistry::IsAlive())
            return;
        advGameManager::Instance().StartAdventure("Yard", "Mill", false, false);
        for (int frame = 0; frame < 30 && !Scene(); ++frame)
            Pass(1);
        constexpr std::size_t turns = 6;
        for (std::size_t turn = 0; turn < turns && Scene(); ++turn) {
            const std::vector<advActionBase*>& actions = Scene()->GetZoneActions();
            if (!actions.empty())
                Use(*actions[turn % actions.size()]);
            Pass(4);
        }
        Leave();
    }

private:
    void TestBody() override {}
    void Pass(int frames) { RunFrames(frames, 0.1f); }

    static void Use(const advActionBase& action)
    {
        Model* item = advInventory::Instance().FindItemObject(action.GetItemName());
        if (item)
            Scene()->StartDrag(item, 0, false, false);
        Scene()->ActivateZone(Scene()->FindObject(action.GetZoneName()), item, 0);
    }

    void Leave()
    {
        // Close everything twice. If the player is travelling, another place opens after the first round.
        for (int round = 0; round < 2; ++round) {
            PanelManager::Instance().CloseAllPanels(false);
            advActionRegistry::Destroy();
            advGameManager::Instance().UnblockInput();
            Pass(1);
        }
        advGameManager::Instance().StartAdventure("Yard", "Mill", false, false);
        if (!RunUntil(IsFree, 5) || !Profile::Instance().Save())
            std::abort();
        PanelManager::Instance().CloseAllPanels(false);
        Profile::Instance().GetUnique()->Clear();
        advActionRegistry::Destroy();
    }
};
} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    return PlayInRunningGame<Mill>(data, size);
}
