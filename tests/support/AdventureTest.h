#pragma once

#include "support/AdventurePlayers.h"

// Plays the small adventure in tests/data/data/adventure with a new player. Its chapter is called "Mill". No
// place is open at first:
//
//     TEST_F(AdventureTest, TheKeyOpensTheDoor)
//     {
//         GoTo("Yard");
//         ClickZone("item_key");
//         UseItem("key", "zone_door");
//     }
//
// The key in the Yard opens the door to the Hall. There it also opens the lid in the close-up Chest, where
// the candle is. The bell in the Hall starts the first search in Shed_HO. Its reward is the ladder, which
// leads to the Loft. Once the candle lights the Loft, the lever there starts the second search, whose reward
// is the gear. The gear and the crank start the mill. The crank has two parts, one in the Yard and one in the
// Chest. The window of the Loft then leads to the Garden, which belongs to the chapter "Home".
class AdventureTest : public AdventurePlayers
{
protected:
    void SetUp() override;
    // Loads the adventure. SetUp does this, so call it only if you override SetUp.
    void LoadMill();
    std::unique_ptr<GameManager> CreateGameManager() override;

    // Moves the player directly to this place, and waits until they can act.
    void GoTo(const std::string& location, const std::string& chapter = "Mill");
    static bool IsHome() { return GetPlace() == "Home_Garden"; }
    // Simulates a crash and a restart. Nothing is saved, no place is open, and the player's progress is that
    // of the last saved file.
    void Crash();

    void CloseDialogs() override;
};

// A player whose file also contains the inventory.
class MillPlayer : public ProfileUnique
{
public:
    bool Init(ProfileCommon&) override;
    bool WriteGamePart(Saver& stream) override;
    bool ReadGamePart(Saver& stream) override;
    void Clear() override;
};

// Adds what the engine leaves to each game: the background of a close-up, and a hint that shows its close
// button.
class MillScene : public advAdventure2
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    void ShowLeaveHint() override;
};

// A scene with two searches. After each, the player gets an item that the panel's attribute "items" names,
// and travels to the place in "goto". Each search asks for five words, and hides two of the other objects.
// The words of the first always include "coin" and "thimble".
class MillSearch : public MillScene
{
public:
    void CreateActions() override;
    bool IsActionAvailable(const std::string& name) override;
    bool ExecuteAction(const std::string& name, const advActionParams& params) override;
    void OnComplete() override;
};
