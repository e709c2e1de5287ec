// What happens when the player finds a fact or a clue.

#include "game/CheatNames.h"
#include "game/GameManager.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "shell/diary/krDiary.h"

namespace {
bool IsPlayingItself()
{
    return GameManager::Current()->IsCheatActive(CHEAT_AUTO_PLAY);
}

void CountFact(const std::string& chapter)
{
    AchievementManager& achievements = AchievementManager::Instance();
    if (chapter == "Admissions") {
        achievements.AddProgress("AllFactsBonus", 1, true);
        return;
    }
    achievements.Unlock("Fact", -1, true);
    achievements.AddProgress("AllFactsGame", 1, true);
    // The later acts share a chapter, and are judged at their ends.
    if (chapter == "Sisters")
        achievements.AddProgress("AllFactsAct", 1, true);
}
} // namespace

bool krDiary::AddFact(const std::string& chapter, int number, Model* card)
{
    const bool isNew = !IsPageOpened(chapter, number, STORY);
    OpenPage(chapter, number, STORY);
    Log("Fact added: Chapter = %s; number = %i", chapter.c_str(), number);
    if (isNew)
        CountFact(chapter);
    Profile::Instance().SetGlobalInt("Diary_First_Fact_Found", 1);
    return ShowFind(chapter, number, STORY, card);
}

bool krDiary::AddClue(const std::string& chapter, int number, Model* card)
{
    OpenPage(chapter, number, CLUES);
    return ShowFind(chapter, number, CLUES, card);
}

bool krDiary::ShowFind(const std::string& chapter, int page, int mode, Model* card)
{
    if (!card || IsPlayingItself())
        return false;
    // The page may have been found before, and the book would open elsewhere.
    SetCurrentMode(mode, chapter);
    SetCurrentPage(page, chapter, mode);
    return Open(chapter, false) && FlyCardIntoBook(card);
}

bool krDiary::FlyCardIntoBook(Model* card)
{
    m_flight.reset();
    // The page's own comes first; without one the book itself flies.
    Model* image = IsOpen() && card ? m_book->FindChild<Model>("background") : nullptr;
    if (!image)
        return false;
    m_pencil.HideTextEffects(m_page.Get());
    m_flight = std::make_unique<CardFlight>(*m_book.Get(), *image, *card, [this] { FinishFlight(); });
    return true;
}

void krDiary::FinishFlight()
{
    m_flight.reset();
    if (IsPlayingItself()) {
        Close();
        return;
    }
    m_pencil.StartTextEffects(m_page.Get());
}
