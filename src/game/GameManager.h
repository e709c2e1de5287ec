#pragma once

#include "core/IUpdate.h"
#include "core/ref.h"
#include "game/CheatWatcher.h"
#include "game/level/ScenePause.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class CollectionOfItems;
struct DragRecord;
class GameLevel;
class Gfx;
class TransformNode;

// Keeps the open levels on a stack, and updates the top one. Also manages delayed calls, play time, the kind
// of cursor, difficulty, cheats and collections, which all outlast a level.
class GameManager : public IUpdate, public ref_object
{
public:
    GameManager();
    ~GameManager() override;
    GameManager(const GameManager&) = delete;
    GameManager& operator=(const GameManager&) = delete;

    // The only instance. Null before it is created and after it is destroyed.
    static GameManager* Current();
    // The manager's current level. Null if there is no level or no manager.
    static GameLevel* CurrentLevel() { return Current() ? Current()->GetCurrentLevel() : nullptr; }
    // The oldest running drag in the current level. Null if there is none.
    static const DragRecord* CurrentDrag();

    // --- The stack of levels ---

    // Creates the level and puts it on top of the stack. To open the level's panel, call its Init afterwards.
    // For names without a registered class, returns the result of CreateDefaultLevel, which may be null.
    GameLevel* CreateLevel(const std::string& level, const std::string& chapter);
    // Called for names without a registered class.
    virtual GameLevel* CreateDefaultLevel(const std::string& level, const std::string& chapter);
    // Called by the level's Init, before the panel opens.
    virtual void OnLevelCreated(GameLevel* level);

    // Null if there is no level.
    GameLevel* GetCurrentLevel() const { return m_levels.empty() ? nullptr : m_levels.back(); }
    // The current level. Null if there is none, or if it is already closed.
    GameLevel* GetOpenLevel() const;
    // From bottom to top. The list changes whenever a level opens or closes.
    const std::vector<GameLevel*>& GetLevels() const { return m_levels; }

    // True if a film, a fade or a loading screen covers the current level. The player can't use the level
    // then.
    virtual bool IsLevelCovered() const { return false; }

    // A level calls AddLevel when it is created, and RemoveLevel when it ends. If `activateNext` is true,
    // removing the top level activates the level below.
    void AddLevel(GameLevel* level);
    void RemoveLevel(GameLevel* level, bool activateNext);
    // Passes an ended level to the manager. The level's code may still be running, so the application only
    // calls DeleteEndedLevels at the end of the frame's update.
    void DeleteAfterFrame(GameLevel& level);
    void DeleteEndedLevels();
    // If `suspended` is true, new levels don't join the stack. DetachedLevels calls this for levels that are
    // only queried and then deleted.
    void SetRegistrationSuspended(bool suspended) { m_registrationSuspended = suspended; }
    bool IsRegistrationSuspended() const { return m_registrationSuspended; }

    // Makes the profile's local values those of the topmost open level that has a scope (see
    // Profile::SetLocalScope). Changes nothing if there is no such level.
    void SelectCurrentScope() const;
    // Runs OnClose of every level, the top one first. Call this before the player leaves the levels.
    // Otherwise, OnClose would only run once the levels' panels have faded out.
    void RunOnCloseOfLevels();
    // Runs OnClose of every level, and saves the profile. Called at exit, unless the application overrides
    // OnQuit.
    virtual void CloseAllLevels();

    // --- A frame ---

    bool Update(float time) override;
    virtual bool UpdateLevels(float time);
    void UpdateDelayedCalls(float time);
    // Measures the play time. True if another whole second has passed.
    bool UpdatePlayTime(float time);
    void CheckNonStopAchievements(bool notify);
    // Saves the profile, with the progress of the open levels, some seconds after a click. So a crash loses
    // little. Waits while the profile is locked.
    void UpdateSaves(float time);
    // Saves the progress of all levels in the next update in which the profile isn't locked.
    void SaveSoon();
    virtual bool OnDraw(Gfx& gfx);
    virtual bool OnBeginScene();

    // --- Delayed calls: once, in the first update after the delay has passed ---

    using DelayedFunction = std::function<void(int argument)>;
    // The call is dropped if its owner is destroyed first.
    void AddDelayedCall(float delay, int argument, DelayedFunction function, ref_object* owner,
                        bool waitWhilePaused);
    template <class Owner, class Base>
    void AddDelayedCall(float delay, int argument, void (Base::*function)(int), Owner* owner,
                        bool waitWhilePaused)
    {
        AddDelayedCall(delay, argument, std::bind_front(function, owner), owner, waitWhilePaused);
    }
    void AddDelayedCallEx(float delay, int argument, DelayedFunction function, bool waitWhilePaused);

    // --- Pause and cursor ---

    // Stops or resumes everything that moves in the levels' pictures.
    virtual void PauseScene(bool paused);
    void PauseAnimations(TransformNode* node, bool paused) { m_scenePause.Apply(node, paused); }
    virtual void SetCursor(int kind) { m_cursor = kind; }
    virtual int GetCursor() const { return m_cursor; }

    // --- Difficulty ---

    enum Difficulty { CASUAL = 1, ADVANCED = 2, EXPERT = 3 };
    // The name of the profile's global value that stores the difficulty.
    static constexpr char DIFFICULTY[] = "GameDifficulty";

    // Also adjusts the timers of the open levels.
    void SetGameDifficulty(int difficulty);
    int GetGameDifficulty() const;
    // GetHintTime returns the recharge time of the hint, and GetSkipTime that of the skip, in seconds. Both
    // functions set `perLevel` to true if each level stores its own charge, and to false if all levels of a
    // chapter share one charge. If GetSkipTime sets `enabled` to false, the skip always counts as charged.
    virtual float GetHintTime(const std::string& level, const std::string& chapter, bool& enabled,
                              bool& perLevel);
    virtual float GetSkipTime(const std::string& level, const std::string& chapter, bool& enabled,
                              bool& perLevel);

    // --- Cheats. An unknown cheat is off, and can't be switched on ---

    void AddCheat(std::string name, std::string sequence, bool active, bool toggle);
    void AddCheat(std::unique_ptr<CheatWatcher> cheat);
    CheatWatcher* FindCheat(std::string_view name) const;
    bool IsCheatActive(std::string_view name) const;
    bool SetCheatActive(std::string_view name, bool active);
    // Called when a key is released, unless a control has the keyboard focus. Letters are upper case.
    virtual void OnChar(char character);
    virtual void OnCheatChanged(const std::string& /*name*/, bool /*active*/) {}

    // --- Collections ---

    void AddCollection(const std::string& name);
    virtual std::unique_ptr<CollectionOfItems> CreateCollection(const std::string& name);
    CollectionOfItems* FindCollection(std::string_view name) const;

private:
    struct DelayedCall {
        float delay;
        int argument;
        DelayedFunction function;
        ref<ref_object> owner;
        bool waitWhilePaused;
        // Increases with each call that is added. UpdateDelayedCalls uses it to skip calls that were added
        // during the update.
        std::uint64_t number;
    };

    void DisposeOf(GameLevel& level);
    void ActivateCurrentLevel();

    std::vector<GameLevel*> m_levels;
    std::deque<std::unique_ptr<GameLevel>> m_ended;
    bool m_registrationSuspended = false;
    std::list<DelayedCall> m_delayedCalls;
    std::uint64_t m_delayedCallCount = 0;
    ScenePause m_scenePause;
    int m_cursor = 0;
    float m_playTimeFraction = 0;
    int m_savesDue = 0;
    float m_untilSave = 0;
    std::vector<std::unique_ptr<CheatWatcher>> m_cheats;
    std::vector<std::unique_ptr<CollectionOfItems>> m_collections;
};
