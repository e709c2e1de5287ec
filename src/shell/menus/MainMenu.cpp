#include "shell/menus/MainMenu.h"

#include "Testing/TestManager.h"
#include "app/IPlatformApplication.h"
#include "core/math/Random.h"
#include "game/Cursors.h"
#include "game/ValueNames.h"
#include "game/profile/Profile.h"
#include "scene/Stage.h"
#include "shell/bonus/krBonusMaterials.h"
#include "shell/bonus/krCollectionOfFigures.h"
#include "shell/debug/Cheats.h"
#include "shell/debug/PlayThrough.h"
#include "shell/diary/krDiary.h"
#include "shell/krApplication.h"
#include "shell/krCommon.h"
#include "shell/krUnique.h"
#include "shell/menus/Controls.h"
#include "shell/menus/PlayerDialog.h"
#include "shell/story/Chapters.h"
#include "shell/story/krGameManager.h"
#include "ui/controls/PanelControlEditBox.h"

#include <algorithm>

namespace {
constexpr const char* LOCKED_CHAPTER = "button_close_bonus_content";
constexpr const char* BONUS_CHAPTER = "button_open_bonus_content";
constexpr const char* BONUS_SECTION = "button_bonus_material";
constexpr const char* FACTS = "button_facts";
constexpr const char* FILMS = "button_cut_scenes";

int GetGameOver()
{
    return Profile::Instance().GetGlobalInt(GAME_OVER);
}

bool IsCheatActive(const char* cheat)
{
    return krGameManager::Instance().IsCheatActive(cheat);
}

// Returns the first chapter in which the player has found a page of the diary's mode STORY. Null if there is
// none.
const char* FindFirstDiary()
{
    for (const Chapter& chapter : CHAPTERS) {
        if (chapter.HasBook() && krDiary::IsStoryStarted(chapter.name))
            return chapter.name;
    }
    return nullptr;
}

// Shows or hides a button by moving it. IN_SIGHT is the middle of the screen. Each button has a parent node
// that moves it from there to its place.
void Place(const PaneObject& menu, const char* button, bool shown)
{
    SetChildPosition(menu, button, shown ? IN_SIGHT : OUT_OF_SIGHT);
}

// Shows or hides a button of the bonus chapter. Also sets its visibility, because the automatic play-through
// presses the button once it is visible.
void OfferChapterButton(const PaneObject& menu, const char* button, bool offered)
{
    Place(menu, button, offered);
    SetChildVisible(menu, button, offered);
}

void AddScenery(const PaneObject& menu)
{
    constexpr std::uint32_t moods = 3;
    const krCommon* common = krCommon::Current();
    const std::uint32_t launches = common ? common->GetLaunchCount() : 0;
    std::uint32_t mood = std::max(launches, 1u);
    if (mood > moods) {
        math::Random random;
        random.SeedFromTime();
        mood = static_cast<std::uint32_t>(random.NextInt(1, moods));
    }
    const std::string scenery = "Main_Mainmenu" + std::to_string(mood);
    PanelManager::Instance().AddPanel(scenery);
    SetChildText(menu, "debug_otput", FormatString("Num launches: %u, menu: %s", launches, scenery.c_str()));
}

bool CanContinue()
{
    const krUnique* player = krUnique::Current();
    return player && player->HasResumeLocation();
}

void Continue()
{
    const krUnique& player = *krUnique::Current();
    krGameManager& manager = krGameManager::Instance();
    manager.ClearLastScene();
    if (player.GetResumeKind() == krUnique::RESUME_SCENE) {
        manager.StartAdventure(player.GetResumeLocation(), player.GetResumeChapter(), true, false);
    } else if (player.GetResumeKind() == krUnique::RESUME_PUZZLE) {
        manager.StartMinigame(player.GetResumeLocation(), player.GetResumeChapter(), true, false, false);
    } else {
        Log("MainMenu: %s_%s is neither a scene nor a puzzle: the player continues at the start of "
            "their chapter",
            player.GetResumeChapter().c_str(), player.GetResumeLocation().c_str());
        manager.GoToResumePoint();
    }
}

void AskForName()
{
    PaneObject* dialog = PlayerDialog::OpenNameEntry(false);
    if (!dialog || !TestManager::Instance().IsTestRunning(AUTOMATIC_TEST, STORY_RUN))
        return;
    if (auto* name = dialog->FindChild<PanelControlEditBox>("TextProf"))
        name->SetText(Profile::Instance().GetDefaultName());
    if (auto* accept = dialog->FindChild<PanelControl>("btn_ok"))
        PlayerDialog::OnButton(accept);
}

void EnterBonusChapter()
{
    GiveMapAndDoll();
    if (GetGameOver() == BONUS_FINISHED) {
        PanelManager::Instance().AddPanel("GameComplete");
    } else if (IsSet("admissions_chapter_started") && CanContinue()) {
        Continue();
    } else {
        Profile::Instance().SetGlobalInt("admissions_chapter_started", 1);
        const Chapter& bonus = *FindChapter("Admissions");
        krGameManager::Instance().StartAdventure(bonus.starts[0].place, bonus.name, true, false);
    }
}

void OpenFacts()
{
    if (const char* chapter = FindFirstDiary()) {
        krDiary::SetCurrentMode(krDiary::STORY, chapter);
        krDiary::Instance().Open(chapter, true);
    }
}
} // namespace

void DiscardUnfinishedPlay()
{
    Profile& profile = Profile::Instance();
    const bool unfinished = profile.IsLocked();
    // Lock the profile once more. A level that closes releases its own locks, and the release of the last
    // lock would apply the pending changes.
    if (unfinished)
        profile.Lock(true);
    krGameManager::Instance().RunOnCloseOfLevels();
    if (unfinished) {
        // Keep what the player has chosen in the options.
        const int difficulty = profile.GetGlobalInt(GameManager::DIFFICULTY);
        const int noFigures = profile.GetGlobalInt(krCollectionOfFigures::NOTIFICATIONS_OFF);
        // Go back to the state that was saved when the profile was first locked. Locks don't hold back
        // changes to the inventory, to the place where the player continues, and to the texts that scenes
        // store.
        profile.RevertToSaved();
        profile.SetGlobalInt(GameManager::DIFFICULTY, difficulty);
        profile.SetGlobalInt(krCollectionOfFigures::NOTIFICATIONS_OFF, noFigures);
    }
    profile.ReleaseLocks();
}

void GiveMapAndDoll()
{
    Profile::Instance().SetGlobalInt(MAP_FOUND, 1);
    Profile::Instance().SetGlobalInt(DOLL_FOUND, 1);
}

void UpdateMainMenu()
{
    const PaneObject* menu = MainMenu::Find();
    if (!menu)
        return;
    const bool known = Profile::Instance().GetProfileCount() > 1 || IsSet(PLAYER_HAS_NAME);
    const bool over = GetGameOver() > 0;
    const bool unlocked = IsCheatActive(CHEAT_BONUS);
    PlayerDialog::ShowCurrentName(*menu, "PlayerName");
    SetChildVisible(*menu, "Profile", known);
    OfferChapterButton(*menu, LOCKED_CHAPTER, known && !over);
    OfferChapterButton(*menu, BONUS_CHAPTER, known && over);
    Place(*menu, BONUS_SECTION, known || unlocked);
    Place(*menu, FACTS, (known && FindFirstDiary()) || unlocked);
    SetChildVisible(*menu, FILMS, IsSet(std::string("Main_Intro_Full_Part1").append(SUFFIX_FILM_SEEN)));
}

namespace MainMenu {
PaneObject* Find()
{
    return PanelManager::Instance().FindPanel("MainMenu");
}

advTransition GetReturnTransition()
{
    return {advTransition::NewPanel, "MainMenu", "", TransitionParams::Faded(0.3f)};
}

void OnCreate(PaneObject* menu)
{
    Stage::Instance().ShowCursor();
    krGameManager::Instance().ShowCursor(CURSOR_PLAIN);
    AddScenery(*menu);
    UpdateMainMenu();

    const bool debug = IsCheatActive(CHEAT_DEBUG);
    SetChildVisible(*menu, "debug_button", debug);
    if (!debug)
        Place(*menu, "ResetProfile", false);
    // Hide these buttons while the current player has no name yet. UpdateMainMenu has shown them if there are
    // several players.
    if (!IsSet(PLAYER_HAS_NAME)) {
        Place(*menu, LOCKED_CHAPTER, false);
        if (!IsCheatActive(CHEAT_BONUS)) {
            Place(*menu, BONUS_SECTION, false);
            Place(*menu, FACTS, false);
        }
    }

    if (krApplication& application = krApplication::Instance(); application.IsProfileErrorPending())
        application.ShowProfileCorrupted();
    if (krBonusMaterials::IsReplaying())
        krBonusMaterials::Instance().OpenCutScenes();
}

void OnButton(PanelControl* control)
{
    if (NameContains(*control, LOCKED_CHAPTER)) {
        if (const PaneObject* notice = PanelManager::Instance().AddPanel("PromptEnterName"))
            SetChildText(*notice, "text", "$ID_BONUS_CONTENT_NOT_AVAIBLE");
    } else if (NameContains(*control, BONUS_CHAPTER)) {
        EnterBonusChapter();
    } else if (NameContains(*control, FACTS)) {
        OpenFacts();
    } else if (NameContains(*control, FILMS)) {
        krBonusMaterials::Instance().OpenCutScenes();
    } else if (NameContains(*control, "button_strategy_guide")) {
        Application::Current()->GetPlatformApplication()->OpenLink();
    }
}

void Start()
{
    if (!IsSet(PLAYER_HAS_NAME)) {
        AskForName();
    } else if (GetGameOver() == STORY_FINISHED || GetGameOver() == BONUS_FINISHED) {
        const PaneObject* letter = PanelManager::Instance().AddPanel("GameComplete");
        if (letter && GetGameOver() == STORY_FINISHED)
            SetChildText(*letter, "text", "$ID_STORY_COMPLETE");
    } else if (CanContinue()) {
        Continue();
    } else {
        Profile::Instance().SetGlobalInt(GAME_STARTED, 1);
        Profile::Instance().SetGlobalInt(GAME_QUIT, 0);
        krGameManager::Instance().PlayMovie("Main_Intro_Full_Part1", "Intro", true, true, true, true);
    }
}

void OfferBonusChapter()
{
    if (const PaneObject* menu = Find()) {
        OfferChapterButton(*menu, LOCKED_CHAPTER, false);
        OfferChapterButton(*menu, BONUS_CHAPTER, true);
    }
}
} // namespace MainMenu
