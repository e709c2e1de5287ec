#pragma once

#include <cstdint>
#include <cstdio>
#include <string>
#include <vector>

// Writes the files that a developer needs after a crash. Sends them if the program is started with
// "-senddump".
namespace CrashReport {
struct Settings {
    // The names of all report files begin with this name. Blanks and characters outside ASCII become
    // underscores.
    std::string applicationName;
    std::string version = "undefined_version";
    // The server that receives the reports. Empty for the server set in the build.
    std::string server;
    std::string uploadPath = "registrator/dump/dump.php";
    // The text that the player sees after a crash. If it is empty, they see a default text that names the
    // folder of the report.
    std::string message;
    // The folder of the report files.
    std::string folder;
    bool sendAtOnce = false;
};

enum class Start {
    Play,   // continue with the normal start
    Done,   // quit: the crash report was sent, or the crash message was shown
    Failed, // quit: the crash report wasn't sent
};
Start Install(const Settings& settings, const std::string& commandLine);

// Returns the text of the message box that appears after a crash.
std::string GetMessage();

// Sets the files of the player's progress, which are added to a crash report. `common` is the file that all
// players share. `player` is the current player's file, or empty if there is no player.
void SetProfileFiles(const std::string& common, const std::string& player);

// Sends the report of the most recent crash. True if the server accepted it.
bool Upload();

// Writes the files into one pack. The pack starts with "KPDM" and the number of files. Then, for each file,
// it contains the length of the path, the path with a NUL at its end, the length of the content, and the
// content. Skips files that can't be read. True only if the pack was written and contains every file.
bool PackFiles(const std::vector<std::string>& files, const std::string& packPath);
// Unpacks the files of a pack. True only if every file was unpacked. The argument must start with the pack's
// path, in double quotes if it contains blanks. The files go into a folder next to the pack, named like the
// pack up to its first dot.
bool UnpackFiles(const std::string& argument);

void AddFile(std::vector<std::string>& files, const std::string& path);
// Splits the text at the separators, and keeps empty pieces. Text in double quotes isn't split, and loses its
// quotes.
void SplitText(const std::string& text, char separator, std::vector<std::string>& pieces);
std::int64_t GetFileSize(std::FILE* file); // nothing calls it
} // namespace CrashReport
