#pragma once

#include <cstdint>
#include <cstdio>
#include <string>
#include <vector>

// Leaves behind what a developer needs after a crash, and sends it when the program is started with
// "-senddump".
namespace CrashReport {
struct Settings {
    // Begins the names of all files, with underscores for blanks and all else that is no plain letter.
    std::string applicationName;
    std::string version = "undefined_version";
    // The host that takes the reports; empty: the one that the program was built with.
    std::string server;
    std::string uploadPath = "registrator/dump/dump.php";
    // What the player is told; empty: where the report lies.
    std::string message;
    // Where the files stand.
    std::string folder;
    bool sendAtOnce = false;
};

enum class Start {
    Play,   // the program goes on
    Done,   // it was only started to send the report of the last crash, or to tell the player about it
    Failed, // and could not
};
Start Install(const Settings& settings, const std::string& commandLine);

// The text of the box after a crash.
std::string GetMessage();

// The files that hold the player's progress; the report takes them along. Empty without a player.
void SetProfileFiles(const std::string& common, const std::string& player);

// True when the server took the report.
bool Upload();

// A pack holds "KPDM", the number of files, and for each its path and its content behind their lengths.
// PackFiles leaves out what can't be read. It and UnpackFiles are true exactly when every file came through.
bool PackFiles(const std::vector<std::string>& files, const std::string& packPath);
// The argument begins with the path of a pack, in double quotes when it has blanks. The files come into a
// folder beside it that has its name.
bool UnpackFiles(const std::string& argument);

void AddFile(std::vector<std::string>& files, const std::string& path);
// What stands between separators, empty pieces included; text in double quotes is never cut.
void SplitText(const std::string& text, char separator, std::vector<std::string>& pieces);
std::int64_t GetFileSize(std::FILE* file); // nothing calls it
} // namespace CrashReport
