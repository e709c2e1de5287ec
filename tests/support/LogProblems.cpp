/*
 * Finds suspicious lines in a game log by elimination. ReadLog strips the times, so that the
 * patterns can describe the bare text, and GetLogProblems then drops the lines that match a known
 * pattern. What remains keeps its order.
 */
#include "support/LogProblems.h"

#include "scene/WildcardMask.h"

#include <algorithm>
#include <fstream>

namespace {
// clang-format off
constexpr const char* HARMLESS_LINES[] = {
    // The start
    "\t*", "====*", "InitializeAppDataPath:", "Application::Initialize *", "Application::OnInitialize",
    "Application::OnActivate *", "Application: *", "Application:*.* *", "Build number: *", "Start Appliction: *",
    "Loading pack: *", "Cann't Load pack", "Loading:*", "Loading bin:*", "PBLog: *", "Preload :*",
    "PCApplication::Initialize. Window created*", "DestroyWindow", "Performance Test: *", "[VxLog]: *",
    // Pictures and sounds
    "Gfx::*", "GfxDevice::Initialize: *, ?.?*", "GfxDevice::OnLostDevice", "Screen resolution: *", "Resolutions: *",
    "Calculate matrices: *", "Clip Cursor*", "Texture loaded *", "CreateTextureFromBackBuffer *", "gFilter::Blur *",
    "Starting video: *", "Play sound:*", "MusicManager::Pause", "MusicManager::Resume", "MusicManager::Stop",
    "SoundManager::Initialize: no sound device*",
    // A busy machine. The game then looks for smaller films, and logs how long frames take.
    "Low video not found: *", "DelayedLog: Saving records*", "Render time : *",
    // Panels
    "* Create", "* Destroy", "SCROLLING: *", "CollectionOfItems::SetupPanel - item = *",
    "CollectionOfItems::SetupPanel - node = *",
    // Players
    "Profile version: *", "Profile::Initialize: *", "Profile::CreateProfile: *", "Load Common Profile: *",
    "Load Unique Profile: /*", "Save Common Profile: /*", "Start Buffering", "End Buffering", "Achievement:: *",
    "CheckAchievement(*",
    // Levels
    "GameLevel::CreateGamePanel *", "GameLevel::AddAnimationPanel *", "Game Win: *", "Game Skipped: *",
    "Cheated game skip!", "Script *(*) = *", "AdvLoad: *", "AdvAction ;*", ";__ItemAction__;*", "AdvHint: Activated*",
    "AdvHint: Activate Failure! (Paused)", "AutoPlay: *", "mgSnapGrid::GetCell: *",
    // Close-ups and diary
    "Zoom effect::Copy *", "Zoom effect: Blur all time: *", "Fact added: *",
};
// clang-format on
} // namespace

// A file that can't be opened gives an empty list, which looks the same as an empty log.
std::vector<std::string> ReadLog(const std::string& path)
{
    std::vector<std::string> lines;
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        // A line looks like "12.345 # text". If the text has several lines, only the first has a time.
        constexpr std::string_view mark = " # ";
        const std::size_t found = line.find(mark);
        // Cuts at the first mark only, so "12.345 # a # b" becomes "a # b". A line without a mark
        // is kept whole, and is later judged on its own: a harmless message of several lines needs
        // a pattern for each line that isn't empty.
        lines.push_back(found == std::string::npos ? line : line.substr(found + mark.size()));
    }
    return lines;
}

std::vector<std::string> GetLogProblems(std::vector<std::string> log)
{
    // The log was passed by value, so erasing lines here leaves the caller's list as it was. One
    // matching pattern is enough to drop a line, so a pattern that is too broad would hide real
    // errors.
    std::erase_if(log, [](const std::string& line) {
        return line.empty() || std::ranges::any_of(HARMLESS_LINES, [&](const char* trace) {
                   return WildcardMask(trace).Match(line.c_str());
               });
    });
    return log;
}
