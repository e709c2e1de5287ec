#pragma once

#include "adventure/travel/SceneSounds.h"
#include "adventure/travel/TransitionFader.h"
#include "core/Signal.h"
#include "game/GameManager.h"
#include "game/profile/ProfileLock.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class advAdventure;
class Model;
class PaneObject;
class PanelControl;
class TransformNode;

// The game manager of an adventure. Takes the player from scene to scene and into close-ups and puzzles, and
// plays films. It also manages the input block, the cursor, looping sounds and music, which all outlive a
// scene.
//
// Registers the functions that documents call by the names "inventory", "video_skip", "video_toggle_skip" and
// "MovieDestroy". Updates the inventory in every frame.
class advGameManager : public GameManager
{
public:
    advGameManager();
    ~advGameManager() override;
    static advGameManager& Instance();

    // --- Travel (advGameManagerTravel.cpp) ---
    // These functions return the new level. They return null if the level opens later or has already closed
    // again, or if the request is ignored because input is blocked or the place doesn't exist. Names are
    // passed by value, because the level that owns them may be destroyed during the call.

    virtual GameLevel* StartAdventure(std::string location, std::string chapter, bool bFade,
                                      bool bBonusReplay);
    virtual GameLevel* StartMinigame(std::string location, std::string chapter, bool bFade, bool bCloseUp,
                                     bool bBonusReplay);
    // Opens a close-up over the current scene. If `bDeferred` is true, the close-up opens a moment later, so
    // that the action that requested it can end first.
    virtual GameLevel* StartMiniAdventure(std::string location, std::string chapter, bool bDeferred);
    virtual GameLevel* StartMinigameZoom(std::string location, std::string chapter, bool bDeferred,
                                         bool unused = false);
    // False while requests to travel are ignored because input is blocked. If an override of the functions
    // above saves the player's destination, it should first check this function and MayHavePlace.
    bool AcceptsRequests() const { return m_runningAccepted || m_blockTimer <= 0; }
    static bool HasPlace(const std::string& location, const std::string& chapter);
    // Reads the next document of the chapter, and returns how many are left. -1 if there was none to read.
    // Override this if the game reads the documents of a chapter only when they are needed.
    //
    // The documents are normally read while the loading screen is shown. Until all have been read, it isn't
    // known which places the chapter has.
    virtual int LoadNextDocument(const std::string& /*chapter*/) { return -1; }
    // Reads all documents of the chapter that haven't been read yet.
    void LoadChapter(const std::string& chapter);
    virtual bool MayHavePlace(const std::string& location, const std::string& chapter) const
    {
        return HasPlace(location, chapter);
    }

    // Clears the record of the scene that the player entered last. Called by the main menu, because the next
    // game may belong to another player.
    void ClearLastScene() { m_lastScene.reset(); }

    // Runs the transition after its delay, behind a fade, or at once, depending on its parameters.
    void Dispatch(advTransition transition);
    bool HasQueuedTransition() const { return !m_queue.empty(); }

    // Returns the topmost scene that isn't a close-up, or null.
    advAdventure* GetTopAdventure() const;
    // The name of the item that the player takes along to another level. Empty if there is none.
    const std::string& GetHeldItemName() const { return m_heldItem; }
    void SetHeldItemName(std::string name) { m_heldItem = std::move(name); }
    // Puts the held item (see GetHeldItemName) back into the player's hand, after the player has entered the
    // level or returned to it. Does nothing if a search bar has replaced the inventory.
    void PutHeldItemInHand(GameLevel& level) const;

    // --- Films (advGameManagerMovies.cpp) ---

    // Plays a film, and returns its panel. Null if the film starts later, or if the request is ignored.
    PaneObject* StartMovie(std::string movie, std::string chapter, bool bUseTransition,
                           TransitionParams params, bool bShowSkip, bool bNewPanel, bool bLoadingScreen);
    // Calls StartMovie with the usual fade.
    PaneObject* PlayMovie(std::string movie, std::string chapter, bool bUseTransition, bool bShowSkip,
                          bool bNewPanel, bool bLoadingScreen);
    // Plays a film outside the story, for example in the bonus section. If the player skips it, the film
    // doesn't count as skipped in the story.
    PaneObject* ReplayMovie(std::string movie, std::string chapter, std::optional<advTransition> after,
                            bool bUseTransition, bool bShowSkip, bool bNewPanel = true,
                            bool bLoadingScreen = true);
    // Plays a film, then takes the player to the place. Unlike the other requests, this one also works while
    // input is blocked.
    void StartMovieAndAdventure(std::string movie, std::string movieChapter, std::string chapter,
                                std::string location, bool bFade, bool bShowSkip);

    // Handles a click during a film. A click on the skip button, or on a node that isn't a control, ends the
    // film. A click on any other control can make the skip button appear (see GetMovieSkipDelay).
    virtual void SetupVideoSkip(TransformNode* node);
    bool IsMoviePlaying() const { return m_movie.has_value(); }
    // Call this when a film has closed. If the cursor was hidden because the player was idle, shows it again,
    // unless another film, a fade or the loading screen still covers the level. Ignores `playing`: the
    // manager knows by itself whether a film is playing.
    void SetMoviePlaying(bool playing);

    // --- Input ---

    // Blocks the buttons of all open panels, and new requests to travel, for this number of seconds. Never
    // shortens a block that lasts longer.
    void BlockInput(float seconds);
    void UnblockInput();
    bool IsInputBlocked() const { return m_blockTimer >= 0; }
    // Locks the input of the current level. If `seconds` isn't above 0, the lock lasts until
    // SetInputLocked(false) is called on the level.
    void LockLevelInput(float seconds);
    bool IsLevelCovered() const override;

    // --- The bars ---

    // Fades out the bar `oldName`, unless the name is empty, and opens the panel `newName` as the new bar of
    // the current level. If `bNew` is true, closes all other panels.
    virtual PaneObject* FadePanels(const std::string& oldName, const std::string& newName, float seconds,
                                   bool bNew);
    // Called when the player should see the bar, for example because an item flies into it. If the game's bar
    // can slide away, an override must show the bar.
    virtual void ShowGamePlayMenu() {}
    virtual bool IsDrawerPinned() const { return false; }
    // Places the label that names an item. The label already contains the text.
    virtual void PlaceLabelAbove(Model* /*item*/, Model* /*label*/, const std::u16string& /*text*/) {}
    virtual bool IsMapGlowEnabled() const;

    // --- The profile's scope ---

    virtual void SetLevelScope(const std::string& location, const std::string& chapter);
    virtual void SetChapterScope(const std::string& chapter); // nothing calls it

    // --- Loops and music (advGameManagerSound.cpp) ---

    int AddSound(const std::string& name, float volume = -1) { return m_sounds.Add(name, volume); }
    bool StopSound(const std::string& name) { return m_sounds.Stop(name); }
    const SceneSounds::Record* FindSound(const std::string& name) const { return m_sounds.Find(name); }

    // Starts the music of the place. Unless `bForce` is true, does nothing while music plays, during the
    // pause after it, and while music is suppressed.
    bool StartLocationMusic(const std::string& chapter, const std::string& location, bool bForce);
    void StopLocationMusic(bool bSuppress);
    void SetMusicSuppressed(bool suppressed) { m_musicSuppressed = suppressed; }

    // --- GameManager ---

    void PreUpdate(float time) override;
    bool Update(float time) override;
    GameLevel* CreateDefaultLevel(const std::string& location, const std::string& chapter) override;
    void OnLevelCreated(GameLevel* level) override;
    void OnChar(char character) override;

protected:
    // --- To be overridden by the game ---

    // Called if a requested place doesn't exist, and the player can't stay where they are. For example,
    // "Continue" may lead to a place that is missing in this version of the game. Takes the player to another
    // place. False if there is no other place to offer.
    virtual bool GoToKnownPlace(const advTransition& /*unknown*/) { return false; }

    virtual advAdventure* LoadAdventure(const std::string& location, const std::string& chapter,
                                        const std::string& fromLocation, const std::string& fromChapter,
                                        bool bCloseUp, bool bBonusReplay);
    virtual GameLevel* LoadMinigame(const std::string& location, const std::string& chapter,
                                    const std::string& fromLocation, const std::string& fromChapter,
                                    bool bCloseUp, bool bBonusReplay);
    virtual std::string GetInventoryPanelName() const { return "Inventory"; }
    virtual std::string GetMinigamePanelName() const { return "Minigame"; }

    // True if the chapter is already loaded. Otherwise, shows the loading screen and returns false. The
    // transition then runs after the loading.
    virtual bool ShowLoadingScreen(const std::string& chapter, const advTransition& transition);
    // Opens the loading screen, and loads the chapter and its textures. The bits of `textureGroup` select the
    // textures by their attribute "txt_block".
    virtual void OpenPanel(const std::string& chapter, int textureGroup, const std::string& panelName);

    // Returns the number of seconds until the skip button appears. If an override sets `bDisable`, the first
    // two clicks on the film don't make the button appear.
    virtual float GetMovieSkipDelay(const std::string& movie, const std::string& chapter, bool& bDisable);
    // Called when a film has started. `frame` is null if the data has no frame for films.
    virtual void OnMovieStarted(PaneObject* movie, PaneObject* frame, bool bNewPanel);
    // Called when a film has ended or was skipped. Runs the transition that follows the film. If there is no
    // such transition, notifies the current level.
    virtual void RunTransition(TransformNode* movie);

    // Shows the cursor of this kind. `kind` is one of the constants in game/Cursors.h.
    virtual void ShowCursor(int /*kind*/) {}

    virtual void PlayLocationMusic(const std::string& /*chapter*/, const std::string& /*location*/,
                                   bool /*bForce*/)
    {
    }
    virtual void OnMusicEnded();
    virtual void UpdateMusic(float time);
    // Seconds until PlayLocationMusic is called again. Negative if no call is planned.
    float m_musicPause = -1;

private:
    struct Place {
        std::string location;
        std::string chapter;
    };
    struct Loading {
        std::string chapter;
        advTransition after;
        // Nullopt if the data has no loading screen.
        std::optional<ref<PaneObject>> panel = {};
        // Seconds by which the panel's animation is behind real time.
        float lag = 0;
    };
    struct Movie {
        ref<PaneObject> panel;
        ref<PaneObject> frame;
        std::shared_ptr<const advTransition> after;
        bool replay = false;
        // Seconds by which the panel's animation is behind the film's picture and sound.
        float lag = 0;
    };

    // BeginTravel and BeginCloseUp return true if the transition can run at once.
    bool BeginTravel(advTransition transition, bool bFade, float fadeTime);
    bool BeginCloseUp(advTransition transition, bool bDeferred);
    // Closes all levels and panels. Returns the place that the player has left.
    Place LeaveScenes();
    // False if the transition may go ahead. Otherwise the place is missing, and the player stays where they
    // are or is sent to another place.
    bool RefuseMissingPlace(const advTransition& transition);
    void CloseLevels();
    void CancelHeldItem();
    void ProcessQueue(float time);
    void Run(const advTransition& transition);
    // Waits for `pause` seconds, then loads the chapter's documents during a part of each frame. `timer`
    // belongs to the loading screen, so the loading stops if that screen is closed.
    void LoadBehindPanel(TransformNode& timer, float pause, const std::string& chapter,
                         const std::function<void()>& onLoaded);
    void DropAbandonedLoading();
    void OnPreloadDone();

    PaneObject* RequestMovie(advTransition request, bool bUseTransition);
    void RunMovie(advTransition request);
    PaneObject* OpenMovie(const advTransition& request);
    void SetupSkipButton(PaneObject& frame, const advTransition& request);
    void OnMovieClicked(TransformNode& skipButton);
    void SetMoviePaused(bool paused);
    void OnPause(SignalArgument paused) { SetMoviePaused(paused.AsInt() != 0); }
    void OnMovieEnd();
    void AbandonMovie();
    Movie TakeMovie();
    void OnPanelDestroyed(SignalArgument panel);
    void SyncPanelsToRealTime(float time);
    void UpdateIdleCursor(float time);
    void WakeCursor();

    void RegisterCallbacks();
    void UpdateCursor();

    float m_blockTimer = -1;
    int m_appliedCursor = 0;
    // For how many seconds the result of GetCursor has differed from the cursor on the screen.
    float m_cursorTime = 0;

    std::vector<advTransition> m_queue;
    TransitionFader m_fader;
    bool m_runningAccepted = false;
    std::string m_heldItem;
    std::optional<Place> m_lastScene;

    std::optional<Loading> m_loading;
    std::optional<std::string> m_loadedChapter;
    // The number of the latest texture preload. When an earlier preload ends, it is ignored.
    int m_preloads = 0;

    std::optional<Movie> m_movie;
    // The transition that follows the film that has just ended. Set only while RunTransition runs.
    std::shared_ptr<const advTransition> m_afterMovie;
    // Locks the profile as soon as a film is requested, so that the saved game never contains half of the
    // action that requested it.
    ProfileLock m_movieLock;
    // Seconds for which a film has played since the pointer last moved.
    float m_idleTime = 0;
    ScenePause m_moviePause;
    SignalSlot m_pauseSlot;
    SignalSlot m_destroyedSlot;

    SceneSounds m_sounds;
    bool m_musicPlaying = false;
    bool m_musicSuppressed = false;
    // Expires when the music manager removes the callback that calls OnMusicEnded.
    std::weak_ptr<void> m_musicCallback;
};
