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

    // `section` is the name of the section's button in the menu.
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
    // Open the book of all searches or puzzles. If `returning` is set, the player comes back from a replay:
    // the menu also opens again, and the book shows the page from which the replay was started.
    void OpenHiddenObjectScenes(bool returning);
    void OpenPuzzles(bool returning);
    // Until the story is finished, these functions only show a notice that the content is locked.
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
    // Ends the replay of a film. Returns true if the bonus menu is open again, and false if the main menu
    // opens next.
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
