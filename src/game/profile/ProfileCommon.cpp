/*
 * Default answers of the shared record to the score server. Entries with player id 0, which
 * AddEntry creates as filler, are not passed on.
 */
#include "game/profile/ProfileCommon.h"

#include "game/scores/OnlineScores.h"

bool ProfileCommon::ExportScores(OnlineScores& exchange)
{
    for (const ScoreTable& table : m_scores.GetTables())
        for (const ScoreRecord& record : table.records)
            if (table.exported && record.playerId != 0)
                exchange.AddEntry(SCORES_LOCAL, table.name, record.name, record.score, record.playerId);
    return true;
}

std::string ProfileCommon::GetModeName(int mode)
{
    return "Mode" + std::to_string(mode);
}
