#pragma once

#include "support/ShellTest.h"

#include <map>
#include <set>

// A patient player of the real game, who has nothing but the pointer. He clicks whatever a place offers,
// looks into each close-up, closes what opens before him, and for the rest does what the hint says.
//
// With PICTURES=FOLDER in the environment he leaves a picture of each step and each page of the diary there.
class ChapterPlayer : public ShellTest
{
protected:
    void SetUp() override;

    // With what the chapters before would have given the player. He is on his way afterwards, but not yet
    // there.
    void BeginChapter(const std::string& chapter);

    // From now on he presses this button whenever that panel waits for him, as he does to the diary's.
    void Answer(const std::string& panel, const std::string& button) { m_answers[panel] = button; }
    // False, and the test fails, when he gets stuck.
    bool PlayUntil(const Condition& isOver);
    // One click, one use of an item, one search or one puzzle. False when there was nothing to do.
    virtual bool TakeStep();

    // Both answer panels while he plays.
    bool WaitUntilFree() override;
    bool WaitUntil(const Condition& condition, float seconds);

    void CloseDialogs() override;

    // Seconds. A game of an hour is played in some ten thousand of them.
    static constexpr float LONG_FRAME = 0.1f;

private:
    bool IsOver();
    bool AnswerPanel();
    bool LookAround();
    bool FollowHint();
    void Use(Model& zone, const std::string& item = {});

    void TakePictures();
    // Without the pointer and the hint.
    void TakeCleanPicture(const std::string& name);

    std::map<std::string, std::string> m_answers = {{"Diary3", "button_close"},
                                                    {"Facts", "button_close"},
                                                    {"Notification1_Figures", "Close"},
                                                    {"Notification2_Figures", "Close"},
                                                    {"Tutorial", "ok_tutorial"}};
    // Empty unless he plays.
    Condition m_isOver;
    bool m_over = false;
    // Doing the same again is no step forward.
    std::string m_lastUse;
    // Actions with their places, and pages.
    std::set<std::string> m_seen;
};
