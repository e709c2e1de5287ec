#include "game/profile/Profile.h"

#include "core/StringUtils.h"
#include "loading/Saver.h"
#include "platform/System.h"
#include "ui/PanelManager.h"

#include <algorithm>

namespace {
char16_t ToUpper(char16_t unit)
{
    return unit >= u'a' && unit <= u'z' ? static_cast<char16_t>(unit - u'a' + u'A') : unit;
}
} // namespace

// --- Names ---

int Profile::GetCurrentPlayerId() const
{
    return m_current >= 0 && m_unique ? m_unique->GetPlayerId() : -1;
}

const std::u16string* Profile::GetName(int index) const
{
    return index >= 0 && index < GetProfileCount() ? &m_names[static_cast<std::size_t>(index)] : nullptr;
}

int Profile::FindByKey(const std::string& nameKey) const
{
    const auto found = std::ranges::find(m_names, nameKey, MakeFileName);
    return found != m_names.end() ? static_cast<int>(found - m_names.begin()) : -1;
}

bool Profile::ProfileExists(const std::u16string& name, int except) const
{
    const std::string key = MakeFileName(name);
    for (int index = 0; index < GetProfileCount(); ++index) {
        const std::u16string& other = *GetName(index);
        if (index != except &&
            (MakeFileName(other) == key || std::ranges::equal(name, other, {}, ToUpper, ToUpper)))
            return true;
    }
    return false;
}

std::u16string Profile::GetDefaultName() const
{
    for (int number = 1;; ++number)
        if (std::u16string name = NarrowToWide("Player" + std::to_string(number)); !ProfileExists(name))
            return name;
}

std::u16string Profile::GetPlayerLabel()
{
    return PanelManager::Instance().GetText("ID_Player");
}

// --- Creating, selecting, renaming, deleting ---

void Profile::SaveBeforeReplacing()
{
    // True if the player's file couldn't be loaded, and no save has been tried since. The player has started
    // from the beginning, so there is nothing to keep yet.
    const bool isNew = m_uniqueFile.failedToLoad && !m_uniqueFile.failedToSave;
    if (m_unique && !isNew && !IsLocked())
        SaveUnique();
    if (m_uniqueFile.failedToSave)
        m_unsaved[m_owner] = m_uniqueFile;
}

Profile::Result Profile::CreateProfile(const std::u16string& name)
{
    if (const int index = FindByKey(MakeFileName(name)); index >= 0) {
        Log("Profile::CreateProfile: Name = %s. Profile Exists!", WideToUtf8(name).c_str());
        SelectProfile(index);
        return NAME_EXISTED;
    }
    Log("Profile::CreateProfile: Name = %s", WideToUtf8(name).c_str());
    SaveBeforeReplacing();
    m_current = GetProfileCount();
    m_names.push_back(name);
    // If the player's file exists, load it. After the loss of the shared file, players can get their games
    // back by entering their names again.
    const std::string path = GetPathFor(name);
    if (!m_copies.FinishDeletion(path) &&
        (System::Exists(path) || System::Exists(SpareCopies::GetPath(path))))
        LoadRecord(name);
    else
        CreateNewRecord(name);
    SaveUnique();
    SaveCommon();
    return DONE;
}

Profile::Result Profile::SelectProfile(int index)
{
    const std::u16string* name = GetName(index);
    if (!name)
        return FAILED;
    m_current = index;
    SaveBeforeReplacing();
    return LoadRecord(*name) ? DONE : FAILED;
}

bool Profile::RenameProfile(const std::u16string& name)
{
    if (!IsNameFree(name)) {
        Log("Profile::RenameProfile: Name = %s. Profile Exists!", WideToUtf8(name).c_str());
        return false;
    }
    if (!GetCurrentName()) {
        Log("Profile::RenameProfile: Name = %s. Current profile not available!", WideToUtf8(name).c_str());
        return false;
    }
    const std::u16string oldName = *GetCurrentName();
    const std::string oldPath = GetPathFor(oldName);
    const std::string newPath = GetPathFor(name);
    if (!m_unique || m_owner != oldName)
        LoadCurrentProfile();
    const auto setName = [this](const std::u16string& current) {
        m_names[static_cast<std::size_t>(m_current)] = current;
        SetOwner(current);
    };

    // Two files may still contain a player's progress. Rename them, so that they are neither deleted nor
    // overwritten:
    // - the old file, if it couldn't be loaded
    // - an existing file with the new name, which belongs to a player who isn't in the list
    const auto makeRoom = [&] {
        return m_copies.FinishDeletion(newPath) ||
               (Saver::RenameToBad(newPath) && Saver::RenameToBad(SpareCopies::GetPath(newPath)));
    };
    if ((m_uniqueFile.failedToLoad && !Saver::RenameToBad(oldPath)) || !makeRoom())
        return false;
    // Save the player's file first, then the list of players, and delete the old file last. So the list
    // always refers to a complete file of this player.
    setName(name);
    if (!SaveUnique() || !SaveCommon()) {
        setName(oldName);
        m_copies.Delete(newPath);
        return false;
    }
    m_copies.Delete(oldPath);
    return true;
}

Profile::Result Profile::DeleteCurrentProfile()
{
    if (!GetCurrentName())
        return FAILED;
    // After SelectSlot, the loaded record may still belong to another player, who isn't being deleted. So
    // save that record.
    if (m_owner != *GetCurrentName())
        SaveBeforeReplacing();
    DropRecord();

    m_copies.Delete(GetCurrentFilePath());
    m_unsaved.erase(*GetCurrentName());
    m_names.erase(m_names.begin() + m_current);
    m_current = std::min(m_current, GetProfileCount() - 1);
    if (const std::u16string* next = GetCurrentName())
        LoadRecord(*next);
    SaveCommon();
    return m_names.empty() ? DELETED_LAST : DELETED;
}

// --- For the score server ---

void Profile::SetOnlineId(int id)
{
    if (id <= 0 || m_onlineId != 0)
        return;
    m_onlineId = id;
    Save();
}

bool Profile::ExportScores(OnlineScores& exchange)
{
    return m_common && m_common->ExportScores(exchange);
}

std::string Profile::GetModeName(int mode)
{
    return m_common ? m_common->GetModeName(mode) : "Mode";
}

const char* Profile::GetScoreRequestExtra(std::string& version)
{
    return m_common ? m_common->GetScoreRequestExtra(version) : nullptr;
}
