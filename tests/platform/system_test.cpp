#include "platform/System.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {
namespace fs = std::filesystem;

class SystemTest : public testing::Test
{
protected:
    SystemTest()
    {
        std::string folder = (fs::temp_directory_path() / "system_test_XXXXXX").string();
        m_folder = mkdtemp(folder.data());
    }
    ~SystemTest() override { fs::remove_all(m_folder); }

    std::string Path(const std::string& name) const { return m_folder + "/" + name; }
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

TEST_F(SystemTest, ReplacedFileIsThereWholeOldOrNew)
{
    const std::string path = Path("save");
    ASSERT_TRUE(System::ReplaceFile(path, "old", 3));
    ASSERT_TRUE(System::ReplaceFile(path, "newer", 5));
    EXPECT_EQ(Read(path), "newer");

    // In a process of its own, whose files may not grow: what a full disk does.
    const pid_t child = fork();
    if (child == 0) {
        signal(SIGXFSZ, SIG_IGN);
        const rlimit limit{1000, 1000};
        setrlimit(RLIMIT_FSIZE, &limit);
        const std::string large(5000, 'x');
        _exit(System::ReplaceFile(path, large.data(), large.size()) ? 1 : 0);
    }
    int status = -1;
    waitpid(child, &status, 0);
    EXPECT_EQ(status, 0) << "a failure must be reported";
    EXPECT_EQ(Read(path), "newer");
    EXPECT_THAT(ListFiles(), testing::ElementsAre("save"));
    EXPECT_FALSE(System::ReplaceFile(Path("missing/save"), "x", 1));
}

TEST_F(SystemTest, OnlyOrdinaryFilesAreMapped)
{
    std::ofstream(Path("file")) << "content";
    std::ofstream(Path("empty")).flush();
    const MappedFile file(Path("file"));
    ASSERT_TRUE(file.IsValid());
    EXPECT_EQ(std::string(file.GetData(), file.GetSize()), "content");
    EXPECT_TRUE(MappedFile(Path("empty")).IsValid());
    EXPECT_FALSE(MappedFile(m_folder).IsValid());
    EXPECT_FALSE(MappedFile(Path("missing")).IsValid());
}

TEST_F(SystemTest, SecondInstanceIsRefusedAndCallsTheFirst)
{
    const std::string path = Path("lock");
    ASSERT_TRUE(System::LockInstance(path));
    EXPECT_FALSE(System::TakeShowRequest());
    const pid_t child = fork();
    if (child == 0)
        _exit(System::LockInstance(path) ? 1 : 0);
    int status = -1;
    waitpid(child, &status, 0);
    EXPECT_EQ(status, 0);
    EXPECT_TRUE(System::TakeShowRequest());
    EXPECT_FALSE(System::TakeShowRequest());
}

TEST_F(SystemTest, PlayersFoldersAreThoseOfTheDesktop)
{
    setenv("HOME", m_folder.c_str(), 1);
    setenv("XDG_CONFIG_HOME", m_folder.c_str(), 1);
    unsetenv("XDG_DATA_HOME");
    fs::create_directory(Path("Musik"));
    std::ofstream(Path("user-dirs.dirs")) << "# comment\nXDG_MUSIC_DIR=\"$HOME/Musik\"\n"
                                             "XDG_PICTURES_DIR=\"$HOME/gone\"\nXDG_DOCUMENTS_DIR=\"\n";
    EXPECT_EQ(System::GetUserFolder(System::UserFolder::Music), Path("Musik"));
    EXPECT_EQ(System::GetUserFolder(System::UserFolder::Pictures), m_folder);
    EXPECT_EQ(System::GetUserFolder(System::UserFolder::Documents), m_folder);
    EXPECT_EQ(System::GetUserFolder(System::UserFolder::ApplicationData), Path(".local/share"));
}

TEST_F(SystemTest, ProgramsGetTheirArgumentsAsTheyAre)
{
    EXPECT_EQ(System::Run({"sh", "-c", "test \"$1\" = '; exit 9'", "sh", "; exit 9"}), 0);
    EXPECT_EQ(System::Run({"sh", "-c", "exit 3"}), 3);
    EXPECT_EQ(System::Run({"no-such-program-anywhere"}), -1);
}
} // namespace
