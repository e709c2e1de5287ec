#pragma once

#include <string>
#include <string_view>
#include <vector>

class Saver;

struct ScoreRecord {
    int score = 0;
    std::u16string name;
    // 0 if the record doesn't belong to a player on this machine.
    int playerId = 0;
};

struct ScoreTable {
    // The highest score first.
    std::vector<ScoreRecord> records;
    // The table is sent to the score server.
    bool exported = false;
    std::string name;
};

// The tables of high scores, one for each mode of the game.
class ProfileScores
{
public:
    void AddTable(const std::string& name, bool exported);
    // If AddScore brings a table to this size, the last record is removed.
    void SetMaxEntries(int count) { m_maxEntries = count; } // nothing calls it

    // Adds a record that belongs to no player, to fill a table. It is neither saved nor sent to the server.
    void AddEntry(std::string_view table, const std::u16string& name, int score);
    // Adds a score of the current player. Only the player's best score is kept. False if there is no such
    // table or no current player.
    bool AddScore(std::string_view table, int score);

    const std::vector<ScoreTable>& GetTables() const { return m_tables; }
    // The first table of that name, or null.
    ScoreTable* FindTable(std::string_view name);
    // -1 if there is no such table.
    int GetTableSize(std::string_view table);
    // GetEntries and GetNames leave out records whose score isn't above 0.
    std::vector<ScoreRecord> GetEntries(std::string_view table);
    std::vector<std::u16string> GetNames(std::string_view table);
    // The number of records above the current player's record, without scores of 0. -1 if the player has no
    // record.
    int GetPlayerRank(std::string_view table);

    // Write and read the players' records of all tables. Read adds them to the existing records.
    void Write(Saver& stream) const;
    void Read(Saver& stream);

private:
    int m_maxEntries = 100;
    std::vector<ScoreTable> m_tables;
};
