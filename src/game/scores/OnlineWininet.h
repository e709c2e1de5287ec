#pragma once

#include "game/scores/ScoreMessages.h"

#include <array>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <stop_token>
#include <thread>

class OnlineScores;

// The tables of an exchange. Those of the server are also what Submit asks for.
enum ScorePeriod {
    SCORES_LOCAL = 0, // this machine's, to be sent
    SCORES_ALL_TIME = 1,
    SCORES_MONTH = 2,
    SCORES_WEEK = 3,
    SCORES_DAY = 4,
    SCORE_TABLE_COUNT = 5,
    // For Submit: all four, from the day up, and SIGNAL_SCORES_FINISHED after them.
    SCORES_EVERY_PERIOD = 5,
};

// A mode of the game, by its name or by the number that the profile has a name for.
struct ScoreMode {
    ScoreMode(std::string modeName) : name(std::move(modeName)) {}
    ScoreMode(const char* modeName) : name(modeName) {}
    ScoreMode(int number);

    std::string name;
};

// The talk with one score server. Requests are made on the main thread and posted, one after another, by a
// thread of its own, which touches nothing but this object.
class OnlineWininet
{
public:
    explicit OnlineWininet(OnlineScores& owner) : m_owner(owner) {}
    // Breaks off what is under way.
    virtual ~OnlineWininet();

    // The server is "host" or "host:port", with "https://" before it if it wants that. False when it or the
    // path is empty.
    bool Setup(const std::string& server, const std::string& path, const char* birthmark);
    // Nothing for null.
    void SetBirthmark(const char* birthmark);

    // Sends the profile's scores, and asks for the server's of a period. False when nothing can be sent.
    bool Submit(int period);
    // Sends the local table as it is. The lowest four bits are the period; with 0x10 the longer periods
    // follow.
    bool StartRequest(int mode);
    // Once a frame: gives the profile and the game what has come. Listeners may destroy this object.
    void Poll();

    bool IsDone() const;
    // The local table is being refilled; the others are replaced at a stroke.
    bool IsBusy() const;
    void ClearBusy();
    // A request has failed at some time.
    bool IsFailed() const;
    void SetFailed(); // nothing calls it

    // --- The tables; one that doesn't exist is empty and takes nothing ---

    // Busy until ClearBusy.
    void ClearTable(int table);
    void AddEntry(int table, const ScoreMode& mode, const std::u16string& name, int score, int id);
    int CountEntries(int table, const ScoreMode& mode) const;
    std::optional<ScoreMessages::Entry> GetEntry(int table, const ScoreMode& mode, int index) const;
    // The sender's place in that table, from 0; -1 for none.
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

    // Of the main thread alone.
    OnlineScores& m_owner;
    std::string m_address;
    std::string m_birthmark;

    mutable std::mutex m_lock;
    std::condition_variable_any m_jobAdded;
    std::deque<Job> m_jobs;
    std::array<Table, SCORE_TABLE_COUNT> m_tables;
    // The first that the server has given; 0 until then.
    int m_copyNumber = 0;
    bool m_busy = false;
    bool m_failed = false;
    bool m_done = false;

    std::stop_source m_stop;
    std::jthread m_thread;
};
