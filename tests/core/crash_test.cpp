/*
 * Checks how a crash is recorded, packed and sent. Crashes are provoked in child processes, and
 * the parent then reads the files they left and the signal that ended them. Packs are compared
 * byte by byte with ones built by Number and Entry, and damaged packs are built the same way.
 * Sending runs against a local HttpServer whose prepared answers decide whether the report counts
 * as accepted and which files remain.
 */
#include "core/CrashReport.h"
#include "core/Thread.h"
#include "platform/Crash.h"
#include "platform/System.h"
#include "support/GameTest.h"
#include "support/HttpServer.h"

#include <algorithm>
#include <csignal>
#include <filesystem>
#include <thread>

#include <sys/wait.h>
#include <unistd.h>

namespace {
using testing::HasSubstr;

class CrashTest : public GameTest
{
protected:
    // The length is passed explicitly, so zero bytes stay in the string. The bytes have the order
    // of the machine: 2 becomes 2, 0, 0, 0 on a little-endian one.
    static std::string Number(std::uint32_t number) { return {reinterpret_cast<char*>(&number), 4}; }
    // Builds one file of a pack: the length of the name with its final zero, the name, the length
    // of the content, the content. Entry("a", "abc") has 4 + 2 + 4 + 3 = 13 bytes.
    static std::string Entry(const std::string& name, const std::string& content)
    {
        return Number(static_cast<std::uint32_t>(name.size() + 1)) + name + '\0' +
               Number(static_cast<std::uint32_t>(content.size())) + content;
    }
};

TEST_F(CrashTest, FilesCanBePackedAndUnpacked)
{
    const std::string a = TempPath("a");
    const std::string b = TempPath("b");
    const std::string pack = TempPath("the pack.zip");
    WriteFile(a, "abc");
    WriteFile(b, "");
    EXPECT_TRUE(CrashReport::PackFiles({a, b}, pack));
    EXPECT_EQ(ReadFile(pack), "KPDM" + Number(2) + Entry(a, "abc") + Entry(b, ""));

    // The missing file stands in the middle, so packing must go on after it. The count in the
    // header is 2, the number of files written, not the 3 requested.
    EXPECT_FALSE(CrashReport::PackFiles({a, TempPath("missing"), b}, pack))
        << "a missing file must be reported";
    EXPECT_EQ(ReadFile(pack), "KPDM" + Number(2) + Entry(a, "abc") + Entry(b, ""))
        << "the pack must contain the other files";

    // The argument is a command line, not a bare path: the quotes keep the space in the name, and
    // what follows them is ignored. The files go to a folder named like the pack without its
    // extension, and of their stored paths only the last part is used.
    EXPECT_TRUE(CrashReport::UnpackFiles('"' + pack + "\" more"));
    EXPECT_EQ(ReadFile(TempPath("the pack/a")), "abc");
    EXPECT_TRUE(std::filesystem::exists(TempPath("the pack/b")));
}

TEST_F(CrashTest, DamagedAndHostilePacksAreRefused)
{
    const std::string pack = TempPath("pack.zip");
    // The packs end too early at different places, start with wrong letters, announce a name of
    // 4294967295 bytes or 100 bytes of content where 5 follow, or have names without a usable last
    // part. The largest length would also wrap around in a careless 32-bit sum.
    for (const std::string& content :
         {std::string(), std::string("KPDM"), "KPDN" + Number(0), "KPDM" + Number(1),
          "KPDM" + Number(1) + Number(~0u),
          "KPDM" + Number(1) + Number(2) + "a" + '\0' + Number(100) + "short",
          "KPDM" + Number(1) + Entry("..", "x"), "KPDM" + Number(1) + Entry("a/", "x"),
          "KPDM" + Number(1) + Entry("", "x")}) {
        WriteFile(pack, content);
        EXPECT_FALSE(CrashReport::UnpackFiles(pack)) << testing::PrintToString(content);
    }
    // Both kinds of slashes separate folders, even where a backslash is an ordinary character in
    // file names. Only the last part counts, so both files land in the folder of the pack.
    WriteFile(pack, "KPDM" + Number(2) + Entry("../../outside", "x") + Entry("c:\\dir\\name", "y"));
    EXPECT_TRUE(CrashReport::UnpackFiles(pack));
    EXPECT_EQ(ReadFile(TempPath("pack/outside")), "x");
    EXPECT_EQ(ReadFile(TempPath("pack/name")), "y");
}

// Uses more stack than any thread has.
int Descend(int depth)
{
    // Each call takes at least 1 KiB, so a stack of 8 MiB ends after about 8000 calls. The
    // volatile array, read after the recursive call, keeps the compiler from turning the recursion
    // into a loop.
    volatile int room[256] = {depth};
    return depth == 0 ? 0 : Descend(depth - 1) + room[0];
}

TEST_F(CrashTest, AStackOverflowOutsideTheMainStackWritesADump)
{
    // Static, so the handler can use it without a capture.
    static const std::string dump = TempPath("dump");
    const auto overflow = [] {
        Crash::Install([](const Crash& crash) { crash.WriteDump(dump.c_str()); });
        StartThread([] {
            // In a sanitizer build, each thread has a small signal stack even without our code. So check that
            // the signal stack is ours.
            stack_t stack{};
            // With a null pointer as its first argument, this only asks for the signal stack of
            // the current thread. Such a stack belongs to a single thread, and without one a
            // handler has no room to run after an overflow.
            sigaltstack(nullptr, &stack);
            // If the stack is too small, nothing crashes, the child isn't killed by SIGSEGV and
            // the expectation below fails.
            if (stack.ss_size >= 256 * 1024)
                Descend(1 << 30);
        }).join();
    };
    EXPECT_EXIT(overflow(), testing::KilledBySignal(SIGSEGV), "");
    EXPECT_THAT(ReadFile(dump), HasSubstr("Signal: SIGSEGV"));
}

TEST_F(CrashTest, TheMessageNamesTheReportAndItsFolder)
{
    CrashReport::Settings settings;
    settings.applicationName = "A game";
    settings.folder = TempPath("player");
    CrashReport::Install(settings, "");
    // The space in the application name becomes an underscore in the file name.
    EXPECT_THAT(CrashReport::GetMessage(), HasSubstr(" A_game.dmp "));
    EXPECT_THAT(CrashReport::GetMessage(), testing::EndsWith(settings.folder));
}

TEST_F(CrashTest, ACrashWritesItsFilesAndEndsWithTheSameSignal)
{
    const std::string dump = TempPath("dump");
    const std::string registers = TempPath("registers");
    static const char* dumpPath;
    static const char* registersPath;
    // The pointers must be set before fork, because the child works with a copy of the memory as
    // it is at that moment.
    dumpPath = dump.c_str();
    registersPath = registers.c_str();
    const pid_t child = fork();
    if (child == 0) {
        Crash::Install([](const Crash& crash) {
            crash.WriteDump(dumpPath);
            crash.AppendRegisters(registersPath);
            // The second call must append and not overwrite. Each one writes a heading and nine
            // registers, hence the 20 lines counted below.
            crash.AppendRegisters(registersPath);
        });
        std::raise(SIGSEGV);
        // Reached only if the signal didn't end the child. It then exits normally, which the
        // parent sees in the status, and doesn't go on to run the remaining tests a second time.
        _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    EXPECT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGSEGV);
    EXPECT_THAT(ReadFile(dump), testing::ContainsRegex("^Commit: ([0-9a-f]{40}|unknown)\nSignal: SIGSEGV\n"));
    EXPECT_THAT(ReadFile(dump), HasSubstr("test_core"));
    const std::string text = ReadFile(registers);
    EXPECT_THAT(text, testing::MatchesRegex("(Exception info\n(E[a-z][a-z]:[0-9a-f]+\n)+)+"));
    EXPECT_EQ(std::count(text.begin(), text.end(), '\n'), 20);
}

TEST_F(CrashTest, TheReportIsSentWithTheFilesThatExist)
{
    CrashReport::Settings settings;
    settings.applicationName = "A game - and more";
    settings.folder = TempPath("");
    const std::string stem = TempPath("/A_game_-_and_more");
    // The first five bytes of an empty entry are the length 1 and the final zero, that is an empty
    // string with its length in front.
    const std::string note = Entry("", "").substr(0, 5);
    WriteFile(stem + ".dmp", "dump");

    const std::pair<HttpServer::Answer, bool> cases[] = {
        {HttpServer::Reply("", 500), false},
        {HttpServer::Raw("this is no HTTP"), false},
        {HttpServer::Raw(""), false},
        {HttpServer::Reply(""), true},
        {HttpServer::Late(HttpServer::Reply("thanks")), true},
    };
    for (const auto& [answer, accepted] : cases) {
        // Written anew for each case, since an accepted report deletes it.
        WriteFile(stem + "_prof.tmp", note + note);
        HttpServer server({answer});
        settings.server = server.GetHost();
        testing::internal::CaptureStdout();
        testing::internal::CaptureStderr();
        // The switch is found behind other words too. With it, Install sends the report at once
        // and returns how that went.
        EXPECT_EQ(CrashReport::Install(settings, "-x -senddump"),
                  accepted ? CrashReport::Start::Done : CrashReport::Start::Failed);
        EXPECT_EQ(testing::internal::GetCapturedStdout(), accepted ? "The crash report was sent\n" : "");
        // When the report is accepted, the expected text is empty, which any output contains, so
        // the error output is only checked after a failure.
        EXPECT_THAT(testing::internal::GetCapturedStderr(),
                    HasSubstr(accepted ? "" : "not sent: " + settings.server));
        const std::string request = server.GetRequests().at(0);
        EXPECT_THAT(request, HasSubstr("POST /registrator/dump/dump.php HTTP"));
        // The pack is sent as hexadecimal digits: 4B50444D is KPDM and 01000000 a count of 1,
        // although both the .dmp and the _prof.tmp file exist.
        EXPECT_THAT(request, HasSubstr("\r\n\r\nappname=A_game_-_and_more&version=undefined_version"
                                       "&dump=4B50444D01000000"));
        // Deleted only after the server has accepted the report, so nothing is lost after a
        // failure. The pack is removed in both cases, and the dump itself stays.
        EXPECT_EQ(std::filesystem::exists(stem + "_prof.tmp"), !accepted);
        EXPECT_FALSE(std::filesystem::exists(stem + "_pack.zip"));
        EXPECT_TRUE(std::filesystem::exists(stem + ".dmp"));
    }

    std::filesystem::create_directory(stem + "_pack.zip"); // so the pack can't be written, as on a full disk
    {
        HttpServer unused({});
        settings.server = unused.GetHost();
        testing::internal::CaptureStderr();
        EXPECT_EQ(CrashReport::Install(settings, "-senddump"), CrashReport::Start::Failed);
        EXPECT_THAT(testing::internal::GetCapturedStderr(), HasSubstr("not sent: it can't be written to"));
        // Without a pack there is nothing to send, so the server must not even be contacted.
        EXPECT_THAT(unused.GetRequests(), testing::IsEmpty());
    }
    // The directory must go, or the last report would fail at its pack too and never reach the
    // server.
    std::filesystem::remove(stem + "_pack.zip");

    const HttpServer server({HttpServer::Raw("")});
    settings.server = "https://" + server.GetHost();
    CrashReport::Install(settings, "-senddump");
    // A TLS connection starts with a handshake record, whose first byte is 0x16, while a plain
    // request would start with the P of POST. The server doesn't speak TLS, so the result of
    // Install isn't checked.
    EXPECT_EQ(server.GetRequests().at(0).front(), '\x16') << "a request to an https address must use TLS";
}
} // namespace
