/*
 * Checks the system functions against real files, processes and locks in a temporary folder that
 * each test gets for itself. Three C library functions are replaced here so that tests can watch
 * the disk being synchronised or make modes and locks fail. Other instances of the game are played
 * by forked processes, which report through their exit code or through marker files. The
 * replacements are controlled by global variables, so a test that sets one must reset it at its
 * end.
 */
#include "platform/System.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cerrno>
#include <csignal>
#include <cstdarg>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iterator>

#include <fcntl.h>
#include <pwd.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {
namespace fs = std::filesystem;

// The error with which fchmod and file locks fail, as on a file system that doesn't support them. 0 for a
// normal file system.
int refusal = 0;

// Called whenever the program waits for the disk.
std::function<void()> onSync;
} // namespace

// A function defined in the program takes precedence over the one in the shared C library, so
// calls from the game's code arrive here. The system call is made directly, as calling fsync would
// lead back to this function.
extern "C" int fsync(int file)
{
    if (onSync)
        onSync();
    return static_cast<int>(syscall(SYS_fsync, file));
}

extern "C" int fchmod(int file, mode_t mode) noexcept
{
    errno = refusal;
    return refusal ? -1 : static_cast<int>(syscall(SYS_fchmod, file, mode));
}

extern "C" int fcntl(int file, int command, ...)
{
    std::va_list arguments;
    va_start(arguments, command);
    void* const argument = va_arg(arguments, void*);
    va_end(arguments);
    errno = refusal;
    // Only taking a lock is refused; other commands still reach the system, so files remain
    // usable.
    return refusal && command == F_SETLK ? -1 : static_cast<int>(syscall(SYS_fcntl, file, command, argument));
}

namespace {

class SystemTest : public testing::Test
{
protected:
    SystemTest()
    {
        std::string folder = (fs::temp_directory_path() / "system_test_XXXXXX").string();
        // mkdtemp writes the final name over the X characters, so it needs a buffer that can be
        // changed.
        m_folder = mkdtemp(folder.data());
    }
    ~SystemTest() override { fs::remove_all(m_folder); }

    std::string Path(const std::string& name) const { return m_folder + "/" + name; }
    // Starts another instance of the game. Once it has marked itself as exiting, it calls `last`, and then
    // exits.
    pid_t StartEndingInstance(const std::function<void()>& last) const
    {
        const pid_t process = fork();
        if (process == 0) {
            // The order matters: the marker file comes last, so when the parent sees it, the lock
            // is held and the instance is marked as exiting.
            System::LockInstance(Path("lock"));
            System::MarkAsExiting();
            std::ofstream(Path("ending")).flush();
            last();
            // _exit skips the destructors and the rest of the test run. Otherwise, the child could
            // delete the folder that the parent still uses.
            _exit(0);
        }
        while (!System::Exists(Path("ending")))
            System::Sleep(1);
        return process;
    }
    static std::string Read(const std::string& path)
    {
        std::ifstream file(path, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }
    std::vector<std::string> ListFiles() const
    {
        std::vector<std::string> names;
        for (const auto& entry : fs::directory_iterator(m_folder))
            names.push_back(entry.path().filename());
        return names;
    }

    std::string m_folder;
};

TEST_F(SystemTest, AReplacedFileIsAlwaysCompleteEitherOldOrNew)
{
    const std::string path = Path("save");
    ASSERT_TRUE(System::ReplaceFile(path, "old", 3));
    ASSERT_TRUE(System::ReplaceFile(path, "newer", 5));
    EXPECT_EQ(Read(path), "newer");

    // Simulate a full disk in a separate process, whose files can't grow beyond 1,000 bytes.
    const pid_t child = fork();
    if (child == 0) {
        // By default, the signal for exceeding the limit would end the process. When it is
        // ignored, the write fails with an error that ReplaceFile can report. The limit is set in
        // a child because it would hinder all later writes of the test program.
        System::IgnoreFileSizeSignal();
        const rlimit limit{1000, 1000};
        setrlimit(RLIMIT_FSIZE, &limit);
        const std::string large(5000, 'x');
        _exit(System::ReplaceFile(path, large.data(), large.size()) ? 1 : 0);
    }
    int status = -1;
    waitpid(child, &status, 0);
    // The child exits with 0 only if ReplaceFile returned false. An end by a signal would give
    // another status.
    EXPECT_EQ(status, 0) << "a failure must be reported";
    EXPECT_EQ(Read(path), "newer");
    EXPECT_THAT(ListFiles(), testing::ElementsAre("save"));
    EXPECT_FALSE(System::ReplaceFile(Path("missing/save"), "x", 1));
}

TEST_F(SystemTest, AFileIsFullyWrittenToTheDiskBeforeItReplacesTheOldOne)
{
    const std::string path = Path("save");
    std::vector<std::string> seen;
    // Records what the path holds at the moment of each synchronisation. The first call doesn't
    // ask for one, and the second must make exactly one while the old content is still in place:
    // "new" here would mean that the file was replaced too early.
    onSync = [&] { seen.push_back(Read(path)); };
    EXPECT_TRUE(System::ReplaceFile(path, "old", 3));
    EXPECT_TRUE(System::ReplaceFile(path, "new", 3, true));
    // The function refers to local variables of this test, so it must not outlive them.
    onSync = nullptr;
    EXPECT_THAT(seen, testing::ElementsAre("old"));
    EXPECT_EQ(Read(path), "new");
}

TEST_F(SystemTest, OnlyOrdinaryFilesAreMapped)
{
    std::ofstream(Path("file")) << "content";
    std::ofstream(Path("empty")).flush();
    const MappedFile file(Path("file"));
    ASSERT_TRUE(file.IsValid());
    EXPECT_EQ(std::string(file.GetData(), file.GetSize()), "content");
    // An empty file can't be mapped with mmap, which refuses a length of 0, but it still counts as
    // valid.
    EXPECT_TRUE(MappedFile(Path("empty")).IsValid());
    EXPECT_FALSE(MappedFile(m_folder).IsValid());
    EXPECT_FALSE(MappedFile(Path("missing")).IsValid());
}

TEST_F(SystemTest, ASecondInstanceIsRefusedAndShowsTheFirst)
{
    const std::string path = Path("lock");
    ASSERT_TRUE(System::LockInstance(path));
    EXPECT_FALSE(System::TakeShowRequest());
    // Locks made with fcntl belong to a process and are not inherited by fork, so the child
    // competes for the lock like a separate instance.
    const pid_t child = fork();
    if (child == 0)
        _exit(System::LockInstance(path) ? 1 : 0);
    int status = -1;
    waitpid(child, &status, 0);
    EXPECT_EQ(status, 0);
    EXPECT_TRUE(System::TakeShowRequest());
    // The first call has used up the request, so the window is shown once for each refused
    // instance.
    EXPECT_FALSE(System::TakeShowRequest());
}

TEST_F(SystemTest, ANewInstanceWaitsForOneThatIsEnding)
{
    const pid_t first = StartEndingInstance([this] {
        System::Sleep(300);
        std::ofstream(Path("ended")).flush();
    });
    EXPECT_TRUE(System::LockInstance(Path("lock")));
    // The child writes this file 300 milliseconds after it marked itself, just before it exits. If
    // LockInstance had not waited, the file would be missing.
    EXPECT_TRUE(System::Exists(Path("ended")));
    waitpid(first, nullptr, 0);
}

TEST_F(SystemTest, AnInstanceThatDoesNotEndIsReportedAfterTenSeconds)
{
    const pid_t first = StartEndingInstance([] { pause(); });
    int unended = 0;
    EXPECT_FALSE(System::LockInstance(Path("lock"), &unended));
    EXPECT_EQ(unended, first);
    kill(first, SIGKILL);
    // The system releases the lock when the process ends, so the test waits for that before it
    // tries again.
    waitpid(first, nullptr, 0);
    EXPECT_TRUE(System::LockInstance(Path("lock")));
}

TEST_F(SystemTest, TheGameWorksOnFileSystemsWithoutModesAndLocks)
{
    const std::string path = Path("file");
    for (const int answer : {EPERM, ENOLCK, ENOTSUP}) {
        refusal = answer;
        // The error number itself is the content, so each round writes different bytes and an
        // unchanged file would be noticed.
        EXPECT_TRUE(System::ReplaceFile(path, &answer, sizeof answer)) << std::strerror(answer);
        EXPECT_EQ(Read(path), std::string(reinterpret_cast<const char*>(&answer), sizeof answer));
        EXPECT_TRUE(System::LockInstance(Path("lock"))) << std::strerror(answer);
    }
    // Only these two errors mean that another process holds the lock.
    for (const int answer : {EACCES, EAGAIN}) {
        refusal = answer;
        EXPECT_FALSE(System::LockInstance(Path("lock")));
    }
    refusal = 0;
}

TEST_F(SystemTest, UserFoldersComeFromTheDesktopsSettings)
{
    setenv("HOME", m_folder.c_str(), 1);
    setenv("XDG_CONFIG_HOME", m_folder.c_str(), 1);
    unsetenv("XDG_DATA_HOME");
    fs::create_directory(Path("Musik"));
    std::ofstream(Path("user-dirs.dirs")) << "# comment\nXDG_MUSIC_DIR=\"$HOME/Musik\"\n"
                                             "XDG_PICTURES_DIR=\"$HOME/gone\"\nXDG_DOCUMENTS_DIR=\"\n";
    // Only the music folder is usable. The entry for pictures names a folder that doesn't exist,
    // and the one for documents has no closing quote, so both fall back to the home folder.
    EXPECT_EQ(System::GetUserFolder(System::UserFolder::Music), Path("Musik"));
    EXPECT_EQ(System::GetUserFolder(System::UserFolder::Pictures), m_folder);
    EXPECT_EQ(System::GetUserFolder(System::UserFolder::Documents), m_folder);
    EXPECT_EQ(System::GetUserFolder(System::UserFolder::ApplicationData), Path(".local/share"));
}

TEST_F(SystemTest, FoldersDoNotDependOnTheCurrentFolder)
{
    // The name is copied at once, because later calls of getpwuid may overwrite its result.
    const std::string home = getpwuid(getuid())->pw_dir;
    unsetenv("XDG_CONFIG_HOME");
    for (const char* name : {"HOME", "XDG_DATA_HOME"})
        for (const char* value : {"", "relative", "./here"}) {
            setenv("HOME", m_folder.c_str(), 1);
            unsetenv("XDG_DATA_HOME");
            setenv(name, value, 1);
            // Without a usable HOME, the home folder comes from the user database. An unusable
            // XDG_DATA_HOME is ignored, and the default below HOME applies.
            const std::string expected = name == std::string("HOME") ? home : m_folder;
            EXPECT_EQ(System::GetUserFolder(System::UserFolder::ApplicationData), expected + "/.local/share")
                << name << "=" << value;
        }
}

TEST_F(SystemTest, ProgramsGetTheirArgumentsAsTheyAre)
{
    // After the command, sh takes the next argument as $0 and the last one as $1. If the arguments
    // were joined into one command line, the semicolon would split it and the text would not
    // arrive whole.
    EXPECT_EQ(System::Run({"sh", "-c", "test \"$1\" = '; exit 9'", "sh", "; exit 9"}), 0);
    EXPECT_EQ(System::Run({"sh", "-c", "exit 3"}), 3);
    EXPECT_EQ(System::Run({"no-such-program-anywhere"}), -1);
}
} // namespace
