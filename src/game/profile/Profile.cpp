#include "game/profile/Profile.h"

#include <algorithm>

namespace {
constexpr int NOT_SET = -1;

// Like map[key], but creates a string only for a new key.
template <class Map>
typename Map::mapped_type& FindOrAdd(Map& map, std::string_view key)
{
    auto place = map.lower_bound(key);
    if (place == map.end() || place->first != key)
        place = map.emplace_hint(place, key, typename Map::mapped_type());
    return place->second;
}

int Read(const ProfileUnique::Values& values, std::string_view key)
{
    const auto found = values.find(key);
    return found != values.end() ? found->second : NOT_SET;
}

template <class Changes>
auto FindChange(Changes& changes, std::string_view key, std::optional<std::string_view> scope)
{
    return std::ranges::find_if(
        changes, [&](const auto& change) { return change.key == key && change.scope == scope; });
}
} // namespace

// --- Values ---

int Profile::GetValue(std::string_view key, std::optional<std::string_view> scope) const
{
    if (!m_unique)
        return NOT_SET;
    if (const auto waiting = FindChange(m_pending, key, scope); waiting != m_pending.end())
        return waiting->value;
    if (!scope)
        return Read(m_unique->m_global, key);
    const auto found = m_unique->m_scopes.find(*scope);
    return found != m_unique->m_scopes.end() ? Read(found->second, key) : NOT_SET;
}

void Profile::SetValue(std::string_view key, int value, std::optional<std::string_view> scope)
{
    if (!m_unique)
        return;
    if (!IsLocked())
        FindOrAdd(scope ? FindOrAdd(m_unique->m_scopes, *scope) : m_unique->m_global, key) = value;
    else if (const auto waiting = FindChange(m_pending, key, scope); waiting != m_pending.end())
        waiting->value = value;
    else
        m_pending.push_back({std::string(key), std::optional<std::string>(scope), value});
}

int Profile::GetGlobalInt(std::string_view key) const
{
    return GetValue(key, std::nullopt);
}

void Profile::SetGlobalInt(std::string_view key, int value)
{
    SetValue(key, value, std::nullopt);
}

void Profile::SetLocalScope(std::string_view scope)
{
    if (!m_unique)
        return;
    FindOrAdd(m_unique->m_scopes, scope);
    m_unique->m_scope = scope;
}

const std::string& Profile::GetLocalScope() const
{
    static const std::string none;
    return m_unique ? m_unique->m_scope : none;
}

int Profile::GetLocalInt(std::string_view key) const
{
    return GetValue(key, GetLocalScope());
}

int Profile::GetLocalInt(std::string_view key, std::string_view scope) const
{
    return GetValue(key, scope);
}

void Profile::SetLocalInt(std::string_view key, int value)
{
    SetValue(key, value, GetLocalScope());
}

void Profile::SetLocalInt(std::string_view key, int value, std::string_view scope)
{
    SetValue(key, value, scope);
}

int Profile::GetChapterInt(std::string_view key) const
{
    const std::string* chapter = m_currentChapter();
    return chapter ? GetChapterInt(key, *chapter) : NOT_SET;
}

int Profile::GetChapterInt(std::string_view key, std::string_view chapter) const
{
    return GetValue(key, chapter);
}

void Profile::SetChapterInt(std::string_view key, int value)
{
    if (const std::string* chapter = m_currentChapter())
        SetChapterInt(key, value, *chapter);
}

void Profile::SetChapterInt(std::string_view key, int value, std::string_view chapter)
{
    SetValue(key, value, chapter);
}

int Profile::GetSessionInt(std::string_view key) const
{
    return m_unique ? Read(m_unique->m_session, key) : NOT_SET;
}

void Profile::SetSessionInt(std::string_view key, int value)
{
    if (m_unique)
        FindOrAdd(m_unique->m_session, key) = value;
}

// --- Locks ---

void Profile::Lock(bool lock)
{
    if (lock && !IsLocked())
        Save();
    m_locks = std::max(m_locks + (lock ? 1 : -1), 0);
    if (!IsLocked())
        Commit();
}

void Profile::ReleaseLocks()
{
    m_locks = 0;
    ++m_releases;
    Commit();
}

void Profile::Commit()
{
    for (const PendingProfileChange& change : m_pending)
        SetValue(change.key, change.value, change.scope);
    m_pending.clear();
}

bool Profile::RevertToSaved()
{
    if (!m_unique)
        return false;
    m_pending.clear();
    ProfileUnique::Values session = std::move(m_unique->m_session);
    m_uniqueFile.content.ReadBack();
    const bool read = ReadRecord();
    m_unique->m_session = std::move(session);
    return read;
}
