#include "shell/menus/SceneCallbacks.h"

#include "adventure/map/advMap.h"
#include "game/profile/Profile.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/diary/krDiary.h"
#include "shell/menus/Controls.h"
#include "shell/story/Chapters.h"
#include "shell/story/krAdventure.h"
#include "shell/story/krGameManager.h"
#include "tutorial/TutorialManager.h"

namespace {
void ShowBar(bool visible)
{
    if (krGamePlayMenu* bar = krGameManager::Instance().GetGamePlayMenu())
        bar->SetVisible(visible);
}

void OpenMap(advAdventure& scene)
{
    scene.ResetCursor();
    if (!advMap::Show(scene.GetChapter(), krGameManager::Instance().GetGameDifficulty()))
        return;
    ShowBar(false);
    Profile::Instance().SetGlobalInt("map_had_been_opened", 1);
    TutorialManager& tutorials = TutorialManager::Instance();
    if (const Tutorial* tutorial = tutorials.GetTutorial("Map"); tutorial && tutorial->IsActive())
        tutorials.PostClick();
}

void Close(advMap* map)
{
    if (map)
        map->ClosePanel();
    ShowBar(true);
    if (GameLevel* level = GameManager::CurrentLevel())
        level->RemoveTutorials();
}

// Null if there is no bar or no game manager.
PaneObject* FindBarPanel()
{
    const krGameManager* manager = krGameManager::Find();
    return manager ? manager->GetGamePlayMenuPane() : nullptr;
}

bool IsBarWide()
{
    return krGameManager::Instance().GetGamePlayMenu()->IsWidescreen();
}
} // namespace

namespace SceneCallbacks {
void ToggleMap(PanelControl*)
{
    auto* scene = dynamic_cast<advAdventure*>(GameManager::CurrentLevel());
    const Chapter* chapter = scene ? FindChapter(scene->GetChapter()) : nullptr;
    if (!scene || (chapter && !chapter->isHouse))
        return;
    if (const PaneObject* legend = PanelManager::Instance().FindPanel("Map_Legend"))
        Close(advMap::Find(legend));
    else
        OpenMap(*scene);
}

void CloseMap(PanelControl* control)
{
    Close(advMap::Find(control));
}

void OnMapZone(PanelControl* control)
{
    ShowBar(true);
    if (advMap* map = advMap::Find(control))
        map->OnZoneClick(control);
}

void OnMapButton(PanelControl* control)
{
    if (advMap* map = advMap::Find(control))
        map->OnButtonClick(control);
}

void OpenDiary(PanelControl*)
{
    if (const GameLevel* level = GameManager::CurrentLevel())
        krDiary::Instance().Open(krDiary::GetBookOf(level->GetChapter()), false);
}

void CloseZoom(PanelControl*)
{
    GameLevel* level = GameManager::CurrentLevel();
    if (!level || level->IsInputLocked())
        return;
    // A search shows its close-ups itself. All other close-ups are separate levels.
    auto* scene = dynamic_cast<advAdventure*>(level);
    if (scene && NameContains(scene->GetLevelName(), "_HO"))
        scene->HideZoomFrame();
    else
        level->Close(false);
}

void SkipSearchTutorial(PanelControl*)
{
    if (GameLevel* level = GameManager::CurrentLevel())
        level->CancelDrags();
}

void OnAnswer(PanelControl* control)
{
    if (GameLevel* scene = dynamic_cast<krAdventure*>(GameManager::CurrentLevel()))
        scene->OnQuestionAnswer(NameContains(*control, "button_ok"));
}

void OnDialogBegin(PaneObject*)
{
    if (PaneObject* bar = FindBarPanel())
        bar->PlayAnimation(IsBarWide() ? "invertory_wide_fadeout" : "invertory_fadeout");
}

void OnDialogEnd(PaneObject*)
{
    if (PaneObject* bar = FindBarPanel()) {
        bar->SetVisible(true);
        bar->PlayAnimation(IsBarWide() ? "invertory_wide_fadein" : "invertory_fadein");
    }
}
} // namespace SceneCallbacks
