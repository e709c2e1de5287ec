/*
 * Checks sprites whose picture is stretched over a grid of vertices, moved either by hand or by a
 * control such as cloth or a rope. The fixture installs a factory that turns the class in the
 * document into a control, and a pointer that reads two variables of this file. A test builds its
 * morph, sets those variables to pull, lets frames run and compares the vertices with a copy taken
 * at the start.
 */
#include "SceneTest.h"

#include "scene/sprites/ClothMC.h"
#include "scene/sprites/SpriteMorph.h"

namespace {
bool s_pulling = false;
math::vector2 s_pointer;

class MorphTest : public SceneTest
{
protected:
    void SetUp() override
    {
        Start();
        // The variable outlives a test, so a pull left on by one would otherwise disturb the next.
        s_pulling = false;
        MorphControl::SetFactory([](const char* name, const char*) -> std::unique_ptr<MorphControl> {
            if (std::string(name) == "cloth")
                return std::make_unique<ClothMC>();
            // An unknown class gives no control. The morph is still created and its vertices can
            // be set by hand.
            return std::string(name) == "tug" ? std::make_unique<TugMC>() : nullptr;
        });
        MorphControl::SetPointer([](math::vector2& position) {
            position = s_pointer;
            return s_pulling;
        });
    }
    // The picture covers 10 to 110 by 0 to 50. The cast throws if the sprite isn't a morph. The
    // result belongs to m_model.
    SpriteMorph& MakeMorph(const std::string& attributes)
    {
        LoadXml("<Models><Model id='m'><Morph " + attributes +
                "><Sprite texture='a' w='100' h='50' dx='10'/></Morph></Model></Models>");
        m_model = Show("m");
        return dynamic_cast<SpriteMorph&>(*m_model->GetSprite(0));
    }

    Model* m_model = nullptr;
};
} // namespace

TEST_F(MorphTest, ItsCornersLieOnAGridAndCanBeMoved)
{
    SpriteMorph& morph = MakeMorph("x='2' y='1' class='unknown'");
    // Two cells by one have 3 * 2 vertices, stored row by row from the top left.
    EXPECT_THAT(morph.GetVertices(),
                testing::ElementsAre(math::vector2(10, 0), math::vector2(60, 0), math::vector2(110, 0),
                                     math::vector2(10, 50), math::vector2(60, 50), math::vector2(110, 50)));
    m_model->FindMorphSprite();
    m_model->SetMorphVertex(4, {70, 40});
    // The six vertices have the indices 0 to 5, so 6 and -1 must be ignored.
    m_model->SetMorphVertex(6, {0, 0});
    m_model->SetMorphVertex(-1, {0, 0});
    EXPECT_EQ(morph.GetVertices()[4], math::vector2(70, 40));

    // Without a model, there is no grid. These calls must do nothing.
    m_model->SetModel(nullptr);
    m_model->SetMorphVertex(4, {1, 1});
    m_model->FindMorphSprite();
    m_model->SetMorphVertex(4, {1, 1});
}

TEST_F(MorphTest, ClothHangsFromItsTopEdge)
{
    SpriteMorph& morph = MakeMorph("x='8' y='8' class='cloth'");
    // A copy, because the vertices move while frames run.
    const std::vector<math::vector2> start = morph.GetVertices();
    RunFrames(1, 0.005f);
    EXPECT_EQ(morph.GetVertices(), start);

    RunSeconds(5);
    const std::vector<math::vector2>& hanging = morph.GetVertices();
    // Eight cells make nine vertices in a row, so 0 to 8 are the top edge. Vertex 76 = 8 * 9 + 4
    // is the middle of the bottom edge.
    for (std::size_t i = 0; i < 9; ++i)
        EXPECT_LT((hanging[i] - start[i]).Length(), 1e-3f);
    // The cloth stretches, but only a little.
    EXPECT_GT(hanging[76].y, start[76].y);
    EXPECT_LT(hanging[76].y, start[76].y + 10);

    s_pulling = true;
    s_pointer = {600, 25};
    RunSeconds(0.5f);
    EXPECT_GT(morph.GetVertices()[50].x, start[50].x + 5);
    s_pulling = false;
    RunSeconds(20);
    EXPECT_NEAR(morph.GetVertices()[50].x, start[50].x, 5);
}

TEST_F(MorphTest, ARopeKeepsItsWidthWhileItSwings)
{
    SpriteMorph& rope = MakeMorph("x='1' y='20' class='tug'");
    const std::vector<math::vector2> start = rope.GetVertices();
    s_pulling = true;
    s_pointer = {800, 100};
    for (int i = 0; i < 60; ++i) {
        RunFrames();
        const std::vector<math::vector2>& vertices = rope.GetVertices();
        EXPECT_EQ(vertices[0], start[0]);
        EXPECT_EQ(vertices[1], start[1]);
        // With one column, a row has its left vertex at 2 * row and its right one at 2 * row + 1.
        // Their distance must stay at the picture's width of 100.
        for (std::size_t row = 1; row <= 20; ++row)
            ASSERT_NEAR((vertices[2 * row + 1] - vertices[2 * row]).Length(), 100, 0.1f) << row;
    }
    EXPECT_GT(rope.GetVertices()[40].x, start[40].x + 5);
}

TEST_F(MorphTest, ARopeOfTwoColumnsHangsStill)
{
    // Two columns give three vertices in a row, which the rope refuses with a message, so nothing
    // moves.
    SpriteMorph& morph = MakeMorph("x='2' y='4' class='tug'");
    const std::vector<math::vector2> start = morph.GetVertices();
    RunSeconds(0.5f);
    EXPECT_EQ(morph.GetVertices(), start);
    EXPECT_TRUE(HasLogged("a rope needs a grid of one column"));
}
