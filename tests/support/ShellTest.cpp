/*
 * Drives the running game from a test and checks what it shows. StartShell has to come first: it
 * brings up the main menu, notes the length of the log and registers the test chapters. Many of
 * the other helpers give the game an order and then run frames until a condition holds. A failed
 * ASSERT leaves only the helper that contains it, so the test itself goes on unless it checks for
 * the failure.
 */
#include "support/ShellTest.h"

#include "Testing/TestManager.h"
#include "adventure/inventory/advInventoryItem.h"
#include "core/RunSettings.h"
#include "game/DetachedLevels.h"
#include "game/GameCreator.h"
#include "render/Gfx.h"
#include "render/images/PngWriter.h"
#include "scene/Stage.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/effects/krHintEffect.h"
#include "shell/story/krAdventureHO.h"
#include "support/LogProblems.h"
#include "ui/PanelManager.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace {
void UseStandIns()
{
    const std::string folder = TestData() + "/data/shell";
    krGameManager::Instance().SetChaptersFolder(folder);
    Documents::Load(folder + "/models.xml");

    // Replace the classes that the real chapters use for these places. The Attic exists only in the
    // stand-ins.
    constexpr std::pair<const char*, const char*> scenes[] = {{"room", "Intro"},    {"door", "Intro"},
                                                              {"start", "Gate"},    {"basement", "Sisters"},
                                                              {"Table", "Mothers"}, {"Attic", "Lodge"}};
    for (const auto& [location, chapter] : scenes)
        RegisterLevel<StandInScene>(location, chapter);
    // The search uses the game's own class, while the puzzle below uses a class from this file.
    RegisterLevel<krAdventureHO>("Desk_HO", "Lodge");
    RegisterLevel<StandInPuzzle>("Riddle", "Lodge");
}

} // namespace

void ShellTest::StartShell(const Settings& settings)
{
    if (!settings.commandLine.empty())
        TestManager::Instance().ParseCommandLine(settings.commandLine);
    // The project's own folder serves only for 1280 x 720. For another size, such as 1024 x 768,
    // LinkGame gets the size and a temporary folder.
    const bool usualSize = settings.width == 1280 && settings.height == 720;
    std::string folder = settings.folder;
    if (folder.empty())
        folder = usualSize ? GameRoot() : LinkGame(TempPath("game"), settings.width, settings.height);
    StartGame(settings.pictures, folder);
    Gfx::Instance().SetWideScreenLocked(!settings.narrow);

    // Use long frames, to get past the logos quickly.
    for (int frame = 0; frame < 1000 && !FindPanel("MainMenu") && !App::IsQuitting(); ++frame)
        RunFrames(1, 0.5f);
    // The loop above gives up after 1000 frames of 0.5 seconds, which is 500 seconds of game time,
    // or as soon as the game quits. A fatal failure during SetUp keeps the test's body from
    // running.
    ASSERT_TRUE(FindPanel("MainMenu")) << Application::Current()->GetError();
    // GetLogProblemsOfPlay leaves out the lines up to here.
    m_linesOfStart = GetLog().size();
    if (!settings.realChapters)
        UseStandIns();
    MovePointer(1279, 0);
    // With a command line, the condition is false at once and no frame runs. Otherwise the menu
    // gets up to 100 frames of 0.2 seconds, or 20 seconds of game time, to become active.
    for (int frame = 0; frame < 100 && settings.commandLine.empty() && !FindPanel("MainMenu")->IsActive();
         ++frame)
        RunFrames(1, 0.2f);
}

// --- The player ---

void ShellTest::SkipIntroduction()
{
    for (const char* value : {"game_profile_created", "gameplay_doll_found", "gameplay_map_found"})
        Profile::Instance().SetGlobalInt(value, 1);
}

void ShellTest::GoTo(const std::string& location, const std::string& chapter)
{
    Game().UnblockInput();
    Game().StartAdventure(location, chapter, false, false);
    // GetPlace joins chapter and location, so GoTo("Hall") waits for "Lodge_Hall". If the player
    // never gets there, the function ends here, without WaitUntilFree.
    ASSERT_TRUE(RunUntil([&] { return GetPlace() == chapter + "_" + location; }))
        << "The player doesn't get to " << location;
    WaitUntilFree();
}

void ShellTest::GoToPuzzle(const std::string& puzzle, const std::string& chapter)
{
    Game().UnblockInput();
    Game().StartMinigame(puzzle, chapter, false, false, false);
    ASSERT_TRUE(RunUntil([&] { return GetPlace() == chapter + "_" + puzzle; }))
        << "The player doesn't get to " << puzzle;
    WaitUntilFree();
}

// Creates the level just to look at its class: what isn't an advAdventure counts as a puzzle. The
// player isn't moved.
bool ShellTest::IsPuzzle(const std::string& location, const std::string& chapter)
{
    // Must be declared before the level. Locals are destroyed in reverse order, so this object
    // still exists while the level is deleted.
    const DetachedLevels detached;
    const std::unique_ptr<GameLevel> level(Game().CreateLevel(location, chapter));
    return !dynamic_cast<advAdventure*>(level.get());
}

void ShellTest::Crash()
{
    // Closing the levels saves the player's progress, which a crash wouldn't do. So restore the old file
    // afterwards.
    Profile& profile = Profile::Instance();
    // Has to be read before the panels close, because closing them overwrites the file.
    const std::string file = ReadFile(profile.GetCurrentFilePath());
    PanelManager::Instance().CloseAllPanels(false);
    Game().UnblockInput();
    profile.ReleaseLocks();
    WriteFile(profile.GetCurrentFilePath(), file);
    // Replaces the progress in memory with that of the restored file. Without this, the game would
    // go on with what the player did since the last save.
    ASSERT_TRUE(profile.LoadUnique(Profile::MakeFileName(*profile.GetCurrentName())));
    PanelManager::Instance().NewPanel("MainMenu");
    WaitForPanel("MainMenu");
}

// --- Panels ---

PaneObject* ShellTest::FindPanel(const std::string& name)
{
    return PanelManager::Instance().FindPanel(name.c_str());
}

PaneObject* ShellTest::WaitForPanel(const std::string& name, float seconds)
{
    // Looks the panel up by name each time, since it may open or be replaced while the frames run.
    // The failure below isn't fatal, so callers have to check for null.
    if (RunUntil([&] { return FindPanel(name) && FindPanel(name)->IsActive(); }, seconds))
        return FindPanel(name);
    ADD_FAILURE() << "The panel " << name << " isn't open, or takes no clicks";
    return nullptr;
}

void ShellTest::ClickButton(const std::string& panel, const std::string& button)
{
    // The reference keeps the panel alive while frames run in OpenBar.
    const ref<PaneObject> open(WaitForPanel(panel));
    if (open && open.Get() == Game().GetGamePlayMenuPane())
        OpenBar();
    Model* node = open ? open->FindChild<Model>(button.c_str()) : nullptr;
    ASSERT_TRUE(node) << "The panel " << panel << " has no button " << button;
    ClickOn(node);
}

void ShellTest::OpenBar()
{
    const PaneObject* bar = Game().GetGamePlayMenuPane();
    Model* zone = bar ? bar->FindChild<Model>("OpenPaneZone") : nullptr;
    // Don't tap a bar that is open: the tap would take the item under the finger.
    if (!zone || (HasFinger() && Game().IsGamePlayMenuOpen()))
        return;
    const math::rect area = zone->GetWorldRect();
    // Aims at the middle of the part that lies above the screen's lower edge at 720. A zone from
    // 700 to 760 gives 710, while its real centre, 730, would be off the screen.
    const Place edge(area.GetCenter().x, (area.top + std::min(area.bottom, 720.0f)) / 2);
    // A finger can't hover, so it has to tap the zone. For a mouse, pointing at it is enough.
    HasFinger() ? ClickOn(edge) : PointAt(edge);
    EXPECT_TRUE(RunUntil([] { return Game().IsGamePlayMenuOpen(); })) << "The bar doesn't open";
}

int ShellTest::CursorOver(Place place)
{
    // Starts in the upper right corner, so that the pointer really enters the place. The two
    // frames after each move let the game update the cursor before it is read.
    PointAt({1270, 10});
    RunFrames(2);
    PointAt(place);
    RunFrames(2);
    return Game().GetCursor();
}

// --- Films ---

std::string ShellTest::GetFilm()
{
    // A film counts only while the game plays it and its panel is open.
    const PaneObject* frame = Game().IsMoviePlaying() ? FindPanel("Movie_widescreen") : nullptr;
    return frame ? frame->GetAttributeString("MovieName") : "";
}

bool ShellTest::WaitForFilm(const std::string& name, float seconds)
{
    const bool plays = RunUntil([&] { return GetFilm() == name; }, seconds);
    EXPECT_TRUE(plays) << "The film " << name << " doesn't play";
    return plays;
}

void ShellTest::SkipFilm()
{
    // The name is compared twice below, to tell a film that ended by itself from one that was
    // skipped.
    const std::string film = GetFilm();
    const ref<PaneObject> frame(WaitForPanel("Movie_widescreen"));
    ASSERT_TRUE(frame);
    const ref<Model> button(frame->FindChild<Model>("VideoSkip"));
    // In the first film, it takes three clicks to show the skip button.
    for (int clicks = 0; clicks < 3 && button && !button->IsVisible(); ++clicks)
        Click(400.0f + 100 * static_cast<float>(clicks), 300);
    // Without this check, a film that ended during the clicks would pass the last test as if the
    // button had worked.
    ASSERT_EQ(GetFilm(), film) << "The film has ended before it could be skipped";
    ClickOn(button.Get());
    EXPECT_NE(GetFilm(), film) << "The film can't be skipped";
}

// --- What was seen ---

bool ShellTest::Shows(const std::string& node)
{
    const Model* model = FindModel(node);
    // Not an ASSERT, because that can't be used in a function that returns a value. A missing node
    // therefore also counts as not visible.
    EXPECT_TRUE(model) << "There is no node " << node;
    return model && model->IsVisible();
}

bool ShellTest::Glints(std::string_view zone)
{
    // Unlike in Shows, a name that doesn't exist just gives false and doesn't fail the test.
    return std::ranges::any_of(Scene()->GetHighlights(), [zone](const advZoneHighlight& highlight) {
        return highlight.node->GetName() == zone;
    });
}

std::vector<std::string> ShellTest::GetLogProblems() const
{
    // Without the colons, the name would mean this member function, which takes no log.
    return ::GetLogProblems(GetLog());
}

std::vector<std::string> ShellTest::GetLogProblemsOfPlay() const
{
    const std::vector<std::string> log = GetLog();
    // If the log had 120 lines at the start and has 150 now, only the last 30 are searched.
    return ::GetLogProblems({log.begin() + static_cast<std::ptrdiff_t>(m_linesOfStart), log.end()});
}

void ShellTest::SavePicture(const std::string& path)
{
    int width = 0;
    int height = 0;
    int pitch = 0;
    const std::uint32_t* pixels = Gfx::Instance().LockBackBuffer(width, height, pitch);
    std::FILE* file = std::fopen(path.c_str(), "wb");
    // The pitch is in bytes and a pixel has four, so a pitch of 5120 gives rows of 1280 pixels. A
    // failure here doesn't end the function, so the file is still closed and the buffer unlocked.
    EXPECT_TRUE(pixels && file && WritePng(file, pixels, pitch / 4, height, 24))
        << "Can't write the picture " << path;
    if (file)
        std::fclose(file);
    Gfx::Instance().UnlockBackBuffer();
}

bool ShellTest::WantsPictures()
{
    return std::getenv("PICTURES") != nullptr;
}

void ShellTest::TakePicture(const std::string& name)
{
    if (!WantsPictures())
        return;
    GetRunSettings().minimized = false;
    RunFrames();
    // The number is raised before use and padded to four digits, so the first picture of "hall" is
    // 0001-hall.png and the files sort in the order they were taken.
    SavePicture(FormatString("%s/%04d-%s.png", std::getenv("PICTURES"), ++m_pictureCount, name.c_str()));
    GetRunSettings().minimized = true;
}

std::vector<ref<Model>> ShellTest::AskForHint()
{
    const auto findHints = [] { return Stage::Instance().GetRoot()->FindChildren<krHintEffect>("*"); };
    // Waits until earlier hints are gone, so that those found below belong to this request.
    RunUntil([&] { return findHints().empty(); });
    Scene()->ShowHint();
    std::vector<ref<Model>> shown;
    for (const TransformNode* hint : findHints()) {
        Model* target = hint->GetParent()->AsModel();
        // Puts inventory items at the back and other nodes at the front. Item A, node B, item C
        // and node D, found in this order, give D, B, A, C.
        shown.insert(dynamic_cast<advInventoryItem*>(target) ? shown.end() : shown.begin(), target);
    }
    return shown;
}

// --- The stand-ins ---

void StandInScene::Init(const std::string& level, const std::string& chapter,
                        const std::string& previousLevel, const std::string& previousChapter)
{
    krAdventure::Init(level, chapter, previousLevel, previousChapter);
    InitBoxes();
    ShowBoxStates(true);

    if (!GetGamePanel() || Profile::Instance().GetLocalInt("visited") > 0)
        return;
    // From now on the check above returns early, so the acts below end or begin only once.
    Profile::Instance().SetLocalInt("visited", 1);
    // The old act ends before the new one begins, so one scene can do both. A missing attribute is
    // null and is skipped.
    if (const char* act = GetGamePanel()->GetAttributeString("ends"))
        krGameManager::Instance().OnActEnd(act);
    if (const char* act = GetGamePanel()->GetAttributeString("begins"))
        krGameManager::Instance().OnActBegin(act);
}

void StandInScene::CreateActions()
{
    // The Attic of the Lodge uses the name "Lodge_Attic".
    CreateBoxActions(GetChapter() + "_" + GetLevelName());
}

void StandInPuzzle::Init(const std::string& level, const std::string& chapter,
                         const std::string& previousLevel, const std::string& previousChapter)
{
    GameLevel::Init(level, chapter, previousLevel, previousChapter);
    // Riddle gets the scope "Lodge_Riddle" in the story and "Lodge_test_Riddle" in a replay, which
    // keeps the two apart.
    SetScope(chapter + (IsBonusReplay() ? "_test_" : "_") + level);
    LoadSkipTimer();
    AddZone(GetGamePanel()->FindChild("zone_answer"));
}

bool StandInPuzzle::OnZoneClick(Model*, int)
{
    // The clicked node isn't compared, because Init adds only one zone.
    GameWin(false);
    return true;
}

void StandInPuzzle::OnWin()
{
    if (IsBonusReplay())
        krGameManager::Instance().SetReturnToBonusPuzzles();
    else
        krGameManager::Instance().StartAdventure("Hall", "Lodge", true, false);
}
