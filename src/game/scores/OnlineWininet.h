#pragma once

#include "game/scores/ScoreMessages.h"

#include <array>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <stop_token>
#include <thread>

class OnlineScores;

// The numbers of the score tables. Those of the server's tables are also the periods that Submit accepts.
enum ScorePeriod {
    SCORES_LOCAL = 0, // this machine's scores, which are sent
    SCORES_ALL_TIME = 1,
    SCORES_MONTH = 2,
    SCORES_WEEK = 3,
    SCORES_DAY = 4,
    SCORE_TABLE_COUNT = 5,
    // Makes Submit request all four periods, from the day to all time, and then emit SIGNAL_SCORES_FINISHED.
    SCORES_EVERY_PERIOD = 5,
};

// A mode of the game, given by its name or by its number in the profile.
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
    // Ignores null.
    void SetBirthmark(const char* birthmark);

    // Sends the profile's scores, and requests the server's scores for a period. False if no thread can be
    // started.
    bool Submit(int period);
    // Sends the local table without updating it. The lowest four bits of `mode` are the period. If 0x10 is
    // set, the longer periods follow.
    bool StartRequest(int mode);
    // Call it once per frame. Passes the results to the profile and the game. Receivers of its signal may
    // destroy this object.
    void Poll();

    bool IsDone() const;
    // True while the local table is being refilled. The server's tables are replaced in one step.
    bool IsBusy() const;
    void ClearBusy();
    // True if any request has failed so far.
    bool IsFailed() const;
    void SetFailed(); // nothing calls it

    // --- Tables; an unknown table is treated as empty, and stores nothing ---

    // Also makes IsBusy true until ClearBusy.
    void ClearTable(int table);
    void AddEntry(int table, const ScoreMode& mode, const std::u16string& name, int score, int id);
    int CountEntries(int table, const ScoreMode& mode) const;
    std::optional<ScoreMessages::Entry> GetEntry(int table, const ScoreMode& mode, int index) const;
    // Returns the sender's position in the table, from 0. -1 if there is none.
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

    // Used only by the main thread.
    OnlineScores& m_owner;
    std::string m_address;
    std::string m_birthmark;

    mutable std::mutex m_lock;
    std::condition_variable_any m_jobAdded;
    std::deque<Job> m_jobs;
    std::array<Table, SCORE_TABLE_COUNT> m_tables;
    // The first copy number that the server has sent. 0 until then.
    int m_copyNumber = 0;
    bool m_busy = false;
    bool m_failed = false;
    bool m_done = false;

    std::stop_source m_stop;
    std::jthread m_thread;
};
