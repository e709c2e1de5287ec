#include "SceneTest.h"

#include "scene/TextureCheck.h"

TEST_F(SceneTest, TheGamesModelsReferOnlyToExistingFiles)
{
    SetTextureCheck(true);
    StartGame();
    // When the menu opens, all documents of the start have been read.
    ASSERT_TRUE(RunUntil([] { return Find("MainMenu") != nullptr; }, 60));
    for (const std::string& line : GetLog()) {
        for (const char* problem : {"Can't load texture", "invalid ref:", "model exists:", "Model "})
            EXPECT_FALSE(line.starts_with(problem)) << line;
    }
}
