#pragma once

#include "core/Singleton.h"
#include "core/ref.h"

#include <string>

class PaneObject;
class PanelControl;
class TransformNode;

// The bonus section, which the player opens from the main menu. It has a menu of its own, and most of its
// parts are books that the diary shows.
class krBonusMaterials : public Singleton<krBonusMaterials>
{
public:
    static constexpr const char* COLLECTIONS[] = {"Figures", "Wallpapers", "MakingOf", "DeletedScenes"};

    virtual ~krBonusMaterials() = default;

    // --- The menu ---

    // Opens the menu. False if the menu is already open, or can't be opened. If `newPanel` is true, closes
    // all other panels.
    bool OpenMenu(bool newPanel);
    static bool IsMenuOpen();
    void CloseMenu();

    // `section` is the name of a button in the menu, such as "Wallpapers".
    static bool IsSectionUnlocked(const std::string& section);
    static void SetSectionUnlocked(const std::string& section, bool unlocked); // nothing calls it
    static void UpdateUnlockFlags();
    // Unlocks all collectibles, and all achievements except hidden ones, without notifications.
    static void UnlockAll();

    // --- The books ---

    void OpenMakingOf();
    void OpenWallpapers();
    void OpenCutScenes();
    void OpenAlternativeReality();
    void OpenMissingCharacters();
    // Opens the book of all searches or puzzles. If `returning` is true, the player comes back from a replay:
    // the menu also opens again, and the book shows the page from which the replay was started.
    void OpenHiddenObjectScenes(bool returning);
    void OpenPuzzles(bool returning);
    // Until the story is finished, these functions only show a notice that the content is locked.
    void OpenLockedBook();
    void OpenDeletedScenes();

    // --- Slides: panels with links to the previous and the next slide ---

    void OpenFromScratch();
    void NextSlide(PanelControl* button);
    void PrevSlide(PanelControl* button);

    // --- Films ---

    void PlayCutscene(const std::string& movie, const std::string& chapter);
    void PlayBloodyIntroduction();
    static bool IsReplaying();
    // Ends the replay of a film. True if the bonus section's menu is open. Otherwise, the main menu opens
    // next.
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
