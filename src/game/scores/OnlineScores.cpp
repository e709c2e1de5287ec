/*
 * Forwards the calls to an OnlineWininet, which exists from Open until Close. Without it, Poll and
 * AddEntry do nothing, and there are no entries.
 */
#include "game/scores/OnlineScores.h"

bool OnlineScores::Open(const std::string& server, const std::string& path, const char* birthmark)
{
    // If a worker already exists, it is destroyed here, together with its tables and waiting
    // requests.
    m_worker = std::make_unique<OnlineWininet>(*this);
    return m_worker->Setup(server, path, birthmark);
}

void OnlineScores::Poll()
{
    if (m_worker)
        m_worker->Poll();
}

void OnlineScores::AddEntry(int table, const ScoreMode& mode, const std::u16string& name, int score, int id)
{
    if (m_worker)
        m_worker->AddEntry(table, mode, name, score, id);
}

int OnlineScores::CountEntries(int table, const ScoreMode& mode) const
{
    return m_worker ? m_worker->CountEntries(table, mode) : 0;
}

std::optional<ScoreMessages::Entry> OnlineScores::GetEntry(int table, const ScoreMode& mode, int index) const
{
    return m_worker ? m_worker->GetEntry(table, mode, index) : std::nullopt;
}

int OnlineScores::GetRank(int table, const ScoreMode& mode) const
{
    return m_worker ? m_worker->GetRank(table, mode) : 0;
}
