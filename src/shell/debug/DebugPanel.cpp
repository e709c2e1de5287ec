#include "shell/debug/DebugPanel.h"

#include "adventure/scene/HOStage.h"
#include "game/GameLevel.h"
#include "scene/Stage.h"
#include "shell/krApplication.h"
#include "shell/menus/Controls.h"
#include "shell/menus/MainMenu.h"
#include "shell/menus/NamedPlace.h"
#include "shell/story/krGameManager.h"

#include <algorithm>

namespace {
struct Jump {
    const char* word;
    const char* location;
    const char* chapter;
};
constexpr Jump JUMPS[] = {
    {"Gates", "start", "Gate"},          {"Garden", "garden", "Gate"},
    {"Sisters", "entrance", "Sisters"},  {"Intro", "room", "Intro"},
    {"Backdoor", "backdoor", "Sisters"}, {"SecondFloor", "2nd_Floor", "Sisters"},
    {"Backyard", "balcony", "Sisters"},  {"Bathroom", "bathroom", "Sisters"},
    {"Basement", "stairs", "Sisters"},   {"MotherHouseFrontStartBtn", "House_Front", "Mothers"},
};

void OpenBorderTest()
{
    if (GameLevel* level = krGameManager::Instance().CreateLevel("Border", "Tests")) {
        level->Init("Border", "Tests", "", "");
        level->OnStart();
    }
}

void StartSearch(const PanelControl& button)
{
    const std::string level = GetTextAttribute(button, "level");
    const std::string chapter = GetTextAttribute(button, "chapter");
    SetHOStage(level, chapter, button.GetAttributeInt("stage"));
    krGameManager::Instance().StartAdventure(level, chapter, true, false);
}

std::optional<NamedPlace> PrepareFor(const PanelControl& button)
{
    krGameManager::Instance().ResetProfile();
    GiveMapAndDoll();
    return NamedPlace::Parse(button.GetName());
}
} // namespace

namespace DebugPanel {
void OnJump(PanelControl* control)
{
    const auto isNamed = [control](const char* word) { return NameContains(*control, word); };
    if (isNamed("MainMenuSimple")) {
        krApplication::Instance().ShowMainMenu();
        return;
    }
    if (isNamed("MainMenuZoom")) {
        Stage::Instance().HideCursor();
        PanelManager::Instance().NewPanel("Main_Loading_zoom");
        return;
    }

    krGameManager& manager = krGameManager::Instance();
    manager.ResetProfile();
    // There the doll is still to be found.
    if (!isNamed("Garden"))
        GiveMapAndDoll();
    if (isNamed("BorderTest"))
        OpenBorderTest();
    else if (isNamed("_ho_"))
        StartSearch(*control);
    else if (const Jump* jump = std::ranges::find_if(JUMPS, isNamed, &Jump::word); jump != std::end(JUMPS))
        manager.StartAdventure(jump->location, jump->chapter, true, false);
}

void OnStartScene(PanelControl* control)
{
    if (const std::optional<NamedPlace> place = PrepareFor(*control))
        krGameManager::Instance().StartAdventure(place->location, place->chapter, true, false);
}

void OnStartPuzzle(PanelControl* control)
{
    if (const std::optional<NamedPlace> place = PrepareFor(*control))
        krGameManager::Instance().StartMinigame(place->location, place->chapter, true, false, false);
}
} // namespace DebugPanel
