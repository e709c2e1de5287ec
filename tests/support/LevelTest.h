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
    // Starts the engine without pictures, and lets the game run.
    void SetUp() override;
    // For a fixture that starts the engine in another way: the program begins paused.
    void EndFirstPause();
    // A document of tests/data.
    static void LoadData(const std::string& path);

    // --- Levels ---

    static GameManager& Manager() { return *GameManager::Current(); }
    static GameLevel* CurrentLevel() { return Manager().GetCurrentLevel(); }
    // The level that is registered under these names, over those that are open; ready for input.
    GameLevel* OpenLevel(const std::string& name, const std::string& chapter, bool closeUp = false);
    // A level of a class that needn't be registered.
    template <class Level>
    Level* OpenLevel(const std::string& name, const std::string& chapter, bool closeUp = false)
    {
        auto* level = new Level;
        Open(*level, name, chapter, closeUp);
        return level;
    }
    void Open(GameLevel& level, const std::string& name, const std::string& chapter, bool closeUp = false);
    // Asks the current level to close, and runs the frame in which it goes.
    void CloseLevel();

    // --- The pointer ---

    // A point of the screen, or a node, as such or by name: then a point that hits it, its centre if that
    // does. A node that isn't there fails the test.
    struct Place {
        Place(math::vector2 at) : point(at) {}
        Place(float x, float y) : point(x, y) {}
        Place(TransformNode* node);
        Place(const char* name);
        Place(const std::string& name) : Place(name.c_str()) {}

        math::vector2 point;
    };
    // Each runs the frames that it takes.
    void PointAt(Place place);
    void ClickOn(Place place, int button = 0);
    // With the button held, and in several steps.
    void DragTo(Place from, Place to);
    // In one step, and until it has slid to rest.
    void PushBlock(const std::string& block, math::vector2 way);
    // The same in its parts, for what happens in between.
    void Grab(Place place);
    void CarryTo(Place place);
    // Where the pointer brings what it holds to this point: a finger must not cover it.
    static math::vector2 AimHeld(math::vector2 point);

    // --- What is seen ---

    // The current level's own node before any other of that name; null when there is none.
    static Model* FindModel(const std::string& name);
    // What so many frames ask of the heap.
    long CountAllocationsOfFrames(int frames);
};
