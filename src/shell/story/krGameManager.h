#pragma once

#include "adventure/travel/advGameManager.h"
#include "shell/story/Acts.h"
#include "shell/story/krMenuItemEvent.h"

#include <map>
#include <string>
#include <vector>

class krGamePlayMenu;

// The game manager of this game: knows the order of its chapters, films and acts, and what each difficulty
// means. It keeps the bar below the levels, and puts the frame round close-ups.
class krGameManager : public advGameManager
{
public:
    krGameManager();
    ~krGameManager() override;
    static krGameManager& Instance();
    // Null before and after its life.
    static krGameManager* Find();

    bool Update(float time) override;

    // --- Chapters ---

    // Each chapter has a folder of documents in this one, "data" at first, named like it in small letters.
    void SetChaptersFolder(std::string folder) { m_chaptersFolder = std::move(folder); }
    int LoadNextDocument(const std::string& chapter) override;
    bool MayHavePlace(const std::string& location, const std::string& chapter) const override;

    // --- Travel. The place becomes the one where the player goes on next time, unless it is a replay. ---

    // The "Table" of the chapter "Mother", which doesn't exist, stands for GoToResumePoint.
    GameLevel* StartAdventure(std::string location, std::string chapter, bool bFade,
                              bool bBonusReplay) override;
    GameLevel* StartMinigame(std::string location, std::string chapter, bool bFade, bool bCloseUp,
                             bool bBonusReplay) override;
    // To the start of the furthest stretch that the player has reached.
    void GoToResumePoint();
    GameLevel* CreateDefaultLevel(const std::string& location, const std::string& chapter) override;

    // A replay is over: the next update goes back to its book.
    void SetReturnToBonusHO() { m_returnToBonusHO = true; }
    void SetReturnToBonusPuzzles() { m_returnToBonusPuzzles = true; }

    // --- Close-ups ---

    GameLevel* StartMiniAdventure(std::string location, std::string chapter, bool bDeferred) override;
    GameLevel* StartMinigameZoom(std::string location, std::string chapter, bool bDeferred,
                                 bool unused = false) override;
    // Frame and close button round its "bg_background"; then it grows out of the zone that was clicked.
    void BuildZoomFrame(GameLevel* level);
    void CloseZoomLevel(GameLevel* level);

    // --- Acts (krGameManagerActs.cpp) ---

    virtual void OnActBegin(const std::string& act);
    virtual void OnActEnd(const std::string& act);
    static bool AreIntroCutScenesUnskipped();
    static bool AreMainCutScenesUnskipped();
    // The player has found all facts of the second act, and all of the third.
    static bool HasMothersFactsSetA();
    static bool HasMothersFactsSetB();

    // --- What the difficulty means (krGameManagerDifficulty.cpp) ---

    float GetHintTime(const std::string& level, const std::string& chapter, bool& enabled,
                      bool& perLevel) override;
    float GetSkipTime(const std::string& level, const std::string& chapter, bool& enabled,
                      bool& perLevel) override;
    // The words on the list, the other objects that are hidden meanwhile, and whether a word that lies in a
    // close-up has a colour of its own. An unknown difficulty leaves the first and the last as they are.
    void GetHiddenObjectSettings(const std::string& level, const std::string& chapter, int stage, int& count,
                                 int& hiddenForLater, bool& markOffScreen) const;
    // How many pieces of a jigsaw are in their places from the start.
    int GetPresetPieceCount(const std::string& level, const std::string& chapter) const;

    // --- The bar and the cursor (krGameManagerInterface.cpp) ---

    // Each level gets a new bar, and the one before dies: don't keep it.
    void OnLevelCreated(GameLevel* level) override;
    // Both null before the first level; the second also while no bar is on the screen.
    krGamePlayMenu* GetGamePlayMenu() const { return m_menu.get(); }
    virtual PaneObject* GetGamePlayMenuPane() const;
    bool IsGamePlayMenuOpen() const;
    void ShowGamePlayMenu() override;
    bool IsDrawerPinned() const override;

    // The names are those of the narrow layout. The inventory opens for a while when it comes back.
    PaneObject* FadePanels(const std::string& oldName, const std::string& newName, float seconds,
                           bool bNew) override;
    // Meanwhile it comes back shut.
    void SetMenuBarSuppressed(bool suppressed) { m_quietInventorySwitch = suppressed; }

    // The first opens the bar, which calls the second when it is open.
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
    // The current player begins anew. Nothing is saved.
    void ResetProfile();
    // What differs from a faultless run is a failure of the test "-testAchiv All".
    void CheckAchievementsAtActStart(const std::string& act);
    void CheckAchievementsAtActEnd(const std::string& act);
    void CheckAchievement(const std::string& name, bool unlocked, int value) const;

protected:
    bool GoToKnownPlace(const advTransition& unknown) override;
    void OpenPanel(const std::string& chapter, int textureGroup, const std::string& panelName) override;
    void OnMovieStarted(PaneObject* movie, PaneObject* frame, bool bNewPanel) override;
    // Some films lead on to the next part of the story, whatever their scene had asked for.
    void RunTransition(TransformNode* movie) override;
    void OnMusicEnded() override;

private:
    // Where the furthest stretch of the story begins that the player's actions have opened.
    struct Start {
        const char* location;
        const char* chapter;
    };
    static Start FindFurthestStart();
    void NoteResumePoint(const std::string& location, const std::string& chapter, unsigned kind) const;
    void ReturnToBonusBook();

    std::string m_chaptersFolder = "data";
    // Of each chapter that was begun, the documents that are left, the next one last.
    std::map<std::string, std::vector<std::string>> m_unread;

    std::unique_ptr<krGamePlayMenu> m_menu;
    std::vector<krMenuItemEvent> m_menuItems;
    bool m_quietInventorySwitch = false;

    bool m_returnToBonusHO = false;
    bool m_returnToBonusPuzzles = false;
    // Begins the failures of the achievements' test.
    std::string m_checkPrefix;
};
