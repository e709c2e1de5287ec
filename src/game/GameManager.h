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

// Runs the levels: keeps the open ones on a stack and updates the top one. It also holds what outlasts a
// level: delayed calls, play time, the cursor's kind, difficulty, cheats and collections.
class GameManager : public IUpdate, public ref_object
{
public:
    GameManager();
    ~GameManager() override;
    GameManager(const GameManager&) = delete;
    GameManager& operator=(const GameManager&) = delete;

    // The one manager, null before and after its life.
    static GameManager* Current();
    // Its current level; null also without a manager.
    static GameLevel* CurrentLevel() { return Current() ? Current()->GetCurrentLevel() : nullptr; }
    // What is in the hand there; null for nothing.
    static const DragRecord* CurrentDrag();

    // --- The stack of levels ---

    // On top of the stack and waiting for its Init; null when these names have no level.
    GameLevel* CreateLevel(const std::string& level, const std::string& chapter);
    // For names that no class is registered for.
    virtual GameLevel* CreateDefaultLevel(const std::string& level, const std::string& chapter);
    // From the level's Init, before its panel opens.
    virtual void OnLevelCreated(GameLevel* level);

    // Null without a level.
    GameLevel* GetCurrentLevel() const { return m_levels.empty() ? nullptr : m_levels.back(); }
    // The current level, unless it is closed and only its panel is still fading.
    GameLevel* GetOpenLevel() const;
    // From the bottom to the top. Whatever opens or closes a level changes the list.
    const std::vector<GameLevel*>& GetLevels() const { return m_levels; }

    // Something, a film for instance, lies over the current level and keeps the player from it.
    virtual bool IsLevelCovered() const { return false; }

    // A level does both by itself, when it is made and when it ends. The one below is activated only when the
    // top one leaves.
    void AddLevel(GameLevel* level);
    void RemoveLevel(GameLevel* level, bool activateNext);
    // The code of a level that has ended may be running: the application deletes it after the frame.
    void DeleteAfterFrame(GameLevel& level);
    void DeleteEndedLevels();
    // Levels made meanwhile don't join the stack: they are only asked something, and thrown away.
    void SetRegistrationSuspended(bool suspended) { m_registrationSuspended = suspended; }
    bool IsRegistrationSuspended() const { return m_registrationSuspended; }

    // Makes the profile's current scope that of the topmost level that isn't closed, if there is one.
    void SelectCurrentScope() const;
    // Before a travel: every level has its OnClose, the top one first, however long its panel takes to go.
    void RunOnCloseOfLevels();
    // When the program ends: every level has its OnClose, and the profile is saved.
    virtual void CloseAllLevels();

    // --- A frame ---

    bool Update(float time) override;
    virtual bool UpdateLevels(float time);
    void UpdateDelayedCalls(float time);
    // True when another whole second was counted.
    bool UpdatePlayTime(float time);
    void CheckNonStopAchievements(bool notify);
    // Some seconds after a click, all that closing the levels would save is in the player's file: a crash
    // takes no more.
    void UpdateSaves(float time);
    // The same as soon as no lock is held.
    void SaveSoon();
    virtual bool OnDraw(Gfx& gfx);
    virtual bool OnBeginScene();

    // --- Delayed calls: once, in the first update after the delay has passed ---

    using DelayedFunction = std::function<void(int argument)>;
    // Dropped when the owner dies before.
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

    // Stops all that moves in the levels' pictures, and lets exactly that go on again.
    virtual void PauseScene(bool paused);
    void PauseAnimations(TransformNode* node, bool paused) { m_scenePause.Apply(node, paused); }
    virtual void SetCursor(int kind) { m_cursor = kind; }
    virtual int GetCursor() const { return m_cursor; }

    // --- Difficulty ---

    enum Difficulty { CASUAL = 1, ADVANCED = 2, EXPERT = 3 };
    // The global value of the profile that has it.
    static constexpr char DIFFICULTY[] = "GameDifficulty";

    // The open levels' timers follow at once.
    void SetGameDifficulty(int difficulty);
    int GetGameDifficulty() const;
    // Seconds of a recharge. Per level: what is left of it is kept for each level, else for the chapter.
    virtual float GetHintTime(const std::string& level, const std::string& chapter, bool& enabled,
                              bool& perLevel);
    virtual float GetSkipTime(const std::string& level, const std::string& chapter, bool& enabled,
                              bool& perLevel);

    // --- Cheats. An unknown one is off, and can't be switched. ---

    void AddCheat(std::string name, std::string sequence, bool active, bool toggle);
    void AddCheat(std::unique_ptr<CheatWatcher> cheat);
    CheatWatcher* FindCheat(std::string_view name) const;
    bool IsCheatActive(std::string_view name) const;
    bool SetCheatActive(std::string_view name, bool active);
    // Each key once, while no control has the keyboard; letters come as capitals.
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
        // Counts up, so that a walk knows the calls that were added during it.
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
