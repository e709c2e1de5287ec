#pragma once

#include "world/ChapterTest.h"

// Solves the puzzles with electrical devices in the chapter Admissions. Uses the pointer and the keyboard.
class WatchRoomSolvers : public virtual ChapterTest
{
protected:
    // Returns the puzzles that this class solves, for Describe.
    std::vector<Puzzle> GetWatchPuzzles();

    void TurnDiodes(int discs);
    void ShareVoltages(int switches);
    void CompareFrames(int changes);
    // Reads one letter in each mailbox whose login is in the diary. Also reads Olaf Crane's drafts, unless
    // the diary already contains them. Then leaves the mail. Does nothing if `letters` is 0.
    void ReadMail(int letters);

    void SignIn(const std::u16string& name, const std::u16string& surname);
    // Opens a letter of the open mailbox, and doesn't close it again.
    void OpenLetter(int number);
    void PressMailButton(const char* window, const std::string& button);

    // Does what the player still has to do after skipping a puzzle. For the cameras, clicks the last line of
    // text. For the mail, closes the letter and calls ReadMail.
    void AfterSkip(GameLevel& level) override;
};
