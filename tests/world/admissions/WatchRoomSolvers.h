#pragma once

#include "world/ChapterTest.h"

// Solves the puzzles with electrical devices in the Silent Wards, with the pointer and the keyboard.
class WatchRoomSolvers : public virtual ChapterTest
{
protected:
    // Returns the puzzles for Describe.
    std::vector<Puzzle> GetWatchPuzzles();

    void TurnDiodes(int discs);
    void ShareVoltages(int switches);
    void CompareFrames(int changes);
    // Reads the letter that the story needs next, and Olaf Crane's drafts. Then leaves the mail. Does nothing
    // if `letters` is 0.
    void ReadMail(int letters);

    void SignIn(const std::u16string& name, const std::u16string& surname);
    // Leaves the letter open.
    void OpenLetter(int number);
    void PressMailButton(const char* window, const std::string& button);

    // After the cameras are skipped, the player has to click their last line. After the mail is skipped, they
    // have to close the letter and leave the mail.
    void AfterSkip(GameLevel& level) override;
};
