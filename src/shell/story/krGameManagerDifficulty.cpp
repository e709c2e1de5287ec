// The values that depend on the difficulty.
#include "shell/story/krGameManager.h"

namespace {
// Only the casual time differs between the callers: 30 for a hint and 60 for a skip, against 120
// for both at ADVANCED. EXPERT clears `enabled` as well as returning the huge time.
float GetRecharge(int difficulty, float casual, bool& enabled)
{
    constexpr float advanced = 120;
    constexpr float never = 1'000'000'000;
    enabled = difficulty != krGameManager::EXPERT;
    return difficulty == krGameManager::CASUAL     ? casual
           : difficulty == krGameManager::ADVANCED ? advanced
                                                   : never;
}
} // namespace

float krGameManager::GetHintTime(const std::string&, const std::string&, bool& enabled, bool& perLevel)
{
    perLevel = false;
    return GetRecharge(GetGameDifficulty(), 30, enabled);
}

float krGameManager::GetSkipTime(const std::string&, const std::string&, bool& enabled, bool& perLevel)
{
    perLevel = true;
    return GetRecharge(GetGameDifficulty(), 60, enabled);
}

void krGameManager::GetHiddenObjectSettings(const std::string& level, const std::string& chapter, int stage,
                                            int& count, int& itemsToHide, bool& markOffScreen) const
{
    const int difficulty = GetGameDifficulty();
    // Set before the range test, so this output is 0 even if the difficulty is unknown.
    itemsToHide = 0;
    // The test relies on CASUAL being the lowest and EXPERT the highest difficulty value.
    if (difficulty < CASUAL || difficulty > EXPERT)
        return;
    // The first search of the game is easier.
    const bool isFirst = level == "aquarium_HO" && chapter == "Sisters" && stage == 1;
    // CASUAL gives fewer words and also hides other objects: 12 and 20 in the first search, 15 and
    // 10 later. ADVANCED and EXPERT share their numbers and differ only in `markOffScreen`.
    if (difficulty == CASUAL) {
        count = isFirst ? 12 : 15;
        itemsToHide = isFirst ? 20 : 10;
    } else {
        count = isFirst ? 15 : 20;
    }
    markOffScreen = difficulty != EXPERT;
}

int krGameManager::GetPresetPieceCount(const std::string& level, const std::string& chapter) const
{
    const int difficulty = GetGameDifficulty();
    if (level == "mini_game" && chapter == "Gate")
        return difficulty == CASUAL ? 7 : difficulty == ADVANCED ? 2 : 0;
    // The whole && chain is the condition of the ?:, so all three parts must hold to get 3 pieces.
    return level == "kitchen_puzzle" && chapter == "Sisters" && difficulty == CASUAL ? 3 : 0;
}
