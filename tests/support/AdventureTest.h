#pragma once

#include "support/AdventurePlayers.h"

// Plays the small adventure in tests/data/data/adventure with a new player. Its chapter is called "Mill". At
// first, no place is open, so a test begins with GoTo:
//
//     TEST_F(AdventureTest, TheKeyOpensTheDoor)
//     {
//         GoTo("Yard");
//         ClickZone("item_key");
//         UseItem("key", "zone_door");
//     }
//
// The key in the Yard opens the door to the Hall. In the Hall's close-up "Chest", the same key opens a lid,
// under which the candle lies. The bell in the Hall starts the first search in Shed_HO. Its reward is the
// ladder, which leads to the Loft. Once the candle lights the Loft, the lever there starts the second search,
// whose reward is the gear. The gear and the crank start the mill. The crank has two parts, one in the Yard
// and one in the Chest. The window of the Loft then leads to the Garden, which belongs to the chapter "Home".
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
    // Simulates a crash and a restart. Nothing is saved, and no place is open afterwards. The player's
    // progress is that of the last saved file.
    void Crash();

    void CloseDialogs() override;
};

// A player's profile that also stores the inventory.
class MillPlayer : public ProfileUnique
{
public:
    bool Init(ProfileCommon&) override;
    bool WriteGamePart(Saver& stream) override;
    bool ReadGamePart(Saver& stream) override;
    void Clear() override;
};

// A scene with the parts that the engine leaves to each game: the background of a close-up, and a hint that
// points at a close-up's close button.
class MillScene : public advAdventure2
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    void ShowLeaveHint() override;
};

// A scene with two searches. Each search asks for five words, and makes two of the other objects invisible.
// The words of the first search always include "coin" and "thimble".
//
// After a search, the player gets an item and travels on. The panel's attributes "items" (one for each
// search) and "goto" name the item and the place.
class MillSearch : public MillScene
{
public:
    void CreateActions() override;
    bool IsActionAvailable(const std::string& name) override;
    bool ExecuteAction(const std::string& name, const advActionParams& params) override;
    void OnComplete() override;
};
