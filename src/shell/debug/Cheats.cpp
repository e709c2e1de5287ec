// The effects of the cheats that developers type.
#include "shell/debug/Cheats.h"

#include "Testing/TestManager.h"
#include "game/ValueNames.h"
#include "game/profile/Profile.h"
#include "scene/ShowNode.h"
#include "shell/bonus/krBonusMaterials.h"
#include "shell/diary/krDiary.h"
#include "shell/menus/Controls.h"
#include "shell/menus/MainMenu.h"
#include "shell/story/Chapters.h"
#include "shell/story/krGameManager.h"
#include "ui/PaneObject.h"

namespace {
// Null while the main menu isn't open.
Model* FindInMenu(const char* name)
{
    const PaneObject* menu = MainMenu::Find();
    return menu ? menu->FindChild<Model>(name) : nullptr;
}

// Fades two models of the main menu in or out. Before a fade-in, moves both to their places, because the menu
// may keep them outside the screen. Does nothing if one of them is missing.
void FadePair(const char* firstName, math::vector2 firstPlace, const char* secondName, bool in)
{
    Model* first = FindInMenu(firstName);
    Model* second = FindInMenu(secondName);
    if (!first || !second)
        return;
    if (in) {
        first->SetPosition(firstPlace);
        second->SetPosition(IN_SIGHT);
    }
    Fade(first, in);
    Fade(second, in);
}

void OpenWholeDiary(int mode)
{
    for (const Chapter& chapter : CHAPTERS) {
        if (chapter.HasBook())
            krDiary::OpenAllPages(chapter.name, mode);
    }
}
} // namespace

void krGameManager::OnCheatChanged(const std::string& name, bool active)
{
    if (name == CHEAT_DEBUG_PANEL || name == CHEAT_DEBUG) {
        active = IsCheatActive(CHEAT_DEBUG_PANEL) || IsCheatActive(CHEAT_DEBUG);
        Fade(FindInMenu("debug_button"), active);
    }

    if (name == CHEAT_DEBUG) {
        FadePair("ResetProfile", {70, 297}, "button_close_bonus_content", active);
    } else if (name == CHEAT_BONUS) {
        krBonusMaterials::UnlockAll();
        FadePair("button_bonus_material", IN_SIGHT, "button_facts", active);
    } else if (name == CHEAT_ALL_FACTS) {
        OpenWholeDiary(krDiary::STORY);
    } else if (name == CHEAT_ALL_CLUES) {
        OpenWholeDiary(krDiary::CLUES);
    } else if (name == CHEAT_LIST_ALL) {
        Profile::Instance().SetGlobalInt(SEARCHES_LIST_ALL, active ? 1 : -1);
    } else if (name == CHEAT_SELECT_TEST) {
        TestManager::Instance().ShowSelectTest();
    }
    advGameManager::OnCheatChanged(name, active);
}

void krGameManager::ResetProfile()
{
    Profile::Instance().DiscardPending();
    if (ProfileUnique* player = Profile::Instance().GetUnique())
        player->Clear();
    for (const char* name :
         {"ResetProfile", "button_close_bonus_content", "button_bonus_material", "button_facts"}) {
        FadeOut(FindInMenu(name));
    }
}
