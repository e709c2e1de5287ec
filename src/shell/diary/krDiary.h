#pragma once

#include "core/Signal.h"
#include "core/Singleton.h"
#include "shell/diary/CardFlight.h"
#include "shell/diary/Pencil.h"
#include "ui/PaneObject.h"

#include <memory>
#include <string>
#include <vector>

// The player's diary. Most chapters have a book (see Chapters.h), which shows the pages that the player has
// found. The pages are grouped into modes, and the book shows one mode at a time. The bonus section uses the
// chapter name "BonusMaterials". There, each mode is a book of its own. See docs/diary.md.
class krDiary : public Singleton<krDiary>, public ref_object
{
public:
    // The modes of a story chapter. Facts are pages of the mode STORY.
    enum Mode { CLUES = 0, STORY = 1, OBJECTIVES = 2 };
    // The modes of the bonus section. Each mode is a book of its own.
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
    static constexpr const char* BONUS = "BonusMaterials";

    krDiary();

    // --- Finds (krDiaryFinds.cpp) ---

    // Adds a page that the player has found. `card` is a node of the scene, or null. If `card` isn't null,
    // also opens the book at this page, makes the card fly into the book, and returns true. Input is then
    // blocked until the card has landed. During automatic play, the book stays closed, and the result is
    // false.
    bool AddFact(const std::string& chapter, int number, Model* card);
    bool AddClue(const std::string& chapter, int number, Model* card);
    // Makes the card fly into the current page. False if no book is open.
    bool FlyCardIntoBook(Model* card);

    // --- Values in the player's profile (krDiaryValues.cpp). Changes don't update an open book. ---

    // Adds a page that the player has found. Plays the sound for this page, if there is one, and turns on the
    // bar's notice about new pages. The book will open at this page. Does nothing if the player already has
    // the page.
    static void OpenPage(const std::string& chapter, int page, int mode);
    // Removes a page. Only clues can be removed.
    static void DeactivatePage(const std::string& chapter, int page, int mode);
    // OpenAllPages and SetPageOpened play no sound, and don't turn on the notice. OpenAllPages leaves out
    // page 0, except in the chapter Sisters.
    static void OpenAllPages(const std::string& chapter, int mode);
    static void SetPageOpened(const std::string& chapter, int page, int mode, bool opened);
    static bool IsPageOpened(const std::string& chapter, int page, int mode);
    // True if the player has found the page, but hasn't looked at it yet.
    static bool IsPageNew(const std::string& chapter, int page, int mode);
    static void SetPageRead(const std::string& chapter, int page, int mode);

    // True if the book has a tab for the mode.
    static bool IsModeAvailable(const std::string& chapter, int mode);
    static void SetModeAvailable(const std::string& chapter, int mode, bool available);
    // The mode and page at which the book will open. The page is -1 if none has been set.
    static int GetCurrentMode(const std::string& chapter);
    static void SetCurrentMode(int mode, const std::string& chapter);
    static int GetCurrentPage(const std::string& chapter, int mode);
    static void SetCurrentPage(int page, const std::string& chapter, int mode);

    // IsStoryStarted is true once the player has found a page of the mode STORY, IsActivated once they have
    // found any page.
    static bool IsStoryStarted(const std::string& chapter);
    static bool IsActivated(const std::string& chapter); // nothing calls it

    static void SetCurrentObjective(const std::string& chapter, int objective); // nothing calls it
    // Nothing calls it.
    static void SetTaskDone(const std::string& chapter, const std::string& location, const std::string& task);
    static void SetTaskFailed(const std::string& chapter, const std::string& location,
                              const std::string& task); // nothing calls it

    // --- The book ---

    // Returns the chapter whose book the player uses in `chapter`. Gate has no book of its own, and uses that
    // of Sisters.
    static std::string GetBookOf(const std::string& chapter);
    // Returns how many pages a mode can have at most. This number is an attribute of the book's panel. -1 if
    // there is no such attribute.
    static int GetPageCount(const std::string& chapter, int mode);
    // Returns the name of a page's panel without the page number at its end.
    static std::string GetPageNamePrefix(const std::string& chapter, int mode);
    // Opens the chapter's book. If `actsView` is true, the book shows tabs for the chapters instead of the
    // modes. Always returns true.
    bool Open(std::string chapter, bool actsView);
    // Opens the book of the bonus section's current mode.
    bool OpenBonusBook();
    // False while the book fades out.
    bool IsOpen() const { return m_book && !m_book->IsClosing(); }

    // Handles a click on a button with the action "Diary". The button's name decides what happens.
    virtual void OnButton(TransformNode* button);
    void NextPage();
    void PrevPage();
    // Opens the mode at its first unread page. If all pages are read, opens the page that the player last saw
    // in this mode.
    void SwitchMode(int mode);
    void FinishTextEffects() { m_pencil.FinishTextEffects(m_page.Get()); }
    void Close();

    // Updates the tabs and the buttons that turn pages. A tab shines while its mode has unread pages. The tab
    // of the current mode can be clicked only while it shines. The tab that opens the case of facts (see
    // krFacts) appears once the player has found one of its facts.
    void UpdateModeButtons();
    static void ShowBookButtons(); // nothing calls it
    static void StartTutorial();   // nothing calls it

protected:
    // Returns the open book, or opens a new one.
    virtual PaneObject* GetBookPanel(const std::string& chapter);
    // Opens the page's panel on the book. Null if no book is open.
    virtual PaneObject* CreatePagePanel(const std::string& chapter, int page, int mode);

private:
    static constexpr const char* BOOK = "Diary3";
    // The panel for the bonus section's books of searches and puzzles. All other books use the panel BOOK.
    static constexpr const char* ALBUM = "Dairy_Puzzles_HO";
    // Returns the pages that the player has found and that have a panel.
    static std::vector<int> FindPages(const std::string& chapter, int mode);
    // Returns the first unread page, or -1 if there is none.
    static int FindNewPage(const std::string& chapter, int mode);
    // Turns off the notice on the bar if neither the chapter's book nor the case of facts contains anything
    // unread. While the main menu is open, `chapter` is ignored: the function checks the book of the chapter
    // in which the player will continue.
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
    // The page numbers of the current mode, in ascending order.
    std::vector<int> m_pages;
    int m_pageIndex = 0;

    std::unique_ptr<CardFlight> m_flight;
    Pencil m_pencil;
    SignalSlot m_destroyedSlot;
};
