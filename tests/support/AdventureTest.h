#pragma once

#include "support/AdventurePlayers.h"

// Plays the small adventure of tests/data/data/adventure, the chapter "Mill", with a new player. No place is
// open at first:
//
//     TEST_F(AdventureTest, TheKeyOpensTheDoor)
//     {
//         GoTo("Yard");
//         ClickZone("item_key");
//         UseItem("key", "zone_door");
//     }
//
// The key in the Yard opens the door to the Hall, and there the lid in the close-up Chest, which frees the
// candle. The bell in the Hall opens the first search in Shed_HO, whose reward, the ladder, leads to the
// Loft. Once the candle lights it, its lever opens the second search, for the gear. The gear and the crank,
// whose two parts lie in Yard and Chest, start the mill; the window then leads to the Garden of the chapter
// "Home".
class AdventureTest : public AdventurePlayers
{
protected:
    void SetUp() override;
    // For a fixture that starts the engine in another way.
    void LoadMill();
    std::unique_ptr<GameManager> CreateGameManager() override;

    // At once, from wherever the player is; he can act afterwards.
    void GoTo(const std::string& location, const std::string& chapter = "Mill");
    static bool IsHome() { return GetPlace() == "Home_Garden"; }
    // The program dies without a word and starts again: no place is open, and the player has what his file
    // has.
    void Crash();

    void CloseDialogs() override;
};

// The player's file also holds what he carries.
class MillPlayer : public ProfileUnique
{
public:
    bool Init(ProfileCommon&) override;
    bool WriteGamePart(Saver& stream) override;
    bool ReadGamePart(Saver& stream) override;
    void Clear() override;
};

// What a game adds to its scenes: a close-up has a background, and a button that the hint can point at.
class MillScene : public advAdventure2
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    void ShowLeaveHint() override;
};

// A scene that starts the search of its stage, gives the reward named by "items" and leads to "goto". Each
// stage asks for five words, the first for "coin" and "thimble" among them, and hides two other objects.
class MillSearch : public MillScene
{
public:
    void CreateActions() override;
    bool IsActionAvailable(const std::string& name) override;
    bool ExecuteAction(const std::string& name, const advActionParams& params) override;
    void OnComplete() override;
};
