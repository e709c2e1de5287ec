#pragma once

#include "shell/story/krAdventure.h"
#include "shell/story/krGameManager.h"
#include "support/AdventurePlayers.h"

// Plays the real game with its menus, bar, diary and map. Each test starts in the main menu, as a new player:
//
//     TEST_F(ShellTest, TheKeyOpensTheDesk)
//     {
//         GoTo("Hall");
//         ClickZone("item_key");
//         UseItem("key", "zone_desk");
//     }
//
// Small test chapters in tests/data/data/shell stand in for the real ones. Most tests use the chapter
// "Lodge", which exists only there. The key in its Hall opens the search Desk_HO. The Hall also has two
// figurines, and leads to the close-up chest_zoom, the boxes in the Attic and the puzzle Riddle. The chapters
// of the story consist of only a few places and films there.
class ShellTest : public AdventurePlayers
{
protected:
    struct Settings {
        // The path of the game's folder, whose documents also set the window's size. Without a path, the test
        // uses the project's own files, and a window of the size below.
        std::string folder = {};
        bool pictures = false;
        int width = 1280;
        int height = 720;
        bool narrow = false;
        // The program's options, such as "-testAUTO SE".
        std::string commandLine = {};
        // Plays the chapters of data/ instead of the stand-ins.
        bool realChapters = false;
    };
    void SetUp() override { StartShell({}); }
    // Starts the game, and waits until the main menu takes clicks. If there is a command line, only waits
    // until the menu appears, because the game may play itself. Call this from a fixture's own SetUp.
    void StartShell(const Settings& settings);
    static krGameManager& Game() { return krGameManager::Instance(); }
    // Moves the pointer to this place from elsewhere, and returns the number of the cursor shown there.
    int CursorOver(Place place);

    // --- The player ---

    // Continues as a player who has entered a name, and found the doll and the map.
    static void SkipIntroduction();
    // Moves the player directly to this place, and waits until they can act.
    void GoTo(const std::string& location, const std::string& chapter = "Lodge");
    void GoToPuzzle(const std::string& puzzle, const std::string& chapter = "Lodge");
    static bool IsPuzzle(const std::string& location, const std::string& chapter);
    // Simulates a crash and a restart. Nothing is saved, and the main menu is open afterwards. The player's
    // progress is that of the last saved file.
    void Crash();

    // --- Panels ---

    // Returns an open panel. Null if there is none, or if it is closing.
    static PaneObject* FindPanel(const std::string& name);
    // Waits until the panel takes clicks. If it never does, returns null and fails the test.
    PaneObject* WaitForPanel(const std::string& name, float seconds = 20);
    // Waits until the panel takes clicks, and clicks its button. If the panel is the bar, opens the bar
    // first.
    void ClickButton(const std::string& panel, const std::string& button);
    void OpenBar() override;

    // --- Films ---

    // The name of the film that is playing. Empty if there is none.
    static std::string GetFilm();
    bool WaitForFilm(const std::string& name, float seconds = 20);
    void SkipFilm();

    // --- What was seen ---

    // True if the node is visible. A missing node fails the test.
    static bool Shows(const std::string& node);
    static bool Glints(std::string_view zone);
    // The log's lines that report a problem.
    std::vector<std::string> GetLogProblems() const;
    // Like GetLogProblems, but only for lines that were logged after the main menu first opened.
    std::vector<std::string> GetLogProblemsOfPlay() const;
    // Saves the last frame as a PNG file.
    static void SavePicture(const std::string& path);
    // True if the environment variable PICTURES names a folder for pictures.
    static bool WantsPictures();
    // If the environment variable PICTURES names a folder, draws one frame and saves it there as a PNG file.
    // The file's name is `name` with a number in front of it. Between two pictures, no frames are drawn.
    void TakePicture(const std::string& name);

    std::vector<ref<Model>> AskForHint() override;

private:
    std::size_t m_linesOfStart = 0;
    int m_pictureCount = 0;
};

// A scene of the small test chapters. If its panel has boxes, they can be opened. The panel's attributes
// "ends" and "begins" can name an act of the story that ends or begins when the player first enters the
// scene.
class StandInScene : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    void CreateActions() override;
};

// A puzzle that is won by a click on "zone_answer", or skipped. The player then gets to the Hall. After a
// replay from the bonus section, they return to its page of puzzles instead.
class StandInPuzzle : public GameLevel
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override;
    bool CanSkip() const override { return true; }
    bool OnZoneClick(Model*, int) override;
    void OnWin() override;
};
