// Achievements, diary pages and films that the player gets when an act begins or ends.
#include "shell/story/krGameManager.h"

#include "Testing/TestManager.h"
#include "game/ValueNames.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "shell/debug/PlayThrough.h"
#include "shell/diary/krDiary.h"

#include <algorithm>
#include <span>

namespace {
// Films that can be replayed in the bonus section once their act is over, even if the player hasn't seen
// them.
using Films = std::span<const char* const>;
constexpr const char* FILMS_OF_ACT_I[] = {
    "Main_Intro_Full_Part1", "Main_Intro_Stairs",     "Main_Sisters_Thrill1", "Main_Answering_maschine",
    "Main_Sisters_Door",     "Main_Sisters_Thrill3",  "Main_Sisters_Alley",   "Main_Sisters_Thrill4",
    "Main_Sisters_Bedroom",  "Main_Sisters_Basement", "Main_Sisters_Mummy",   "Main_Sisters-Mothers"};
constexpr const char* FILMS_OF_ACT_II[] = {"Main_Mothers_Entrance",     "Main_Mothers_Livingroom_Run",
                                           "Main_Mothers_Train_Run",    "Main_Mothers_Corridor_Run",
                                           "Main_Mothers_Knife_Run",    "Main_The_Note",
                                           "Main_Mothers_Treehouse_Run"};
constexpr const char* FILMS_OF_ACT_III[] = {"Main_TheEndTape", "Main_The_End"};
constexpr const char* FILMS_OF_BONUS[] = {"Main_Admissions_Security_Run", "Main_Admissions_Projector_Run",
                                          "Main_Admissions_Statue_Run", "Main_Admissions_End_Run"};

// Sets the same profile key that RunTransition sets after a film has run, so each name in the
// lists must match the film's name exactly.
void MarkSeen(Films films)
{
    for (const std::string film : films)
        Profile::Instance().SetGlobalInt(film + SUFFIX_FILM_SEEN, 1);
}

// Only the value -1 counts as not skipped. A single film with another value, 0 included, makes the
// result false. Whether the films were seen plays no part.
bool IsNoneSkipped(Films films)
{
    return std::ranges::all_of(films, [](const std::string& film) {
        return Profile::Instance().GetGlobalInt(film + SUFFIX_FILM_SKIPPED) == -1;
    });
}

// Both ends are included, and the first page that isn't open ends the search. A range with `first`
// above `last` would count as complete.
bool HasMothersFacts(int first, int last)
{
    for (int page = first; page <= last; ++page) {
        if (!krDiary::IsPageOpened("Mothers", page, krDiary::STORY))
            return false;
    }
    return true;
}

// With `earned` false nothing happens, so a condition that no longer holds doesn't take back an
// achievement.
void Unlock(std::string_view achievement, bool earned = true)
{
    if (earned)
        AchievementManager::Instance().Unlock(achievement, -1, true);
}

void Pass(std::string_view checkPoint)
{
    if (TestManager& tests = TestManager::Instance(); tests.IsTestMode())
        tests.PassCheckPoint(checkPoint, AUTOMATIC_TEST);
}
} // namespace

// Starts the count for the act: the hint flag goes back to -1, which OnActEnd reads as "no hint
// used". Without this reset, a hint from an earlier act would still count in this one.
void krGameManager::OnActBegin(const std::string& act)
{
    Profile::Instance().ReleaseLocks();
    Profile::Instance().SetGlobalInt(HINT_USED_IN_ACT, -1);

    if (act == ACT_I) {
        Unlock("CutScene1", AreIntroCutScenesUnskipped());
        krDiary::OpenPage("Sisters", 0, krDiary::STORY);
        Pass("Begin of act 1");
    } else if (act == ACT_II) {
        krDiary::OpenPage("Mothers", 22, krDiary::STORY);
        Pass("Begin of act 2");
    } else if (act == ACT_III) {
        Pass("Begin of act 3");
    } else if (act == ACT_BONUS) {
        Pass("Begin of admission");
    }
    // The check comes last, so that it sees what this function has just unlocked.
    if (TestManager::Instance().HasTest(ACHIEVEMENTS_TEST, ALL_ACHIEVEMENTS))
        CheckAchievementsAtActStart(act);
}

void krGameManager::OnActEnd(const std::string& act)
{
    // OnActBegin has set this value to -1, so 0 or more means that a hint was used since then.
    const bool withoutHint = Profile::Instance().GetGlobalInt(HINT_USED_IN_ACT) < 0;
    const bool neverQuit = !IsSet(GAME_QUIT);
    // One act without a hint adds one step to three achievements at once. The bonus act is left
    // out, because it has an achievement of its own below.
    if (withoutHint && act != ACT_BONUS) {
        for (const char* achievement : {"Act_WithoutHint", "Act_WithoutHint_Several", "Act_WithoutHint_All"})
            AchievementManager::Instance().AddProgress(achievement, 1, true);
    }

    if (act == ACT_I) {
        Unlock("CertainPartGame2");
        MarkSeen(FILMS_OF_ACT_I);
        Pass("End of act 1");
    } else if (act == ACT_II) {
        Unlock("AllFactsAct", HasMothersFactsSetA());
        MarkSeen(FILMS_OF_ACT_II);
        Pass("End of act 2");
    } else if (act == ACT_III) {
        Unlock("FinishMainGame");
        Unlock("FinishMainGameExpert", GetGameDifficulty() == EXPERT);
        Unlock("NonStop_All", neverQuit);
        // This is the same achievement as at the end of act II. A player who missed it there can
        // still get it here, either with set B alone or with set A completed in the meantime.
        Unlock("AllFactsAct", HasMothersFactsSetA() || HasMothersFactsSetB());
        // Writing 1 again changes nothing for films that are already marked.
        MarkSeen(FILMS_OF_ACT_II);
        MarkSeen(FILMS_OF_ACT_III);
        Pass("End of act 3");
    } else if (act == ACT_BONUS) {
        Unlock("Act_WithoutHint_Bonus", withoutHint);
        Unlock("FinishBonusChapter");
        Unlock("NonStop_Bonus", neverQuit);
        MarkSeen(FILMS_OF_BONUS);
        Pass("End of admission");
    }
    if (TestManager::Instance().HasTest(ACHIEVEMENTS_TEST, ALL_ACHIEVEMENTS))
        CheckAchievementsAtActEnd(act);
}

// This list is separate from FILMS_OF_ACT_I. For example, Main_Intro_Full_Part2 is only here, and
// Main_Sisters_Door is only there. A film added to one list doesn't count in the other.
bool krGameManager::AreIntroCutScenesUnskipped()
{
    constexpr const char* films[] = {"Main_Intro_Full_Part1", "Main_Intro_Full_Part2", "Main_Intro_Stairs",
                                     "Main_Intro_Letter",     "Main_Intro_car",        "Main_Gate_Start1"};
    return IsNoneSkipped(films);
}

bool krGameManager::AreMainCutScenesUnskipped()
{
    constexpr const char* films[] = {"Main_Sisters-Mothers", "Main_The_Note", "Main_The_End"};
    return AreIntroCutScenesUnskipped() && IsNoneSkipped(films);
}

// Set A is pages 1 to 16 and page 21, and set B fills the gap with pages 17 to 20. No page is in
// both. Page 22 belongs to neither, because OnActBegin opens it for the player at the start of act
// II.
bool krGameManager::HasMothersFactsSetA()
{
    return HasMothersFacts(1, 16) && HasMothersFacts(21, 21);
}

bool krGameManager::HasMothersFactsSetB()
{
    return HasMothersFacts(17, 20);
}
