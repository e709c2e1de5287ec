// The diary's values in the player's profile. Each value is stored in the scope of its chapter.

#include "audio/SoundManager.h"
#include "game/GameProperties.h"
#include "game/profile/Profile.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/diary/krDiary.h"
#include "shell/diary/krFacts.h"
#include "shell/krUnique.h"
#include "shell/menus/MainMenu.h"
#include "shell/story/Chapters.h"
#include "ui/PanelManager.h"

#include <algorithm>

namespace {
constexpr const char* ACTIVATED = "Diary_Activated";
constexpr const char* CURRENT_MODE = "Diary_CurrentMode";
// The states of a page.
constexpr int NEW = 1;
constexpr int READ = 2;

std::string PageKey(int page, int mode)
{
    return FormatString("Diary_Mode%i_PageOpened%i", mode, page);
}

std::string ModeOpenedKey(int mode)
{
    return FormatString("Diary_Mode%i_Opened", mode);
}

std::string ModeAvailableKey(int mode)
{
    return FormatString("Mode%i_available", mode);
}

std::string CurrentPageKey(int mode)
{
    return FormatString("DiaryMode%i_CurrentPage", mode);
}

std::string TaskKey(const std::string& chapter, const std::string& location, const std::string& task)
{
    return "task_" + chapter + "_" + location + "_" + task;
}

int Get(const std::string& chapter, std::string_view key)
{
    return Profile::Instance().GetChapterInt(key, chapter);
}

void Set(const std::string& chapter, std::string_view key, int value)
{
    Profile::Instance().SetChapterInt(key, value, chapter);
}

void TurnTo(const std::string& chapter, int page, int mode)
{
    Set(chapter, ACTIVATED, 1);
    krDiary::SetModeAvailable(chapter, mode, true);
    krDiary::SetCurrentMode(mode, chapter);
    krDiary::SetCurrentPage(page, chapter, mode);
}

void Announce(const std::string& chapter, int page, int mode)
{
    krGamePlayMenu::AnnounceFind();
    if (mode != krDiary::STORY)
        PlaySoundEffect("writing");
    else if (const char* sound = GameProperties::Instance().GetString(
                 FormatString("DiaryFactSound_%s_%i", chapter.c_str(), page)))
        PlaySoundEffect(sound);
}

int ReadNumber(const PANEL_DESCRIPTOR& panel, const std::string& name)
{
    for (const auto* attribute = panel.attributes.get(); attribute; attribute = attribute->next.get()) {
        if (attribute->name == name)
            return attribute->GetInt();
    }
    return -1;
}
} // namespace

// --- Pages ---

void krDiary::OpenPage(const std::string& chapter, int page, int mode)
{
    if (IsPageOpened(chapter, page, mode))
        return;
    SetPageOpened(chapter, page, mode, true);
    Set(chapter, ModeOpenedKey(mode), 1);
    TurnTo(chapter, page, mode);
    Announce(chapter, page, mode);
}

void krDiary::DeactivatePage(const std::string& chapter, int page, int mode)
{
    if (mode != CLUES)
        return;
    Set(chapter, PageKey(page, mode), -1);
    // Update the notice on the bar: this clue may have been the only unread page.
    EndNoticeOnceAllIsRead(chapter);
}

void krDiary::EndNoticeOnceAllIsRead(const std::string& chapter)
{
    const krUnique* player = MainMenu::Find() ? krUnique::Current() : nullptr;
    const std::string book = player ? GetBookOf(player->GetResumeChapter()) : chapter;
    if (FindNewPage(book, CLUES) < 0 && FindNewPage(book, STORY) < 0 && !krFacts::IsAnyFactNew())
        krGamePlayMenu::SetDiaryNotice(false);
}

void krDiary::OpenAllPages(const std::string& chapter, int mode)
{
    const int count = GetPageCount(chapter, mode);
    if (count < 0)
        return;
    const Chapter* known = FindChapter(chapter);
    const int first = known ? known->firstPage : 1;
    for (int page = first; page < count; ++page)
        SetPageOpened(chapter, page, mode, true);
    TurnTo(chapter, first, mode);
}

void krDiary::SetPageOpened(const std::string& chapter, int page, int mode, bool opened)
{
    Set(chapter, PageKey(page, mode), opened ? NEW : 0);
}

bool krDiary::IsPageOpened(const std::string& chapter, int page, int mode)
{
    return Get(chapter, PageKey(page, mode)) > 0;
}

bool krDiary::IsPageNew(const std::string& chapter, int page, int mode)
{
    return Get(chapter, PageKey(page, mode)) == NEW;
}

void krDiary::SetPageRead(const std::string& chapter, int page, int mode)
{
    Set(chapter, PageKey(page, mode), READ);
}

std::string krDiary::GetBookOf(const std::string& chapter)
{
    const Chapter* known = FindChapter(chapter);
    return known && known->book ? known->book : chapter;
}

int krDiary::GetPageCount(const std::string& chapter, int mode)
{
    const std::string name = FormatString("%s_Mode%i_Pages", chapter.c_str(), mode);
    for (const char* each : {BOOK, ALBUM}) {
        const std::shared_ptr<const PANEL_DESCRIPTOR> book = PanelManager::Instance().FindDescription(each);
        if (const int count = book ? ReadNumber(*book, name) : -1; count >= 0)
            return count;
    }
    return -1;
}

// --- The modes, and the current mode and page ---

bool krDiary::IsModeAvailable(const std::string& chapter, int mode)
{
    return Get(chapter, ModeAvailableKey(mode)) > 0;
}

void krDiary::SetModeAvailable(const std::string& chapter, int mode, bool available)
{
    Set(chapter, ModeAvailableKey(mode), available ? 1 : 0);
}

int krDiary::GetCurrentMode(const std::string& chapter)
{
    return std::max(Get(chapter, CURRENT_MODE), 0);
}

void krDiary::SetCurrentMode(int mode, const std::string& chapter)
{
    Set(chapter, CURRENT_MODE, mode);
}

int krDiary::GetCurrentPage(const std::string& chapter, int mode)
{
    return Get(chapter, CurrentPageKey(mode));
}

void krDiary::SetCurrentPage(int page, const std::string& chapter, int mode)
{
    Set(chapter, CurrentPageKey(mode), page);
}

bool krDiary::IsStoryStarted(const std::string& chapter)
{
    return Get(chapter, ModeOpenedKey(STORY)) > 0;
}

bool krDiary::IsActivated(const std::string& chapter)
{
    return Get(chapter, ACTIVATED) > 0;
}

// --- Objectives ---

void krDiary::SetCurrentObjective(const std::string& chapter, int objective)
{
    Set(chapter, "current_objective", objective);
}

void krDiary::SetTaskDone(const std::string& chapter, const std::string& location, const std::string& task)
{
    Set(chapter, TaskKey(chapter, location, task), 1);
}

void krDiary::SetTaskFailed(const std::string& chapter, const std::string& location, const std::string& task)
{
    Set(chapter, TaskKey(chapter, location, task), -1);
}
