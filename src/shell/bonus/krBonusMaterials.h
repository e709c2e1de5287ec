#pragma once

#include "core/Singleton.h"
#include "core/ref.h"

#include <string>

class PaneObject;
class PanelControl;
class TransformNode;

// The bonus section: a menu with a button for each of its parts. Most parts are books that the diary shows.
class krBonusMaterials : public Singleton<krBonusMaterials>
{
public:
    static constexpr const char* COLLECTIONS[] = {"Figures", "Wallpapers", "MakingOf", "DeletedScenes"};

    virtual ~krBonusMaterials() = default;

    // --- The menu ---

    // Opens the menu as the only panel if `newPanel` is set, otherwise over the other panels. False if the
    // menu is already open, or can't be opened.
    bool OpenMenu(bool newPanel);
    static bool IsMenuOpen();
    void CloseMenu();

    // A section has the name of its button.
    static bool IsSectionUnlocked(const std::string& section);
    static void SetSectionUnlocked(const std::string& section, bool unlocked); // nothing calls it
    static void UpdateUnlockFlags();
    // Unlocks all achievements and collectibles, without notifications.
    static void UnlockAll();

    // --- The books ---

    void OpenMakingOf();
    void OpenWallpapers();
    void OpenCutScenes();
    void OpenAlternativeReality();
    void OpenMissingCharacters();
    // If `returning` from a replay, these two also open the menu again, and show the page that the player
    // left.
    void OpenHiddenObjectScenes(bool returning);
    void OpenPuzzles(bool returning);
    // Until the story is finished, these two only say that the content is locked.
    void OpenLockedBook();
    void OpenDeletedScenes();

    // --- Slides: panels that name the previous and the next slide ---

    void OpenFromScratch();
    void NextSlide(PanelControl* button);
    void PrevSlide(PanelControl* button);

    // --- Films ---

    void PlayCutscene(const std::string& movie, const std::string& chapter);
    void PlayBloodyIntroduction();
    static bool IsReplaying();
    // Called at the end of a replayed film. True if the player is back in the bonus menu, false if the main
    // menu opens next.
    bool FinishReplay();

    // --- Music: `entry` is the node with the name and the buttons of one track ---

    void OpenMusic();
    void PlayTrack(TransformNode* entry, bool play);
    void CloseMusic();

    // --- Copies to the player's documents folder ---

    void SaveWallpaper(const std::string& name);
    void SaveTrack(TransformNode* entry);

private:
    ref<PaneObject> m_menu;
};
