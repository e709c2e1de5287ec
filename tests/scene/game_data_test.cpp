#include "SceneTest.h"

#include "scene/TextureCheck.h"

// The game's own documents, as far as the start reads them.
TEST_F(SceneTest, TheGamesModelsNameWhatIsThere)
{
    SetTextureCheck(true);
    StartGame();
    RunSeconds(5);
    for (const std::string& line : GetLog()) {
        for (const char* complaint : {"Can't load texture", "invalid ref:", "model exists:", "Model "})
            EXPECT_FALSE(line.starts_with(complaint)) << line;
    }
}
