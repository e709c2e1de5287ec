#pragma once

#include "adventure/scene/advAdventure2.h"
#include "support/LevelTest.h"

#include <cstdint>

// Four ways to play any adventure: step by step with the pointer, by its hints, by its automatic play, and at
// random. A derived fixture starts the game, and overrides what its game does in a way of its own.
class AdventurePlayers : public LevelTest
{
protected:
    using Condition = std::function<bool()>;

    // --- Where the player is ---

    // Null in a puzzle, and between two scenes.
    static advAdventure2* Scene() { return dynamic_cast<advAdventure2*>(CurrentLevel()); }
    // "Mill_Yard"; empty without a level.
    static std::string GetPlace();
    // Nothing flies, fades, waits or plays: a click would count.
    static bool IsFree();
    // False, and the test fails, when that never comes.
    virtual bool WaitUntilFree();

    // --- With the pointer. Each step waits until the player can act again. ---

    void ClickZone(Place zone);
    // Out of the bar, unless it is in the hand already; anything else goes back first.
    void TakeItem(const std::string& item);
    // For a bar that slides away.
    virtual void OpenBar() {}
    void UseItem(const std::string& item, Place zone);
    // Gives the open puzzle a part that it lacks, if the player has it; else the place needn't be there.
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
    // Finds all that the labels ask for, opening close-ups and locks on the way.
    void SearchScene();
    virtual void LeaveCloseUp() { ClickZone("bg_button_close"); }
    virtual void SolvePuzzle(GameLevel& puzzle) { puzzle.Skip(); }

    // --- To the end. Each is false when it didn't get there. ---

    // Does nothing but what the hint points at.
    bool PlayByHints(const Condition& isOver, int mostHints = 200);
    // A zone, and then the item for it; nothing when no hint is shown.
    virtual std::vector<ref<Model>> AskForHint();

    bool PlayAutomatically(const Condition& isOver, float seconds = 600);

    // Clicks, drags and presses keys without sense or patience; the same seed does the same. He leaves the
    // game with no button held and no panel of his open.
    bool PlayRoughly(const Condition& isOver, std::uint32_t seed, float seconds);
    virtual void CloseDialogs() {}

private:
    void SearchOnce(advAdventure2& scene);

    bool m_tapsNext = true;
};
