#pragma once

#include "world/ChapterTest.h"

// Solves what is electric in the Silent Wards, with the pointer and the keyboard.
class WatchRoomSolvers : public virtual ChapterTest
{
protected:
    // For the chapter's table.
    std::vector<Puzzle> GetWatchPuzzles();

    void TurnDiodes(int discs);
    void ShareVoltages(int switches);
    void CompareFrames(int changes);
    // The letter that is due, and Olaf Crane's drafts. He leaves afterwards, unless he may read only some.
    void ReadMail(int letters);

    void SignIn(const std::u16string& name, const std::u16string& surname);
    // It stays open.
    void OpenLetter(int number);
    void PressMailButton(const char* window, const std::string& button);

    // The cameras' ending has to be clicked; the mail's letter has to be closed, and the mail left.
    void AfterSkip(GameLevel& level) override;
};
