// Fuzzes the profile's files, with valid checksums. The first byte of the input is the length of common.dat,
// the file that all players share. The bytes of this file follow, and the rest is the file of the player
// "abc". Whatever the files contain, the game must end up with a player whose progress can be saved and
// loaded again.
#include "game/profile/Profile.h"
#include "platform/System.h"
#include "support/Checksum.h"
#include "support/TempFolder.h"

#include <cstdlib>

namespace {
bool Start(const std::string& folder)
{
    Profile::Destroy();
    Profile& profile = Profile::Instance();
    profile.SetCommonFactory([] {
        auto common = std::make_unique<ProfileCommon>();
        common->GetScores().AddTable("Mode1", true);
        return common;
    });
    profile.Initialize("", folder);
    return profile.Load();
}
} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const TempFolder folder;
    if (size == 0 || data[0] >= size)
        return 0;
    // Destroy the profile first, because it may still be writing files.
    Profile::Destroy();
    for (const std::string& path : System::ListFiles(folder.Path(".")))
        System::DeleteFile(path);
    const std::string bytes(reinterpret_cast<const char*>(data) + 1, size - 1);
    folder.Write("common.dat", WithChecksum(bytes.substr(0, data[0])));
    folder.Write("10dfc93e.prf", WithChecksum(bytes.substr(data[0])));

    if (!Start(folder.Path(".")))
        Profile::Instance().CreateProfile(u"abc");
    Profile::Instance().SetLocalInt("mark", 7);
    Profile::Instance().GetCommon()->AddScore("Mode1", 7);
    if (!Profile::Instance().Save() || !Start(folder.Path(".")) ||
        Profile::Instance().GetLocalInt("mark") != 7)
        std::abort();
    return 0;
}
