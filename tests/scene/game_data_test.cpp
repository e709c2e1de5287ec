#include "SceneTest.h"

#include "scene/TextureCheck.h"

TEST_F(SceneTest, TheGamesModelsReferOnlyToExistingFiles)
{
    SetTextureCheck(true);
    StartGame();
    // Wait for the menu. By then, the game has read all documents that it loads at the start.
    ASSERT_TRUE(RunUntil([] { return Find("MainMenu") != nullptr; }, 60));
    for (const std::string& line : GetLog()) {
        for (const char* problem : {"Can't load texture", "invalid ref:", "model exists:", "Model "})
            EXPECT_FALSE(line.starts_with(problem)) << line;
    }
}
