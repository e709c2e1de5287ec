#pragma once

#include "shell/story/krAdventure.h"
#include "shell/story/krGameManager.h"
#include "support/AdventurePlayers.h"

// Plays the game itself, with its own menus, bars and books, from the main menu of a new player:
//
//     TEST_F(ShellTest, TheKeyOpensTheDesk)
//     {
//         GoTo("Hall");
//         ClickZone("item_key");
//         UseItem("key", "zone_desk");
//     }
//
// Its chapters are the stand-ins of tests/data/data/shell. Those of the story have one step in each of a few
// places, and all the films that lead from one to the next. In the chapter "Lodge" the key in the Hall opens
// the search Desk_HO; the Hall also has two figurines, and ways to the close-up chest_zoom, to the boxes in
// the Attic, and to the puzzle Riddle.
class ShellTest : public AdventurePlayers
{
protected:
    struct Settings {
        // Empty: the game's own. Any other says itself how large the window is.
        std::string folder = {};
        bool pictures = false;
        int width = 1280;
        int height = 720;
        bool narrow = false;
        // The switches of the program, such as "-testAUTO SE".
        std::string commandLine = {};
        // The chapters of data/ in place of the stand-ins.
        bool realChapters = false;
    };
    void SetUp() override { StartShell({}); }
    // For a fixture with a SetUp of its own. The main menu takes clicks afterwards, unless a run drives it.
    void StartShell(const Settings& settings);
    static krGameManager& Game() { return krGameManager::Instance(); }
    // What the pointer shows there; it has come from elsewhere.
    int CursorOver(Place place);

    // --- The player ---

    // From now on the player has given his name, and found doll and map.
    static void BecomeKnown();
    // At once, from wherever the player is; he can act afterwards.
    void GoTo(const std::string& location, const std::string& chapter = "Lodge");
    void GoToPuzzle(const std::string& puzzle, const std::string& chapter = "Lodge");
    static bool IsPuzzle(const std::string& location, const std::string& chapter);
    // The program dies without a word and starts again: the main menu is open, and the player has what his
    // file has.
    void Crash();

    // --- Panels ---

    // Open and not closing, else null.
    static PaneObject* FindPanel(const std::string& name);
    // Waits until the panel takes clicks; null, and the test fails, when that never comes.
    PaneObject* WaitForPanel(const std::string& name, float seconds = 20);
    // Once its panel takes clicks. A wide bar is opened first.
    void ClickButton(const std::string& panel, const std::string& button);
    void OpenBar() override;

    // --- Films ---

    // Empty while none plays.
    static std::string GetFilm();
    bool WaitForFilm(const std::string& name, float seconds = 20);
    void SkipFilm();

    // --- What was seen ---

    // A node that isn't there fails the test.
    static bool Shows(const std::string& node);
    static bool Glints(std::string_view zone);
    // Whatever in the log tells of something missing or wrong.
    std::vector<std::string> GetComplaints() const;
    // The same, from the first main menu on.
    std::vector<std::string> GetComplaintsOfPlay() const;
    // The last frame, as a PNG file.
    static void SavePicture(const std::string& path);
    // Whether the environment names a folder for pictures: PICTURES=FOLDER.
    static bool WantsPictures();
    // Draws one frame, and leaves it there under the next number. Nothing is drawn afterwards.
    void TakePicture(const std::string& name);

    std::vector<ref<Model>> AskForHint() override;

private:
    std::size_t m_linesOfStart = 0;
    int m_pictureCount = 0;
};

// A scene of the stand-ins, with boxes where its panel has them. The first visit ends the act that the
// panel's attribute "ends" names, and begins that of "begins".
class StandInScene : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    void CreateActions() override;
};

// Won by a click on "zone_answer", or by the skip button. It then leads to the Hall, or back to its book.
class StandInPuzzle : public GameLevel
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    bool CanSkip() const override { return true; }
    bool OnZoneClick(Model*, int) override;
    void OnWin() override;
};
