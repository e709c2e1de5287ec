#include "shell/debug/DebugPanel.h"

#include "adventure/inventory/advInventory.h"
#include "adventure/scene/HOStage.h"
#include "game/GameLevel.h"
#include "game/ValueNames.h"
#include "game/profile/Profile.h"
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

// Resets the player's progress, but keeps the difficulty and the fact that they have entered a name.
void ResetStoryProgress()
{
    Profile& profile = Profile::Instance();
    const int signature = profile.GetGlobalInt(PLAYER_HAS_NAME);
    const int difficulty = profile.GetGlobalInt(GameManager::DIFFICULTY);
    krGameManager::Instance().ResetProfile();
    profile.SetGlobalInt(PLAYER_HAS_NAME, signature);
    profile.SetGlobalInt(GameManager::DIFFICULTY, difficulty);
}

// Adds the lighter if the player starts in the chapter Mothers. In the story, they get it on the way there.
void GiveLighter(std::string_view chapter)
{
    if (chapter == "Mothers")
        advInventory::Instance().AddItem("Mothers_Lighter", false);
}

void StartSearch(const PanelControl& button)
{
    const std::string level = GetTextAttribute(button, "level");
    const std::string chapter = GetTextAttribute(button, "chapter");
    GiveLighter(chapter);
    SetHOStage(level, chapter, button.GetAttributeInt("stage"));
    krGameManager::Instance().StartAdventure(level, chapter, true, false);
}

std::optional<NamedPlace> PrepareFor(const PanelControl& button)
{
    ResetStoryProgress();
    GiveMapAndDoll();
    const std::optional<NamedPlace> place = NamedPlace::Parse(button.GetName());
    if (place)
        GiveLighter(place->chapter);
    return place;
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

    ResetStoryProgress();
    // The player finds the doll in the garden, so don't give it to them there.
    if (!isNamed("Garden"))
        GiveMapAndDoll();
    if (isNamed("BorderTest")) {
        OpenBorderTest();
    } else if (isNamed("_ho_")) {
        StartSearch(*control);
    } else if (const Jump* jump = std::ranges::find_if(JUMPS, isNamed, &Jump::word);
               jump != std::end(JUMPS)) {
        GiveLighter(jump->chapter);
        krGameManager::Instance().StartAdventure(jump->location, jump->chapter, true, false);
    }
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
