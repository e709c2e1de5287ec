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

// The game manager of an adventure: takes the player from scene to scene, into close-ups and puzzles and
// through films, and keeps what lasts beyond a scene: the input block, the cursor, loops and music.
//
// It brings the callbacks "inventory" (action and creation), "video_skip", "video_toggle_skip" and
// "MovieDestroy", and gives the inventory its step in every frame.
class advGameManager : public GameManager
{
public:
    advGameManager();
    ~advGameManager() override;
    static advGameManager& Instance();

    // --- Travel (advGameManagerTravel.cpp) ---
    // Each gives the new level; null when it comes later, and when the request was dropped: while input is
    // blocked, or when there is no such place. Names are taken by value: their owner may die on the way.

    virtual GameLevel* StartAdventure(std::string location, std::string chapter, bool bFade,
                                      bool bBonusReplay);
    virtual GameLevel* StartMinigame(std::string location, std::string chapter, bool bFade, bool bCloseUp,
                                     bool bBonusReplay);
    // Over the current scene, which waits below. Deferred: after the action that asks for it has ended.
    virtual GameLevel* StartMiniAdventure(std::string location, std::string chapter, bool bDeferred);
    virtual GameLevel* StartMinigameZoom(std::string location, std::string chapter, bool bDeferred,
                                         bool unused = false);
    // For a game that notes where the player goes: he gets there only if this and MayHavePlace are true.
    bool AcceptsRequests() const { return m_runningAccepted || m_blockTimer <= 0; }
    static bool HasPlace(const std::string& location, const std::string& chapter);
    // For a game that reads the documents of a chapter only when they are needed: each call reads one more,
    // and gives how many are left then, or -1 if there was none. That happens behind the loading screen, and
    // until then nobody knows which places the chapter has.
    virtual int LoadNextDocument(const std::string& /*chapter*/) { return -1; }
    // All that are left.
    void LoadChapter(const std::string& chapter);
    virtual bool MayHavePlace(const std::string& location, const std::string& chapter) const
    {
        return HasPlace(location, chapter);
    }

    // From the menu: where somebody has played before doesn't count.
    void ForgetLastScene() { m_lastScene.reset(); }

    // Queues it, fades it or runs it, as its parameters say.
    void Dispatch(advTransition transition);
    bool HasQueuedTransition() const { return !m_queue.empty(); }

    // The topmost scene that is no close-up.
    advAdventure* GetTopAdventure() const;
    // What the player had in his hand when he left the last scene.
    const std::string& GetHeldItemName() const { return m_heldItem; }
    void SetHeldItemName(std::string name) { m_heldItem = std::move(name); }
    // For a level that the player has come to, or back to. Does nothing where a search bar hides the items.
    void PutHeldItemInHand(GameLevel& level) const;

    // --- Films (advGameManagerMovies.cpp) ---

    // The film's panel; null when it comes later, or was dropped.
    PaneObject* StartMovie(std::string movie, std::string chapter, bool bUseTransition,
                           TransitionParams params, bool bShowSkip, bool bNewPanel, bool bLoadingScreen);
    // With the usual fade.
    PaneObject* PlayMovie(std::string movie, std::string chapter, bool bUseTransition, bool bShowSkip,
                          bool bNewPanel, bool bLoadingScreen);
    // Outside the story: a skip isn't held against the player.
    PaneObject* ReplayMovie(std::string movie, std::string chapter, std::optional<advTransition> after,
                            bool bUseTransition, bool bShowSkip, bool bNewPanel = true,
                            bool bLoadingScreen = true);
    // Never dropped.
    void StartMovieAndAdventure(std::string movie, std::string movieChapter, std::string chapter,
                                std::string location, bool bFade, bool bShowSkip);

    // A click on the film shows the skip button. That button skips, and so does any node that is no control.
    virtual void SetupVideoSkip(TransformNode* node);
    bool IsMoviePlaying() const { return m_movie.has_value(); }
    // The manager knows by itself whether a film plays: this only brings back a cursor that idleness hid.
    void SetMoviePlaying(bool playing);

    // --- Input ---

    // No panel reacts and no travel begins for so long. A shorter block never shortens a longer one.
    void BlockInput(float seconds);
    void UnblockInput();
    bool IsInputBlocked() const { return m_blockTimer >= 0; }
    // Of the current level; without a time, until it unlocks itself.
    void LockLevelInput(float seconds);
    bool IsLevelCovered() const override;

    // --- The bars ---

    // One bar gives way to another, which shields the current level from clicks. The old name may be empty.
    virtual PaneObject* FadePanels(const std::string& oldName, const std::string& newName, float seconds,
                                   bool bNew);
    // An item comes to the bar: a game whose bar slides away shows it.
    virtual void ShowGamePlayMenu() {}
    virtual bool IsDrawerPinned() const { return false; }
    // The label already shows the item's name.
    virtual void PlaceLabelAbove(Model* /*item*/, Model* /*label*/, const std::u16string& /*text*/) {}
    virtual bool IsMapGlowEnabled() const;

    // --- The profile's scope ---

    virtual void SetLevelScope(const std::string& location, const std::string& chapter);
    virtual void SetChapterScope(const std::string& chapter); // nothing calls it

    // --- Loops and music (advGameManagerSound.cpp) ---

    int AddSound(const std::string& name, float volume = -1) { return m_sounds.Add(name, volume); }
    bool StopSound(const std::string& name) { return m_sounds.Stop(name); }
    const SceneSounds::Record* FindSound(const std::string& name) const { return m_sounds.Find(name); }

    // Unless forced, not while music plays, pauses or is suppressed.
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
    // --- What a game does in its own way ---

    // For "Continue", when it leads to a place that this version no longer has. False when there is none to
    // offer in its stead.
    virtual bool GoToKnownPlace(const advTransition& /*unknown*/) { return false; }

    virtual advAdventure* LoadAdventure(const std::string& location, const std::string& chapter,
                                        const std::string& fromLocation, const std::string& fromChapter,
                                        bool bCloseUp, bool bBonusReplay);
    virtual GameLevel* LoadMinigame(const std::string& location, const std::string& chapter,
                                    const std::string& fromLocation, const std::string& fromChapter,
                                    bool bCloseUp, bool bBonusReplay);
    virtual std::string GetInventoryPanelName() const { return "Inventory"; }
    virtual std::string GetMinigamePanelName() const { return "Minigame"; }

    // True: the chapter is loaded, go on. False: the transition will run after the loading screen.
    virtual bool ShowLoadingScreen(const std::string& chapter, const advTransition& transition);
    // The loading screen: it preloads the textures of these "txt_block" bits.
    virtual void OpenPanel(const std::string& chapter, int textureGroup, const std::string& panelName);

    // Seconds until the skip button shows; with bDisable the first two clicks on the film don't show it.
    virtual float GetMovieSkipDelay(const std::string& movie, const std::string& chapter, bool& bDisable);
    // The frame is null when the data has none.
    virtual void OnMovieStarted(PaneObject* movie, PaneObject* frame, bool bNewPanel);
    // A film has ended or was skipped: what follows it runs, or the current level is told.
    virtual void RunTransition(TransformNode* movie);

    // The picture of this kind of cursor.
    virtual void ShowCursor(int /*kind*/) {}

    virtual void PlayLocationMusic(const std::string& /*chapter*/, const std::string& /*location*/,
                                   bool /*bForce*/)
    {
    }
    virtual void OnMusicEnded();
    virtual void UpdateMusic(float time);
    // Seconds until PlayLocationMusic is called again, below 0 for never.
    float m_musicPause = -1;

private:
    struct Place {
        std::string location;
        std::string chapter;
    };
    struct Loading {
        std::string chapter;
        advTransition after;
        // None when the data has no loading screen.
        std::optional<ref<PaneObject>> panel = {};
        // Seconds by which the panel's animation is behind the clock.
        float lag = 0;
    };
    struct Movie {
        ref<PaneObject> panel;
        ref<PaneObject> frame;
        std::shared_ptr<const advTransition> after;
        bool replay = false;
        // Seconds by which the panel's animation is behind picture and sound.
        float lag = 0;
    };

    // These two: true when the transition may go on at once.
    bool BeginTravel(advTransition transition, bool bFade, float fadeTime);
    bool BeginCloseUp(advTransition transition, bool bDeferred);
    // Gives the place that was left.
    Place LeaveScenes();
    // True when there is no such place. The player stays then, or travels to one that there is.
    bool RefuseMissingPlace(const advTransition& transition);
    void CloseLevels();
    void CancelHeldItem();
    void ProcessQueue(float time);
    void Run(const advTransition& transition);
    // After the pause, with a part of each frame; the timer ends with the loading screen.
    void LoadBehindPanel(TransformNode& timer, float pause, const std::string& chapter,
                         const std::function<void()>& onLoaded);
    void DropAbandonedLoading();
    void OnPreloadDone();

    PaneObject* RequestMovie(advTransition request, bool bUseTransition);
    void RunMovie(advTransition request);
    PaneObject* OpenMovie(const advTransition& request);
    void SetupSkipButton(PaneObject& frame, const advTransition& request);
    void OnMovieClicked(TransformNode& skipButton);
    void HoldMovie(bool hold);
    void OnPause(SignalArgument paused) { HoldMovie(paused.AsInt() != 0); }
    void OnMovieEnd();
    void AbandonMovie();
    Movie TakeMovie();
    void OnPanelDestroyed(SignalArgument panel);
    void KeepPanelsInStep(float time);
    void UpdateIdleCursor(float time);
    void WakeCursor();

    void RegisterCallbacks();
    void UpdateCursor();

    float m_blockTimer = -1;
    int m_appliedCursor = 0;
    // Seconds for which another one has been wanted.
    float m_cursorTime = 0;

    std::vector<advTransition> m_queue;
    TransitionFader m_fader;
    bool m_runningAccepted = false;
    std::string m_heldItem;
    std::optional<Place> m_lastScene;

    std::optional<Loading> m_loading;
    std::optional<std::string> m_loadedChapter;
    // Tells the preload that is waited for from earlier ones.
    int m_preloads = 0;

    std::optional<Movie> m_movie;
    // What follows the film that has just ended; only while RunTransition runs.
    std::shared_ptr<const advTransition> m_afterMovie;
    // A film keeps the action that asked for it out of the player's file.
    ProfileLock m_movieLock;
    // Seconds of the film since the pointer moved.
    float m_idleTime = 0;
    ScenePause m_moviePause;
    SignalSlot m_pauseSlot;
    SignalSlot m_destroyedSlot;

    SceneSounds m_sounds;
    bool m_musicPlaying = false;
    bool m_musicSuppressed = false;
    // Alive while OnMusicEnded stands among the music's callbacks, which anybody may throw out.
    std::weak_ptr<void> m_musicCallback;
};
