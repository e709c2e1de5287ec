#pragma once

#include "game/profile/ProfileScores.h"

#include <string>
#include <string_view>

class OnlineScores;
class Saver;

// The record that all players share. The game derives its own, with what else belongs into the shared file.
class ProfileCommon
{
public:
    virtual ~ProfileCommon() = default;

    // Once, with the name that Profile::Initialize was given; the place to add score tables.
    virtual bool Init(const std::string& /*name*/) { return true; }
    // What follows the list of players in the file.
    virtual bool WriteGamePart(Saver&) { return true; }
    virtual bool ReadGamePart(Saver&) { return true; }

    ProfileScores& GetScores() { return m_scores; }
    bool AddScore(std::string_view table, int score) { return m_scores.AddScore(table, score); }

    // --- For the score server ---

    // Hands over the players' records of the exported tables.
    virtual bool ExportScores(OnlineScores& exchange);
    virtual std::string GetModeName(int mode);
    // A text that goes with every request, and its version; null for none.
    virtual const char* GetScoreRequestExtra(std::string& /*version*/) { return nullptr; }

private:
    ProfileScores m_scores;
};
