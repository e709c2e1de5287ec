#pragma once

#include "world/ChapterTest.h"

// Solves the puzzles with electrical devices in the chapter Admissions, with the pointer and the keyboard.
class WatchRoomSolvers : public virtual ChapterTest
{
protected:
    // Returns the puzzles that this class solves, for Describe.
    std::vector<Puzzle> GetWatchPuzzles();

    void TurnDiodes(int discs);
    void ShareVoltages(int switches);
    void CompareFrames(int changes);
    // Reads the letters for which the diary shows the login, and Olaf Crane's drafts if the diary doesn't
    // contain them yet. Then leaves the mail. Does nothing if `letters` is 0.
    void ReadMail(int letters);

    void SignIn(const std::u16string& name, const std::u16string& surname);
    // Opens a letter of the open mailbox, and doesn't close it again.
    void OpenLetter(int number);
    void PressMailButton(const char* window, const std::string& button);

    // After skipping the cameras, the player has to click the last line of text. After skipping the mail,
    // they have to close the letter and leave the mail.
    void AfterSkip(GameLevel& level) override;
};
