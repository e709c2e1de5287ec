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
#include "shell/story/Chapters.h"
#include "shell/story/krGameManager.h"

#include <algorithm>

namespace {
struct Jump {
    const char* word;
    const char* chapter;
    // Null for the chapter's first place.
    const char* location = nullptr;
};
constexpr Jump JUMPS[] = {
    {"Gates", "Gate"},
    {"Garden", "Gate", "garden"},
    {"Sisters", "Sisters"},
    {"Intro", "Intro"},
    {"Backdoor", "Sisters", "backdoor"},
    {"SecondFloor", "Sisters", "2nd_Floor"},
    {"Backyard", "Sisters", "balcony"},
    {"Bathroom", "Sisters", "bathroom"},
    {"Basement", "Sisters", "stairs"},
    {"MotherHouseFrontStartBtn", "Mothers"},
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

// Adds the item that the player gets on the way to the chapter in the story.
void GiveItemOf(std::string_view chapter)
{
    if (const Chapter* known = FindChapter(chapter); known && known->item)
        advInventory::Instance().AddItem(known->item, false);
}

void StartSearch(const PanelControl& button)
{
    const std::string level = GetTextAttribute(button, "level");
    const std::string chapter = GetTextAttribute(button, "chapter");
    GiveItemOf(chapter);
    SetHOStage(level, chapter, button.GetAttributeInt("stage"));
    krGameManager::Instance().StartAdventure(level, chapter, true, false);
}

std::optional<NamedPlace> PrepareFor(const PanelControl& button)
{
    ResetStoryProgress();
    GiveMapAndDoll();
    const std::optional<NamedPlace> place = NamedPlace::Parse(button.GetName());
    if (place)
        GiveItemOf(place->chapter);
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
        GiveItemOf(jump->chapter);
        const char* place = jump->location ? jump->location : FindChapter(jump->chapter)->starts[0].place;
        krGameManager::Instance().StartAdventure(place, jump->chapter, true, false);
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
