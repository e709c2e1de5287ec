/*
 * Saves the traces of a crash and delivers them from a new process. Install either handles a
 * command line switch or prepares the paths and registers OnException. After a crash, OnException
 * writes its files from these prepared buffers and restarts the program with a switch, which leads
 * back to Install and from there to the message or to Upload. Upload packs the files and posts
 * them as hexadecimal text. The list of profile files and the pack share one format of
 * length-prefixed texts, written by AppendText and read by ReadText.
 */
#include "core/CrashReport.h"

#include "core/App.h"
#include "core/ByteReader.h"
#include "platform/Crash.h"
#include "platform/Http.h"
#include "platform/System.h"
#include "platform/Window.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cstring>
#include <string_view>

namespace {
// Leave crashes to the handlers of the sanitizers: their reports say more.
#ifdef SANITIZED_BUILD
constexpr bool HANDLES_CRASHES = false;
#else
constexpr bool HANDLES_CRASHES = true;
#endif

constexpr const char* SEND_SWITCH = "-senddump";
constexpr const char* MESSAGE_SWITCH = "-crashmessage";
constexpr std::string_view PACK_MAGIC = "KPDM";

CrashReport::Settings settings;
std::string crashName;

// The paths that the crash handler needs. They are stored in advance, because the handler can't allocate
// memory.
constexpr std::size_t LONGEST_PATH = 4096;
char dumpPath[LONGEST_PATH];
char logPath[LONGEST_PATH];
char profilePath[LONGEST_PATH];

struct ProfilePaths {
    std::size_t size = 0;
    std::array<char, 2 * LONGEST_PATH> data{};
};
// SetProfileFiles fills one buffer while currentProfilePaths points to the other, so the handler
// never sees a half-written list. The pointer is null until the first call.
ProfilePaths profilePathBuffers[2];
std::atomic<const ProfilePaths*> currentProfilePaths = nullptr;

std::string CrashFile(const char* ending)
{
    return settings.folder + "/" + crashName + ending;
}

// Writes the low 32 bits, lowest byte first, as ReadLittle32 expects: 300 becomes 2C 01 00 00.
void AppendNumber(std::string& out, std::size_t number)
{
    for (int shift = 0; shift < 32; shift += 8)
        out += static_cast<char>(number >> shift);
}

// The length includes the final NUL, so "ab" is stored as the number 3 and three bytes.
void AppendText(std::string& out, const std::string& text)
{
    AppendNumber(out, text.size() + 1);
    out.append(text.c_str(), text.size() + 1);
}

// The view points into the reader's data, so it must not outlive the mapped file. It is empty if
// too few bytes are left.
std::string_view ReadChars(ByteReader& reader, std::size_t size)
{
    const auto bytes = reader.ReadBytes(size);
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

// ReadBytes and ReadText read a length, and then that many bytes.
std::string_view ReadBytes(ByteReader& reader)
{
    return ReadChars(reader, reader.ReadLittle32());
}

std::string ReadText(ByteReader& reader)
{
    const std::string_view bytes = ReadBytes(reader);
    return std::string(bytes.substr(0, bytes.find('\0')));
}

// The files must be written before the restart, because the process started with SEND_SWITCH reads
// them in Upload.
void OnException(const Crash& crash)
{
    if (const ProfilePaths* paths = currentProfilePaths)
        Crash::WriteFile(profilePath, paths->data.data(), paths->size);
    crash.AppendRegisters(logPath);
    crash.WriteDump(dumpPath);
    if (settings.sendAtOnce)
        Crash::Restart(SEND_SWITCH);
    // Show a message to the player in a new process, because the crashed process may be too damaged to open a
    // window.
    if (!App::IsQuitting() && !App::IsTestMode() && App::HasGraphics())
        Crash::Restart(MESSAGE_SWITCH);
}

void CopyPath(char (&buffer)[LONGEST_PATH], const std::string& path)
{
    // At most LONGEST_PATH - 1 characters are copied, which leaves room for the final 0. Longer
    // paths are cut.
    buffer[path.copy(buffer, LONGEST_PATH - 1)] = 0;
}

std::string ToHex(const MappedFile& file)
{
    std::string text;
    text.reserve(file.GetSize() * 2);
    for (std::size_t i = 0; i < file.GetSize(); ++i) {
        const auto byte = static_cast<unsigned char>(file.GetData()[i]);
        text += "0123456789ABCDEF"[byte >> 4];
        text += "0123456789ABCDEF"[byte & 15];
    }
    return text;
}

// Prints to standard error, because no log is open when the program only sends a report.
void PrintNotSent(const std::string& reason)
{
    std::fprintf(stderr, "The crash report was not sent: %s. Its files stay in %s\n", reason.c_str(),
                 settings.folder.c_str());
}

// Returns the file name without its folders. A pack may come from an untrusted source, and must not write
// outside its own folder.
std::string GetFileName(const std::string& path)
{
    // Without a separator, npos + 1 wraps to 0 and the whole text is kept. A path that ends with a
    // separator gives an empty name, which UnpackFiles rejects.
    const std::string name = path.substr(path.find_last_of("/\\") + 1);
    return name == "." || name == ".." ? "" : name;
}
} // namespace

namespace CrashReport {
Start Install(const Settings& newSettings, const std::string& commandLine)
{
    settings = newSettings;
    if (settings.server.empty())
        settings.server = CRASH_REPORT_SERVER;
    // CrashFile uses this name, so it must be final before any report path is built. "My Game"
    // becomes "My_Game".
    crashName = settings.applicationName;
    std::ranges::replace_if(
        crashName, [](char c) { return c < 33 || c > 126; }, '_');

    // Both switches return before Crash::Install, so a process that only reports a crash doesn't
    // register OnException.
    if (commandLine.find(MESSAGE_SWITCH) != std::string::npos)
        return Window().ShowMessage(crashName, GetMessage(), false) ? Start::Done : Start::Failed;
    if (commandLine.find(SEND_SWITCH) != std::string::npos)
        return Upload() ? Start::Done : Start::Failed;

    CopyPath(dumpPath, CrashFile(".dmp"));
    CopyPath(logPath, CrashFile("_log.txt"));
    CopyPath(profilePath, CrashFile("_prof.tmp"));
    // Publishes a list of two empty texts, so that a crash before the first real call still
    // replaces an older list on the disk.
    SetProfileFiles("", "");
    if (HANDLES_CRASHES && !settings.applicationName.empty())
        Crash::Install(OnException);
    return Start::Play;
}

std::string GetMessage()
{
    if (!settings.message.empty())
        return settings.message;
    return "  An unexpected exception has occurred!\n\n  The crash log file " + crashName +
           ".dmp was created in the folder\n  " + settings.folder;
}

// Calls must not overlap, because two at once would choose the same spare buffer.
void SetProfileFiles(const std::string& common, const std::string& player)
{
    std::string bytes;
    AppendText(bytes, common);
    AppendText(bytes, player);
    // Fill the buffer that isn't in use: a crash can happen at any moment, and the crash handler then saves
    // the other buffer to a file.
    ProfilePaths& paths = profilePathBuffers[currentProfilePaths == &profilePathBuffers[0] ? 1 : 0];
    paths.size = bytes.copy(paths.data.data(), paths.data.size());
    // This must come last: from here on, the handler may read the buffer.
    currentProfilePaths = &paths;
}

bool Upload()
{
    if (settings.server.empty()) {
        PrintNotSent("this build has no server for crash reports");
        return false;
    }
    std::vector<std::string> files;
    AddFile(files, CrashFile(".dmp"));
    AddFile(files, CrashFile("_log.txt"));
    {
        // The block ends the mapping before the list is deleted below.
        const MappedFile paths(CrashFile("_prof.tmp"));
        ByteReader reader(paths.GetData(), paths.GetSize());
        // This ends even if the list is damaged, because a failed read moves the reader to the
        // end. Empty texts, such as that of a missing player, are skipped.
        while (reader.GetLeft() > 0)
            if (const std::string path = ReadText(reader); !path.empty())
                AddFile(files, path);
    }
    // PackFiles returns false if it skips a file, so without this line one missing log would
    // prevent the whole report.
    std::erase_if(files, [](const std::string& path) { return !MappedFile(path).IsValid(); });
    const std::string pack = CrashFile("_pack.zip");
    if (!PackFiles(files, pack)) {
        PrintNotSent("it can't be written to " + pack);
        return false;
    }

    const int status = Http::Post(Http::MakeForm(settings.server + "/" + settings.uploadPath,
                                                 "appname=" + crashName + "&version=" + settings.version +
                                                     "&dump=" + ToHex(MappedFile(pack)) + "&log="));
    const bool sent = Http::IsSuccess(status);

    // The pack is deleted even after a failure, since the next Upload builds it again. The list of
    // profile files is deleted only after a success, so that a retry still finds them.
    System::DeleteFile(pack);
    if (!sent) {
        PrintNotSent(settings.server +
                     (status == 0 ? " didn't answer" : " answered " + std::to_string(status)));
        return false;
    }
    System::DeleteFile(CrashFile("_prof.tmp"));
    std::printf("The crash report was sent\n");
    return true;
}

bool PackFiles(const std::vector<std::string>& files, const std::string& packPath)
{
    std::string entries;
    std::size_t count = 0;
    for (const std::string& path : files) {
        const MappedFile file(path);
        if (!file.IsValid())
            continue;
        AppendText(entries, path);
        AppendNumber(entries, file.GetSize());
        // The empty text stands in for a null pointer, which append must not receive.
        entries.append(file.GetData() ? file.GetData() : "", file.GetSize());
        ++count;
    }
    // The number of files precedes the entries but is only known after the loop, so the entries
    // are collected separately.
    std::string pack(PACK_MAGIC);
    AppendNumber(pack, count);
    pack += entries;
    // The pack is written even if files were skipped; only the result is then false.
    return System::ReplaceFile(packPath, pack.data(), pack.size()) && count == files.size();
}

bool UnpackFiles(const std::string& argument)
{
    std::vector<std::string> pieces;
    SplitText(argument, ' ', pieces);
    // SplitText always yields at least one piece, so front is valid even for an empty argument.
    const std::string& packPath = pieces.front();
    const MappedFile pack(packPath);
    ByteReader reader(pack.GetData(), pack.GetSize());
    const bool isPack = ReadChars(reader, PACK_MAGIC.size()) == PACK_MAGIC;
    const std::uint32_t count = reader.ReadLittle32();
    if (!isPack || reader.HasFailed())
        return false;

    // The search for the dot starts at the file name, so dots in folder names don't count:
    // "a.b/c.zip" gives "a.b/c". Without a dot, the folder would equal the pack's own path, which
    // is refused.
    const std::size_t nameStart = packPath.find_last_of("/\\") + 1;
    const std::string folder = packPath.substr(0, packPath.find('.', nameStart));
    if (folder == packPath || !System::CreateFolder(folder))
        return false;
    for (std::uint32_t i = 0; i < count; ++i) {
        const std::string name = GetFileName(ReadText(reader));
        const std::string_view content = ReadBytes(reader);
        // The check comes before the write, so a truncated entry creates no file, and a count that
        // is too high ends here. Files unpacked earlier stay.
        if (reader.HasFailed() || name.empty() ||
            !System::ReplaceFile(folder + "/" + name, content.data(), content.size()))
            return false;
    }
    return true;
}

void AddFile(std::vector<std::string>& files, const std::string& path)
{
    files.push_back(path);
}

// For example, a "b c" d, split at blanks, gives the three pieces a, b c and d. Two separators in
// a row give an empty piece between them.
void SplitText(const std::string& text, char separator, std::vector<std::string>& pieces)
{
    pieces.assign(1, "");
    bool quoted = false;
    for (const char c : text) {
        if (c == '"')
            quoted = !quoted;
        else if (c == separator && !quoted)
            pieces.emplace_back();
        else
            pieces.back() += c;
    }
}

// Leaves the file at its start, whatever its position was before.
std::int64_t GetFileSize(std::FILE* file)
{
    std::fseek(file, 0, SEEK_END);
    const std::int64_t size = std::ftell(file);
    std::fseek(file, 0, SEEK_SET);
    return size;
}
} // namespace CrashReport
