#pragma once

#include "core/Signal.h"
#include "core/Singleton.h"
#include "shell/diary/CardFlight.h"
#include "shell/diary/Pencil.h"
#include "ui/PaneObject.h"

#include <memory>
#include <string>
#include <vector>

// The player's diary: a book for each chapter, which shows the pages that he has found, one mode at a time.
// The books of the bonus section are its chapter "BonusMaterials". See docs/diary.md.
class krDiary : public Singleton<krDiary>, public ref_object
{
public:
    // The modes of a story's chapter. Facts are pages of the story.
    enum Mode { CLUES = 0, STORY = 1, OBJECTIVES = 2 };
    // Those of the bonus section, each of which is a book.
    enum BonusMode {
        MAKING_OF = 0,
        WALLPAPERS = 1,
        FILMS = 2,
        ALTERNATIVE_REALITY = 3,
        SEARCHES = 4,
        MISSING_CHARACTERS = 5,
        PUZZLES = 6,
        LOCKED_BOOK = 7
    };
    // Those that have a book, in the order of the story.
    static constexpr const char* CHAPTERS[] = {"Sisters", "Mothers", "Admissions"};
    static constexpr const char* BONUS = "BonusMaterials";

    krDiary();

    // --- Finds (krDiaryFinds.cpp) ---

    // Each opens that page. With a card, a node of the scene, the book opens there and the card flies into
    // it: then true, and input is blocked until it has landed.
    bool AddFact(const std::string& chapter, int number, Model* card);
    bool AddClue(const std::string& chapter, int number, Model* card);
    // Into the page on show.
    bool FlyCardIntoBook(Model* card);

    // --- What the player's file holds (krDiaryValues.cpp); an open book follows at its next opening ---

    // With a sound and the notice on the bar; the book will open there. Nothing when it is open already.
    static void OpenPage(const std::string& chapter, int page, int mode);
    // Only a clue can be taken out again.
    static void DeactivatePage(const std::string& chapter, int page, int mode);
    // These two without a word.
    static void OpenAllPages(const std::string& chapter, int mode);
    static void SetPageOpened(const std::string& chapter, int page, int mode, bool opened);
    static bool IsPageOpened(const std::string& chapter, int page, int mode);
    // The page was opened for the player, and he has never looked at it.
    static bool IsPageNew(const std::string& chapter, int page, int mode);
    static void SetPageRead(const std::string& chapter, int page, int mode);

    // The mode has a tab.
    static bool IsModeAvailable(const std::string& chapter, int mode);
    static void SetModeAvailable(const std::string& chapter, int mode, bool available);
    // Where the book will open; the page is -1 before any was shown.
    static int GetCurrentMode(const std::string& chapter);
    static void SetCurrentMode(int mode, const std::string& chapter);
    static int GetCurrentPage(const std::string& chapter, int mode);
    static void SetCurrentPage(int page, const std::string& chapter, int mode);

    // A page of the story was found; any page was.
    static bool IsStoryStarted(const std::string& chapter);
    static bool IsActivated(const std::string& chapter); // nothing calls it

    static void SetCurrentObjective(const std::string& chapter, int objective); // nothing calls it
    // Nothing calls it.
    static void SetTaskDone(const std::string& chapter, const std::string& location, const std::string& task);
    static void SetTaskFailed(const std::string& chapter, const std::string& location,
                              const std::string& task); // nothing calls it

    // --- The book ---

    // Whose book the bar opens in that chapter: the chapter Gate has none of its own.
    static std::string GetBookOf(const std::string& chapter)
    {
        return chapter == "Gate" ? "Sisters" : chapter;
    }
    // As many pages as an attribute of the book says; -1 for a mode that has none.
    static int GetPageCount(const std::string& chapter, int mode);
    // How the panels of its pages are called, but for the number at the end.
    static std::string GetPageNames(const std::string& chapter, int mode);
    // In the view of the acts, tabs for the chapters take the place of those for the modes. Always true.
    bool Open(std::string chapter, bool actsView);
    // In its current mode.
    bool OpenBonusBook();
    // A book that is fading out isn't open.
    bool IsOpen() const { return m_book && !m_book->IsClosing(); }

    // The action "Diary": the button's name tells what it does.
    virtual void OnButton(TransformNode* button);
    void NextPage();
    void PrevPage();
    // At its first new page, or else where it was left.
    void SwitchMode(int mode);
    void FinishTextEffects() { m_pencil.FinishTextEffects(m_page.Get()); }
    void Close();

    // A tab shines as long as something behind it is unread, and the tab of the mode on show can be clicked
    // only while it shines. The tab of the case of facts appears with the first fact.
    void UpdateModeButtons();
    static void ShowBookButtons(); // nothing calls it
    static void StartTutorial();   // nothing calls it

protected:
    // The open one, else a new one.
    virtual PaneObject* GetBookPanel(const std::string& chapter);
    // On the book; null without one.
    virtual PaneObject* CreatePagePanel(const std::string& chapter, int page, int mode);

private:
    static constexpr const char* BOOK = "Diary3";
    // That of the bonus section's searches and puzzles.
    static constexpr const char* ALBUM = "Dairy_Puzzles_HO";
    // The pages that can be shown.
    static std::vector<int> FindPages(const std::string& chapter, int mode);
    // The first unread one; -1 for none.
    static int FindNewPage(const std::string& chapter, int mode);
    // Shuts the diary on the bar once nothing in this chapter's book is unread. In the main menu, where any
    // book may have been read, the book of the place counts where the player goes on.
    static void EndNoticeOnceAllIsRead(const std::string& chapter);

    bool ShowFind(const std::string& chapter, int page, int mode, Model* card);
    void FinishFlight();

    void BeginReading(std::string chapter);
    void ShowTabs(bool actsView);
    void ShowMode();
    void BuildPageList();
    void ShowPage(int index);
    void ClosePage();
    void TurnPage(int step, const char* sound);
    void UpdatePageButtons();
    bool ShowsObjectives() const { return m_mode == OBJECTIVES && m_chapter != BONUS; }
    void OnPanelDestroyed(SignalArgument panel);

    ref<PaneObject> m_book;
    ref<PaneObject> m_page;
    std::string m_chapter;
    int m_mode = CLUES;
    // The numbers of those in this mode, ascending.
    std::vector<int> m_pages;
    int m_pageIndex = 0;

    std::unique_ptr<CardFlight> m_flight;
    Pencil m_pencil;
    SignalSlot m_destroyedSlot;
};
