#include "shell/bonus/BonusCallbacks.h"

#include "game/ValueNames.h"
#include "game/profile/Profile.h"
#include "shell/bonus/krBonusMaterials.h"
#include "shell/debug/Cheats.h"
#include "shell/diary/krDiary.h"
#include "shell/menus/Controls.h"
#include "shell/menus/NamedPlace.h"
#include "shell/story/krAdventure.h"
#include "shell/story/krGameManager.h"
#include "ui/CollectionOfItems.h"

namespace {
// Returns all buttons of the page, or none if a cheat has unlocked the whole bonus section.
std::vector<PanelControlButton*> GetLockableButtons(const PaneObject& page)
{
    if (GameManager::Current()->IsCheatActive(CHEAT_BONUS))
        return {};
    return page.FindChildren<PanelControlButton>("*");
}

// Returns the rest of the node's name after `part`, or nothing if the name doesn't contain `part`.
std::optional<std::string> GetNameAfter(const TransformNode& node, std::string_view part)
{
    const std::size_t place = node.GetName().find(part);
    if (place == std::string::npos)
        return std::nullopt;
    return node.GetName().substr(place + part.size());
}

// Shows the text that says how to unlock the button: the button's own text, or otherwise the page's text.
// Unlike the button, the text isn't dimmed.
void ShowUnlockText(const PaneObject& page, const PanelControlButton& locked)
{
    auto* words = locked.FindChild<Model>("opens_by");
    if (!words)
        words = page.FindChild<Model>("story_opens");
    if (words) {
        words->SetVisible(true);
        words->SetInheritColor(false, false);
        words->SetColor(0xFFFFFFFF, TransformNode::ColorAndAlpha);
    }
}

void LeaveReplay()
{
    krGameManager& manager = krGameManager::Instance();
    if (dynamic_cast<const krAdventure*>(manager.GetCurrentLevel()))
        manager.SetReturnToBonusHO();
    else
        manager.SetReturnToBonusPuzzles();
}

std::string GetFilmOf(const TransformNode& button)
{
    return "Main_" + GetTextAttribute(button, "Cutscene_Name");
}

void LockUnseenFilms(const PaneObject& page)
{
    for (PanelControlButton* button : GetLockableButtons(page)) {
        button->SetEnabled(button->HasStringAttribute("Cutscene_Name") &&
                           IsSet(GetFilmOf(*button) + SUFFIX_FILM_SEEN));
        if (!button->IsEnabled())
            ShowUnlockText(page, *button);
    }
}

void LockMissingItems(const PaneObject& page, const CollectionOfItems& collection)
{
    for (PanelControlButton* button : GetLockableButtons(page)) {
        if (collection.HasItem(GetNameAfter(*button, "Save_").value_or(button->GetName())))
            continue;
        button->SetEnabled(false);
        button->SetColor(0x55FFFFFF, TransformNode::ColorAndAlpha);
        ShowUnlockText(page, *button);
    }
}
} // namespace

namespace BonusCallbacks {
void OnCollectionPage(PaneObject* page)
{
    if (NameContains(*page, krDiary::GetPageNamePrefix(krDiary::BONUS, krDiary::FILMS)))
        LockUnseenFilms(*page);
    else if (const CollectionOfItems* collection =
                 GameManager::Current()->FindCollection(GetTextAttribute(*page, "CollectionName")))
        LockMissingItems(*page, *collection);
}

void OnReplayPage(PaneObject* page)
{
    for (PanelControlButton* button : GetLockableButtons(*page)) {
        if (!NamedPlace::Parse(button->GetName()))
            continue;
        button->SetEnabled(IsSet(button->GetName() + SUFFIX_COMPLETED));
        if (button->IsEnabled())
            continue;
        for (Model* part : button->FindChildren<Model>("*"))
            part->SetColor(0x7FFFFFFF, TransformNode::ColorAndAlpha);
        ShowUnlockText(*page, *button);
    }
}

void OnPause(PaneObject* pause)
{
    const GameLevel* level = GameManager::CurrentLevel();
    const bool isReplay = level && level->IsBonusReplay();
    SetChildVisible(*pause, "ToExtras", isReplay);
    SetChildVisible(*pause, "ToMenu", !isReplay);
}

void OnButton(PanelControl* control)
{
    krBonusMaterials& bonus = krBonusMaterials::Instance();
    const std::string& name = control->GetName();
    if (name == "BonusMaterials" || name == "button_bonus_material")
        bonus.OpenMenu(true);
    else if (name == "Close")
        bonus.CloseMenu();
    else if (name == "ToExtras")
        LeaveReplay();
    else if (name == "MakingOf")
        bonus.OpenMakingOf();
    else if (name == "FromScratch")
        bonus.OpenFromScratch();
    else if (name == "NextPage")
        bonus.NextSlide(control);
    else if (name == "PrevPage")
        bonus.PrevSlide(control);
    else if (name == "Wallpapers")
        bonus.OpenWallpapers();
    else if (const std::optional<std::string> wallpaper = GetNameAfter(*control, "Save_Wallpapers_"))
        bonus.SaveWallpaper(*wallpaper);
    else if (name == "CutScenes")
        bonus.OpenCutScenes();
    else if (name == "DeletedScenes")
        bonus.OpenDeletedScenes();
    else if (name == "AlternativeReality")
        bonus.OpenAlternativeReality();
    else if (name == "MissingCharacters")
        bonus.OpenMissingCharacters();
    else if (name == "Play_BloodyIntroduction")
        bonus.PlayBloodyIntroduction();
    else if (NameContains(*control, "Cutscene_"))
        bonus.PlayCutscene(GetFilmOf(*control), GetTextAttribute(*control, "Cutscene_Chapter"));
    else if (NameContains(*control, "Music"))
        bonus.OpenMusic();
    else if (NameContains(*control, "CloseMus"))
        bonus.CloseMusic();
    else if (NameContains(*control, "Save_Bonus_Track"))
        bonus.SaveTrack(control->GetParent());
    else if (NameContains(*control, "Play_Bonus_Track"))
        bonus.PlayTrack(control->GetParent(), true);
    else if (NameContains(*control, "Stop_Bonus_Track"))
        bonus.PlayTrack(control->GetParent(), false);
    else if (NameContains(*control, "Puzzles"))
        bonus.OpenPuzzles(false);
    else if (NameContains(*control, "HiddenObject"))
        bonus.OpenHiddenObjectScenes(false);
    else if (NameContains(*control, "Kestrune2"))
        bonus.OpenLockedBook();
}

void OnReplaySearch(PanelControl* control)
{
    if (const std::optional<NamedPlace> place = NamedPlace::Parse(control->GetName()))
        krGameManager::Instance().StartAdventure(place->location, place->chapter, true, true);
}

void OnReplayPuzzle(PanelControl* control)
{
    if (const std::optional<NamedPlace> place = NamedPlace::Parse(control->GetName()))
        krGameManager::Instance().StartMinigame(place->location, place->chapter, true, false, true);
}
} // namespace BonusCallbacks
