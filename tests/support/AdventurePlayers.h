#pragma once

#include "adventure/scene/advAdventure2.h"
#include "support/LevelTest.h"

#include <cstdint>

// Plays adventures in four ways: step by step with the pointer, by following the hints, with the game's
// automatic play, and with random input. A derived fixture starts a game, and overrides the steps that work
// differently in this game.
class AdventurePlayers : public LevelTest
{
protected:
    using Condition = std::function<bool()>;

    // --- Where the player is ---

    // Null if the current level is a puzzle, or if no level is open.
    static advAdventure2* Scene() { return dynamic_cast<advAdventure2*>(CurrentLevel()); }
    // The chapter and the name of the current level, such as "Mill_Yard". Empty without a level.
    static std::string GetPlace();
    // True if the player can act: nothing flies, fades or plays, and no input is blocked.
    static bool IsFree();
    // Waits until IsFree is true. If this takes too long, fails the test and returns false.
    virtual bool WaitUntilFree();

    // --- With the pointer. Most steps wait until the player can act again. ---

    void ClickZone(Place zone);
    // Takes the item from the bar, unless the player already holds it. Another held item is put back first.
    void TakeItem(const std::string& item);
    // Override this if the bar is hidden until the player opens it.
    virtual void OpenBar() {}
    void UseItem(const std::string& item, Place zone);
    // Puts a missing part into the open puzzle. If the player doesn't have the part, nothing happens, and
    // `place` needn't exist.
    template <class Target = math::vector2>
    void PutIn(const std::string& item, const Target& place)
    {
        if (CanPutIn(item))
            UseItem(item, place);
    }
    bool CanPutIn(const std::string& item);
    // The text of a node.
    static std::string Read(const std::string& name);
    void PutItemBack();
    // Finds all objects on the search's list. Opens close-ups and uses tools if an object needs them.
    void SearchScene();
    virtual void LeaveCloseUp() { ClickZone("bg_button_close"); }
    virtual void SolvePuzzle(GameLevel& puzzle) { puzzle.Skip(); }

    // --- Playing until isOver is true. Each function gives up after a while, and returns false. ---

    // In scenes, does only what the hints show. Solves puzzles with SolvePuzzle.
    bool PlayByHints(const Condition& isOver, int mostHints = 200);
    // Asks for a hint, and returns the nodes that it points at: a zone, and the item to use there, if any.
    // Empty if no hint appears.
    virtual std::vector<ref<Model>> AskForHint();

    bool PlayAutomatically(const Condition& isOver, float seconds = 600);

    // Clicks, drags and presses keys at random. The same seed gives the same input. At the end, no mouse
    // button is held, and CloseDialogs has closed the panels that were opened by chance.
    bool PlayRoughly(const Condition& isOver, std::uint32_t seed, float seconds);
    virtual void CloseDialogs() {}

private:
    void SearchOnce(advAdventure2& scene);

    bool m_tapsNext = true;
};
