// An XML document from outside, read by all loaders of the engine; then its panel "a" opens for some frames.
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
        // A panel that is described again gets the new controls too, and would grow with every input.
        PanelManager::Destroy();
    }
};
} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    return PlayInRunningGame<Engine>(data, size);
}
