#include "SceneTest.h"

#include "core/Timer.h"
#include "game/level/ScenePause.h"
#include "platform/System.h"
#include "scene/sprites/SpriteVideo.h"
#include "support/NoThreads.h"

// The film "steps" has 20 frames of 1/25 s. Each frame is brighter than the one before.
class FilmTest : public SceneTest
{
protected:
    void SetUp() override { StartWithPictures(256, 128); }
};

TEST_F(FilmTest, PlaysToItsLastFrameAndFadesWithItsModel)
{
    LoadXml(
        R"(<Models><Model id="film"><Sprite texture="video/steps.ogv" w="128" h="1000"/></Model></Models>)");
    Model* film = Show("film");
    const math::rect& box = film->GetLocalRect();
    EXPECT_EQ(box.GetWidth(), 128);

    const auto getLight = [] { return static_cast<int>(GetPixel(20, 10) & 0xFF); };
    int lastLight = 0;
    int steps = 0;
    for (int i = 0; i < 60; ++i) {
        RunFrames(1, 0.02f);
        // Another thread decodes the film in real time, so give that thread some time to work.
        System::Sleep(10);
        const int light = getLight();
        EXPECT_GE(light, lastLight - 1) << i;
        steps += light > lastLight;
        lastLight = light;
    }
    EXPECT_GT(steps, 10);
    EXPECT_GT(lastLight, 200);

    film->SetColor(0x00FFFFFF, TransformNode::OnlyAlpha);
    RunFrames(2);
    EXPECT_EQ(getLight(), 0);
}

TEST_F(FilmTest, KeepsUpWithSlowFramesToItsLastPicture)
{
    LoadXml(
        R"(<Models><Model id="film"><Sprite texture="video/steps.ogv" w="128" h="1000"/></Model></Models>)");
    Show("film");
    // The film lasts 0.8 seconds. It advances after each frame of the game is drawn, so its last picture
    // appears one frame later.
    for (int i = 0; i < 6; ++i) {
        RunFrames(1, 0.2f);
        System::Sleep(50);
    }
    EXPECT_GT(GetPixel(20, 10) & 0xFF, 200u);
}

TEST_F(FilmTest, StopsWhileItsSceneIsPaused)
{
    LoadXml(
        R"(<Models><Model id="film"><Sprite texture="video/steps.ogv" w="128" h="1000"/></Model></Models>)");
    Model* film = Show("film");
    const auto watch = [this](int frames) {
        for (int i = 0; i < frames; ++i) {
            RunFrames(1, 0.02f);
            System::Sleep(10);
        }
        return GetPixel(20, 10) & 0xFF;
    };
    watch(10);
    ScenePause pause;
    pause.Apply(film, true);
    // Draw one more frame before comparing: the film advances after each frame of the game is drawn, so its
    // last step before the pause isn't visible yet.
    const std::uint32_t light = watch(1);
    EXPECT_EQ(watch(50), light);
    pause.Apply(film, false);
    EXPECT_THAT(watch(10), testing::AllOf(testing::Gt(light), testing::Lt(200u)));
}

TEST_F(FilmTest, AFilmThatCannotBePlayedEndsAtOnce)
{
    LoadXml(
        R"(<Models><Model id="film"><Sprite texture="video/missing.ogv" w="100" h="50"/></Model></Models>)");
    Model* film = Show("film");
    EXPECT_EQ(film->GetLocalRect().GetMax(), math::vector2(100, 50));
    const ref<Model> life(film);
    film->AddEndCallback([](TransformNode* node) { node->Release(); });
    RunFrames(3);
    EXPECT_FALSE(life);
}

TEST_F(FilmTest, EndsAtOnceIfItCannotBeDecoded)
{
    LoadXml(
        R"(<Models><Model id="film"><Sprite texture="video/steps.ogv" w="128" h="1000"/></Model></Models>)");
    const NoThreads none;
    Model* film = Show("film");
    const ref<Model> life(film);
    film->AddEndCallback([](TransformNode* node) { node->Release(); });
    RunFrames(3);
    EXPECT_FALSE(life);
}
