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
    // If true, the table is sent to the score server.
    bool exported = false;
    std::string name;
};

// The tables of high scores, one for each mode of the game.
class ProfileScores
{
public:
    void AddTable(const std::string& name, bool exported);
    // After adding a score, AddScore removes the table's last record if the table now has `count` records or
    // more.
    void SetMaxEntries(int count) { m_maxEntries = count; } // nothing calls it

    // Adds a record that belongs to no player, to fill a table. It is neither saved nor sent to the server.
    void AddEntry(std::string_view table, const std::u16string& name, int score);
    // Adds a score of the current player. False if there is no such table or no current player. Only the
    // player's best score is kept.
    bool AddScore(std::string_view table, int score);

    const std::vector<ScoreTable>& GetTables() const { return m_tables; }
    // The first table of that name, or null.
    ScoreTable* FindTable(std::string_view name);
    // -1 if there is no such table.
    int GetTableSize(std::string_view table);
    // GetEntries and GetNames leave out records whose score isn't above 0.
    std::vector<ScoreRecord> GetEntries(std::string_view table);
    std::vector<std::u16string> GetNames(std::string_view table);
    // Returns how many records are above the current player's record, not counting scores of 0. -1 if the
    // player has no record.
    int GetPlayerRank(std::string_view table);

    // Write and Read handle the players' records of all tables. Read adds them to the existing records.
    void Write(Saver& stream) const;
    void Read(Saver& stream);

private:
    int m_maxEntries = 100;
    std::vector<ScoreTable> m_tables;
};
