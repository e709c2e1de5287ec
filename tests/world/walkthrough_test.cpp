// Tests that each picture of the walkthrough shows something that exists in the game, and that the texts fit
// their pages. If SCREENS=REGEX is set in the environment, takes the pictures whose numbers match REGEX, for
// art/walkthrough/book.py. See docs/chapters.md.
#include "adventure/actions/LocationActions.h"
#include "adventure/inventory/advInventory.h"
#include "adventure/scene/HOStage.h"
#include "loading/FileBuffer.h"
#include "scene/Stage.h"
#include "scene/sprites/SpriteText.h"
#include "shell/menus/Controls.h"
#include "shell/menus/MainMenu.h"
#include "shell/menus/NamedPlace.h"
#include "shell/menus/krWalkthrough.h"
#include "shell/story/Chapters.h"
#include "support/ShellTest.h"
#include "ui/PanelManager.h"

#include <filesystem>
#include <fstream>
#include <iomanip>
#include <regex>

namespace {
// An instruction such as "mark:zone_door".
struct Step {
    std::string verb;
    std::string object;
};

struct Moment {
    std::string number;
    NamedPlace place;
    std::vector<Step> steps;
};

Moment ParseMoment(const std::string& line)
{
    Moment moment;
    std::istringstream words(line);
    std::string word;
    words >> moment.number >> std::quoted(word);
    moment.place = NamedPlace::Parse(word).value_or(NamedPlace());
    while (words >> std::quoted(word)) {
        const std::size_t colon = word.find(':');
        moment.steps.push_back({word.substr(0, colon), colon == word.npos ? "" : word.substr(colon + 1)});
    }
    return moment;
}

std::vector<Moment> ReadMoments(const std::string& numbers)
{
    const std::regex heading("(?=\\d{3} )(" + numbers + ") .*");
    std::vector<Moment> moments;
    for (const auto& entry : std::filesystem::directory_iterator(GameRoot("/art/walkthrough"))) {
        std::ifstream file(entry.path());
        for (std::string line; entry.path().extension() == ".txt" && std::getline(file, line);)
            if (std::regex_match(line, heading))
                moments.push_back(ParseMoment(line));
    }
    return moments;
}

// Sets a value of the player. The text is "NAME=VALUE", or "SCOPE/NAME=VALUE" for a local value.
void SetValue(const std::string& assignment)
{
    std::smatch parts;
    ASSERT_TRUE(std::regex_match(assignment, parts, std::regex("(?:(.+)/)?(.+)=(-?\\d+)")))
        << "The walkthrough must set a value as NAME=VALUE or SCOPE/NAME=VALUE, not as " << assignment;
    if (parts[1].matched)
        Profile::Instance().SetLocalInt(parts.str(2), std::stoi(parts[3]), parts.str(1));
    else
        Profile::Instance().SetGlobalInt(parts.str(2), std::stoi(parts[3]));
}

class RealWalkthroughTest : public ShellTest
{
protected:
    void SetUp() override { StartShell({.pictures = m_screens != nullptr, .realChapters = true}); }

    void Visit(const Moment& moment)
    {
        SCOPED_TRACE("picture " + moment.number);
        // Draw nothing until the player is in the place.
        GetRunSettings().minimized = true;
        PanelManager::Instance().NewPanel("MainMenu");
        Game().ResetProfile();
        Game().LoadChapter(moment.place.chapter);
        ASSERT_TRUE(Game().HasPlace(moment.place.location, moment.place.chapter))
            << "There is no place " << moment.place.location;
        SetUpPast(moment);
        if (IsPuzzle(moment.place.location, moment.place.chapter))
            GoToPuzzle(moment.place.location, moment.place.chapter);
        else
            GoTo(moment.place.location, moment.place.chapter);

        // Start to draw now, because a close-up shows the scene below it blurred.
        GetRunSettings().minimized = m_screens == nullptr;
        MovePointer(1279, 0);
        // Wait until the list of the search has faded in.
        if (moment.place.location.ends_with("_HO"))
            Wait(0.6f);
        std::string marks;
        for (const Step& step : moment.steps)
            Take(step, moment.place.chapter, marks);
        if (m_screens)
            Save(moment.number, marks);
    }

    const char* const m_screens = std::getenv("SCREENS");

private:
    // Applies the steps that describe what the player has already done.
    void SetUpPast(const Moment& moment)
    {
        NamedPlace place = moment.place;
        // The player finds the doll in the grounds, and the map in the hall of the first house.
        if (const Chapter* chapter = FindChapter(place.chapter); chapter && chapter->isHouse)
            GiveMapAndDoll();
        if (place.location.ends_with("_HO"))
            SetHOStage(place.location, place.chapter, 1);
        for (const auto& [verb, object] : moment.steps) {
            if (verb == "zoom") {
                place.location = object;
            } else if (verb == "done") {
                const LocationActions actions(place.chapter, place.location);
                advActionBase* action = actions.FindAction(object);
                ASSERT_TRUE(action) << place.location << " has no action " << object;
                action->MarkExecuted();
            } else if (verb == "stage") {
                // Finish the first search, because the objects that it lists are gone in the second one.
                GoTo(place.location, place.chapter);
                SearchScene();
                // Also wait until the notice of an achievement has closed, because it covers the bar.
                ASSERT_TRUE(RunUntil(
                    [] { return !GetPlace().ends_with("_HO") && !FindPanel("AchievementNotification"); },
                    60));
                SetHOStage(place.location, place.chapter, std::stoi(object));
            } else if (verb == "give") {
                advInventory::Instance().AddItem(object, false);
            } else if (verb == "set") {
                SetValue(object);
            }
        }
    }

    void Take(const Step& step, const std::string& chapter, std::string& marks)
    {
        const auto& [verb, object] = step;
        if (verb == "zoom") {
            IsPuzzle(object, chapter) ? Game().StartMinigameZoom(object, chapter, false)
                                      : Game().StartMiniAdventure(object, chapter, false);
            Wait(1);
            EXPECT_EQ(GetPlace(), chapter + "_" + object);
        } else if (verb == "click") {
            ClickOn(object);
        } else if (verb == "drag") {
            const std::vector<std::string> parts = Split(object, ':');
            ASSERT_EQ(parts.size(), 3U) << "The walkthrough must drag as NODE:X:Y, not as " << object;
            DragTo(parts[0], {std::stof(parts[1]), std::stof(parts[2])});
            Wait(1);
        } else if (verb == "skip") {
            CurrentLevel()->Skip();
        } else if (verb == "wait") {
            Wait(std::stof(object));
        } else if (verb == "bar") {
            Game().ShowGamePlayMenu();
            Wait(0.8f);
        } else if (verb == "mark") {
            Model* node = FindModel(object);
            ASSERT_TRUE(node) << "There is no node " << object;
            const math::rect& area = node->GetWorldRect();
            marks += FormatString("%.0f %.0f %.0f %.0f\n", area.left, area.top, area.right, area.bottom);
        } else {
            EXPECT_THAT(verb, testing::AnyOf("done", "stage", "give", "set"));
        }
    }

    void Wait(float seconds) { RunFrames(static_cast<int>(seconds * 10), 0.1f); }

    void Save(const std::string& number, const std::string& marks)
    {
        const std::string folder = GameRoot("/build/walkthrough/");
        std::filesystem::create_directories(folder);
        Stage::Instance().HideCursor();
        RunFrames();
        SavePicture(folder + number + ".png");
        WriteFile(folder + number + ".txt", marks);
    }
};

TEST_F(RealWalkthroughTest, ShowsMomentsOfTheGame)
{
    const std::vector<Moment> moments = ReadMoments(m_screens ? m_screens : "...");
    EXPECT_FALSE(moments.empty()) << "No picture in art/walkthrough/ has a number that matches SCREENS";
    for (const Moment& moment : moments)
        Visit(moment);
}

TEST_F(RealWalkthroughTest, HasAllItsPicturesAndFitsItsPages)
{
    const auto expectAbove = [](float bottom, const char* panel, const char* lines) {
        for (Model* line : FindPanel(panel)->FindChildren<Model>(lines)) {
            math::rect text;
            line->GetTextSprite()->GetTextureRect(text);
            EXPECT_LE(line->GetWorldPosition().y + text.GetHeight(), bottom)
                << "Too low on the page: " << WideToUtf8(line->GetText());
            // Letters have a margin, which may reach beyond the line.
            EXPECT_LE(text.GetWidth(), line->GetLocalRect().GetWidth() + 8)
                << "Too wide for the page: " << WideToUtf8(line->GetText());
        }
    };
    krWalkthrough& walkthrough = krWalkthrough::Instance();
    walkthrough.ShowContents();
    expectAbove(640, "Walkthrough_Contents", "Chapter_*");

    std::size_t pictures = 0;
    for (int spread = 0; walkthrough.ShowSpread(spread), FindPanel("Walkthrough_Screens"); ++spread) {
        expectAbove(595, "Walkthrough_Screens", "Record_*");
        for (const char* slot : {"screen_1", "screen_2"}) {
            const std::string number = GetTextAttribute(*Find(slot), "ScreenName");
            const std::string file = "walkthrough/screens/dusk-hollow-one" + number + ".jpg";
            pictures += number != "000" && std::filesystem::exists(file);
        }
    }
    EXPECT_EQ(pictures, ReadMoments("...").size())
        << "Pictures of the walkthrough are missing: take them as docs/chapters.md explains";
}

TEST_F(RealWalkthroughTest, BeginsEachSectionOnASpreadOfItsOwn)
{
    const FileBuffer file("walkthrough/walkthrough.txt");
    const auto records = WalkthroughText::Parse({file.GetData(), file.GetSize()}).records;
    for (std::size_t right = 1; right < records.size(); right += 2)
        EXPECT_EQ(records[right].section, records[right - 1].section) << records[right].screenshot;
}
} // namespace
