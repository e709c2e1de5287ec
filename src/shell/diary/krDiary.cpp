/*
 * Controls the open diary: its book, mode, page and buttons. Open and OpenBonusBook set the
 * chapter and mode through BeginReading, then get a book panel and call ShowMode, which lists the
 * pages and shows the current one. Both ShowMode and TurnPage use ShowPage, which saves the page
 * as current and read, and then refresh the buttons. Book and page are separate panels, and a
 * card's flight or the writing may be running on them, so whatever removes a panel must end these
 * too.
 */
#include "shell/diary/krDiary.h"

#include "audio/SoundManager.h"
#include "game/GameLevel.h"
#include "input/Mouse.h"
#include "shell/diary/Objectives.h"
#include "shell/diary/krFacts.h"
#include "shell/menus/Controls.h"
#include "shell/menus/MainMenu.h"
#include "shell/story/Chapters.h"
#include "shell/story/krGameManager.h"
#include "tutorial/TutorialManager.h"
#include "ui/CloseAndReset.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlButton.h"

#include <algorithm>
#include <cstring>

namespace {
constexpr const char* TUTORIAL = "Diary";
constexpr const char* MODE_TAB = "button_Mode";
constexpr const char* CHAPTER_TAB = "button_";

// Page 3 of mode 1 in a chapter "Gate" has the panel "Diary_Gate_1_3".
std::string GetPageName(const std::string& chapter, int page, int mode)
{
    return krDiary::GetPageNamePrefix(chapter, mode) + std::to_string(page);
}

template <class T>
T* FindModeTab(const PaneObject& book, int mode)
{
    return book.FindChild<T>((MODE_TAB + std::to_string(mode)).c_str());
}

std::vector<PanelControlButton*> FindChapterTabs(const PaneObject& book)
{
    const Model* tabs = book.FindChild<Model>("acts_buttons");
    return tabs ? tabs->FindChildren<PanelControlButton>("*") : std::vector<PanelControlButton*>();
}

void PlayRecordedMessage()
{
    constexpr const char* film = "Main_Answering_maschine";
    advGameManager& manager = advGameManager::Instance();
    if (MainMenu::Find())
        manager.ReplayMovie(film, "Sisters", MainMenu::GetReturnTransition(), true, true);
    else
        manager.ReplayMovie(film, "Sisters", std::nullopt, false, true, false, false);
}
} // namespace

krDiary::krDiary()
{
    m_destroyedSlot.Connect(SIGNAL_PANEL_DESTROYED, this, &krDiary::OnPanelDestroyed);
}

// --- Opening ---

bool krDiary::Open(std::string chapter, bool actsView)
{
    // Load the diary pages, in case the player opens a book from the main menu before any chapter has loaded
    // them.
    if (krGameManager* manager = krGameManager::Find())
        manager->LoadChapter("Diary");
    // This moves `chapter` away, so use m_chapter from here on.
    BeginReading(std::move(chapter));
    m_book = GetBookPanel(m_chapter);
    if (m_book) {
        ShowTabs(actsView);
        ShowMode();
    }
    // Opening the book ends the tutorial that StartTutorial adds to the level.
    if (Tutorial* tutorial = TutorialManager::Instance().GetTutorial(TUTORIAL);
        tutorial && tutorial->IsActive())
        tutorial->Deactivate();
    return true;
}

bool krDiary::OpenBonusBook()
{
    BeginReading(BONUS);
    m_book = PanelManager::Instance().AddPanel(m_mode == SEARCHES || m_mode == PUZZLES ? ALBUM : BOOK);
    if (!m_book)
        return true;
    // The bonus book has no choice of mode or chapter. UpdateModeButtons returns early for BONUS,
    // so these tabs stay hidden.
    for (Model* tab : m_book->FindChildren<Model>("button_Mode*"))
        tab->SetVisible(false);
    for (Model* tab : FindChapterTabs(*m_book.Get()))
        tab->SetVisible(false);
    ShowMode();
    return true;
}

void krDiary::BeginReading(std::string chapter)
{
    PlaySoundEffect("book_open");
    m_chapter = std::move(chapter);
    m_mode = GetCurrentMode(m_chapter);
}

PaneObject* krDiary::GetBookPanel(const std::string&)
{
    // Reuse an open book: a click on a chapter tab calls Open again, and must not add a second
    // panel.
    return IsOpen() ? m_book.Get() : PanelManager::Instance().AddPanel(BOOK);
}

void krDiary::ShowTabs(bool actsView)
{
    const PaneObject& book = *m_book.Get();
    // The book shows either the tabs of the modes or those of the chapters, depending on actsView.
    for (int mode = 0; mode < book.GetAttributeInt("ModesCount"); ++mode) {
        if (Model* tab = FindModeTab<Model>(book, mode))
            tab->SetVisible(!actsView && IsModeAvailable(m_chapter, mode));
    }
    for (PanelControlButton* tab : FindChapterTabs(book)) {
        const char* chapter = tab->GetNameTail(std::strlen(CHAPTER_TAB));
        const bool shown = actsView && chapter && IsStoryStarted(chapter);
        tab->SetVisible(shown);
        // The tab of the chapter that is being read stays visible but takes no clicks.
        tab->SetEnabled(shown && tab->GetName().find(m_chapter) == std::string::npos);
    }
}

void krDiary::UpdateModeButtons()
{
    // Do this before the early return, because the bonus book also has pages to turn.
    UpdatePageButtons();
    if (!IsOpen() || m_chapter == BONUS)
        return;
    for (const int mode : {CLUES, STORY, OBJECTIVES}) {
        auto* tab = FindModeTab<PanelControl>(*m_book.Get(), mode);
        if (!tab)
            continue;
        const bool hasNews = FindNewPage(m_chapter, mode) >= 0;
        SetChildVisible(*tab, "new", hasNews);
        // The tab of the current mode must look selected. Normally, it does because it is disabled. But while
        // the mode has unread pages, the tab must take clicks, so the node "on_show" makes it look selected
        // instead.
        SetChildVisible(*tab, "on_show", hasNews && mode == m_mode);
        tab->SetEnabled(hasNews || mode != m_mode);
    }
    if (auto* tab = m_book->FindChild<Model>("button_facts")) {
        tab->SetVisible(krFacts::IsAnyFactFound());
        SetChildVisible(*tab, "new", krFacts::IsAnyFactNew());
    }
}

// --- Modes and pages ---

void krDiary::SwitchMode(int mode)
{
    if (!IsOpen())
        return;
    // Ignore the second press of a double click: it would open the next unread page before the player has
    // read this page.
    Mouse::Instance().DropSecondPress();
    m_mode = mode;
    SetCurrentMode(mode, m_chapter);
    // Go to the first unread page, or else stay at the page saved for this mode. Save it before
    // ShowMode, because BuildPageList reads the current page back.
    if (const int page = FindNewPage(m_chapter, mode); page >= 0)
        SetCurrentPage(page, m_chapter, mode);
    ShowMode();
}

// The order matters. The page list must be built before the check for "no_pages" and before
// ShowPage. The buttons come last, because ShowPage marks a page as read, which can remove a "new"
// mark.
void krDiary::ShowMode()
{
    ClosePage();
    ShowObjectives(*m_book.Get(), ShowsObjectives());
    BuildPageList();
    SetChildVisible(*m_book.Get(), "no_pages", m_pages.empty() && !ShowsObjectives());
    ShowPage(m_pageIndex);
    UpdateModeButtons();
}

std::string krDiary::GetPageNamePrefix(const std::string& chapter, int mode)
{
    return FormatString("Diary_%s_%i_", chapter.c_str(), mode);
}

std::vector<int> krDiary::FindPages(const std::string& chapter, int mode)
{
    std::vector<int> pages;
    // Ignore pages that have no panel. The book's page count is only an upper limit, so that a chapter can
    // add a page without changing the book.
    const int count = GetPageCount(chapter, mode);
    for (int page = 0; page < count; ++page) {
        if (IsPageOpened(chapter, page, mode) &&
            PanelManager::Instance().FindDescription(GetPageName(chapter, page, mode).c_str()))
            pages.push_back(page);
    }
    return pages;
}

// Returns the lowest unread page, or -1 if there is none. Page 0 is valid, so callers must compare
// with >= 0.
int krDiary::FindNewPage(const std::string& chapter, int mode)
{
    const std::vector<int> pages = FindPages(chapter, mode);
    const auto page = std::ranges::find_if(pages, [&](int each) { return IsPageNew(chapter, each, mode); });
    return page != pages.end() ? *page : -1;
}

void krDiary::BuildPageList()
{
    m_pages = ShowsObjectives() ? std::vector<int>() : FindPages(m_chapter, m_mode);
    const int current = GetCurrentPage(m_chapter, m_mode);
    const auto found = std::ranges::find(m_pages, current);
    // This is a position in the list, not a page number. With pages 0, 2 and 5, the current page 2
    // gives 1. A current page that isn't listed gives 3, one past the end, which ShowPage reduces
    // to 2, the last page.
    m_pageIndex = static_cast<int>(found - m_pages.begin());
    if (found == m_pages.end() && IsPageOpened(m_chapter, current, m_mode)) {
        const std::string name = GetPageName(m_chapter, current, m_mode);
        LogOnce(name, "krDiary: no panel %s, although the diary counts %i pages: the page is left out",
                name.c_str(), GetPageCount(m_chapter, m_mode));
    }
}

void krDiary::ShowPage(int index)
{
    // The lower limit is applied last, so an empty list gives 0 and not -1.
    m_pageIndex = std::max(std::min(index, static_cast<int>(m_pages.size()) - 1), 0);
    if (m_pages.empty())
        return;
    const int page = m_pages[static_cast<std::size_t>(m_pageIndex)];
    SetCurrentPage(page, m_chapter, m_mode);
    SetPageRead(m_chapter, page, m_mode);
    // ShowMode has already closed the old page, but TurnPage hasn't.
    ClosePage();
    m_page = CreatePagePanel(m_chapter, page, m_mode);
}

PaneObject* krDiary::CreatePagePanel(const std::string& chapter, int page, int mode)
{
    PaneObject* panel =
        IsOpen() ? PanelManager::Instance().AddPanel(GetPageName(chapter, page, mode)) : nullptr;
    if (panel)
        panel->AttachTo(m_book.Get());
    return panel;
}

void krDiary::ClosePage()
{
    // End the flight before the page closes: its destructor puts the book's shifted models back
    // and the flying image in its final place.
    m_flight.reset();
    m_pencil.Stop();
    CloseAndReset(m_page);
}

void krDiary::NextPage()
{
    TurnPage(1, "page_turn_1a");
}

void krDiary::PrevPage()
{
    TurnPage(-1, "page_turn_1b");
}

void krDiary::TurnPage(int step, const char* sound)
{
    const int index = m_pageIndex + step;
    // Unlike ShowPage, this rejects an index out of range instead of limiting it. Otherwise a turn
    // past the last page would play the sound and show the same page again.
    if (!IsOpen() || index < 0 || index >= static_cast<int>(m_pages.size()))
        return;
    PlaySoundEffect(sound);
    ShowPage(index);
    // The new position changes which arrows work, and reading the page may have removed a "new"
    // mark.
    UpdateModeButtons();
}

// --- Buttons ---

void krDiary::UpdatePageButtons()
{
    auto* next = m_book ? m_book->FindChild<PanelControlButton>("NextPage") : nullptr;
    auto* previous = m_book ? m_book->FindChild<PanelControlButton>("PrevPage") : nullptr;
    if (!next || !previous)
        return;
    next->SetVisible(!ShowsObjectives());
    previous->SetVisible(!ShowsObjectives());
    // With three pages, position 2 disables the next button, since 3 < 3 is false. An empty list
    // has position 0, which disables both buttons.
    next->SetEnabled(m_pageIndex + 1 < static_cast<int>(m_pages.size()));
    previous->SetEnabled(m_pageIndex > 0);
}

void krDiary::OnButton(TransformNode* button)
{
    const std::string name = button->GetName();
    const auto has = [&name](const std::string& part) { return name.find(part) != std::string::npos; };
    if (name == "NextPage") {
        NextPage();
    } else if (name == "PrevPage") {
        PrevPage();
    } else if (has("button_close") || has("modal_close")) {
        Close();
    } else if (has(MODE_TAB)) {
        // The mode is the number after the prefix: "button_Mode2" gives 2. Negative results become
        // 0.
        SwitchMode(std::max(ParseInt(name.c_str() + name.find(MODE_TAB) + std::strlen(MODE_TAB)), 0));
    } else if (has("button_play")) {
        if (button->HasStringAttribute("play_record"))
            PlayRecordedMessage();
    } else if (has("button_stop_effect")) {
        FinishTextEffects();
    } else {
        for (const Chapter& chapter : CHAPTERS) {
            if (chapter.HasBook() && has(std::string(CHAPTER_TAB) + chapter.name)) {
                // Set the mode before Open, which reads it back in BeginReading. So a chapter tab
                // leads to the story, whatever mode was last used there.
                SetCurrentMode(STORY, chapter.name);
                Open(chapter.name, true);
                return;
            }
        }
    }
}

void krDiary::ShowBookButtons()
{
    // Finds the panel by name, so this doesn't depend on m_book. Without the panel or its buttons,
    // nothing happens.
    const PaneObject* book = PanelManager::Instance().FindPanel(BOOK);
    if (auto* buttons = book ? book->FindDirectChild<PanelControl>("buttons") : nullptr) {
        buttons->SetVisible(true);
        buttons->PlayAnimation("fadein");
    }
}

void krDiary::StartTutorial()
{
    if (GameLevel* level = GameManager::CurrentLevel())
        level->AddTutorial(TUTORIAL);
}

// --- Closing ---

void krDiary::Close()
{
    if (!IsOpen())
        return;
    PlaySoundEffect("book_close_3");
    EndNoticeOnceAllIsRead(m_chapter);
    // Finishes the flight at once, so that the card is in its final place while the book fades
    // out.
    m_flight.reset();
    m_pencil.Stop();
    // Disable the page. It is a separate panel, and would take clicks while it fades out with the book.
    if (m_page)
        m_page->SetEnabled(false);
    // This only begins the closing. When the panels are destroyed later, OnPanelDestroyed repeats
    // the cleanup, which then has nothing left to do.
    m_book->Close();
}

// Ends the card's flight and the writing of the text if the book or the page is destroyed. Travelling
// destroys these panels without calling Close.
void krDiary::OnPanelDestroyed(SignalArgument argument)
{
    const PaneObject* panel = argument.As<PaneObject>();
    // The signal can concern other panels, so compare with both of ours. Without the null check, a
    // null argument would match an empty m_book or m_page.
    if (panel && (panel == m_book.Get() || panel == m_page.Get())) {
        m_flight.reset();
        m_pencil.Stop();
    }
}
