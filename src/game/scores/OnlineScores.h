#pragma once

#include "core/Singleton.h"
#include "game/scores/OnlineWininet.h"

#include <memory>

// Sends this machine's high scores to a server, and stores the server's tables. The game never waits for the
// server. OnlineWininet documents the functions. They do nothing until Open is called.
class OnlineScores : public Singleton<OnlineScores>
{
public:
    virtual ~OnlineScores() = default;

    // Sets the server, and starts with empty tables. False if the server or the path is empty, but IsOpen is
    // true even then.
    bool Open(const std::string& server, const std::string& path, const char* birthmark);
    bool IsOpen() const { return m_worker != nullptr; }
    void Close() { m_worker.reset(); }

    bool Submit(int period) { return m_worker && m_worker->Submit(period); }
    void Poll();
    bool IsFailed() const { return m_worker && m_worker->IsFailed(); }

    void AddEntry(int table, const ScoreMode& mode, const std::u16string& name, int score, int id);
    int CountEntries(int table, const ScoreMode& mode) const;
    std::optional<ScoreMessages::Entry> GetEntry(int table, const ScoreMode& mode, int index) const;
    int GetRank(int table, const ScoreMode& mode) const;

private:
    std::unique_ptr<OnlineWininet> m_worker;
};
