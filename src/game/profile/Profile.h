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

// Passed to Application::OnProfileError.
enum ProfileError {
    PROFILE_ERROR_PLAYER = 1, // the current player's file is missing or can't be used
    PROFILE_ERROR_COMMON = 2, // the file that all players share can't be used
    PROFILE_ERROR_SAVE = 3,   // a save has failed; reported once until saves work again
};

// Manages the players on this machine, the saved values of the current player, and the files that store both:
// one file for each player, and a shared file with the list of players. Main thread only.
class Profile : public Singleton<Profile>
{
public:
    using CommonFactory = std::function<std::unique_ptr<ProfileCommon>()>;
    using UniqueFactory = std::function<std::unique_ptr<ProfileUnique>()>;
    // Returns the current level's chapter, or null if there is no level.
    using ChapterSource = const std::string* (*)();
    enum Result {
        DONE = 0,
        NAME_EXISTED = 1,
        DELETED = 2,
        FAILED = 4,
        DELETED_LAST = 7,
    };

    // --- Start-up: call these functions in this order (ProfileFiles.cpp) ---

    // SetCommonFactory sets the function that creates the record that all players share, and SetUniqueFactory
    // the function that creates a player's record. To save data of its own, a game returns objects of derived
    // classes.
    void SetCommonFactory(CommonFactory factory) { m_commonFactory = std::move(factory); }
    void SetUniqueFactory(UniqueFactory factory) { m_uniqueFactory = std::move(factory); }
    // Creates the shared record, and passes `name` to it. The files are stored in the application's data
    // folder or, if there is none, in `fallbackFolder`. From now on, collections and music themes store their
    // state in the profile.
    bool Initialize(const std::string& name, const std::string& fallbackFolder);
    // Loads the player of the last run. If this returns false, call CreateDefaultProfile.
    bool Load();

    // --- Values: -1 if never set, or without a player (Profile.cpp) ---

    int GetGlobalInt(std::string_view key) const;
    void SetGlobalInt(std::string_view key, int value);

    // Each local value belongs to a scope, which is usually a level. Without the parameter `scope`, these
    // functions use the scope that SetLocalScope has selected.
    void SetLocalScope(std::string_view scope);
    const std::string& GetLocalScope() const;
    int GetLocalInt(std::string_view key) const;
    int GetLocalInt(std::string_view key, std::string_view scope) const;
    void SetLocalInt(std::string_view key, int value);
    void SetLocalInt(std::string_view key, int value, std::string_view scope);

    // Each chapter value belongs to a chapter. Without the parameter `chapter`, these functions use the
    // chapter of the current level.
    void SetChapterSource(ChapterSource source) { m_currentChapter = source; }
    int GetChapterInt(std::string_view key) const;
    int GetChapterInt(std::string_view key, std::string_view chapter) const;
    void SetChapterInt(std::string_view key, int value);
    void SetChapterInt(std::string_view key, int value, std::string_view chapter);

    // Session values are never saved. They change at once, even while the profile is locked.
    int GetSessionInt(std::string_view key) const;
    void SetSessionInt(std::string_view key, int value);

    // GetUnique returns the loaded player's record, or null if no player is loaded. GetCommon returns the
    // record that all players share, or null before Initialize.
    ProfileUnique* GetUnique() const { return m_unique.get(); }
    ProfileCommon* GetCommon() const { return m_common.get(); }

    // --- Locks: they prevent saves in the middle of an action. See also ProfileLock ---

    // Adds a lock, or releases one if `lock` is false. The first lock saves the profile. While the profile is
    // locked, Save does nothing, and new values only enter the player's record when the last lock is
    // released. But the Get functions already return the new values.
    void Lock(bool lock);
    bool IsLocked() const { return m_locks > 0; }
    // Releases all locks, including those of other code.
    void ReleaseLocks();
    // The number of calls of ReleaseLocks so far. If it has changed since a lock was acquired, that lock is
    // no longer held.
    unsigned GetReleaseCount() const { return m_releases; }
    void DiscardPending() { m_pending.clear(); }
    // Restores the player's record as it was last saved or loaded, including the data that a class derived
    // from ProfileUnique stores. This works even if the last save couldn't be written to the disk. Changes
    // that wait for the end of a lock are lost. Session values and locks stay.
    bool RevertToSaved();

    // --- Files (ProfileFiles.cpp) ---

    // Saves the shared file and the loaded player's file. True if both were written. Does nothing while the
    // profile is locked, or without a player.
    bool Save();
    bool SaveCommon();
    // Saves the loaded record to its player's file.
    bool SaveUnique();
    bool LoadCommon();
    // Loads the record of the player whose file has this name (see MakeFileName). False for an unknown name.
    // Also false if neither the player's file nor its spare copy can be used: the player then starts from the
    // beginning. Doesn't save the record that was loaded before.
    bool LoadUnique(const std::string& nameKey);

    // Returns the name of a player's file, without its ending. It is a hash of the player's name.
    static std::string MakeFileName(std::u16string_view name);
    // Empty if there is no player with this index.
    std::string GetFilePath(int index) const;
    std::string GetCurrentFilePath() const { return GetFilePath(m_current); }
    std::string GetCommonPath() const;
    // The second number in a player's file. 0 if the file can't be read.
    std::uint32_t ReadReservedWord(int index) const; // nothing calls it

    // --- Players (ProfilePlayers.cpp) ---

    int GetProfileCount() const { return static_cast<int>(m_names.size()); }
    // -1 for none.
    int GetCurrentIndex() const { return m_current; }
    int GetCurrentPlayerId() const;
    // Null for none.
    const std::u16string* GetCurrentName() const { return GetName(m_current); }
    const std::u16string* GetName(int index) const;

    // False if a player has this name, or another name that leads to the same file.
    bool IsNameFree(const std::u16string& name) const { return FindByKey(MakeFileName(name)) < 0; }
    // True if a player other than `except` has this name, or another name that leads to the same file.
    // Ignores the case of the letters a to z. To check a player's new name, pass that player's index as
    // `except`.
    bool ProfileExists(const std::u16string& name, int except = -1) const;
    // "Player" with the lowest free number.
    std::u16string GetDefaultName() const;
    static std::u16string GetPlayerLabel(); // nothing calls it

    // Creates a player, and returns DONE. If there is still a file of an earlier player with this name, the
    // new player continues that game. If the player already exists, selects them, and returns NAME_EXISTED.
    Result CreateProfile(const std::u16string& name);
    void CreateDefaultProfile() { CreateProfile(GetDefaultName()); }
    // Returns DONE or FAILED.
    Result SelectProfile(int index);
    Result LoadCurrentProfile() { return SelectProfile(m_current); }
    bool RenameProfile(const std::u16string& name);
    // Returns DELETED, DELETED_LAST, or FAILED if there is no current player.
    Result DeleteCurrentProfile();

    // --- The list of players on a panel, page by page (ProfileList.cpp) ---

    void SetListColours(std::uint32_t current, std::uint32_t other);
    void BindListControls(PanelControl* next, PanelControl* previous, int slotCount);
    void BindNameSlot(int slot, PanelControl* control);
    void RefreshList(bool goToCurrent);
    // Makes the control show the player for this slot (a line of the page), and sets the control's tag to the
    // player's index.
    void RefreshSlot(int slot, PanelControl* control) const;
    // Selects the page. Call RefreshList(false) afterwards to show it.
    void SetPage(int page);
    void NextPage() { SetPage(m_list.page + 1); }
    void PrevPage() { SetPage(m_list.page - 1); }
    // Makes the player in this control the current one, but doesn't load their record. Call
    // LoadCurrentProfile to load it.
    void SelectSlot(const PanelControl* control);

    // --- For the score server (ProfilePlayers.cpp) ---

    // The server's id for this copy of the game; 0 until the server has sent one. Only the first id above 0
    // is kept.
    void SetOnlineId(int id);
    int GetOnlineId() const { return m_onlineId; }
    bool ExportScores(OnlineScores& exchange);
    std::string GetModeName(int mode);
    const char* GetScoreRequestExtra(std::string& version);

private:
    friend void SetProfileVersion(int version);

    // Values of the shared file that nothing uses. They are written back unchanged.
    using ReservedPairs = std::vector<std::pair<std::uint32_t, std::u16string>>;
    struct PendingProfileChange {
        std::string key;
        // Empty for a global value.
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

    // The content of a record's file, as last loaded or saved, and whether loading or saving has failed.
    struct File {
        Saver content;
        // If true, the file on the disk is renamed before a new one is written.
        bool failedToLoad = false;
        bool failedToSave = false;
    };
    // Writes the file and its spare copy. Call this for every file of the profile: it reports the first
    // failure to the application, which tells the player.
    bool WriteFile(File& file, const std::string& path);

    bool MakeCommon();
    bool WriteCommon(Saver& stream);
    // Returns a description of the error, or null if everything was read.
    const char* ReadCommonFile(const std::string& path);
    // Reads everything after the version.
    bool ReadCommon(Saver& stream);
    void DropPlayersWithoutFile();

    // Each function replaces the loaded record with one for the player of this name. CreateNewRecord creates
    // an empty record with a new id. LoadRecord reads the player's file or its spare copy. If neither can be
    // used, it calls CreateNewRecord and returns false. ResetRecord only creates the object, and is called by
    // the other two functions.
    void CreateNewRecord(const std::u16string& name);
    bool LoadRecord(const std::u16string& name);
    void ResetRecord(const std::u16string& name);
    // Fills the record with the content of m_uniqueFile.
    bool ReadRecord();
    void SetOwner(const std::u16string& name);
    void DropRecord();
    void SaveBeforeReplacing();

    // Makes sure that new players get higher ids than `id`.
    void ReservePlayerId(std::uint32_t id);
    std::string GetPathFor(const std::u16string& name) const;
    int FindByKey(const std::string& nameKey) const;

    CommonFactory m_commonFactory;
    UniqueFactory m_uniqueFactory;
    ChapterSource m_currentChapter = []() -> const std::string* { return nullptr; };
    std::string m_commonName;
    std::string m_folder;
    int m_version = 2;

    // The content of the shared file.
    std::unique_ptr<ProfileCommon> m_common;
    ReservedPairs m_reservedPairs;
    std::vector<std::u16string> m_names;
    int m_current = -1;
    int m_nextPlayerId = 1;
    int m_onlineId = 0;

    std::unique_ptr<ProfileUnique> m_unique;
    // The name of the player to whom m_unique belongs. After SelectSlot, this may not be the current player
    // until LoadCurrentProfile is called.
    std::u16string m_owner;

    File m_commonFile;
    File m_uniqueFile;
    // Records that couldn't be written before another player was loaded. The keys are the players' names.
    // Each save tries to write these records again.
    std::map<std::u16string, File> m_unsaved;
    SpareCopies m_copies;

    int m_locks = 0;
    unsigned m_releases = 0;
    std::vector<PendingProfileChange> m_pending;

    List m_list;
};

// Sets the version of the shared file. A file with another version isn't read.
void SetProfileVersion(int version);

// --- Shortcuts for global values that are flags: a value above 0 counts as set ---

inline bool IsSet(std::string_view key)
{
    return Profile::Instance().GetGlobalInt(key) > 0;
}

inline void SetValue(std::string_view key, int value = 1)
{
    Profile::Instance().SetGlobalInt(key, value);
}
