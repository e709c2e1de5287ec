#pragma once

#include "support/ShellTest.h"

#include <map>
#include <set>

// Plays the real game with the pointer. In each place, clicks the zones that show a remark or open a
// close-up, and closes the panels that open. Apart from that, follows the hints.
//
// If PICTURES=FOLDER is set in the environment, saves a picture of each step and each page of the diary in
// that folder.
class ChapterPlayer : public ShellTest
{
protected:
    void SetUp() override;

    // Starts a chapter, and gives the player the things from earlier chapters that they need there. Doesn't
    // wait until the chapter's first place opens.
    void BeginChapter(const std::string& chapter);

    // Makes PlayUntil press this button whenever the panel takes clicks. The answers for some panels, such as
    // the diary, are already set.
    void Answer(const std::string& panel, const std::string& button) { m_answers[panel] = button; }
    // Plays until `isOver` is true. If the player gets stuck, fails the test and returns false.
    bool PlayUntil(const Condition& isOver);
    // Makes one click, uses one item, or finishes one search or puzzle. Returns false if there was nothing to
    // do.
    virtual bool TakeStep();

    // While PlayUntil runs, WaitUntilFree and WaitUntil also press the buttons that are set with Answer.
    bool WaitUntilFree() override;
    bool WaitUntil(const Condition& condition, float seconds);

    void CloseDialogs() override;

    // In seconds. Tests that play a whole chapter save time with such long frames.
    static constexpr float LONG_FRAME = 0.1f;

    // PlayUntil sets this to true when it closes the diary.
    bool m_sawDiary = false;

private:
    bool IsOver();
    bool AnswerPanel();
    bool LookAround();
    bool FollowHint();
    void Use(Model& zone, const std::string& item = {});

    void TakePictures();
    // Takes a picture without the hint, and with the pointer in a corner.
    void TakeCleanPicture(const std::string& name);

    std::map<std::string, std::string> m_answers = {{"Diary3", "button_close"},
                                                    {"Facts", "button_close"},
                                                    {"Notification1_Figures", "Close"},
                                                    {"Notification2_Figures", "Close"},
                                                    {"Tutorial", "ok_tutorial"}};
    // Empty unless PlayUntil runs.
    Condition m_isOver;
    bool m_over = false;
    // The last zone that was clicked, with the item used there. A repetition of the same click doesn't count
    // as progress.
    std::string m_lastUse;
    // The actions tried so far, with their places, and the diary pages that were saved as pictures.
    std::set<std::string> m_seen;
};
