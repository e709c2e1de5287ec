#pragma once

#include <string>
#include <string_view>
#include <vector>

class Saver;

struct ScoreRecord {
    int score = 0;
    std::u16string name;
    // 0: not of a player of this machine.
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
    // A table that reaches this size by AddScore loses its last record.
    void SetMaxEntries(int count) { m_maxEntries = count; } // nothing calls it

    // A record of nobody's: it fills a table, and is neither saved nor sent.
    void AddEntry(std::string_view table, const std::u16string& name, int score);
    // The current player's record keeps his best score. False without the table or a player.
    bool AddScore(std::string_view table, int score);

    const std::vector<ScoreTable>& GetTables() const { return m_tables; }
    // The first of that name, or null.
    ScoreTable* FindTable(std::string_view name);
    // -1 without the table.
    int GetTableSize(std::string_view table);
    // Only the records with a score above 0 count in these three.
    std::vector<ScoreRecord> GetEntries(std::string_view table);
    std::vector<std::u16string> GetNames(std::string_view table);
    // How many stand before the current player; -1 when he isn't there.
    int GetPlayerRank(std::string_view table);

    // The players' records of all tables. Reading adds to what the tables hold.
    void Write(Saver& stream) const;
    void Read(Saver& stream);

private:
    int m_maxEntries = 100;
    std::vector<ScoreTable> m_tables;
};
