#pragma once

#include "game/profile/Profile.h"
#include "loading/Saver.h"
#include "support/StubApplication.h"
#include "support/TempFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <csignal>

#include <sys/resource.h>

// A player's record. Like the real one, it saves an inventory that all records share, and empties the
// inventory in its destructor.
class RecordWithInventory : public ProfileUnique
{
public:
    ~RecordWithInventory() override { inventory.clear(); }
    bool WriteGamePart(Saver& stream) override { return stream.WriteString(inventory); }
    bool ReadGamePart(Saver& stream) override
    {
        stream.ReadString(inventory);
        return true;
    }

    inline static std::string inventory;
};

class RecordWithScores : public ProfileCommon
{
public:
    bool Init(const std::string&) override
    {
        GetScores().AddTable("Mode1", true);
        GetScores().AddTable("Private", false);
        return true;
    }
    bool WriteGamePart(Saver& stream) override { return stream.WriteInt(launches); }
    bool ReadGamePart(Saver& stream) override { return stream.ReadInt(launches); }
    const char* GetScoreRequestExtra(std::string& version) override
    {
        version = "v2";
        return extra;
    }

    int launches = 0;
    const char* extra = nullptr;
};

// While this object exists, no file can grow beyond `bytes`.
class FullDisk
{
public:
    explicit FullDisk(rlim_t bytes = 0)
    {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &m_before);
        const rlimit limit{bytes, m_before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &m_before); }

private:
    rlimit m_before{};
};

// Tests the profile without a game, in a folder of its own. Each test begins with the player "abc", and can
// restart the profile.
class ProfileTest : public testing::Test
{
protected:
    ProfileTest()
    {
        m_application.SetFolders("Game", "", "", "");
        Restart();
        Players().CreateProfile(u"abc");
    }
    ~ProfileTest() override { SingletonRegistry::DestroyAll(); }

    static Profile& Players() { return Profile::Instance(); }
    static RecordWithScores& Common() { return static_cast<RecordWithScores&>(*Players().GetCommon()); }

    // Starts the profile again, as after a crash: nothing is saved first.
    bool Restart(int version = 6)
    {
        Profile::Destroy();
        m_application.errors.clear();
        Players().SetCommonFactory([] { return std::make_unique<RecordWithScores>(); });
        Players().SetUniqueFactory([] { return std::make_unique<RecordWithInventory>(); });
        Players().Initialize("name", folder.Path("Profiles"));
        SetProfileVersion(version);
        return Players().Load();
    }
    // Returns the errors that were reported to the application since the last start.
    const std::vector<int>& GetErrors() const { return m_application.errors; }

    static std::vector<std::u16string> GetNames()
    {
        std::vector<std::u16string> names;
        for (int i = 0; i < Players().GetProfileCount(); ++i)
            names.push_back(*Players().GetName(i));
        return names;
    }
    static std::string FileOf(const std::u16string& name)
    {
        return "Profiles/" + Profile::MakeFileName(name) + ".prf";
    }
    bool Exists(const std::string& name) const { return std::filesystem::exists(folder.Path(name)); }

    // Adds a player with a value that identifies their progress.
    static void AddPlayer(const std::u16string& name, int mark)
    {
        Players().CreateProfile(name);
        Players().SetGlobalInt("mark", mark);
        Players().Save();
    }
    static int GetMark() { return Players().GetGlobalInt("mark"); }
    static int GetMarkOf(int index)
    {
        Players().SelectProfile(index);
        return GetMark();
    }

    const TempFolder folder;

private:
    struct : StubApplication {
        void OnProfileError(int kind) override { errors.push_back(kind); }
        std::vector<int> errors;
    } m_application;
};
