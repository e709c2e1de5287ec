// The films between the parts of the story, and at its end.
#include "shell/story/krGameManager.h"

#include "adventure/inventory/advInventory.h"
#include "game/ValueNames.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "shell/bonus/krBonusMaterials.h"
#include "shell/diary/krDiary.h"
#include "shell/menus/Controls.h"
#include "shell/story/Chapters.h"
#include "ui/PanelManager.h"

#include <algorithm>

namespace {
void Unlock(std::string_view achievement)
{
    AchievementManager::Instance().Unlock(achievement, -1, true);
}

void PlayAndGo(const char* film, const char* filmChapter, const char* chapter, const char* location)
{
    krGameManager::Instance().StartMovieAndAdventure(film, filmChapter, chapter, location, true, true);
}

void PlayAndEnter(const char* film, const char* filmChapter, const char* chapter)
{
    const Chapter& next = *FindChapter(chapter);
    if (next.item)
        advInventory::Instance().AddItem(next.item, true);
    PlayAndGo(film, filmChapter, chapter, next.starts[0].place);
}

void PlayAtTheEnd(const char* film)
{
    // Unblock input. Otherwise the request could be ignored, and the screen would stay black.
    krGameManager::Instance().UnblockInput();
    krGameManager::Instance().PlayMovie(film, "Mothers", true, true, true, false);
}

void FinishStory()
{
    Profile& profile = Profile::Instance();
    profile.SetGlobalInt(GAME_OVER, STORY_FINISHED);
    if (krGameManager::AreMainCutScenesUnskipped())
        Unlock("CutScene2");
    for (const Chapter& chapter : CHAPTERS) {
        if (chapter.HasBook() && chapter.lastAct != ACT_BONUS)
            krDiary::OpenAllPages(chapter.name, krDiary::STORY);
    }
    // Save now: the story counts as finished even if the player quits during the credits.
    profile.ReleaseLocks();
    profile.Save();
    PlayAtTheEnd("Main_PostCredit");
}

void FinishCredits()
{
    Profile& profile = Profile::Instance();
    profile.ReleaseLocks();
    PanelManager::Instance().NewPanel("MainMenu");
    if (!IsSet(FILM_SKIPPED)) {
        Unlock("WatchCredits");
        // Check GAME_OVER, because the player can also open the credits from the options, before they have
        // seen the other films.
        if (IsSet(GAME_OVER) && profile.GetGlobalInt(ANY_FILM_SKIPPED) < 0)
            Unlock("CutScene3");
    }
    profile.Save();
}

void FinishBonusChapter()
{
    Profile& profile = Profile::Instance();
    profile.ReleaseLocks();
    profile.SetGlobalInt(GAME_OVER, BONUS_FINISHED);
    krDiary::OpenAllPages("Admissions", krDiary::STORY);
    PanelManager::Instance().NewPanel("MainMenu");
    profile.Save();
}

struct Sequel {
    // Matches every film whose name contains this text.
    std::string_view film;
    void (*follow)();
};
constexpr Sequel CHAIN[] = {
    {"Main_Intro_Letter", [] { PlayAndEnter("Main_Intro_car", "Intro", "Gate"); }},
    {"Main_Intro_Full_Part1", [] { PlayAndEnter("Main_Intro_Full_Part2", "Intro", "Intro"); }},
    {"Main_Sisters_Mummy", [] { PlayAndEnter("Main_Sisters-Mothers", "Mothers", "Mothers"); }},
    {"Main_The_End", FinishStory},
    {"Main_PostCredit", [] { PlayAtTheEnd("Main_Credits"); }},
    {"Main_Credits", FinishCredits},
    {"Main_The_Note", [] { PlayAndGo("Main_TheEndTape", "Mothers", "Mothers", "Table"); }},
    {"Main_Admissions_End_Run", FinishBonusChapter},
};
} // namespace

float krGameManager::GetMovieSkipDelay(const std::string& movie, const std::string&, bool& bDisable)
{
    // In the first film, the skip button appears by itself after a while. In the other films, only a click
    // shows it.
    bDisable = movie == "Main_Intro_Full_Part1";
    return bDisable ? 30 : 10000;
}

void krGameManager::OnMovieStarted(PaneObject* movie, PaneObject* frame, bool bNewPanel)
{
    advGameManager::OnMovieStarted(movie, frame, bNewPanel);
    if (!movie)
        return;
    movie->SetPosition({0, 88});
    // Leave out the names that would reveal the story, until the story is finished.
    if (movie->GetName() == "Main_Credits" && !IsSet(GAME_OVER))
        LeaveOutChild(*movie, "names", "before_names");
}

void krGameManager::RunTransition(TransformNode* movie)
{
    const ref<TransformNode> node(movie);
    if (krBonusMaterials::IsReplaying()) {
        krBonusMaterials::Instance().FinishReplay();
    } else if (movie) {
        const std::string name = movie->GetName();
        Profile::Instance().SetGlobalInt(name + SUFFIX_FILM_SEEN, 1);
        const auto sequel = std::ranges::find_if(
            CHAIN, [&](const Sequel& each) { return name.find(each.film) != std::string::npos; });
        if (sequel != std::end(CHAIN)) {
            if (auto* panel = dynamic_cast<PaneObject*>(movie))
                panel->Close();
            sequel->follow();
            return;
        }
    }
    advGameManager::RunTransition(node.Get());
}
