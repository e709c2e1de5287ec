#pragma once

#include "game/profile/ProfileScores.h"

#include <string>
#include <string_view>

class OnlineScores;
class Saver;

// The record that all players share. It contains their high scores. A game derives its own class to store
// more in the shared file.
class ProfileCommon
{
public:
    virtual ~ProfileCommon() = default;

    // Called once, with the name that was passed to Profile::Initialize. Add the score tables here.
    virtual bool Init(const std::string& /*name*/) { return true; }
    // WriteGamePart and ReadGamePart handle the game's own values, which follow the list of players in the
    // file.
    virtual bool WriteGamePart(Saver&) { return true; }
    virtual bool ReadGamePart(Saver&) { return true; }

    ProfileScores& GetScores() { return m_scores; }
    bool AddScore(std::string_view table, int score) { return m_scores.AddScore(table, score); }

    // --- For the score server ---

    // Passes the players' scores of all exported tables to `exchange`.
    virtual bool ExportScores(OnlineScores& exchange);
    virtual std::string GetModeName(int mode);
    // Returns a text to send with every request, and stores the text's version in `version`. Null for no
    // text.
    virtual const char* GetScoreRequestExtra(std::string& /*version*/) { return nullptr; }

private:
    ProfileScores m_scores;
};
