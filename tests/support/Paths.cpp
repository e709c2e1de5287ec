/*
 * Locates the project from the running program, and builds a folder that mirrors the game through
 * links but has its own window settings.
 */
#include "support/Paths.h"

#include "core/Log.h"

#include <filesystem>
#include <fstream>

std::string TestData(const std::string& path)
{
    return GameRoot("/tests/data" + path);
}

std::string GameRoot(const std::string& path)
{
    // Find the project relative to this program, so that several checkouts can share compiled files.
    static const std::string root =
        std::filesystem::canonical(std::filesystem::canonical("/proc/self/exe").parent_path() / GAME_ROOT);
    return root + path;
}

std::string LinkGame(const std::string& folder, int width, int height)
{
    namespace fs = std::filesystem;
    fs::create_directories(folder + "/data");
    // The scale is relative to 1280 x 720, so a window of 640 x 360 gets 0.5 for both.
    std::ofstream(folder + "/data/gfx_pc.xml")
        << FormatString("<Root><GfxWnd gfx_width='%d' gfx_height='%d'/><Gfx sx='%f' sy='%f'/></Root>", width,
                        height, width / 1280.0, height / 720.0);
    for (const std::string inside : {"/", "/data/"}) {
        for (const fs::path& file : fs::directory_iterator(GameRoot() + inside)) {
            // Skips what exists already: the real data folder, whose entries are linked one by
            // one, and the settings file written above.
            if (const fs::path link = folder + inside + file.filename().string(); !fs::exists(link))
                fs::create_symlink(fs::absolute(file), link);
        }
    }
    return folder;
}
