#pragma once

#include "support/ShellTest.h"
#include "world/proof/Manuscript.h"

#include <optional>

// Reads a game's data with the real engine and notes what is wrong with it, a line for each fault that names
// the document. It finds chapters and levels by itself, so that a new one is checked without a new test.
class ProofReader : public ShellTest
{
protected:
    void SetUp() override {}
    // Starts the game in this folder, and has it read all its chapters.
    void Read(const std::string& folder);

    // --- What can be told from the documents (ProofDocuments.cpp) ---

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

    // --- How the places of a chapter hang together (ProofStory.cpp) ---

    void CheckThatNothingIsPassedBy();
    void CheckMaps();

    // --- What needs the nodes (ProofNodes.cpp) ---

    void CheckThatTextsFit();
    // Opens it as a new player who has been nowhere else.
    void CheckLevel(const std::string& level);

    const Manuscript& GetManuscript() const { return *m_book; }
    // With the complaints that the log has got since the last call.
    std::vector<std::string> TakeFaults();

private:
    void Note(const std::string& place, const std::string& fault) { m_faults.insert(place + ": " + fault); }
    void NoteComplaints(const std::string& place);

    // By the program, whose texts hold the end of the name, or all of it but for its numbers.
    bool IsPutTogether(const std::string& name) const;
    void CheckKey(const std::string& place, const std::string& key, int variants = 1);

    GameLevel* OpenCold(const std::string& level);
    void CheckThatAllCanBeHit(GameLevel& level, const std::string& name);
    void CheckHints(advAdventure2& scene, const std::string& place);
    void CheckGlints(advAdventure2& scene, const std::string& place);
    void CheckWayBack(advAdventure2& scene, const std::string& place);
    // Whom a click reaches there.
    Model* FindAnswer(GameLevel& level, math::vector2 point);
    void CheckWords(GameLevel& level, const std::string& name);
    void CheckFit(const std::string& place, Model& control);

    std::optional<Manuscript> m_book;
    std::set<std::string> m_faults;
    std::size_t m_linesRead = 0;
};
