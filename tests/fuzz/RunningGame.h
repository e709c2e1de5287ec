#pragma once

#include "support/Paths.h"

#include <cstdint>
#include <filesystem>
#include <string>

// Passes one input to Game::Play. Starts the game only once, because a start takes much longer than an input.
template <class Game>
int PlayInRunningGame(const uint8_t* data, size_t size)
{
    // The game and the fuzzer open their files relative to different folders.
    const std::filesystem::path folder = std::filesystem::current_path();
    static Game game;
    std::filesystem::current_path(TestData());
    game.Play(std::string(reinterpret_cast<const char*>(data), size));
    std::filesystem::current_path(folder);
    return 0;
}
