#include "support/Paths.h"

#include <filesystem>

std::string TestData(const std::string& path)
{
    return GameRoot("/tests/data" + path);
}

std::string GameRoot(const std::string& path)
{
    // Found from the program's own place, so that what is compiled can be shared between checkouts.
    static const std::string root =
        std::filesystem::canonical(std::filesystem::canonical("/proc/self/exe").parent_path() / GAME_ROOT);
    return root + path;
}
