#pragma once

#include "core/Singleton.h"
#include "core/ref.h"

#include <string>

class PaneObject;
class PanelControl;
class TransformNode;

// The bonus section: a menu with a button for each of its parts, most of which are books shown by the diary.
class krBonusMaterials : public Singleton<krBonusMaterials>
{
public:
    static constexpr const char* COLLECTIONS[] = {"Figures", "Wallpapers", "MakingOf", "DeletedScenes"};

    virtual ~krBonusMaterials() = default;

    // --- The menu ---

    // As the only panel, or over the others. False when it is open already, or can't be opened.
    bool OpenMenu(bool newPanel);
    static bool IsMenuOpen();
    void CloseMenu();

    // A section is named like its button.
    static bool IsSectionUnlocked(const std::string& section);
    static void SetSectionUnlocked(const std::string& section, bool unlocked); // nothing calls it
    static void UpdateUnlockFlags();
    // All achievements and all that can be collected, without a word.
    static void UnlockAll();

    // --- The books ---

    void OpenMakingOf();
    void OpenWallpapers();
    void OpenCutScenes();
    void OpenAlternativeReality();
    void OpenMissingCharacters();
    // Returning from a replay, the menu comes back, and the book opens at the page where it was left.
    void OpenHiddenObjectScenes(bool returning);
    void OpenPuzzles(bool returning);
    // These two open only after the end of the story.
    void OpenLockedBook();
    void OpenDeletedScenes();

    // --- Slides: each names the panels before and after it ---

    void OpenFromScratch();
    void NextSlide(PanelControl* button);
    void PrevSlide(PanelControl* button);

    // --- Films ---

    void PlayCutscene(const std::string& movie, const std::string& chapter);
    void PlayBloodyIntroduction();
    static bool IsReplaying();
    // At the end of a replayed film. True: the player is back in this menu; else the main menu takes over.
    bool FinishReplay();

    // --- Music. An entry holds the buttons of one track, and names it. ---

    void OpenMusic();
    void PlayTrack(TransformNode* entry, bool play);
    void CloseMusic();

    // --- Copies for the player's documents folder ---

    void SaveWallpaper(const std::string& name);
    void SaveTrack(TransformNode* entry);

private:
    ref<PaneObject> m_menu;
};
