#pragma once

#include "support/Paths.h"

#include <cstdint>
#include <filesystem>
#include <string>

// Hands one input to Game::Play. The game is started once, since that costs a thousand inputs.
template <class Game>
int PlayInRunningGame(const uint8_t* data, size_t size)
{
    // The game and the fuzzer each find their files from a folder of their own.
    const std::filesystem::path folder = std::filesystem::current_path();
    static Game game;
    std::filesystem::current_path(TestData());
    game.Play(std::string(reinterpret_cast<const char*>(data), size));
    std::filesystem::current_path(folder);
    return 0;
}
