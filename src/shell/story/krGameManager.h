#pragma once

#include "adventure/travel/advGameManager.h"
#include "shell/story/Acts.h"
#include "shell/story/krMenuItemEvent.h"

#include <map>
#include <string>
#include <vector>

class krGamePlayMenu;

// The game manager of this game. It defines the order of chapters, films and acts, and the effects of each
// difficulty. It also owns the bar below the levels, and puts frames around close-ups.
class krGameManager : public advGameManager
{
public:
    krGameManager();
    ~krGameManager() override;
    static krGameManager& Instance();
    // Null before the game manager is created and after it is destroyed.
    static krGameManager* Find();

    bool Update(float time) override;

    // --- Chapters ---

    // Sets the folder that contains a folder of documents for each chapter, "data" by default. The folder of
    // a chapter has the chapter's name in lower case.
    void SetChaptersFolder(std::string folder) { m_chaptersFolder = std::move(folder); }
    int LoadNextDocument(const std::string& chapter) override;
    bool MayHavePlace(const std::string& location, const std::string& chapter) const override;

    // --- Travel. Except in a replay, the player continues at the new place next time. ---

    // Travels to a scene. Special case: "Table" in the chapter "Mother" (not "Mothers") isn't a real place. A
    // request for it calls GoToResumePoint. Only tests make this request.
    GameLevel* StartAdventure(std::string location, std::string chapter, bool bFade,
                              bool bBonusReplay) override;
    GameLevel* StartMinigame(std::string location, std::string chapter, bool bFade, bool bCloseUp,
                             bool bBonusReplay) override;
    // Travels to the start of the latest part of the story that the player has reached.
    void GoToResumePoint();
    GameLevel* CreateDefaultLevel(const std::string& location, const std::string& chapter) override;

    // SetReturnToBonusHO and SetReturnToBonusPuzzles end a replay: the next update opens the page of the
    // bonus section where the replay was started.
    void SetReturnToBonusHO() { m_returnToBonusHO = true; }
    void SetReturnToBonusPuzzles() { m_returnToBonusPuzzles = true; }

    // --- Close-ups ---

    GameLevel* StartMiniAdventure(std::string location, std::string chapter, bool bDeferred) override;
    GameLevel* StartMinigameZoom(std::string location, std::string chapter, bool bDeferred,
                                 bool unused = false) override;
    // Adds a frame and a close button to the close-up's picture, then lets the close-up grow out of the
    // clicked zone. Does nothing if the panel has no "bg_background".
    void BuildZoomFrame(GameLevel* level);
    void CloseZoomLevel(GameLevel* level);

    // --- Acts (krGameManagerActs.cpp) ---

    virtual void OnActBegin(const std::string& act);
    virtual void OnActEnd(const std::string& act);
    static bool AreIntroCutScenesUnskipped();
    static bool AreMainCutScenesUnskipped();
    // True if the player has found all facts of the second act (set A), or of the third act (set B).
    static bool HasMothersFactsSetA();
    static bool HasMothersFactsSetB();

    // --- What the difficulty means (krGameManagerDifficulty.cpp) ---

    float GetHintTime(const std::string& level, const std::string& chapter, bool& enabled,
                      bool& perLevel) override;
    float GetSkipTime(const std::string& level, const std::string& chapter, bool& enabled,
                      bool& perLevel) override;
    // Sets the values of a search that depend on the difficulty:
    // - `count`: the number of words on the list
    // - `itemsToHide`: the number of other objects that are hidden during the search
    // - `markOffScreen`: whether a word has a different colour while all its remaining objects are out of
    //   view, for example in a closed close-up
    //
    // If the difficulty is unknown, `count` and `markOffScreen` keep their values.
    void GetHiddenObjectSettings(const std::string& level, const std::string& chapter, int stage, int& count,
                                 int& itemsToHide, bool& markOffScreen) const;
    // Returns how many pieces of a jigsaw are in the right places from the start.
    int GetPresetPieceCount(const std::string& level, const std::string& chapter) const;

    // --- The bar and the cursor (krGameManagerInterface.cpp) ---

    // Creates a new bar for each level and destroys the old bar. So don't keep pointers to the bar.
    void OnLevelCreated(GameLevel* level) override;
    // GetGamePlayMenu returns the bar, and GetGamePlayMenuPane its panel. Both return null before the first
    // level opens. The panel is also null while no bar is on the screen.
    krGamePlayMenu* GetGamePlayMenu() const { return m_menu.get(); }
    virtual PaneObject* GetGamePlayMenuPane() const;
    bool IsGamePlayMenuOpen() const;
    void ShowGamePlayMenu() override;
    bool IsDrawerPinned() const override;

    // Replaces the bar's panel `oldName` with `newName`. Pass the names without "_wide", which is added in
    // the wide layout. If the new panel is the inventory, the bar's drawer opens for a few seconds.
    PaneObject* FadePanels(const std::string& oldName, const std::string& newName, float seconds,
                           bool bNew) override;
    // If true, FadePanels doesn't open the drawer of the inventory.
    void SetMenuBarSuppressed(bool suppressed) { m_keepInventoryClosed = suppressed; }

    // QueueMenuItem stores the event and opens the bar's drawer. Each time the drawer has opened, the bar
    // calls FlushMenuItems, which passes all stored events to the scene.
    void QueueMenuItem(krMenuItemEvent event);
    void FlushMenuItems();

    void PlaceLabelAbove(Model* item, Model* label, const std::u16string& text) override;
    void OnHintPanelAnimationEnd();
    void ShowCursor(int kind) override;
    std::unique_ptr<CollectionOfItems> CreateCollection(const std::string& name) override;

    // --- Films (krGameManagerFilms.cpp) ---

    float GetMovieSkipDelay(const std::string& movie, const std::string& chapter, bool& bDisable) override;

    // --- For developers (shell/debug/) ---

    void OnCheatChanged(const std::string& name, bool active) override;
    // Resets the current player's progress, without saving.
    void ResetProfile();
    // These functions compare the achievements with those of a perfect run. They report each difference as a
    // failure of the test "-testAchiv All".
    void CheckAchievementsAtActStart(const std::string& act);
    void CheckAchievementsAtActEnd(const std::string& act);
    void CheckAchievement(const std::string& name, bool unlocked, int value) const;

protected:
    bool GoToKnownPlace(const advTransition& unknown) override;
    void OpenPanel(const std::string& chapter, int textureGroup, const std::string& panelName) override;
    void OnMovieStarted(PaneObject* movie, PaneObject* frame, bool bNewPanel) override;
    // Continues the game after a film. Some films have a fixed sequel, which replaces the transition that the
    // scene has requested.
    void RunTransition(TransformNode* movie) override;
    void OnMusicEnded() override;

private:
    // The place where a part of the story starts. FindFurthestStart returns the start of the latest part that
    // the player has reached.
    struct Start {
        const char* location;
        const char* chapter;
    };
    static Start FindFurthestStart();
    void NoteResumePoint(const std::string& location, const std::string& chapter, unsigned kind) const;
    void ReturnToBonusBook();

    std::string m_chaptersFolder = "data";
    // The documents of each chapter that haven't been read yet, in reverse order. A chapter has an entry once
    // its first document was requested.
    std::map<std::string, std::vector<std::string>> m_unread;

    std::unique_ptr<krGamePlayMenu> m_menu;
    std::vector<krMenuItemEvent> m_menuItems;
    bool m_keepInventoryClosed = false;

    bool m_returnToBonusHO = false;
    bool m_returnToBonusPuzzles = false;
    // The prefix of the failure messages of the achievements test.
    std::string m_checkPrefix;
};
