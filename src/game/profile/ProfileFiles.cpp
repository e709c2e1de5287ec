/*
 * Reads and writes the profile's files: a shared file with the settings, the list of players and
 * the scores, and a file for each player's record. Initialize creates the shared record, so it
 * must run before Load, and so must SetProfileVersion, because a shared file with another version
 * is refused. Load reads the shared file, then the current player's record; Save writes both.
 * Content is first built in memory, and WriteFile then brings it to the disk along with a spare
 * copy. The flags failedToLoad and failedToSave travel with the content and decide what may be
 * overwritten, kept or reported.
 */
#include "game/profile/Profile.h"

#include "app/Application.h"
#include "audio/MusicThemePlayer.h"
#include "core/CrashReport.h"
#include "core/RunSettings.h"
#include "game/GameProperties.h"
#include "game/profile/ProfileSettings.h"
#include "loading/Saver.h"
#include "platform/System.h"
#include "ui/CollectionOfItems.h"

#include <algorithm>
#include <bit>
#include <charconv>
#include <limits>
#include <set>

namespace {
const std::string PLAYER_ENDING = ".prf";
constexpr std::string_view MUSIC_SCOPE = "MusicTheme";

void ReportError(ProfileError kind)
{
    if (Application* application = Application::Current())
        application->OnProfileError(kind);
}

std::string GetPropertyAsText(const std::string& name)
{
    const GameProperties& properties = GameProperties::Instance();
    // std::get_if returns null for a null pointer as well as for a value of another type, so both
    // cases go on to GetString.
    if (const int* number = std::get_if<int>(properties.Find(name)))
        return std::to_string(*number);
    const char* text = properties.GetString(name);
    return text ? text : "";
}

// Makes the engine's collections and music themes store their state in the profile. The engine itself has no
// access to the profile.
void ConnectEngine()
{
    CollectionOfItems::SetStorage({
        GetPropertyAsText,
        [](const std::string& key) { return Profile::Instance().GetGlobalInt(key); },
        [](const std::string& key, int value) { Profile::Instance().SetGlobalInt(key, value); },
    });
    MusicThemePlayer::Instance().SetMemory(
        [](const std::string& key) { return Profile::Instance().GetLocalInt(key, MUSIC_SCOPE); },
        [](const std::string& key, int value) { Profile::Instance().SetLocalInt(key, value, MUSIC_SCOPE); });
}

// Returns the paths to try when reading a file: the file itself, then its spare copy if there is one.
std::vector<std::string> GetSources(const std::string& path)
{
    const std::string copy = SpareCopies::GetPath(path);
    return System::Exists(copy) ? std::vector{path, copy} : std::vector{path};
}

// The two numbers that a player's file begins with.
struct PlayerHeader {
    std::uint32_t id = 0;
    // SaveUnique writes the default 0 here, while ReadReservedWord returns what the file contains.
    std::uint32_t reserved = 0;
};

PlayerHeader ReadHeader(Saver& stream)
{
    PlayerHeader header;
    stream.ReadUInt(header.id);
    stream.ReadUInt(header.reserved);
    return header;
}

// Returns zeros if the file can't be read. Renames a damaged file.
PlayerHeader ReadHeader(const std::string& path)
{
    Saver stream;
    return stream.OpenRead(path) ? ReadHeader(stream) : PlayerHeader();
}
} // namespace

void SetProfileVersion(int version)
{
    Log("Profile version: %i", version);
    Profile::Instance().m_version = version;
}

// --- The start ---

bool Profile::Initialize(const std::string& name, const std::string& fallbackFolder)
{
    const std::string& dataPath = GetRunSettings().appDataPath;
    m_folder = dataPath.empty() ? fallbackFolder : dataPath + "/Profiles";
    System::CreateFolder(m_folder);
    // Wait until all spare copies are written. Otherwise, their unfinished files would be deleted, too.
    m_copies.Finish();
    System::DeleteUnfinishedFiles(m_folder);
    ConnectEngine();

    m_commonName = name;
    const bool initialized = MakeCommon();
    Log("Profile::Initialize: %s", initialized ? "OK" : "Fail");
    return initialized;
}

// ReadCommonFile also calls this after a failed read, to get rid of half-read values and scores.
bool Profile::MakeCommon()
{
    // Delete the player's record first: it may access the shared record.
    DropRecord();
    m_common = m_commonFactory ? m_commonFactory() : nullptr;
    return m_common && m_common->Init(m_commonName);
}

bool Profile::Load()
{
    // Don't return yet if this fails: the ids of the existing files must be reserved in any case.
    const bool listed = LoadCommon();
    // Also reserve the ids of players who have a file, but aren't in the list. A new player with the same
    // name gets this file and its id, so no other player may have that id.
    for (const std::string& path : System::ListFiles(m_folder))
        if (path.ends_with(PLAYER_ENDING) || path.ends_with(SpareCopies::GetPath(PLAYER_ENDING)))
            ReservePlayerId(ReadHeader(path).id);
    if (!listed || m_current < 0)
        return false;
    if (LoadRecord(*GetCurrentName()))
        return true;

    // LoadRecord has put a new record in place of the one it couldn't load. Drop it. With
    // m_current at -1, Save writes nothing until a player is selected or created.
    DropRecord();
    m_current = -1;
    ReportError(PROFILE_ERROR_PLAYER);
    return false;
}

bool Profile::Save()
{
    if (m_current < 0 || IsLocked())
        return false;
    // Records of earlier players that couldn't be written are tried again with each save. An entry
    // stays in the map until its file has been written.
    for (auto unsaved = m_unsaved.begin(); unsaved != m_unsaved.end();)
        unsaved = WriteFile(unsaved->second, GetPathFor(unsaved->first)) ? m_unsaved.erase(unsaved)
                                                                         : std::next(unsaved);
    // Keep the result instead of returning early, so that the player's file is saved even if the
    // shared file can't be.
    const bool common = SaveCommon();
    return SaveUnique() && common;
}

bool Profile::WriteFile(File& file, const std::string& path)
{
    // Report only the first failure. While another one is still unresolved, including any entry in
    // m_unsaved, further failures stay silent, so a full disk doesn't cause a message with every
    // save.
    const bool worked = !m_commonFile.failedToSave && !m_uniqueFile.failedToSave && m_unsaved.empty();
    // Try to create the folder again: at the start, the disk may have been full.
    System::CreateFolder(m_folder);
    // Never overwrite a file that couldn't be loaded: it may still contain a player's progress.
    file.failedToSave = (file.failedToLoad && !Saver::RenameToBad(path)) || !file.content.WriteTo(path);
    // The spare copy is written only after the file itself has been saved. If that fails, the
    // previous copy remains as it was.
    if (!file.failedToSave) {
        file.failedToLoad = false;
        m_copies.Write(path, file.content);
    } else if (worked) {
        ReportError(PROFILE_ERROR_SAVE);
    }
    return !file.failedToSave;
}

// --- The shared file ---

bool Profile::SaveCommon()
{
    if (!m_common) {
        Log("Save Common Profile: m_common == NULL");
        return false;
    }
    const std::string path = GetCommonPath();
    Log("Save Common Profile: %s", path.c_str());
    // Build the content in memory first. If WriteCommon fails, the file on the disk isn't touched.
    m_commonFile.content.OpenMemory();
    if (WriteCommon(m_commonFile.content) && WriteFile(m_commonFile, path))
        return true;
    Log("Save Common Profile: Fail");
    return false;
}

// The order must match ReadCommon, except for the version, which ReadCommonFile reads beforehand.
// A change of the order or the types makes existing files unreadable, so it needs a new version.
bool Profile::WriteCommon(Saver& stream)
{
    stream.WriteUInt(static_cast<std::uint32_t>(m_version));
    stream.WriteInt(static_cast<int>(m_reservedPairs.size()));
    for (const auto& [number, text] : m_reservedPairs) {
        stream.WriteUInt(number);
        stream.WriteWString(text);
    }
    ProfileSettings::FromServices().Write(stream);
    for (const int number : {m_nextPlayerId, m_onlineId, m_current, GetProfileCount()})
        stream.WriteUInt(static_cast<std::uint32_t>(number));
    for (const std::u16string& name : m_names)
        stream.WriteWString(name);
    const bool written = m_common->WriteGamePart(stream);
    m_common->GetScores().Write(stream);
    return written;
}

bool Profile::LoadCommon()
{
    if (!m_common) {
        Log("Load Common Profile: m_common == NULL");
        return false;
    }
    const std::string path = GetCommonPath();
    const std::vector<std::string> sources = GetSources(path);
    // GetSources returns a second path only if a spare copy exists. If there is neither a file nor
    // a copy, nothing has been lost, and no error is reported.
    const bool existed = System::Exists(path) || sources.size() > 1;
    for (const std::string& source : sources) {
        Log("Load Common Profile: %s", source.c_str());
        const char* fault = ReadCommonFile(source);
        // Also set when the copy was used: the file itself is then unusable, and WriteFile must
        // rename it before writing a new one.
        m_commonFile.failedToLoad = fault || source != path;
        if (!fault) {
            DropPlayersWithoutFile();
            return true;
        }
        Log("Load Common Profile: %s", fault);
    }
    if (existed)
        ReportError(PROFILE_ERROR_COMMON);
    return false;
}

// Returns null on success, otherwise the reason for the log.
const char* Profile::ReadCommonFile(const std::string& path)
{
    Saver stream;
    std::uint32_t version;
    if (!stream.OpenRead(path))
        return "Fail";
    if (!stream.ReadUInt(version) || version != static_cast<std::uint32_t>(m_version))
        return "Wrong version";
    if (ReadCommon(stream))
        return nullptr;
    // ReadCommon fills the shared record directly, so a failure can leave it half filled. The next
    // source needs a fresh one, otherwise scores that were already read would be added twice.
    MakeCommon();
    return "Fail";
}

bool Profile::ReadCommon(Saver& stream)
{
    ReservedPairs pairs;
    int pairCount;
    std::uint32_t number;
    std::u16string text;
    for (stream.ReadInt(pairCount); pairCount > 0 && stream.ReadUInt(number) && stream.ReadWString(text);
         --pairCount)
        pairs.emplace_back(number, text);
    const ProfileSettings settings = ProfileSettings::Read(stream);

    std::uint32_t nextId, onlineId, current, count;
    for (std::uint32_t* field : {&nextId, &onlineId, &current, &count})
        stream.ReadUInt(*field);
    std::vector<std::u16string> names;
    // If the count is too high, the loop ends at the first name that can't be read.
    while (names.size() < count && stream.ReadWString(text))
        names.push_back(text);

    if (!m_common->ReadGamePart(stream))
        return false;
    m_common->GetScores().Read(stream);
    if (stream.HasError())
        return false;

    // Apply nothing until the whole file has been read without an error.
    settings.Apply();
    m_reservedPairs = std::move(pairs);
    // ReservePlayerId expects an id that is in use, so pass the one before the next: a stored 8
    // reserves 7, and the next id is at least 8. A stored 0 is treated as 1, as 0 - 1 would wrap
    // around to the highest number.
    ReservePlayerId(std::max(nextId, 1u) - 1);
    m_onlineId = static_cast<int>(onlineId);
    m_names = std::move(names);
    // The index -1 is stored as 4294967295. With three names, a stored 2 stays 2, but 4294967295
    // is out of range and selects player 0. Without names, the result is -1.
    m_current = m_names.empty() ? -1 : current < m_names.size() ? static_cast<int>(current) : 0;
    return true;
}

void Profile::DropPlayersWithoutFile()
{
    if (m_names.empty())
        return;
    // Remember the player by file name, because erasing names shifts the indexes.
    const std::string currentKey = MakeFileName(*GetCurrentName());
    // Paths of the players who stay. Two names can lead to the same file; only one of them may
    // keep it, otherwise both players would overwrite each other's progress.
    std::set<std::string> paths;
    const auto hasNoFile = [&](const std::u16string& name) {
        const std::string path = GetPathFor(name);
        // OpenRead renames a damaged file. A file that still exists afterwards isn't lost: it just can't be
        // opened at the moment.
        const auto isLost = [](const std::string& source) {
            return !Saver().OpenRead(source) && !System::Exists(source);
        };
        return std::ranges::all_of(GetSources(path), isLost) || !paths.insert(path).second;
    };
    if (std::erase_if(m_names, hasNoFile) == 0)
        return;

    // Still found if only a second name for the same file was erased. An error is reported only
    // when the current player is gone.
    m_current = FindByKey(currentKey);
    if (m_current < 0) {
        m_current = m_names.empty() ? -1 : 0;
        ReportError(PROFILE_ERROR_PLAYER);
    }
    SaveCommon();
}

// --- The players' files ---

bool Profile::SaveUnique()
{
    if (m_current < 0 || !m_unique) {
        Log("Profile::SaveUnique: Profile not saved. m_current < 0");
        return false;
    }
    Saver& stream = m_uniqueFile.content;
    stream.OpenMemory();
    stream.WriteUInt(static_cast<std::uint32_t>(m_unique->m_playerId));
    stream.WriteUInt(PlayerHeader().reserved);
    // The path comes from m_owner, not from m_current. After SelectSlot the two can differ, and
    // the record must go to the file of its own player.
    return m_unique->WriteValues(stream) && m_unique->WriteGamePart(stream) &&
           WriteFile(m_uniqueFile, GetPathFor(m_owner));
}

// Doesn't change m_current. An unknown key gives the index -1, for which GetName returns null.
bool Profile::LoadUnique(const std::string& nameKey)
{
    const std::u16string* name = GetName(FindByKey(nameKey));
    return name && LoadRecord(*name);
}

bool Profile::LoadRecord(const std::u16string& name)
{
    // Content that couldn't be written is newer than the file, so it takes precedence. It keeps
    // its failedToSave flag, so SaveBeforeReplacing stores it again if it still can't be written.
    if (auto unsaved = m_unsaved.extract(name)) {
        ResetRecord(name);
        // Must follow ResetRecord, which clears m_uniqueFile.
        m_uniqueFile = std::move(unsaved.mapped());
        m_uniqueFile.content.ReadBack();
        return ReadRecord();
    }
    const std::string path = GetPathFor(name);
    for (const std::string& source : GetSources(path)) {
        // Start each attempt with a fresh record, so that values from a half-read file don't mix
        // with those of the copy.
        ResetRecord(name);
        if (!m_uniqueFile.content.OpenRead(source))
            continue;
        Log("Load Unique Profile: %s", source.c_str());
        if (!ReadRecord())
            continue;
        if (source != path) {
            Log("The file %s can't be used: the player continues with its last copy", path.c_str());
            // Makes WriteFile rename the unusable file instead of overwriting it. The content just
            // read from the copy then takes its place.
            m_uniqueFile.failedToLoad = true;
            WriteFile(m_uniqueFile, path);
        }
        return true;
    }
    Log("Load Unique Profile: ERROR! file name = %s", path.c_str());
    CreateNewRecord(name);
    // Set this after CreateNewRecord, which clears the flags. The result is false, but there is a
    // usable new record, and the next save renames the old file first.
    m_uniqueFile.failedToLoad = true;
    return false;
}

bool Profile::ReadRecord()
{
    Saver& stream = m_uniqueFile.content;
    const std::uint32_t id = ReadHeader(stream).id;
    // Leave before the id is used: ReservePlayerId can only raise the next id, so a wrong value
    // couldn't be taken back.
    if (stream.HasError())
        return false;
    ReservePlayerId(id);
    m_unique->m_playerId = static_cast<int>(id);
    if (m_common)
        m_unique->Init(*m_common);
    return m_unique->ReadValues(stream) && m_unique->ReadGamePart(stream) && !stream.HasError();
}

void Profile::CreateNewRecord(const std::u16string& name)
{
    ResetRecord(name);
    m_unique->m_playerId = m_nextPlayerId;
    // With a next id of 5, the record gets 5 and the next id becomes 6.
    ReservePlayerId(static_cast<std::uint32_t>(m_nextPlayerId));
    if (m_common)
        m_unique->Init(*m_common);
}

void Profile::ResetRecord(const std::u16string& name)
{
    // Delete the old record first: its destructor empties objects that all records share, such as the
    // inventory.
    DropRecord();
    m_unique = m_uniqueFactory ? m_uniqueFactory() : std::make_unique<ProfileUnique>();
    // Must come after DropRecord, which takes the player's file out of the crash report.
    SetOwner(name);
}

void Profile::SetOwner(const std::u16string& name)
{
    m_owner = name;
    CrashReport::SetProfileFiles(GetCommonPath(), GetPathFor(name));
}

void Profile::DropRecord()
{
    m_unique.reset();
    // This also discards content that couldn't be saved. Call SaveBeforeReplacing first if it must
    // be kept.
    m_uniqueFile = {};
    m_pending.clear();
    CrashReport::SetProfileFiles(GetCommonPath(), "");
}

void Profile::ReservePlayerId(std::uint32_t id)
{
    // One below the maximum of int, so that adding 1 can't overflow: the id 4294967295 is reduced
    // to 2147483646, and the next id becomes 2147483647.
    constexpr std::uint32_t highest = std::numeric_limits<int>::max() - 1;
    m_nextPlayerId = std::max(m_nextPlayerId, static_cast<int>(std::min(id, highest)) + 1);
}

std::uint32_t Profile::ReadReservedWord(int index) const
{
    return ReadHeader(GetFilePath(index)).reserved;
}

// --- Paths ---

std::string Profile::MakeFileName(std::u16string_view name)
{
    // The file name is a hash of the player's name, low byte of each unit first. For "A", the
    // bytes 41 and 00 (hexadecimal) give fff7e041, then 3efa043, so the file is 3efa043.prf. Any
    // change here would separate players from their existing files.
    std::uint32_t hash = 0;
    for (const char16_t unit : name) {
        for (const int byte : {unit & 0xFF, unit >> 8}) {
            hash += static_cast<std::uint32_t>(byte);
            hash -= std::rotl(hash, 13);
        }
    }
    // Eight digits are enough for any 32-bit value, so to_chars can't fail. It writes neither
    // leading zeros nor a terminator; the returned ptr marks the end.
    char digits[2 * sizeof hash];
    return {digits, std::to_chars(std::begin(digits), std::end(digits), hash, 16).ptr};
}

std::string Profile::GetPathFor(const std::u16string& name) const
{
    return (m_folder + "/" + MakeFileName(name)).append(PLAYER_ENDING);
}

std::string Profile::GetFilePath(int index) const
{
    const std::u16string* name = GetName(index);
    return name ? GetPathFor(*name) : "";
}

std::string Profile::GetCommonPath() const
{
    return m_folder + "/common.dat";
}
