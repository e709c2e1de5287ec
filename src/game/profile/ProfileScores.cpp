/*
 * Keeps the high score tables. AddEntry adds filler entries with the player id 0, and AddScore
 * keeps one entry for each player. Write stores only the players' entries, without table names, so
 * the game must add the same tables in the same order before Read, and add its filler entries
 * again at each start. The tables are sorted after each change, which GetPlayerRank relies on.
 */
#include "game/profile/ProfileScores.h"

#include "game/profile/Profile.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "loading/Saver.h"

#include <algorithm>

namespace {
// Accepts the elements "Scores" and "Score", which documents may contain, but which this game ignores.
class ScoresLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override { element.LeaveOut(); }
};
using ScoreLoad = ScoresLoad;
const RegisterElement<ScoresLoad> scoresElement("Scores");
const RegisterElement<ScoreLoad> scoreElement("Score");

constexpr int MAX_FILLED_ENTRIES = 100;

void Sort(ScoreTable& table)
{
    // Highest score first. The sort is stable, so of two equal scores, the one that was there
    // first stays ahead.
    std::ranges::stable_sort(table.records, std::greater(), &ScoreRecord::score);
}

void SortAndTrim(ScoreTable& table, int limit)
{
    Sort(table);
    if (std::ssize(table.records) >= limit)
        table.records.pop_back();
}

bool HasScored(const ScoreRecord& record)
{
    return record.score > 0;
}

bool IsOfPlayer(const ScoreRecord& record)
{
    return record.playerId > 0;
}
} // namespace

void ProfileScores::AddTable(const std::string& name, bool exported)
{
    m_tables.push_back({{}, exported, name});
}

void ProfileScores::AddEntry(std::string_view tableName, const std::u16string& name, int score)
{
    if (ScoreTable* table = FindTable(tableName)) {
        table->records.push_back({score, name, 0});
        SortAndTrim(*table, MAX_FILLED_ENTRIES);
    }
}

bool ProfileScores::AddScore(std::string_view tableName, int score)
{
    const Profile& profile = Profile::Instance();
    const int id = profile.GetCurrentPlayerId();
    ScoreTable* table = FindTable(tableName);
    // The id is -1 if no player is current or no record is loaded.
    if (!table || id < 0)
        return false;

    // A player's entry only ever improves: with 500 in the table, a score of 300 changes nothing,
    // while 700 replaces it.
    if (const auto own = std::ranges::find(table->records, id, &ScoreRecord::playerId);
        own != table->records.end())
        own->score = std::max(own->score, score);
    else
        table->records.push_back({score, *profile.GetCurrentName(), id});
    SortAndTrim(*table, m_maxEntries);
    return true;
}

ScoreTable* ProfileScores::FindTable(std::string_view name)
{
    const auto found = std::ranges::find(m_tables, name, &ScoreTable::name);
    return found != m_tables.end() ? &*found : nullptr;
}

// Also counts entries with a score of 0, which GetEntries leaves out. The result is -1 if there is
// no such table.
int ProfileScores::GetTableSize(std::string_view tableName)
{
    const ScoreTable* table = FindTable(tableName);
    return table ? static_cast<int>(table->records.size()) : -1;
}

std::vector<ScoreRecord> ProfileScores::GetEntries(std::string_view tableName)
{
    std::vector<ScoreRecord> entries;
    if (const ScoreTable* table = FindTable(tableName))
        std::ranges::copy_if(table->records, std::back_inserter(entries), HasScored);
    return entries;
}

std::vector<std::u16string> ProfileScores::GetNames(std::string_view tableName)
{
    std::vector<std::u16string> names;
    for (const ScoreRecord& record : GetEntries(tableName))
        names.push_back(record.name);
    return names;
}

int ProfileScores::GetPlayerRank(std::string_view tableName)
{
    const ScoreTable* table = FindTable(tableName);
    if (!table)
        return -1;
    const std::vector<ScoreRecord>& records = table->records;
    const auto own =
        std::ranges::find(records, Profile::Instance().GetCurrentPlayerId(), &ScoreRecord::playerId);
    // The rank starts at 0: after entries with 900 and 700 points, a player with 500 gets 2. It is
    // -1 if the player has no entry.
    return own != records.end() ? static_cast<int>(std::count_if(records.begin(), own, HasScored)) : -1;
}

void ProfileScores::Write(Saver& stream) const
{
    for (const ScoreTable& table : m_tables) {
        // The count must use the same condition as the loop below, otherwise Read would take the
        // wrong number of entries and misread everything after them.
        stream.WriteUInt(static_cast<std::uint32_t>(std::ranges::count_if(table.records, IsOfPlayer)));
        for (const ScoreRecord& record : table.records) {
            if (!IsOfPlayer(record))
                continue;
            stream.WriteWString(record.name);
            stream.WriteUInt(static_cast<std::uint32_t>(record.score));
            stream.WriteUInt(static_cast<std::uint32_t>(record.playerId));
        }
    }
}

void ProfileScores::Read(Saver& stream)
{
    for (ScoreTable& table : m_tables) {
        std::uint32_t count, score, id;
        std::u16string name;
        stream.ReadUInt(count);
        // Adds to the entries that are already there, so filler entries remain. Reading twice into
        // the same tables would double the players' entries.
        for (; count > 0 && stream.ReadWString(name) && stream.ReadUInt(score) && stream.ReadUInt(id);
             --count)
            table.records.push_back({static_cast<int>(score), name, static_cast<int>(id)});
        // Needed because the players' entries were appended after the filler entries.
        Sort(table);
    }
}
