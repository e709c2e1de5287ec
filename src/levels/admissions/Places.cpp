#include "app/Application.h"
#include "game/GameCreator.h"
#include "levels/krFollowUpScene.h"

// The places of the chapter Admissions that need little or no code. Places without a class open as plain
// scenes.
namespace {
// Once the second eye is in, the deer opens its mouth.
struct krAdmissions_Deer : krFollowUpScene {
    krAdmissions_Deer()
        : krFollowUpScene({.after = {"EmmeraldActions", "RubiActions"},
                           .action = "OpenMouth",
                           .timer = "OpenMouth",
                           .delay = 0.5f,
                           .lockTime = 0.6f})
    {
    }
};

// The screen of a computer. It has its own bar, and isn't squeezed on a narrow screen.
struct krComputerScene : krAdventure {
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        if (!IsClosed() && !Application::Current()->IsWideScreen())
            GetZoomNode()->SetScale({1, 1});
    }

    std::string GetGameplayPanelName() const override { return "ComputerInventory_wide"; }
    bool UseWidePanel() const override { return false; }
};

using krAdmissions_Computer_Monitor = krComputerScene;
using krAdmissions_Computer_Camera = krComputerScene;

const RegisterLevel<krAdmissions_Deer> deer("Deer", "Admissions");
const RegisterLevel<krAdmissions_Computer_Monitor> monitor("Computer_Monitor", "Admissions");
const RegisterLevel<krAdmissions_Computer_Camera> camera("Computer_Camera", "Admissions");
} // namespace
