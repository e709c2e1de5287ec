/*
 * Checks that animations survive the way through a cache file. One document with many kinds of
 * splines is saved, the manager is destroyed, and a new one is filled from the file. Comparing the
 * bytes of each later save with the first shows that neither loading nor playing changes what is
 * stored.
 */
#include "anim/AnimationTest.h"
#include "loading/cache/FileMapperLoad.h"
#include "loading/cache/FileMapperLoader.h"
#include "loading/cache/FileMapperSaver.h"
#include "support/TempFolder.h"

TEST_F(AnimationTest, PlaysFromTheDataCacheAsFromItsDocument)
{
    Load(R"(<Splines aniname="go" loop="true">
        <Spline type="position" time="2"><Point f="0" x="0" y="0"/><Point f="10" x="100" y="0"/><Point f="40" x="100" y="50"/></Spline>
        <Spline type="scale" name="wheel" ipol="step"><Point t="0" x="1"/><Point t="0.5" x="3"/></Spline>
        <Spline type="event"><Point t="0.25" x="event2"/></Spline>
        <Spline type="sort" name="wheel"><Point t="0" x="-3"/></Spline>
        <Spline type="color" name="wheel" clrtype="alpha"><Point t="0" x="80FFFFFF"/></Spline>
        <Spline type="sound"><Point t="0.5" x="ball_hit" val="-500"/></Spline>
        <Spline type="morph" num="2"><Vertex2 id="1"><Point t="0" x="5" y="6"/></Vertex2></Spline>
        </Splines>)");
    const TempFolder folder;
    const std::string path = folder.Path("animations.data");
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, AnimationManager::Instance()));
    const std::string written = folder.Read("animations.data");

    // The next call of Instance starts with an empty manager, so whatever plays below can only
    // come from the file.
    AnimationManager::Destroy();
    FileMapperLoadAdd reader;
    reader.SetMapper(FourCC("ANMS"), &AnimationManager::Instance());
    ASSERT_TRUE(reader.Open(path, true));
    // Save the cache again before any of its animations has been used.
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, AnimationManager::Instance()));
    EXPECT_EQ(folder.Read("animations.data"), written);

    TransformNode* wheel = AddChild("wheel");
    m_node->PlayAnimation("go");
    Run(1.25f, 60);
    EXPECT_THAT(m_node->GetPosition(), IsAt(100, 25));
    EXPECT_THAT(wheel->GetScale(), IsAt(3, 3));
    // The key at t 0.25 of 2 seconds is due at 0.5. It still arrives as 2, though this manager was
    // given no event table.
    EXPECT_THAT(m_events, testing::ElementsAre(2));
    EXPECT_TRUE(AnimationManager::Instance().GetAnimationByName("go")->IsLoop());

    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, AnimationManager::Instance()));
    EXPECT_EQ(folder.Read("animations.data"), written);
}

TEST_F(AnimationTest, AnAnimationMissingFromItsCacheStillEnds)
{
    // Registers a name whose data file the test never creates. The length passed to
    // PlayAnimationThen still ends it.
    AnimationManager::Instance().AddObject(0, "lost", 1234, "nowhere.data");
    int ended = 0;
    m_node->PlayAnimationThen("lost", 0.5f, [&](TransformNode*) { ++ended; });
    Run(0.6f, 60);
    EXPECT_EQ(ended, 1);
}
