#include "support/Paths.h"

std::string TestData(const std::string& path)
{
    return GameRoot("/tests/data" + path);
}

std::string GameRoot(const std::string& path)
{
    return GAME_ROOT + path;
}
