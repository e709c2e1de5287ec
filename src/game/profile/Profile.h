#pragma once

#include "core/Singleton.h"
#include "core/ref.h"
#include "game/profile/ProfileCommon.h"
#include "game/profile/ProfileUnique.h"
#include "game/profile/SpareCopies.h"
#include "loading/Saver.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class PanelControl;

// What the application's OnProfileError is told.
enum ProfileError {
    PROFILE_ERROR_PLAYER = 1, // the current player's file is gone or can't be used
    PROFILE_ERROR_COMMON = 2, // the shared file can't be used
    PROFILE_ERROR_SAVE = 3,   // a save has failed; told once until saves work again
};

// The players of this machine, the values in which the current one's game stands, and the files that keep
// both. Main thread only.
class Profile : public Singleton<Profile>
{
public:
    using CommonFactory = std::function<std::unique_ptr<ProfileCommon>()>;
    using UniqueFactory = std::function<std::unique_ptr<ProfileUnique>()>;
    // The current level's chapter; null without a level.
    using ChapterSource = const std::string* (*)();
    enum Result {
        DONE = 0,
        NAME_EXISTED = 1,
        DELETED = 2,
        FAILED = 4,
        DELETED_LAST = 7,
    };

    // --- The start, in this order (ProfileFiles.cpp) ---

    // A game that keeps nothing of its own makes the base records.
    void SetCommonFactory(CommonFactory factory) { m_commonFactory = std::move(factory); }
    void SetUniqueFactory(UniqueFactory factory) { m_uniqueFactory = std::move(factory); }
    // The name is for the shared record; the folder serves when the application has none for its data. From
    // here on collections and music themes keep their state in the profile.
    bool Initialize(const std::string& name, const std::string& fallbackFolder);
    // True when the player of the last run is back; else the game calls CreateDefaultProfile.
    bool Load();

    // --- Values: -1 for what was never set, and without a player (Profile.cpp) ---

    int GetGlobalInt(std::string_view key) const;
    void SetGlobalInt(std::string_view key, int value);

    // In the current scope, or in a named one.
    void SetLocalScope(std::string_view scope);
    const std::string& GetLocalScope() const;
    int GetLocalInt(std::string_view key) const;
    int GetLocalInt(std::string_view key, std::string_view scope) const;
    void SetLocalInt(std::string_view key, int value);
    void SetLocalInt(std::string_view key, int value, std::string_view scope);

    // In the scope of the current level's chapter, or of a named one.
    void SetChapterSource(ChapterSource source) { m_currentChapter = source; }
    int GetChapterInt(std::string_view key) const;
    int GetChapterInt(std::string_view key, std::string_view chapter) const;
    void SetChapterInt(std::string_view key, int value);
    void SetChapterInt(std::string_view key, int value, std::string_view chapter);

    // Never saved, never held back by a lock.
    int GetSessionInt(std::string_view key) const;
    void SetSessionInt(std::string_view key, int value);

    // The loaded player's record, null without one, and the shared one, null before Initialize.
    ProfileUnique* GetUnique() const { return m_unique.get(); }
    ProfileCommon* GetCommon() const { return m_common.get(); }

    // --- Locks: they keep half an action out of the file. See also ProfileLock ---

    // Counted. The first lock saves; while any is held, writes wait, though reads see them, and Save refuses.
    void Lock(bool lock);
    bool IsLocked() const { return m_locks > 0; }
    // Gives back all locks at once.
    void ReleaseLocks();
    // How often that was done: a lock taken before the last time is no longer held.
    unsigned GetReleaseCount() const { return m_releases; }
    void DiscardPending() { m_pending.clear(); }
    // Back to the last save, the game's part too, whether or not the disk took it. Session values and locks
    // stay; waiting writes go.
    bool RevertToSaved();

    // --- Files (ProfileFiles.cpp) ---

    // Both files; true when both were written. Refused while locked, and without a player.
    bool Save();
    bool SaveCommon();
    // The loaded record, to the file of the player whom it belongs to.
    bool SaveUnique();
    bool LoadCommon();
    // Drops the loaded record unsaved. When the file can't be used, the player begins anew.
    bool LoadUnique(const std::string& nameKey);

    // The key by which a player's file is named.
    static std::string MakeFileName(std::u16string_view name);
    // Empty for an index outside the list.
    std::string GetFilePath(int index) const;
    std::string GetCurrentFilePath() const { return GetFilePath(m_current); }
    std::string GetCommonPath() const;
    // The second number of a player's file, 0 when it can't be read.
    std::uint32_t ReadReservedWord(int index) const; // nothing calls it

    // --- Players (ProfilePlayers.cpp) ---

    int GetProfileCount() const { return static_cast<int>(m_names.size()); }
    // -1 for none.
    int GetCurrentIndex() const { return m_current; }
    int GetCurrentPlayerId() const;
    // Null for none.
    const std::u16string* GetCurrentName() const { return GetName(m_current); }
    const std::u16string* GetName(int index) const;

    // A name that would share its file with a player's is taken too.
    bool IsNameFree(const std::u16string& name) const { return FindByKey(MakeFileName(name)) < 0; }
    // Here a to z count as A to Z. For a player who gives himself another name, only the others' count.
    bool ProfileExists(const std::u16string& name, int except = -1) const;
    // "Player" with the lowest number that isn't taken.
    std::u16string GetDefaultName() const;
    static std::u16string GetPlayerLabel(); // nothing calls it

    // DONE, or NAME_EXISTED: that player is selected. A file left under this name is taken over.
    Result CreateProfile(const std::u16string& name);
    void CreateDefaultProfile() { CreateProfile(GetDefaultName()); }
    // DONE or FAILED.
    Result SelectProfile(int index);
    Result LoadCurrentProfile() { return SelectProfile(m_current); }
    bool RenameProfile(const std::u16string& name);
    // DELETED, DELETED_LAST, or FAILED without a current player.
    Result DeleteCurrentProfile();

    // --- The list of players on a panel, page by page (ProfileList.cpp) ---

    void SetListColours(std::uint32_t current, std::uint32_t other);
    void BindListControls(PanelControl* next, PanelControl* previous, int slotCount);
    void BindNameSlot(int slot, PanelControl* control);
    void RefreshList(bool goToCurrent);
    // The control's tag becomes the index of the player whom it shows.
    void RefreshSlot(int slot, PanelControl* control) const;
    // The page shows with the next RefreshList.
    void SetPage(int page);
    void NextPage() { SetPage(m_list.page + 1); }
    void PrevPage() { SetPage(m_list.page - 1); }
    // Only marks the player as current: LoadCurrentProfile brings his record.
    void SelectSlot(const PanelControl* control);

    // --- For the score server (ProfilePlayers.cpp) ---

    // What the server calls this copy of the game; 0 until it has told. Only the first id above 0 is kept.
    void SetOnlineId(int id);
    int GetOnlineId() const { return m_onlineId; }
    bool ExportScores(OnlineScores& exchange);
    std::string GetModeName(int mode);
    const char* GetScoreRequestExtra(std::string& version);

private:
    friend void SetProfileVersion(int version);

    // Nothing here uses them; they go back into the file as they came.
    using ReservedPairs = std::vector<std::pair<std::uint32_t, std::u16string>>;
    struct PendingProfileChange {
        std::string key;
        // None for a global value.
        std::optional<std::string> scope;
        int value;
    };
    struct List {
        int page = 0;
        int pageCount = 0;
        ref<PanelControl> next;
        ref<PanelControl> previous;
        std::vector<ref<PanelControl>> slots;
        std::uint32_t currentColour = 0xFFC00000;
        std::uint32_t otherColour = 0xFF000000;
    };

    int GetValue(std::string_view key, std::optional<std::string_view> scope) const;
    void SetValue(std::string_view key, int value, std::optional<std::string_view> scope);
    void Commit();

    // A record as it was last loaded or saved, and how the disk took it.
    struct File {
        Saver content;
        // Whatever lies there is put aside before anything takes its place.
        bool failedToLoad = false;
        bool failedToSave = false;
    };
    // The one way to the disk: the player hears of it when it is closed.
    bool WriteFile(File& file, const std::string& path);

    bool MakeCommon();
    bool WriteCommon(Saver& stream);
    // What is wrong with the file; null when all was read.
    const char* ReadCommonFile(const std::string& path);
    // All that follows the version.
    bool ReadCommon(Saver& stream);
    void DropPlayersWithoutFile();

    // Each drops the loaded record for one of this name: an empty one with a new id, or the one in its file.
    // When that can't be used, the second gives false and does what the first does.
    void BeginRecord(const std::u16string& name);
    bool LoadRecord(const std::u16string& name);
    void MakeRecord(const std::u16string& name);
    // From the content of its file.
    bool ReadRecord();
    void SetOwner(const std::u16string& name);
    void DropRecord();
    void SaveBeforeReplacing();

    // No new player gets this id, or a lower one.
    void ReservePlayerId(std::uint32_t id);
    std::string GetPathFor(const std::u16string& name) const;
    int FindByKey(const std::string& nameKey) const;

    CommonFactory m_commonFactory;
    UniqueFactory m_uniqueFactory;
    ChapterSource m_currentChapter = []() -> const std::string* { return nullptr; };
    std::string m_commonName;
    std::string m_folder;
    int m_version = 2;

    // What the shared file holds.
    std::unique_ptr<ProfileCommon> m_common;
    ReservedPairs m_reservedPairs;
    std::vector<std::u16string> m_names;
    int m_current = -1;
    int m_nextPlayerId = 1;
    int m_onlineId = 0;

    std::unique_ptr<ProfileUnique> m_unique;
    // Whose record that is: not the current player's between SelectSlot and LoadCurrentProfile.
    std::u16string m_owner;

    File m_commonFile;
    File m_uniqueFile;
    // What the disk didn't take of players who aren't loaded now. Each save offers it again.
    std::map<std::u16string, File> m_unsaved;
    SpareCopies m_copies;

    int m_locks = 0;
    unsigned m_releases = 0;
    std::vector<PendingProfileChange> m_pending;

    List m_list;
};

// A shared file of another version isn't read.
void SetProfileVersion(int version);

// --- For whoever only asks what the player has done: a global value counts as set above 0 ---

inline bool IsSet(std::string_view key)
{
    return Profile::Instance().GetGlobalInt(key) > 0;
}

inline void SetValue(std::string_view key, int value = 1)
{
    Profile::Instance().SetGlobalInt(key, value);
}
