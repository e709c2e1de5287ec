/*
 * Loads particle effects from small XML documents, lets a simulated clock run and compares the
 * particles with values that follow from the settings. LoadXml() fills the ParticleManager,
 * CreateEmitter() starts an effect by name, and the particles are then read from the system of the
 * emitter. RunSeconds() and RunFrames() move the time on, so nothing ages between two calls of
 * them. Further tests cover what happens when descriptions are replaced by a later document or a
 * data cache, and a few compare drawn pixels.
 */
#include "core/Signal.h"
#include "loading/cache/FileMapperLoad.h"
#include "loading/cache/FileMapperSaver.h"
#include "render/Gfx.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/particles/ParticleManager.h"
#include "scene/particles/ParticleSprite.h"
#include "support/Examples.h"
#include "support/GameTest.h"
#include "support/TestImages.h"

#include <algorithm>

// Collects the emitters that report their end. The slot is connected in the constructor, before a
// test creates its first emitter.
class ParticleTest : public GameTest
{
protected:
    ParticleTest() { m_finishedSlot.Connect(SIGNAL_EMITTER_FINISHED, this, &ParticleTest::OnFinished); }
    void OnFinished(SignalArgument emitter) { m_finished.push_back(emitter.As<ParticleEmitter>()); }

    // An emitter in this list may be destroyed already, so use the pointers just for comparing
    // addresses or counting.
    std::vector<ParticleEmitter*> m_finished;

private:
    SignalSlot m_finishedSlot;
};

TEST_F(ParticleTest, AnEmitterIsDestroyedAfterTheLastParticleOfABurst)
{
    Start();
    LoadXml(
        R"(<Particles><Particle name="burst" limit="20"><lifetime val="1" delta="0.5"/></Particle></Particles>)");
    const ref<ParticleEmitter> emitter = ParticleManager::Instance().CreateEmitter(nullptr, "burst", 5, 6);
    EXPECT_EQ(emitter->GetSystem()->GetCount(), 20);
    // Without an intensity all 20 particles are born at once. The emitter has nothing more to
    // create and counts as stopped, but it stays until they are gone.
    EXPECT_TRUE(emitter->IsStopped());
    RunSeconds(0.7f);
    EXPECT_EQ(emitter->GetSystem()->GetCount(), 20);
    RunSeconds(0.3f);
    EXPECT_LT(emitter->GetSystem()->GetCount(), 20);
    EXPECT_GT(emitter->GetSystem()->GetCount(), 0);
    // The address has to be taken while the emitter exists, because the watching reference is
    // empty afterwards.
    ParticleEmitter* address = emitter.Get();
    RunSeconds(0.3f);
    EXPECT_FALSE(emitter);
    EXPECT_THAT(m_finished, testing::ElementsAre(address));
}

TEST_F(ParticleTest, AKeptEffectCanBeRestartedUntilItsNodeIsDestroyed)
{
    Start();
    LoadXml(R"(<Particles><Particle name="burst" limit="20"><lifetime val="1"/></Particle></Particles>)");
    const ref<ParticleEmitter> emitter = ParticleManager::Instance().CreateEmitter(nullptr, "burst", 5, 6);
    // This removes the particles of the first burst and also keeps the emitter from being
    // destroyed when a later burst ends.
    emitter->ClearForRestart();
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(emitter->GetSystem()->GetCount(), 0);
        emitter->Restart();
        EXPECT_EQ(emitter->GetSystem()->GetCount(), 20);
        RunSeconds(2);
        // Each round lasts two seconds, twice the life of a particle. The next round uses the
        // emitter again, so the test must stop here if it is gone.
        ASSERT_TRUE(emitter);
    }
    // The system isn't expected to vanish within this call, so some frames run before the count is
    // checked.
    emitter->Release();
    RunFrames();
    EXPECT_EQ(ParticleManager::Instance().GetSystemCount(), 0u);
}

TEST_F(ParticleTest, TheParticlesOfAFrozenEmitterDisappearAfterItsEnd)
{
    Start();
    LoadXml(R"(<Particles><Particle name="burst" limit="20"><lifetime val="1"/></Particle></Particles>)");
    ParticleEmitter* emitter = ParticleManager::Instance().CreateEmitter(nullptr, "burst", 5, 6);
    // Particles that stay frozen would never reach the end of their life. After the release they
    // must age again, or their system would remain for good.
    emitter->SetFrozen(true);
    emitter->Release();
    RunSeconds(1.2f);
    EXPECT_EQ(ParticleManager::Instance().GetSystemCount(), 0u);
}

// Each round simulates two seconds, so an intensity of 30 gives 60 particles at any rate. At 240
// frames per second a frame is worth only 0.125 particles, so the fraction must be carried over to
// the next frame. Rounding it away each time would create none. No particle dies meanwhile, as
// each lives for 9 seconds.
TEST_F(ParticleTest, TheNumberOfNewParticlesDoesNotDependOnTheFrameRate)
{
    Start();
    LoadXml(
        R"(<Particles><Particle name="rain" limit="1000" intensity="30"><lifetime val="9"/></Particle></Particles>)");
    for (const int rate : {20, 60, 240}) {
        ParticleEmitter* emitter = ParticleManager::Instance().CreateEmitter(nullptr, "rain", 0, 0);
        RunFrames(rate * 2, 1.0f / static_cast<float>(rate));
        EXPECT_NEAR(emitter->GetSystem()->GetCount(), 60, 1) << rate;
        emitter->Release();
    }
}

TEST_F(ParticleTest, ASystemThatOutlivesItsEmitterDoesNotReportItsEnd)
{
    Start();
    LoadXml(
        R"(<Particles><Particle name="rain" limit="100" intensity="100"><lifetime val="0.2"/></Particle></Particles>)");
    ParticleEmitter* emitter = ParticleManager::Instance().CreateEmitter(nullptr, "rain", 0, 0);
    // The emitter is its own motion node, so the system has to manage without that node as well
    // once the emitter is released.
    emitter->SetMotionNode(emitter);
    RunSeconds(0.5f);
    emitter->Release();
    // The remaining particles live for 0.2 seconds at most, so the system ends within this time.
    RunSeconds(0.5f);
    EXPECT_TRUE(m_finished.empty());
}

TEST_F(ParticleTest, NewSettingsApplyToRunningSystemsExceptForTheLimit)
{
    Start();
    LoadXml(
        R"(<Particles><Particle name="rain" limit="10" intensity="1000"><lifetime val="9"/></Particle></Particles>)");
    ParticleEmitter* emitter = ParticleManager::Instance().CreateEmitter(nullptr, "rain", 0, 0);
    // No time has passed since the emitter was created, so all of the movement below comes from
    // these new settings.
    LoadXml(R"(<Particles><Particle name="rain" limit="100000" intensity="1000"><lifetime val="9"/>
        <velocity x="0" y="0"/><gravity x="100" y="0"/><zone sizex="0.001" sizey="0.001"/></Particle></Particles>)");
    RunSeconds(1);
    // The running system keeps the limit of 10 that it was created with. An intensity of 1000
    // reaches it within a hundredth of a second.
    EXPECT_EQ(emitter->GetSystem()->GetCount(), 10);
    // From rest, a gravity of 100 moves a particle by 100 * 1 * 1 / 2 = 50 in one second. The
    // tolerance covers the moment of birth and the steps of the frames.
    EXPECT_NEAR(emitter->GetSystem()->GetParticlePosition(0).x, 50, 3);
}

TEST_F(ParticleTest, AnIncludedDocumentGetsTheNameOfTheElementThatIncludesIt)
{
    Start();
    const std::string path = TempPath("sparks.xml");
    // The inner element has no name, so "sparks" can only come from the element that includes this
    // document.
    WriteFile(path, R"(<Particles><Particle limit="7"/></Particles>)");
    LoadXml(R"(<Particles><Particle name="sparks" filename=")" + path + R"("/></Particles>)");
    const PARTICLE_DESCRIPTOR* sparks = ParticleManager::Instance().GetDescription("sparks");
    ASSERT_TRUE(sparks);
    EXPECT_EQ(sparks->limit, 7u);
    ParticleManager::Instance().CreateEmitter(nullptr, "sparks", 0, 0);
    EXPECT_EQ(ParticleManager::Instance().GetUseCount("sparks"), 2);
    // An unknown name gives null and not an empty emitter, so callers must check the result.
    EXPECT_EQ(ParticleManager::Instance().CreateEmitter(nullptr, "unknown", 0, 0), nullptr);
}

TEST_F(ParticleTest, ADocumentThatIncludesItselfIsReadOnce)
{
    Start();
    const std::string path = TempPath("self.xml");
    WriteFile(path,
              "<Particles><Particle name='a' limit='2'/><Particle filename='" + path + "'/></Particles>");
    // The document has to be loaded from the path that it names itself. Otherwise the second
    // reading would not be recognised as a repetition.
    Application::Current()->LoadData(path);
    EXPECT_TRUE(HasLogged("refers to " + path + ", which is still being read"));
    // Stopping the repetition must not discard the effects that were read before it.
    EXPECT_TRUE(ParticleManager::Instance().GetDescription("a"));
}

// The cache stores both limits as 1. Opening it replaces the newer 2 of "snow", and the last
// document then replaces the 1 of "rain" with 3.
TEST_F(ParticleTest, OfADocumentAndTheDataCacheTheLaterOneCounts)
{
    Start();
    ParticleManager& manager = ParticleManager::Instance();
    LoadXml("<Particles><Particle name='snow' limit='1'/><Particle name='rain' limit='1'/></Particles>");
    const std::string path = TempPath("cache");
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, manager));
    LoadXml("<Particles><Particle name='snow' limit='2'/></Particles>");
    // This effect starts before the cache is opened, so its description is exchanged while it is
    // in use.
    ASSERT_TRUE(manager.CreateEmitter(nullptr, "snow", 0, 0));
    ASSERT_TRUE(FileMapperLoad::Instance().Open(path, true));
    LoadXml("<Particles><Particle name='rain' limit='3'/></Particles>");
    EXPECT_EQ(manager.GetDescription("snow")->limit, 1u);
    EXPECT_EQ(manager.GetDescription("rain")->limit, 3u);
    // The effect that is already running must continue.
    RunFrames();
}

TEST_F(ParticleTest, ADamagedEffectInTheDataCacheIsReportedOnce)
{
    Start();
    ParticleManager& manager = ParticleManager::Instance();
    manager.AddObject(0, "damaged", 1 << 30, nullptr);
    EXPECT_EQ(manager.GetDescription("damaged"), nullptr);
    // The second lookup must fail like the first, but without adding another line to the log.
    EXPECT_EQ(manager.GetDescription("damaged"), nullptr);
    EXPECT_EQ(std::ranges::count_if(
                  GetLog(), [](const std::string& line) { return line.find("no effect at") != line.npos; }),
              1);
}

// The speed is the length of (30, 40), which is 50. A negative x turns the direction of CENTER
// inwards. Without a velocity_type, these two values alone are expected to cause no movement.
TEST_F(ParticleTest, VelocityTypeSetsTheDirection)
{
    Start();
    const struct {
        const char* velocity;
        // The speed away from the emitter, and the speed at right angles to that. All particles start close
        // to the emitter.
        float outwards, sideways;
    } cases[] = {{R"(x="30" y="40" velocity_type="CENTER")", 50, 0},
                 {R"(x="-30" y="40" velocity_type="CENTER")", -50, 0},
                 {R"(x="30" y="40" velocity_type="TANGENT")", 0, 50},
                 {R"(x="30" y="40")", 0, 0}};
    for (const auto& c : cases) {
        LoadXml(std::string(R"(<Particle name="fly" limit="50"><lifetime val="9"/><gravity/>
            <zone sizex="1" sizey="1"/><velocity )") +
                c.velocity + "/></Particle>");
        ParticleEmitter* emitter = ParticleManager::Instance().CreateEmitter(nullptr, "fly", 0, 0);
        const ParticleSprite& system = *emitter->GetSystem();
        // The places of birth are kept because each particle has its own outward direction, which
        // depends on where it started.
        std::vector<math::vector2> born;
        for (int i = 0; i < 50; ++i)
            born.push_back(system.GetParticlePosition(i));
        RunFrames(1, 0.1f);
        for (size_t i = 0; i < born.size(); ++i) {
            math::vector2 outwards = born[i];
            outwards.Normalize();
            // One frame of 0.1 seconds covers a tenth of the speed, hence the division by 10 in
            // both checks.
            const math::vector2 way = system.GetParticlePosition(static_cast<int>(i)) - born[i];
            EXPECT_NEAR(way.Dot(outwards), c.outwards / 10, 0.01f) << c.velocity;
            // Swapping the coordinates and negating one turns the outward direction by 90 degrees.
            EXPECT_NEAR(way.Dot({-outwards.y, outwards.x}), c.sideways / 10, 0.01f) << c.velocity;
        }
        emitter->Release();
    }
}

TEST_F(ParticleTest, ParticlesHaveTheColourOfTheirAgeAndFadeWithTheirPanel)
{
    StartWithPictures(64, 64);
    for (const char* blend : {"NORMAL", "ADDITIVE"}) {
        LoadXml(std::string(R"(<Particle name="dot" blend=")") + blend +
                R"(" limit="1"><lifetime val="1"/><gravity/><velocity/>
            <zone sizex="0.01" sizey="0.01"/><last color="00000000"/>
            <begin time="0.2" size="20" color="FFFF0000"/><middle time="0.6" size="20" color="FF00FF00"/>
            <end time="0.9" size="20" color="FF00FF00"/></Particle>)");
        const ref<ParticleEmitter> emitter =
            ParticleManager::Instance().CreateEmitter(nullptr, "dot", 32, 32);
        RunFrames(1, 0.01f);
        EXPECT_EQ(GetPixel(32, 32), 0xFFFF0000u) << blend;
        // The dot is 20 wide around x = 32 and ends at 42, so 50 must still show the black
        // background.
        EXPECT_EQ(GetPixel(50, 32) & 0xFFFFFF, 0u) << blend;
        // The age is now 0.71 seconds. That lies between the middle at 0.6 and the end at 0.9,
        // which are both green, so no mixed colour is expected.
        RunFrames(7, 0.1f);
        EXPECT_EQ(GetPixel(32, 32), 0xFF00FF00u) << blend;
        emitter->SetColor(0x80FFFFFF, TransformNode::OnlyAlpha);
        RunFrames(1, 0.01f);
        // The shift picks the green channel. Half opaque green over black gives about 0x80 with
        // either way of blending.
        EXPECT_NEAR(GetPixel(32, 32) >> 8 & 0xFF, 0x80, 2) << blend;
        // OnlyColor must not change the alpha.
        emitter->SetColor(0x00FFFFFF, TransformNode::OnlyColor);
        RunFrames(1, 0.01f);
        EXPECT_NEAR(GetPixel(32, 32) >> 8 & 0xFF, 0x80, 2) << blend;
        RunSeconds(1);
        EXPECT_FALSE(emitter);
    }
}

// Each case is a picture of two pixels in one row. A pixel that isn't black adds a point on its
// side of the centre, and a single row leaves y at 0. A picture without such a pixel gives one
// point in the centre, so the list is never empty here.
TEST_F(ParticleTest, ParticlesStartWhereTheZonesPictureIsNotBlack)
{
    StartWithPictures(64, 64);
    const Bytes black = {0, 0, 0};
    // A single channel with a value as low as 9 is already enough to count as not black.
    const Bytes blue = {0, 0, 9};
    const struct {
        Bytes left, right;
        std::vector<int> points;
    } cases[] = {
        {blue, black, {-4096}}, {black, blue, {4096}}, {blue, blue, {-4096, 4096}}, {black, black, {0}}};
    for (const auto& c : cases) {
        // The difference of the pointers is the index of the case, which gives each picture its
        // own file name.
        const std::string path = TempPath("zone" + std::to_string(&c - cases) + ".png");
        Bytes row = c.left;
        Append(row, c.right);
        const Bytes file = MakePng({2, 8, row});
        WriteFile(path, {file.begin(), file.end()});
        LoadXml(R"(<Particle name="zone"><zone texture=")" + path + R"(" sizex="5"/></Particle>)");
        const PARTICLE_DESCRIPTOR* zone = ParticleManager::Instance().GetDescription("zone");
        std::vector<int> points;
        for (const auto point : zone->zonePoints) {
            points.push_back(point.x);
            EXPECT_EQ(point.y, 0);
        }
        EXPECT_EQ(points, c.points);
        // The document sets only sizex, so the height of 10 is the default.
        EXPECT_EQ(zone->zoneSize, math::vector2(5, 10));
    }
}

TEST_F(ParticleTest, TheExampleDoesWhatThePageSays)
{
    Start();
    for (const std::string& example : GetExamples("Particles"))
        ASSERT_TRUE(LoadXml(example));
    const ref<ParticleEmitter> sparks = ParticleManager::Instance().CreateEmitter(nullptr, "ex_sparks", 0, 0);
    ASSERT_TRUE(sparks);
    EXPECT_EQ(sparks->GetSystem()->GetCount(), 40);
    RunFrames(1, 0.1f);
    for (int i = 0; i < 40; ++i) {
        // After 0.1 seconds, distances from 4 to 16 mean speeds of about 40 to 160 per second.
        const float way = sparks->GetSystem()->GetParticlePosition(i).Length();
        EXPECT_GE(way, 4.0f);
        EXPECT_LE(way, 16.0f);
    }
    // Together with the frame above, 1.25 seconds have passed, and by then the whole effect must
    // be over.
    RunSeconds(1.15f);
    EXPECT_FALSE(sparks);
}
