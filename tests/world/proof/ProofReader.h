#pragma once

#include "support/ShellTest.h"
#include "world/proof/Manuscript.h"

#include <optional>

// Checks a game's data with the real engine, and collects a line for each fault, with the name of the
// document. It finds all chapters and levels itself, so new ones are checked without a new test.
class ProofReader : public ShellTest
{
protected:
    void SetUp() override {}
    // Starts the game in this folder, and loads all its chapters.
    void Read(const std::string& folder);

    // --- Checks of the documents alone (ProofDocuments.cpp) ---

    void CheckFiles();
    void CheckNames();
    void CheckClicks();
    void CheckAttributes();
    void CheckValues();
    void CheckPlaces();
    void CheckTransitions();
    void CheckProgram();
    void CheckTexts();
    void CheckItems();
    void CheckWays();

    // --- Checks of how the places of a chapter are connected (ProofStory.cpp) ---

    void CheckThatNothingCanBeMissed();
    void CheckMaps();

    // --- Checks of panels and levels with their nodes (ProofNodes.cpp) ---

    void CheckThatTextsFit();
    // Opens the level as a player who has done nothing in it yet, and checks it.
    void CheckLevel(const std::string& level);

    const Manuscript& GetManuscript() const { return *m_book; }
    // Returns the faults found since the last call, including the problems in the log.
    std::vector<std::string> TakeFaults();

private:
    void Note(const std::string& place, const std::string& fault) { m_faults.insert(place + ": " + fault); }
    void NoteLogProblems(const std::string& place);

    // True if the code seems to build this name from parts: its string literals contain the end of the name,
    // or the whole name with %i instead of each number.
    bool IsPutTogether(const std::string& name) const;
    void CheckKey(const std::string& place, const std::string& key, int variants = 1);

    GameLevel* OpenAsNewPlayer(const std::string& level);
    void CheckThatAllCanBeHit(GameLevel& level, const std::string& name);
    void CheckHints(advAdventure2& scene, const std::string& place);
    void CheckGlints(advAdventure2& scene, const std::string& place);
    void CheckWayBack(advAdventure2& scene, const std::string& place);
    // Returns the zone that a click at this point reaches.
    Model* FindAnswer(GameLevel& level, math::vector2 point);
    void CheckWords(GameLevel& level, const std::string& name);
    void CheckFit(const std::string& place, Model& control);

    std::optional<Manuscript> m_book;
    std::set<std::string> m_faults;
    std::size_t m_linesRead = 0;
};
