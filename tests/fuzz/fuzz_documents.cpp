// Fuzzes an XML document with all loaders of the engine, and opens its panel "a" for some frames.
#include "RunningGame.h"

#include "support/GameTest.h"
#include "ui/PanelManager.h"

namespace {
class Engine : public GameTest
{
public:
    Engine() { Start(); }
    void TestBody() override {}

    void Play(const std::string& document)
    {
        LoadXml(document);
        PanelManager::Instance().AddPanel("a");
        RunFrames(3);
        PanelManager::Instance().CloseAllPanels(false);
        // If a panel is described again, the new controls are added to the old ones. So the panel would grow
        // with every input.
        PanelManager::Destroy();
    }
};
} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    return PlayInRunningGame<Engine>(data, size);
}
