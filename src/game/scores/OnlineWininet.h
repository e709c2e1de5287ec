#pragma once

#include "game/scores/ScoreMessages.h"

#include <array>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <stop_token>
#include <thread>

class OnlineScores;

// The numbers of the score tables. The numbers from SCORES_ALL_TIME to SCORES_DAY are the server's tables,
// and also the periods that Submit accepts.
enum ScorePeriod {
    SCORES_LOCAL = 0, // this machine's scores, which Submit sends
    SCORES_ALL_TIME = 1,
    SCORES_MONTH = 2,
    SCORES_WEEK = 3,
    SCORES_DAY = 4,
    SCORE_TABLE_COUNT = 5,
    // Makes Submit request all four periods, from the day to all time. Poll then emits
    // SIGNAL_SCORES_FINISHED.
    SCORES_EVERY_PERIOD = 5,
};

// The name of a game mode. Can also be created from the mode's number (see Profile::GetModeName).
struct ScoreMode {
    ScoreMode(std::string modeName) : name(std::move(modeName)) {}
    ScoreMode(const char* modeName) : name(modeName) {}
    ScoreMode(int number);

    std::string name;
};

// Exchanges messages with one score server. The main thread creates the requests, and a separate thread sends
// them one after another. That thread uses only this object.
class OnlineWininet
{
public:
    explicit OnlineWininet(OnlineScores& owner) : m_owner(owner) {}
    // Cancels the current request.
    virtual ~OnlineWininet();

    // `server` is "host" or "host:port", with "https://" in front if the server requires it. False if the
    // server or the path is empty.
    bool Setup(const std::string& server, const std::string& path, const char* birthmark);
    // Sets the text that each request sends as its attribute "birthmark". Null changes nothing.
    void SetBirthmark(const char* birthmark);

    // Sends the profile's scores, and requests the server's scores for a period. False if no thread can be
    // started.
    bool Submit(int period);
    // Like Submit, but sends the local table as it is, without updating it from the profile. The lowest four
    // bits of `mode` contain the period. If the bit 0x10 is set, also requests the tables for all longer
    // periods.
    bool StartRequest(int mode);
    // Stores the server's id for this copy of the game in the profile. Emits SIGNAL_SCORES_FINISHED once the
    // requests for SCORES_EVERY_PERIOD have ended. Call this once a frame. Receivers of the signal may
    // destroy this object.
    void Poll();

    bool IsDone() const;
    // True while the local table is being refilled, and may be incomplete. The server's tables are never
    // incomplete, because each one is replaced in a single step.
    bool IsBusy() const;
    void ClearBusy();
    // True if any request has failed so far.
    bool IsFailed() const;
    void SetFailed(); // nothing calls it

    // --- Tables; an unknown table is treated as empty, and stores nothing ---

    // Empties the table. After that, IsBusy is true until ClearBusy is called.
    void ClearTable(int table);
    void AddEntry(int table, const ScoreMode& mode, const std::u16string& name, int score, int id);
    int CountEntries(int table, const ScoreMode& mode) const;
    std::optional<ScoreMessages::Entry> GetEntry(int table, const ScoreMode& mode, int index) const;
    // Returns the position of the player who sent the scores, counted from 0, or -1 if the table doesn't
    // contain that player.
    int GetRank(int table, const ScoreMode& mode) const;

private:
    struct Table {
        ScoreMessages::Table scores;
        std::map<std::string, ScoreMessages::Standing> standings;
    };
    struct Job {
        std::string address;
        ScoreMessages::Request request;
        int period;
        bool endsChain;
    };

    void ThreadMain();
    void OnRequestEnd(const Job& job, bool sent, const std::string& body);
    const std::vector<ScoreMessages::Entry>* FindEntries(int table, const ScoreMode& mode) const;

    // Only the main thread uses these three members, so they need no lock.
    OnlineScores& m_owner;
    std::string m_address;
    std::string m_birthmark;

    mutable std::mutex m_lock;
    std::condition_variable_any m_jobAdded;
    std::deque<Job> m_jobs;
    std::array<Table, SCORE_TABLE_COUNT> m_tables;
    // The server's id for this copy of the game, from the first reply that contained one. 0 until then.
    int m_copyNumber = 0;
    bool m_busy = false;
    bool m_failed = false;
    bool m_done = false;

    std::stop_source m_stop;
    std::jthread m_thread;
};
