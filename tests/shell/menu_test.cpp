#include "core/App.h"
#include "scene/Model.h"
#include "scene/Stage.h"
#include "scene/TextureCheck.h"
#include "support/GameTest.h"
#include "support/PackWriter.h"
#include "ui/PanelManager.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <random>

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
            // The data names the callbacks of the whole shell, of which only some exist yet.
            if (text.starts_with("functor"))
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
    const std::string sounds =
        ReadFile(GameRoot("/data/common/made/sound-interface.xml")) + ReadFile(GameRoot("/data/common/music.xml"));
    for (const std::string name : {"btn_over", "btn_press", "SoundTest", "null", "silence"})
        EXPECT_NE(sounds.find(" name=\"" + name + "\""), std::string::npos) << name;
}

TEST_F(MenuTest, EveryButtonOpensItsPanel)
{
    OpenMenu();

    ClickPlank("button_options");
    ASSERT_TRUE(Find("cb_fullscreen"));
    ClickPlank("Close");
    EXPECT_FALSE(Find("cb_fullscreen"));

    ClickPlank("Exit");
    ASSERT_TRUE(Find("QuitQuestion"));
    PressKey(27);
    RunSeconds(1);
    EXPECT_FALSE(Find("QuitQuestion"));

    EXPECT_THAT(GetComplaints(), testing::IsEmpty());
    ClickPlank("Exit");
    ClickPlank("Quit");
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

    EXPECT_TRUE(RunUntil(
        [this] {
            PressKey(27);
            RunSeconds(1);
            return PanelManager::Instance().FindPanels("*").size() == 1 && Find("MainMenu");
        },
        60));
    EXPECT_FALSE(App::IsPaused());
    ClickPlank("button_options");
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
    ClickPlank("button_options");
    EXPECT_TRUE(Find("cb_fullscreen"));
    EXPECT_THAT(GetComplaints(), testing::IsEmpty());
}
} // namespace
