// Adds the facts and clues that the player finds, and shows them in the book.

#include "game/CheatNames.h"
#include "game/GameManager.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "shell/diary/krDiary.h"
#include "shell/story/Chapters.h"

namespace {
bool IsAutoPlayOn()
{
    return GameManager::Current()->IsCheatActive(CHEAT_AUTO_PLAY);
}

void CountFact(const std::string& chapter)
{
    AchievementManager& achievements = AchievementManager::Instance();
    const Chapter* known = FindChapter(chapter);
    const std::string_view act = known ? known->lastAct : "";
    if (act == ACT_BONUS) {
        achievements.AddProgress("AllFactsBonus", 1, true);
        return;
    }
    achievements.Unlock("Fact", -1, true);
    achievements.AddProgress("AllFactsGame", 1, true);
    // Only the facts of the first act count towards this achievement here. The second and third act share the
    // chapter "Mothers", so krGameManager::OnActEnd unlocks the achievement for them.
    if (act == ACT_I)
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
    if (!card || IsAutoPlayOn())
        return false;
    // Select the page here too: if it was found before, OpenPage has done nothing, and the book would open at
    // another page.
    SetCurrentMode(mode, chapter);
    SetCurrentPage(page, chapter, mode);
    return Open(chapter, false) && FlyCardIntoBook(card);
}

bool krDiary::FlyCardIntoBook(Model* card)
{
    m_flight.reset();
    // Find the background of the page. If the page has none, this finds the book's background, and the whole
    // book flies.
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
    if (IsAutoPlayOn()) {
        Close();
        return;
    }
    m_pencil.StartTextEffects(m_page.Get());
}
