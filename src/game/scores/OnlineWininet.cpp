/*
 * Sends the local score table to a server and keeps the tables that come back. Submit refills the
 * local table from the profile, and StartRequest queues a job for each requested period, with its
 * own copy of the scores. ThreadMain posts the jobs in order, and OnRequestEnd stores the replies.
 * Poll passes the results on to the profile and the receivers of the signal. m_lock guards the
 * jobs, the tables, the copy number and the flags.
 */
#include "game/scores/OnlineWininet.h"

#include "app/Application.h"
#include "core/Signal.h"
#include "core/Thread.h"
#include "game/profile/Profile.h"
#include "platform/Http.h"

#include <utility>

namespace {
constexpr int PERIOD_BITS = 0x0F;
constexpr int CHAIN_FLAG = 0x10;
// Indexed by ScorePeriod. StartRequest never uses entry 0, because its periods begin at
// SCORES_ALL_TIME.
constexpr const char* PERIOD_NAMES[SCORE_TABLE_COUNT] = {"", "All", "Month", "Week", "Day"};

bool IsTable(int table)
{
    return table >= 0 && table < SCORE_TABLE_COUNT;
}

// Describes the current player for a request. Must run on the main thread, because no other thread may use
// the profile.
ScoreMessages::Request DescribeSender()
{
    Profile& profile = Profile::Instance();
    ScoreMessages::Request request;
    if (const Application* application = Application::Current())
        request.application = application->GetAppName();
    if (const std::u16string* name = profile.GetCurrentName())
        request.senderName = *name;
    request.senderId = profile.GetCurrentPlayerId();
    request.copyNumber = profile.GetOnlineId();
    if (const char* extra = profile.GetScoreRequestExtra(request.extraVersion))
        request.extra = extra;
    return request;
}
} // namespace

ScoreMode::ScoreMode(int number) : name(Profile::Instance().GetModeName(number)) {}

OnlineWininet::~OnlineWininet()
{
    // m_thread is the last member, so it is destroyed and joined first, while the lock and the
    // queue still exist. Without this stop request, the join could wait forever for a thread that
    // sleeps until a job arrives.
    m_stop.request_stop();
}

bool OnlineWininet::Setup(const std::string& server, const std::string& path, const char* birthmark)
{
    m_address = server + (path.starts_with('/') ? "" : "/") + path;
    SetBirthmark(birthmark);
    return !server.empty() && !path.empty();
}

void OnlineWininet::SetBirthmark(const char* birthmark)
{
    if (birthmark)
        m_birthmark = birthmark;
}

// --- Requests ---

bool OnlineWininet::Submit(int period)
{
    // ClearTable also sets m_busy, which stays set during the export. The table must be complete
    // before StartRequest copies it.
    ClearTable(SCORES_LOCAL);
    Profile::Instance().ExportScores(m_owner);
    ClearBusy();
    return StartRequest(period == SCORES_EVERY_PERIOD ? CHAIN_FLAG | SCORES_DAY : period);
}

bool OnlineWininet::StartRequest(int mode)
{
    if (!m_thread.joinable())
        m_thread = StartThread([this] { ThreadMain(); });
    if (!m_thread.joinable())
        return false;

    const int asked = mode & PERIOD_BITS;
    // A period out of range becomes all time. Mode 0x14 gives first = 4 and last = 1, so four
    // jobs, and the one for period 1 ends the chain. Mode 2 gives a single job, which doesn't set
    // m_done.
    const int first = asked >= SCORES_ALL_TIME && asked <= SCORES_DAY ? asked : SCORES_ALL_TIME;
    const bool chain = (mode & CHAIN_FLAG) != 0;
    const int last = chain ? SCORES_ALL_TIME : first;
    ScoreMessages::Request request = DescribeSender();
    request.birthmark = m_birthmark;

    const std::lock_guard guard(m_lock);
    request.scores = m_tables[SCORES_LOCAL].scores;
    for (int period = first; period >= last; --period) {
        request.period = PERIOD_NAMES[period];
        m_jobs.push_back({m_address, request, period, chain && period == last});
    }
    m_jobAdded.notify_one();
    return true;
}

void OnlineWininet::ThreadMain()
{
    const std::stop_token stop = m_stop.get_token();
    std::unique_lock lock(m_lock);
    // After a stop request, wait still returns true if jobs are left, so the stop is checked
    // separately. Those jobs are dropped.
    while (m_jobAdded.wait(lock, stop, [this] { return !m_jobs.empty(); }) && !stop.stop_requested()) {
        Job job = std::move(m_jobs.front());
        m_jobs.pop_front();
        // The request may be older than the server's id. This way, the later requests of a chain
        // can carry the id from the first reply, even if Poll hasn't run in between.
        if (job.request.copyNumber == 0)
            job.request.copyNumber = m_copyNumber;
        // Post may take long, and the main thread must be able to read the tables and add jobs
        // meanwhile.
        lock.unlock();

        Http::Request post = Http::MakeForm(job.address, ScoreMessages::BuildRequest(job.request));
        post.longestAnswer = ScoreMessages::LONGEST_REPLY;
        post.stop = stop;
        std::string body;
        const bool sent = Http::IsSuccess(Http::Post(post, &body));
        OnRequestEnd(job, sent, body);
        lock.lock();
    }
}

void OnlineWininet::OnRequestEnd(const Job& job, bool sent, const std::string& body)
{
    // An empty reply doesn't change the table. An invalid reply empties it.
    std::optional<ScoreMessages::Reply> reply;
    if (sent && !body.empty())
        reply = ScoreMessages::ParseReply(body, job.request.application).value_or(ScoreMessages::Reply());

    const std::lock_guard guard(m_lock);
    if (reply) {
        m_tables[static_cast<std::size_t>(job.period)] = {std::move(reply->scores),
                                                          std::move(reply->standings)};
        if (m_copyNumber == 0 && reply->copyNumber > 0)
            m_copyNumber = reply->copyNumber;
    }
    m_failed = m_failed || !sent;
    // Also set if the last request failed, so that the end of the chain is still signalled.
    m_done = m_done || job.endsChain;
}

void OnlineWininet::Poll()
{
    std::unique_lock lock(m_lock);
    const int copyNumber = m_copyNumber;
    const bool done = std::exchange(m_done, false);
    // Unlock before the signal: a receiver that calls CountEntries, for example, locks m_lock
    // again, and the mutex isn't recursive.
    lock.unlock();

    Profile::Instance().SetOnlineId(copyNumber);
    if (done)
        EmitSignal(SIGNAL_SCORES_FINISHED, 1);
}

bool OnlineWininet::IsDone() const
{
    const std::lock_guard guard(m_lock);
    return m_done;
}

bool OnlineWininet::IsBusy() const
{
    const std::lock_guard guard(m_lock);
    return m_busy;
}

void OnlineWininet::ClearBusy()
{
    const std::lock_guard guard(m_lock);
    m_busy = false;
}

bool OnlineWininet::IsFailed() const
{
    const std::lock_guard guard(m_lock);
    return m_failed;
}

void OnlineWininet::SetFailed()
{
    const std::lock_guard guard(m_lock);
    m_failed = true;
}

// --- The tables ---

void OnlineWininet::ClearTable(int table)
{
    const std::lock_guard guard(m_lock);
    m_busy = true;
    if (IsTable(table))
        m_tables[static_cast<std::size_t>(table)] = {};
}

void OnlineWininet::AddEntry(int table, const ScoreMode& mode, const std::u16string& name, int score, int id)
{
    const std::lock_guard guard(m_lock);
    if (IsTable(table))
        m_tables[static_cast<std::size_t>(table)].scores[mode.name].push_back({name, score, id});
}

// The caller must hold m_lock for as long as it uses the pointer, because OnRequestEnd may replace
// the table. That is why GetEntry returns a copy.
const std::vector<ScoreMessages::Entry>* OnlineWininet::FindEntries(int table, const ScoreMode& mode) const
{
    if (!IsTable(table))
        return nullptr;
    const ScoreMessages::Table& scores = m_tables[static_cast<std::size_t>(table)].scores;
    const auto found = scores.find(mode.name);
    return found != scores.end() ? &found->second : nullptr;
}

int OnlineWininet::CountEntries(int table, const ScoreMode& mode) const
{
    const std::lock_guard guard(m_lock);
    const auto* entries = FindEntries(table, mode);
    return entries ? static_cast<int>(entries->size()) : 0;
}

std::optional<ScoreMessages::Entry> OnlineWininet::GetEntry(int table, const ScoreMode& mode, int index) const
{
    const std::lock_guard guard(m_lock);
    const auto* entries = FindEntries(table, mode);
    if (!entries || index < 0 || index >= std::ssize(*entries))
        return std::nullopt;
    return (*entries)[static_cast<std::size_t>(index)];
}

int OnlineWininet::GetRank(int table, const ScoreMode& mode) const
{
    const std::lock_guard guard(m_lock);
    if (!IsTable(table))
        return -1;
    const auto& standings = m_tables[static_cast<std::size_t>(table)].standings;
    const auto found = standings.find(mode.name);
    // Places count from 1, and 0 means that the player isn't listed. So place 3 gives 2, and place
    // 0 gives -1.
    return found != standings.end() ? found->second.place - 1 : -1;
}
