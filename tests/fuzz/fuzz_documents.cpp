// Fuzzes an XML document with the loaders of all elements, and opens its panel "a" for some frames.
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
        // Remove all descriptions of panels. Otherwise, the panel "a" would keep its controls, and grow with
        // every input.
        PanelManager::Destroy();
    }
};
} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    return PlayInRunningGame<Engine>(data, size);
}
