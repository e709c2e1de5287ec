#pragma once

#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "game/profile/Profile.h"
#include "support/GameTest.h"

// Plays levels as a new player would, with the pointer:
//
//     TEST_F(LevelTest, TheKeyOpensTheChest)
//     {
//         LoadData("data/chest.xml");
//         GameLevel* level = OpenLevel("chest", "Attic");
//         DragTo("key", "zone_lock");
//         EXPECT_TRUE(level->IsWon());
//     }
//
// A fixture with a game manager of its own overrides CreateGameManager.
class LevelTest : public GameTest
{
protected:
    // Starts the engine without graphics, and calls EndFirstPause.
    void SetUp() override;
    // Ends the pause in which the engine starts. SetUp does this, so call it only if you override SetUp.
    void EndFirstPause();
    // Loads a document of tests/data.
    static void LoadData(const std::string& path);

    // --- Levels ---

    static GameManager& Manager() { return *GameManager::Current(); }
    static GameLevel* CurrentLevel() { return Manager().GetCurrentLevel(); }
    // Opens the level that is registered under these names, on top of the open levels. Waits until it takes
    // input.
    GameLevel* OpenLevel(const std::string& name, const std::string& chapter, bool closeUp = false);
    // Opens a new level of the class `Level`, which needn't be registered.
    template <class Level>
    Level* OpenLevel(const std::string& name, const std::string& chapter, bool closeUp = false)
    {
        auto* level = new Level;
        Open(*level, name, chapter, closeUp);
        return level;
    }
    void Open(GameLevel& level, const std::string& name, const std::string& chapter, bool closeUp = false);
    // Closes the current level, and runs the frame in which it ends.
    void CloseLevel();

    // --- The pointer ---

    // A point on the screen. For a node or its name, this is a point near the node's centre where a click
    // hits the node. A missing node fails the test.
    struct Place {
        Place(math::vector2 at) : point(at) {}
        Place(float x, float y) : point(x, y) {}
        Place(TransformNode* node);
        Place(const char* name);
        Place(const std::string& name) : Place(name.c_str()) {}

        math::vector2 point;
    };
    // The functions below run as many frames as they need.
    void PointAt(Place place);
    void ClickOn(Place place, int button = 0);
    // Drags in several steps, with the button held.
    void DragTo(Place from, Place to);
    // Drags a block by `way` in one step, and waits until it has stopped sliding.
    void PushBlock(const std::string& block, math::vector2 way);
    // The parts of a drag, for tests that do something in between. Release ends the drag.
    void Grab(Place place);
    void CarryTo(Place place);
    // Returns where the pointer must be to bring the held item to this point. On a touch screen, the item is
    // shown next to the finger, which would otherwise cover it.
    static math::vector2 GetPointerForHeldItem(math::vector2 point);

    // --- What is seen ---

    // Returns the model with this name in the current level or, if there is none, in the whole scene tree.
    // Null if no model has this name.
    static Model* FindModel(const std::string& name);
    // Runs this many frames, and returns how often they allocate memory.
    long CountAllocationsOfFrames(int frames);
};
