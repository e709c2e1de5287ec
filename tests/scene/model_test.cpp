/*
 * Creates models from small documents and checks how they behave in the tree: where they are hit,
 * in which order they are drawn, how colours pass to children, what text they show and how their
 * frame animations run. The tests call the models directly and read the results back, so they
 * don't compare pixels. Time doesn't pass by itself for the animations: the tests set the timer
 * and update the sprite by hand, which makes each step exact.
 */
#include "SceneTest.h"

#include "core/Timer.h"
#include "scene/sprites/Sprite.h"
#include "scene/sprites/SpriteAnim.h"
#include "scene/sprites/SpriteText.h"
#include "text/LocalizedText.h"

#include <limits>

using testing::ElementsAre;

namespace {
class ModelTest : public SceneTest
{
protected:
    void SetUp() override { Start(); }

    // Returns the sorts by sprite index, so a test sees how the values moved and not the order of
    // drawing.
    static std::vector<int> GetSorts(const Model& model)
    {
        std::vector<int> sorts;
        for (int i = 0; i < model.GetSpriteCount(); ++i)
            sorts.push_back(model.GetSprite(i)->GetSort());
        return sorts;
    }
};
} // namespace

TEST_F(ModelTest, HasTheNamedPointsOfItsDocument)
{
    LoadXml(
        R"(<Models><Model id="key"><Positions><Vector id="Cursor" x="3" y="4"/></Positions></Model></Models>)");
    Model* model = Show("key");
    EXPECT_EQ(model->GetPositions().Get("Cursor"), math::vector2(3, 4));
}

// --- Where a model is hit ---

TEST_F(ModelTest, IsHitWhereItsBoxOrItsZonesAre)
{
    LoadXml(R"(<Models>
        <Model id="box"><Sprite texture="a" w="20" h="10" dx="5"/></Model>
        <Model id="empty"/>
        <Model id="foreign"><Sprite texture="a" w="20" h="10" locale="de"/><Animation locale="en"/></Model>
        <Model id="zone"><Sprite texture="a" w="100" h="100"/>
            <Senszone><Vector x="0" y="0"/><Vector x="10" y="0"/><Vector x="0" y="10"/></Senszone></Model>
        <Model id="circle"><Senszone><Vector x="50" y="0"/><Vector x="3" y="4"/></Senszone></Model></Models>)");
    // The models stand at (100,100). "box" therefore covers 105 to 125 by 100 to 110, edges
    // included, and (100,100) is 5 away from it: a radius of 4 misses and 6 hits. The triangle of
    // "zone" replaces the box of its sprite: (108,108) lies on the sprite but about 4.2 outside
    // the triangle, so it needs the radius of 5.
    for (const HitCase& c : {
             HitCase{"box", {105, 100}, 0, true},
             {"box", {125, 110}, 0, true},
             {"box", {104, 100}, 0, false},
             {"box", {100, 100}, 4, false},
             {"box", {100, 100}, 6, true},
             {"empty", {500, 300}, 0, false},
             {"foreign", {500, 300}, 0, false},
             {"zone", {102, 102}, 0, true},
             {"zone", {108, 108}, 0, false},
             {"zone", {108, 108}, 5, true},
             {"circle", {153, 103}, 0, true},
             {"circle", {156, 100}, 0, false},
             {"circle", {158, 100}, 4, true},
         }) {
        Model* model = Show(c.model);
        model->SetPosition({100, 100});
        ExpectHit(*model, c);
        model->Release();
    }
    // A zone of two points is a circle. The first point is its centre (50,0), and the length of
    // the second, (3,4), is its radius 5, which gives 45 to 55 and -5 to 5. In the table above,
    // (158,100) is 8 from the centre and is hit because 5 + 4 is more than 8.
    const math::rect& circle = Show("circle")->GetLocalRect();
    EXPECT_EQ(circle.GetMin(), math::vector2(45, -5));
    EXPECT_EQ(circle.GetMax(), math::vector2(55, 5));
}

TEST_F(ModelTest, ItsBoxFollowsAllThatMovesIt)
{
    LoadXml(R"(<Models><Model id="box"><Sprite texture="a" w="20" h="10"/></Model></Models>)");
    TransformNode* parent = Model::Create(nullptr);
    Model* box = Show("box", parent);
    // Reading the box before the parent moves matters: the later checks then show that a result
    // that was already calculated follows the parent.
    EXPECT_EQ(box->GetWorldRect().right, 20);
    parent->SetScale({2, 2});
    parent->SetPosition({100, 0});
    // The parent doubles the size and moves it by 100, so the box covers 100 to 140 by 0 to 20.
    // The point (150,24) is thus 10 to the right of it and 4 below it.
    EXPECT_EQ(box->GetWorldRect().right, 140);
    EXPECT_EQ(box->DistanceTo({150, 24}), math::vector2(10, 4).Length());
    EXPECT_EQ(box->DistanceTo({120, 24}), 4);
    EXPECT_EQ(box->DistanceTo({120, 10}), 0);

    Model* other = Show("box");
    EXPECT_FALSE(box->Intersects(*other));
    // The other box now covers 80 to 100 and shares just the edge at x = 100. Touching counts as
    // intersecting.
    other->SetPosition({80, 0});
    EXPECT_TRUE(box->Intersects(*other));
}

// --- Order ---

TEST_F(ModelTest, SpritesAreOrderedByLayerThenSort)
{
    LoadXml(R"(<Models><Model id="m"><Sprite texture="a" w="1" h="1" sort="3"/>
        <Sprite texture="a" w="1" h="1" sort="7"/></Model>
        <Model id="text"><Rect xmax="9" ymax="9" sort="40"/></Model></Models>)");
    Model* model = Show("m");
    Model* child = Show("m", model);
    // The child's sprites go from 3 and 7 to 8 and 12. The highest sort is therefore 12 with
    // children and 7 without them.
    child->AddSort(5, false);
    EXPECT_EQ(model->GetSort(false, true), 12);
    EXPECT_EQ(model->GetSort(false, false), 7);
    EXPECT_EQ(Model::Create(nullptr)->GetSort(false, true), 0);
    // The text is sorted 2 above the sort of its Rect: 40 + 2.
    EXPECT_EQ(Show("text")->GetTextSprite()->GetSort(), 42);

    // The lowest sprite goes from 3 to 100 and the others move by the same 97: 7 to 104, 8 to 105
    // and 12 to 109. The order and the gaps within the tree are kept.
    model->SetSort(100, true, true);
    EXPECT_THAT(GetSorts(*model), ElementsAre(100, 104));
    EXPECT_THAT(GetSorts(*child), ElementsAre(105, 109));
    model->SetLayer(3, true);
    // Layer 3 contributes 6000 and the sort 105, so a layer outweighs such sorts.
    EXPECT_EQ(child->GetSprite(0)->GetSortKey(), 6105);

    // Documents can contain any number, so the calculation of the sprites' order must not overflow.
    model->SetLayer(std::numeric_limits<int>::max(), true);
    // Going from the lowest int to the highest is a shift of 4294967295, which doesn't fit in an
    // int. The calls have no expected result; they must just get through.
    model->SetSort(std::numeric_limits<int>::min(), true, true);
    model->SetSort(std::numeric_limits<int>::max(), true, true);
}

TEST_F(ModelTest, DynamicModelsAreOrderedByTheirHeight)
{
    LoadXml(R"(<Models><Model id="m"><Sprite texture="a" w="1" h="1" sort="3"/>
        <Sprite texture="a" w="1" h="1" flag="DYNAMIC"/></Model></Models>)");
    Model* model = Show("m");
    model->SetPosition({0.0f, 250.7f});
    // The result isn't used. The call lets the model work its new position into the sort keys,
    // which are read after it.
    model->GetMatrix();
    EXPECT_EQ(model->GetSprite(0)->GetSortKey(), 3);
    // The dynamic sprite has the sort 0, so its key is its height 250.7 cut to 250. Once the whole
    // model is dynamic, the first sprite gets 250 + 3.
    EXPECT_EQ(model->GetSprite(1)->GetSortKey(), 250);
    model->SetDynamic(true, true);
    model->GetMatrix();
    EXPECT_EQ(model->GetSprite(0)->GetSortKey(), 253);
}

// --- Colour ---

TEST_F(ModelTest, ChildrenInheritColoursUnlessTheyOptOut)
{
    Model* parent = Model::Create(nullptr);
    Model* child = Model::Create(parent);
    Model* free = Model::Create(parent);
    free->SetInheritColor(false, false);
    parent->SetColor(0x80112233, TransformNode::ColorAndAlpha);
    EXPECT_EQ(child->GetColor(), 0x80112233);
    EXPECT_EQ(free->GetColor(), 0xFFFFFFFF);
    parent->SetColor(0xFF445566, TransformNode::OnlyColor);
    // The alpha of the argument is ignored: 80 stays and FF is dropped. With OnlyAlpha it is the
    // other way round, and 445566 stays.
    EXPECT_EQ(parent->GetColor(), 0x80445566);
    parent->SetColor(0x40000000, TransformNode::OnlyAlpha);
    EXPECT_EQ(parent->GetColor(), 0x40445566);

    // White multiplied by white is slightly darker than white.
    EXPECT_EQ(free->ModulateColor(0xFFFFFFFF, false), 0xFFFEFEFE);
    EXPECT_EQ(free->ModulateColor(0x80FFFFFF, true), 0x80808080);
    // The parent's alpha 40 scales the four channels, and its colour plays no part: FF becomes 255
    // * 64 / 256 = 63, or 3F, and 80 becomes 32, or 20.
    EXPECT_EQ(parent->ModulateByAlpha(0xFF80FFFF), 0x3F203F3F);
}

TEST_F(ModelTest, AnAlphaThresholdOnlyAffectsSpritesWithThatBlendType)
{
    LoadXml(R"(<Models><Model id="m"><Sprite texture="a" w="1" h="1" blend="ALPHAREF"/>
        <Sprite texture="a" w="1" h="1"/></Model></Models>)");
    Model* model = Show("m");
    model->SetBlend(0x80000005);
    EXPECT_EQ(model->GetSprite(0)->GetBlend(), 0x80000005);
    // This sprite has no ALPHAREF in the document, so the threshold passes it by and it keeps its
    // blend type 0.
    EXPECT_EQ(model->GetSprite(1)->GetBlend(), 0u);
    model->SetBlend(1);
    EXPECT_EQ(model->GetSprite(0)->GetBlend(), 1u);
}

// --- Text ---

TEST_F(ModelTest, ItsTextMayContainOtherTexts)
{
    SetLocalizedTexts([](const std::string& key) -> const std::u16string* {
        // The map is static because the function returns pointers into it, which must stay valid
        // after it returns.
        static const std::map<std::string, std::u16string> texts = {
            {"ID_PLAIN", u"caf\u00e9"},
            {"ID_PRICE", u"$ID_PLAIN$: 5 $$, $NONE$"},
            {"ID_OPEN", u"5 $ and more"},
        };
        const auto found = texts.find(key);
        return found == texts.end() ? nullptr : &found->second;
    });
    // Records the text that is laid out.
    class Spy : public Model
    {
    public:
        std::u16string text;
        // Passes the text on after recording it, so the model still does its usual work.
        SpriteText* SetTextW(const std::u16string& shown) override
        {
            text = shown;
            return Model::SetTextW(shown);
        }
    };
    // The subclass has to be made with new, so it must also join the tree by hand.
    Spy* spy = new Spy;
    spy->JoinTree(nullptr);
    struct Case {
        const char* text;
        const char16_t* shown;
    };
    // A name between two $ is replaced by its text, or by the bare name if there is no such text;
    // $$ gives one $, and a $ without a partner stays as it is.
    for (const Case& c : {Case{"$ID_PLAIN", u"caf\u00e9"},
                          {"$ID_PRICE", u"caf\u00e9: 5 $, NONE"},
                          {"$ID_OPEN", u"5 $ and more"},
                          {"$ID_MISSING", u"ID_MISSING"},
                          {"ID_PLAIN", u""}}) {
        // Without this, the last case would still see the text of the case before it. It has no
        // leading $ and must leave the record empty.
        spy->text.clear();
        spy->SetText(c.text);
        EXPECT_EQ(spy->text, c.shown) << c.text;
    }
}

TEST_F(ModelTest, ItKeepsItsTextWhenItsPicturesAreReplaced)
{
    LoadXml(
        R"(<Models><Model id="a"><Sprite texture="a" w="1" h="1"/><Rect xmax="5" ymax="5" sort="9"/></Model>
        <Model id="b"><Sprite texture="b" w="2" h="2"/><Sprite texture="b" w="2" h="2"/></Model></Models>)");
    Model* model = Show("a");
    const SpriteText* text = model->SetText("text");
    EXPECT_TRUE(model->SetModelByName("b"));
    // Two sprites of "b" and the text sprite, which is the same object as before.
    EXPECT_EQ(model->GetSpriteCount(), 3);
    EXPECT_EQ(model->GetTextSprite(), text);
    EXPECT_EQ(model->GetLocalRect().GetMax(), math::vector2(2, 2));
    EXPECT_FALSE(model->SetModelByName("unknown"));
    // A failed change isn't without effect: the pictures of "b" are gone and just the text sprite
    // is left, so there is nothing to hit.
    EXPECT_EQ(model->GetSpriteCount(), 1);
    EXPECT_FALSE(model->HitTest({0.5f, 0.5f}));
}

// --- Frame animations ---

class FlipBookTest : public ModelTest
{
protected:
    // Replaces the SetUp of ModelTest and so has to call Start itself. At 25 pictures per second,
    // one lasts 0.04 s, and the models with four pictures run for 0.16 s. "still" has no fps and
    // "nothing" has no pictures.
    void SetUp() override
    {
        Start();
        LoadXml(R"(<Models>
            <Model id="loop"><Animation fps="25"><Sprite texture="a" w="1" h="1" num="3"/>
                <Sprite texture="b" w="1" h="1"/></Animation></Model>
            <Model id="once"><Animation fps="25" flag="A_ONCE"><Sprite texture="a" w="1" h="1" num="4"/>
                </Animation></Model>
            <Model id="reset"><Animation fps="25" flag="A_ONCE|A_RESET"><Sprite texture="a" w="1" h="1" num="4"/>
                </Animation></Model>
            <Model id="still"><Animation flag="A_ONCE"><Sprite texture="a" w="1" h="1" num="4"/></Animation></Model>
            <Model id="nothing"><Animation fps="25" flag="A_ONCE"/></Model></Models>)");
    }
    // The sprite belongs to the model, so the reference is valid only while the model lives.
    static SpriteAnim& GetAnimation(Model* model) { return *model->CollectSpriteAnims().at(0); }
    // Does what the renderer does after a frame in which the sprite was drawn.
    static void Step(SpriteAnim& animation, float seconds)
    {
        // Update takes its time from the timer, so the timer must be set first.
        Timer::Instance().SetDeltaTime(seconds);
        animation.Update();
    }
};

TEST_F(FlipBookTest, ShowsTheFrameOfItsTime)
{
    SpriteAnim& animation = GetAnimation(Show("loop"));
    EXPECT_EQ(animation.GetFrameCount(), 4);
    EXPECT_EQ(animation.GetFrame(), 0);
    animation.SetTime(0.13f);
    // 0.13 / 0.04 is 3.25, which is picture 3. Below, 0.17 is past the end at 0.16 and wraps
    // around to 0.01, which is picture 0, or picture 3 in reverse.
    EXPECT_EQ(animation.GetFrame(), 3);
    animation.SetTime(0.17f);
    EXPECT_EQ(animation.GetFrame(), 0);
    animation.SetReverse(true);
    animation.SetTime(0.17f);
    EXPECT_EQ(animation.GetFrame(), 3);
    animation.SetTime(-1);
    EXPECT_EQ(animation.GetFrame(), 0);

    animation.SetReverse(false);
    animation.SetTime(0);
    Step(animation, 0.05f);
    EXPECT_EQ(animation.GetFrame(), 1);
    animation.SetHeld(true);
    Step(animation, 0.05f);
    // Without the hold, the time would be 0.10 and the picture 2.
    EXPECT_EQ(animation.GetFrame(), 1);
}

TEST_F(FlipBookTest, ItsProgressGoesFromTheFirstPictureToTheLast)
{
    for (const char* name : {"loop", "once"}) {
        for (const bool reverse : {false, true}) {
            Model* model = Show(name);
            SpriteAnim& animation = GetAnimation(model);
            animation.SetReverse(reverse);
            // Progress outside 0 to 1 is clamped. At 1 even the looping animation stays on its
            // last picture instead of wrapping to the first.
            for (const auto& [progress, frame] :
                 {std::pair(-1.0f, 0), {0.0f, 0}, {0.6f, 2}, {1.0f, 3}, {2.0f, 3}}) {
                model->SetSpriteAnimsProgress(progress);
                EXPECT_EQ(animation.GetFrame(), reverse ? 3 - frame : frame) << name << " " << progress;
            }
        }
    }
}

TEST_F(FlipBookTest, PlayedOnceItReportsItsEndOnce)
{
    struct Case {
        const char* model;
        int endFrame;
        int calls;
    };
    // Ten steps of 0.05 s are 0.5 s, far past the end at 0.16 s, so a repeated report would be
    // counted. "reset" returns to picture 0 after its end. The last two never start, and so never
    // report an end.
    for (const Case& c : {Case{"once", 3, 1}, {"reset", 0, 1}, {"still", 0, 0}, {"nothing", 0, 0}}) {
        Model* model = Show(c.model);
        SpriteAnim& animation = GetAnimation(model);
        int calls = 0;
        model->AddEndCallback([&](TransformNode* node) { calls += node == model; });
        int lastFrame = 0;
        for (int i = 0; i < 10; ++i) {
            Step(animation, 0.05f);
            lastFrame = std::max(lastFrame, animation.GetFrame());
        }
        EXPECT_EQ(calls, c.calls) << c.model;
        EXPECT_EQ(animation.GetFrame(), c.endFrame) << c.model;
        // "reset" finishes on picture 0, so the highest picture seen is what shows that it played
        // through.
        EXPECT_EQ(lastFrame, c.calls ? 3 : 0) << c.model;
    }
}

TEST_F(FlipBookTest, PlayedOnceItEndsOnItsLastPictureAtEveryFrameRate)
{
    for (const bool reverse : {false, true}) {
        // The shortest frame still gets past the end, as 50 * 0.004 is 0.2 s. The long ones jump
        // over pictures: with 0.1 s, the time goes from picture 2 straight past the end.
        for (const float frame : {0.004f, 0.033f, 0.07f, 0.09f, 0.1f}) {
            SpriteAnim& animation = GetAnimation(Show("once"));
            animation.SetReverse(reverse);
            animation.SetTime(0);
            for (int i = 0; i < 50; ++i)
                Step(animation, frame);
            EXPECT_EQ(animation.GetFrame(), reverse ? 0 : 3) << frame;
        }
    }
}

TEST_F(FlipBookTest, ItsEndMayDestroyItsModel)
{
    Model* model = Show("once");
    const ref<Model> life(model);
    model->AddEndCallback([](TransformNode* node) { node->Release(); });
    // The callback releases the model in the middle of an update. The pointer is invalid after
    // that, so the loop must ask life before it touches the model again.
    for (int i = 0; i < 10 && life; ++i)
        Step(GetAnimation(model), 0.05f);
    EXPECT_FALSE(life);
}
