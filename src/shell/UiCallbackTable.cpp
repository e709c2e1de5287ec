/*
 * Connects the names that panels use with the functions that handle them. There is a separate call
 * for each kind of event: a panel is created, a panel is destroyed, a panel's animation ends, or a
 * control is used. So one name, such as "mainmenu", can stand for several functions. Register runs
 * the Add functions of this file in a fixed order, then the functions that RegisterUiCallbacks
 * objects have collected. Those objects only store a function pointer when they are constructed;
 * nothing reaches Functors through them until Register runs.
 */
#include "shell/UiCallbackTable.h"

#include "audio/MusicManager.h"
#include "game/achievements/AchievementManager.h"
#include "game/achievements/AchievementPanel.h"
#include "minigames/mail/mgEMail.h"
#include "shell/bar/advGamePlayMenu.h"
#include "shell/bonus/BonusCallbacks.h"
#include "shell/bonus/krCollectionOfFigures.h"
#include "shell/debug/DebugPanel.h"
#include "shell/diary/krDiary.h"
#include "shell/diary/krFacts.h"
#include "shell/effects/krPanelAnimation.h"
#include "shell/krApplication.h"
#include "shell/menus/DifficultyDialog.h"
#include "shell/menus/Logos.h"
#include "shell/menus/MainMenu.h"
#include "shell/menus/OptionsPanel.h"
#include "shell/menus/PlayerDialog.h"
#include "shell/menus/SceneCallbacks.h"
#include "shell/menus/krWalkthrough.h"
#include "shell/story/krGameManager.h"
#include "ui/Functors.h"
#include "ui/PanelComponentCreator.h"
#include "ui/PanelManager.h"

namespace {
using Registration = void (*)(Functors&);

// The list is created on first use, because RegisterUiCallbacks objects fill it before main starts.
std::vector<Registration>& GetRegistrations()
{
    // A static inside a function is constructed when the function is first called, so the vector
    // exists whichever .cpp file's objects come first. A vector at namespace level might not be
    // constructed yet when the first of them calls push_back.
    static std::vector<Registration> registrations;
    return registrations;
}

// Does nothing. For callback names that panels may use, but that need no code.
void Ignore(PaneObject*) {}

void AddStart(Functors& functors)
{
    functors.AddPanelCreate("onLogoCreated", ScaleLogo);
    // The name "loading" is used at both ends of the panel's life: its creation adds Main_Loading,
    // its destruction changes the music.
    functors.AddPanelCreate("loading",
                            [](PaneObject*) { PanelManager::Instance().AddPanel("Main_Loading"); });
    functors.AddPanelDestroy("loading", [](PaneObject*) { PlayMusic("silence"); });
    functors.AddPanelAnimComplete("zoom_finish",
                                  [](PaneObject*) { krApplication::Instance().ShowMainMenu(); });
}

void AddMenus(Functors& functors)
{
    // Call DiscardUnfinishedPlay while the panels of the levels are still open. NewPanel creates the menu's
    // components before it closes the other panels, but calls the callback "mainmenu" below only afterwards.
    PanelComponentCreator::Instance().Register("MainMenu", [] {
        DiscardUnfinishedPlay();
        // The registration is used only for its timing, so there is no component to hand back.
        return nullptr;
    });
    functors.AddPanelCreate("mainmenu", MainMenu::OnCreate);
    functors.AddPanelDestroy("mainmenu", Ignore);
    functors.AddPanelAnimComplete("finish", Ignore);
    functors.AddAction("mainmenu", MainMenu::OnButton);
    functors.AddAction("start", [](PanelControl*) { MainMenu::Start(); });

    functors.AddPanelCreate("profile", PlayerDialog::OnCreate);
    functors.AddAction("profile", PlayerDialog::OnButton);
    functors.AddPanelCreate("game_mode", DifficultyDialog::OnCreate);
    functors.AddAction("game_mode", DifficultyDialog::OnButton);
    functors.AddPanelCreate("options", OptionsPanel::OnCreate);
    functors.AddAction("options", OptionsPanel::OnAction);
    functors.AddPanelCreate("animation", krPanelAnimation::OnPanelCreated);
    functors.AddAction("animation", krPanelAnimation::OnAction);

    functors.AddPanelCreate("achievements", [](PaneObject* panel) { AchievementPanel::Create(panel); });
    functors.AddAction("achievements", AchievementPanel::OnItemClick);
    // This name differs from "achievements" above by one letter. That one handles clicks on items
    // of the panel, this one closes the window.
    functors.AddAction("achievement", [](PanelControl*) { AchievementManager::Instance().CloseWindow(); });
    // Instance is called when the button is used, not during registration, so registering this
    // callback doesn't touch the krWalkthrough object.
    functors.AddAction("walkthrough",
                       [](PanelControl* control) { krWalkthrough::Instance().OnButton(control); });
    functors.AddPanelDestroy("walkthrough", krWalkthrough::OnPanelDestroyed);
}

// advGameManager adds further callbacks for the inventory and for films.
void AddScenes(Functors& functors)
{
    // These three functions find their bar through the owner stored in the button. If that owner
    // isn't an advGamePlayMenu, the button does nothing.
    functors.AddAction("gameplay_hint", advGamePlayMenu::OnHintButton);
    functors.AddAction("gameplay_skip", advGamePlayMenu::OnSkipButton);
    functors.AddAction("gameplay_lock", advGamePlayMenu::OnLockButton);
    functors.AddPanelAnimComplete("hint",
                                  [](PaneObject*) { krGameManager::Instance().OnHintPanelAnimationEnd(); });
    functors.AddPanelDestroy("hint", Ignore);
    functors.AddPanelAnimComplete("video_over", Ignore);

    functors.AddAction("ShowMap", SceneCallbacks::ToggleMap);
    functors.AddAction("CloseMap", SceneCallbacks::CloseMap);
    functors.AddAction("MapZoneClick", SceneCallbacks::OnMapZone);
    functors.AddAction("MapButtonClick", SceneCallbacks::OnMapButton);
    // The diary and the facts each have one name that opens them and another for the buttons
    // inside.
    functors.AddAction("OpenDiary", SceneCallbacks::OpenDiary);
    functors.AddAction("Diary", [](PanelControl* control) { krDiary::Instance().OnButton(control); });
    functors.AddAction("OpenFacts", [](PanelControl*) { krFacts::Instance().OpenList(); });
    functors.AddAction("facts", [](PanelControl* control) { krFacts::Instance().OnButton(control); });

    functors.AddAction("zoom_close", SceneCallbacks::CloseZoom);
    functors.AddAction("ho_tut_skip", SceneCallbacks::SkipSearchTutorial);
    functors.AddAction("question", SceneCallbacks::OnAnswer);
    // The start and the end of a dialog come under different names and from different events: the
    // creation of "herodialog_begin" and the destruction of "herodialog_end".
    functors.AddPanelCreate("herodialog_begin", SceneCallbacks::OnDialogBegin);
    functors.AddPanelDestroy("herodialog_end", SceneCallbacks::OnDialogEnd);
    functors.AddAction("email_minigame", mgEMail::OnAction);
}

void AddBonusSection(Functors& functors)
{
    functors.AddPanelDestroy("collection_figures", krCollectionOfFigures::OnNotificationDestroyed);
    functors.AddAction("collection_figures", krCollectionOfFigures::OnButton);
    functors.AddPanelCreate("bonus_materials_collection", BonusCallbacks::OnCollectionPage);
    functors.AddPanelCreate("bonus_materials_pz_ho", BonusCallbacks::OnReplayPage);
    functors.AddPanelCreate("pause", BonusCallbacks::OnPause);
    functors.AddAction("bonus_materials", BonusCallbacks::OnButton);
    // The button's own name is also the name of the panel to open. A further icon therefore needs
    // no code here, only a panel with the same name as its button.
    functors.AddAction("bonus_materials_icon",
                       [](PanelControl* control) { PanelManager::Instance().AddPanel(control->GetName()); });
    functors.AddAction("bonus_materials_ho", BonusCallbacks::OnReplaySearch);
    functors.AddAction("bonus_materials_pz", BonusCallbacks::OnReplayPuzzle);
}

void AddForDevelopers(Functors& functors)
{
    functors.AddAction("debug_panel", DebugPanel::OnJump);
    functors.AddAction("debug_StartMG", DebugPanel::OnStartPuzzle);
    functors.AddAction("debug_StartAdv", DebugPanel::OnStartScene);
    functors.AddAction("ResetProfile", [](PanelControl*) { krGameManager::Instance().ResetProfile(); });
    // Crashes the game, to test the crash report.
    functors.AddAction("TestCrash", [](PanelControl*) { throw 20; });
}
} // namespace

// Functions are kept in the order in which the objects are constructed. Between .cpp files the
// language leaves that order open, so callbacks from different files mustn't depend on it.
RegisterUiCallbacks::RegisterUiCallbacks(Registration add)
{
    GetRegistrations().push_back(add);
}

void UiCallbackTable::Register()
{
    Functors& functors = Functors::Instance();
    for (const Registration add : {AddStart, AddMenus, AddScenes, AddBonusSection, AddForDevelopers})
        add(functors);
    // The list is read at this moment: an object constructed after this call adds its function too
    // late to be run by it.
    for (const Registration add : GetRegistrations())
        add(functors);
}
