#pragma once

#include "world/ChapterTest.h"

// Describes the chapter Intro, and sets the answers to its panels.
class IntroTest : public virtual ChapterTest
{
protected:
    Chapter Describe() override
    {
        Answer("Question", "button_ok");
        Answer("EnterName", "button_sign");
        Answer("Movie_ClickToContinue", "button_continue");
        return {.name = "Intro", .isOver = [] { return GetFilm() == "Main_Intro_car"; }};
    }
};
