#include "levels/intro/LetterCallbacks.h"

#include "anim/AnimationManager.h"
#include "core/Log.h"
#include "levels/intro/Prologue.h"
#include "scene/ShowNode.h"
#include "shell/UiCallbackTable.h"
#include "ui/Functors.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

namespace {
// Opens the panel with the effects of the story's first room, but outside the screen. This would only be
// useful for sounds, and at present, the panel has none.
void KeepRoomOpen()
{
    if (PaneObject* room = PanelManager::Instance().AddPanel("Main_Intro_room"))
        room->SetPosition({-5000, -5000});
}

void OnEnterNameCreated(PaneObject*)
{
    PanelManager::Instance().AddPanel("Main_Intro_door_profile");
    KeepRoomOpen();
}

void OnMovieContinue(PanelControl* button)
{
    if (button)
        button->SetEnabled(false);
    krGameManager::Instance().PlayMovie("Main_Intro_Letter", "Intro", true, true, true, true);
}

void OnLetterShown(TransformNode*)
{
    PaneObject* prompt = PanelManager::Instance().AddPanel("Movie_ClickToContinue");
    Play(prompt, "fadein");
    if (!prompt || IsPlayedAutomatically())
        OnMovieContinue(nullptr);
}

const RegisterUiCallbacks callbacks([](Functors& functors) {
    functors.AddPanelCreate("enter_name", OnEnterNameCreated);
    functors.AddAction("enter_name", OnEnterName);
    functors.AddAction("movie_continue", OnMovieContinue);
});
} // namespace

void OnEnterName(PanelControl*)
{
    const ref<PaneObject> letter(PanelManager::Instance().NewPanel("Main_Letter_big"));
    KeepRoomOpen();
    if (Animator* unfolding = letter ? AnimationManager::Instance().FindAnimator(letter.Get()) : nullptr) {
        unfolding->AddFunction(OnLetterShown);
        return;
    }
    Log("Intro: no animation plays on Main_Letter_big, the story goes on at once");
    OnLetterShown(nullptr);
}
