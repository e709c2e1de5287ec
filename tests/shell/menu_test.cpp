#include "core/App.h"
#include "scene/Model.h"
#include "scene/Stage.h"
#include "scene/TextureCheck.h"
#include "support/GameTest.h"
#include "support/PackWriter.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlEditBox.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <random>
#include <set>

namespace {
// Plays the main menu as it comes with the game.
class MenuTest : public GameTest
{
protected:
    void OpenMenu(const std::string& folder = GameRoot())
    {
        SetTextureCheck(true);
        StartGame(false, folder);
        RunFrames(5);
        ASSERT_TRUE(RunUntil([&] {
            Click(640, 360); // skips the logos
            return Find("MainMenu") != nullptr;
        }));
        RunSeconds(2);
    }

    void ClickPlank(const std::string& name)
    {
        TransformNode* plank = Find(name);
        ASSERT_TRUE(plank) << name;
        const math::vector2 place = plank->GetWorldPosition();
        Click(place.x, place.y);
        RunSeconds(1);
    }

    // Whatever tells of something missing or wrong. A game without a pack or a sound device is sound.
    std::vector<std::string> GetComplaints() const
    {
        std::vector<std::string> complaints;
        for (const std::string& line : GetLog()) {
            std::string text = line;
            std::ranges::transform(text, text.begin(), [](unsigned char c) { return std::tolower(c); });
            if (text.starts_with("cann't load pack") || text.find("no sound device") != std::string::npos)
                continue;
            for (const char* word : {"not found", "don't exist", "can't", "no model", "no animation",
                                     "no particles", "is no ", "unknown", "invalid", "error", "exists"}) {
                if (text.find(word) != std::string::npos)
                    complaints.push_back(line);
            }
        }
        return complaints;
    }
};

TEST_F(MenuTest, TheDataHasWhatTheProgramPlaysByName)
{
    const std::string sounds = ReadFile(GameRoot("/data/sounds.xml"));
    for (const std::string name : {"btn_over", "btn_press", "SoundTest", "null", "silence"})
        EXPECT_NE(sounds.find(" name=\"" + name + "\""), std::string::npos) << name;
}

TEST_F(MenuTest, EveryButtonOpensItsPanel)
{
    OpenMenu();

    ClickPlank("button_facts");
    ASSERT_TRUE(Find("Diary"));
    ClickPlank("Next");
    EXPECT_FALSE(Find("Diary"));
    ASSERT_TRUE(Find("Diary2"));
    ClickPlank("Prev");
    ASSERT_TRUE(Find("Diary"));
    PressKey(27);
    RunSeconds(1);
    EXPECT_FALSE(Find("Diary"));

    ClickPlank("Options");
    ASSERT_TRUE(Find("cb_fullscreen"));
    ClickPlank("Close");
    EXPECT_FALSE(Find("cb_fullscreen"));

    ClickPlank("Profile");
    auto* name = dynamic_cast<PanelControlEditBox*>(Find("TextProf"));
    ASSERT_TRUE(name);
    Type(u"Zoé");
    EXPECT_EQ(name->GetText(), u"Zoé");
    PressKey(13);
    RunSeconds(1);
    EXPECT_FALSE(Find("TextProf"));

    ClickPlank("Tutorial");
    ASSERT_TRUE(Find("Tour"));
    ClickPlank("click_tour");
    ClickPlank("click_tour");
    ClickPlank("ok_tour");
    EXPECT_FALSE(Find("Tour"));

    ClickPlank("button_cut_scenes");
    ASSERT_TRUE(Find("Film"));
    EXPECT_FALSE(Find("MainMenu"));
    EXPECT_TRUE(RunUntil([] { return Find("MainMenu") != nullptr; }, 20)) << "the film ends by itself";
    RunSeconds(2);

    EXPECT_THAT(GetComplaints(), testing::IsEmpty());
    ClickPlank("Exit");
    EXPECT_TRUE(App::IsQuitting());
}

// Presses, drags and keys in the middle of whatever comes and goes, always the same ones.
TEST_F(MenuTest, WhateverIsPressedTheWayLeadsBack)
{
    OpenMenu();
    std::minstd_rand random(7);
    const auto below = [&random](std::size_t count) { return random() / 64 % count; };
    for (int i = 0; i < 1000; ++i) {
        if (TransformNode* exit = Find("Exit"))
            exit->SetVisible(false);
        const std::vector<Model*> controls = Stage::Instance().GetRoot()->FindChildren<Model>("*", true);
        const math::vector2 place = controls[below(controls.size())]->GetWorldRect().GetCenter();
        MovePointer(place.x, place.y);
        Press();
        if (below(3) == 0)
            MovePointer(place.x + static_cast<float>(below(200)), place.y);
        Release();
        if (below(4) == 0)
            PressKey(below(2) == 0 ? 13 : 27);
        RunFrames(static_cast<int>(below(30)), below(2) == 0 ? 1.0f / 30 : 1.0f / 240);
    }

    // The film ends by itself; the last step of the tour wants its button.
    EXPECT_TRUE(RunUntil(
        [this] {
            PressKey(Find("Tour") ? 13 : 27);
            RunSeconds(1);
            return PanelManager::Instance().FindPanels("*").size() == 1 && Find("MainMenu");
        },
        60));
    EXPECT_FALSE(App::IsPaused());
    ClickPlank("Options");
    EXPECT_TRUE(Find("cb_fullscreen"));
    EXPECT_THAT(GetComplaints(), testing::IsEmpty());
}

TEST_F(MenuTest, PlaysFromThePackAlone)
{
    PackWriter pack;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(GameRoot("/data"))) {
        if (!entry.is_regular_file())
            continue;
        const std::string path =
            "data/" + entry.path().lexically_relative(GameRoot("/data")).generic_string();
        pack.Add(path, ReadFile(entry.path()), path.ends_with(".xml"));
    }
    WriteFile(TempPath("data.dat"), pack.Build());
    OpenMenu(std::filesystem::path(TempPath("data.dat")).parent_path());
    ClickPlank("button_facts");
    EXPECT_TRUE(Find("Diary"));
    EXPECT_THAT(GetComplaints(), testing::IsEmpty());
}

// The keys of a file of texts, without its mark.
std::set<std::string> ReadKeys(const std::string& bytes)
{
    std::set<std::string> keys;
    std::string key;
    bool inKey = true;
    for (std::size_t i = 2; i + 1 < bytes.size(); i += 2) {
        const char c = bytes[i + 1] == 0 ? bytes[i] : '?';
        if (c == '\n') {
            keys.insert(key);
            key.clear();
            inKey = true;
        } else if (c == ';') {
            inKey = false;
        } else if (inKey) {
            key += c;
        }
    }
    return keys;
}

TEST(MenuTexts, AreThereInBothLanguages)
{
    std::map<std::string, std::set<std::string>> keys;
    for (const char* language : {"en", "fr"}) {
        std::ifstream file(GameRoot("/data/") + language + "/texts.txt", std::ios::binary);
        keys[language] = ReadKeys({std::istreambuf_iterator<char>(file), {}});
    }
    EXPECT_TRUE(keys["en"].contains("ID_MENU_EXIT"));
    EXPECT_EQ(keys["en"], keys["fr"]);
}
} // namespace
