/*
 * Draws models into a small window and compares single pixels with the textures they come from,
 * including masks for hit tests, which follow the same outlines. SetUp() makes two textures whose
 * colours follow from the coordinates, so the expected pixel can be calculated. A test then loads
 * a document, places a model with Show() and runs frames before it reads pixels. The remaining
 * tests change the sprites of a model in code and check its size, its textures and who holds its
 * children.
 */
#include "SceneTest.h"

#include "platform/System.h"
#include "scene/ModelTable.h"
#include "scene/sprites/SpriteAnim.h"
#include "scene/sprites/SpriteImage.h"

namespace {
constexpr std::uint32_t RED = 0xFFFF0000;
constexpr std::uint32_t BLUE = 0xFF0000FF;
constexpr std::uint32_t BLACK = 0xFF000000;

// Uses a window with one pixel for each unit of the scene.
class ModelPictures : public SceneTest
{
protected:
    void SetUp() override
    {
        StartWithPictures(256, 128);
        // Neighbouring pixels differ, so a shift by one pixel in either direction swaps all
        // colours and can't go unnoticed.
        MakeTexture("checks", 32, 32, [](int x, int y) { return (x + y) % 2 ? RED : BLUE; });
        // The right half has an alpha of 0, so it is neither seen nor part of an outline.
        MakeTexture("left half", 32, 32, [](int x, int) { return x < 16 ? RED : 0; });
    }
};
} // namespace

TEST_F(ModelPictures, AModelFromADocumentShowsItsPicture)
{
    LoadXml(R"(<Models><Model id="checks">
        <Sprite texture="checks" w="8" h="4" tx="3" ty="2" dx="10"/></Model></Models>)");
    Show("checks")->SetPosition({100, 50});
    RunFrames(2);
    // The texture is read from (3, 2) on. That shifts the sum of the coordinates by 5, an odd
    // number, so the colours are swapped compared with the texture. The mask 0xF0 ignores small
    // rounding differences in each channel.
    for (int y = 0; y < 4; ++y) {
        for (int x = 0; x < 8; ++x)
            EXPECT_EQ(GetPixel(110 + x, 50 + y) & 0xFFF0F0F0, ((x + y) % 2 ? BLUE : RED) & 0xFFF0F0F0)
                << x << " " << y;
    }
    // The sprite covers x from 110 to 117 and y from 50 to 53, so these three pixels lie just
    // outside.
    EXPECT_EQ(GetPixel(109, 50), BLACK);
    EXPECT_EQ(GetPixel(118, 50), BLACK);
    EXPECT_EQ(GetPixel(110, 54), BLACK);
}

// A sprite is only drawn as a box if it doesn't name a texture.
TEST_F(ModelPictures, AMissingPictureIsNotDrawnAsAWhiteBox)
{
    // The missing texture is named by a plain sprite and by an animation, because both must stay
    // invisible.
    LoadXml(R"(<Models><Model id="missing"><Sprite texture="missing.png" w="8" h="8"/>
        <Animation fps="10"><Sprite texture="missing.png" w="8" h="8"/></Animation></Model>
        <Model id="box"><Sprite w="8" h="8" color="FF0000FF"/></Model></Models>)");
    Show("missing");
    Show("box")->SetPosition({100, 50});
    RunFrames(2);
    EXPECT_TRUE(HasLogged("Texture not found:missing.png"));
    EXPECT_EQ(GetPixel(4, 4), BLACK);
    EXPECT_NEAR(GetPixel(104, 54) & 0xFF, 0xFF, 2);
    // If a box gets a texture that doesn't exist, it must disappear.
    Find("box")->AsModel()->GetSprite(0)->SetTextureRect(Gfx::Instance().GetTexture("missing.png"), nullptr);
    RunFrames(2);
    EXPECT_EQ(GetPixel(104, 54), BLACK);
}

// The models are doubled to 64 units, so the visible half ends at x = 32. With a tolerance of 12,
// the point at 40 is hit because it is 8 away, but 60 is 28 away. Mirroring moves the visible half
// to the right.
TEST_F(ModelPictures, AMaskFollowsTheOutline)
{
    LoadXml(R"(<Models><Model id="plain"><Sprite texture="left half" w="32" h="32"/></Model>
        <Model id="mirrored"><Sprite texture="left half" w="32" h="32" flipx="true"/></Model></Models>)");
    for (const HitCase& c : {
             HitCase{"plain", {5, 5}, 0, true},
             {"plain", {50, 5}, 0, false},
             {"plain", {64, 5}, 0, false},
             {"plain", {40, 5}, 12, true},
             {"plain", {60, 5}, 12, false},
             {"mirrored", {5, 5}, 0, false},
             {"mirrored", {50, 5}, 0, true},
             {"mirrored", {63, 63}, 0, true},
         }) {
        Model* model = Show(c.model);
        model->SetScale({2, 2});
        // Capturing ends with GetCapturedStdout(), so just the output of LoadMask() is checked.
        testing::internal::CaptureStdout();
        ASSERT_TRUE(model->LoadMask());
        EXPECT_EQ(testing::internal::GetCapturedStdout(), "")
            << "loading a mask must not write to the terminal";
        ExpectHit(*model, c);
        // A model that is scaled to nothing can't be hit.
        model->SetScale({0, 0});
        EXPECT_FALSE(model->HitTest({0, 0}));
        model->Release();
    }
}

TEST_F(ModelPictures, HiddenFrameAnimationsStandStill)
{
    // At 10 frames per second, 1000 pictures last 100 seconds. The animation can't reach its end
    // or start again during the test.
    LoadXml(R"(<Models><Model id="m"><Animation fps="10"><Sprite texture="checks" w="8" h="8" num="1000"/>
        </Animation></Model></Models>)");
    Model* model = Show("m");
    const SpriteAnim& animation = *model->CollectSpriteAnims()[0];
    App::SetPause(false);
    RunFrames(10, 0.05f);
    const float time = animation.GetTime();
    // Without this check, an animation that never ran would pass the test too.
    EXPECT_GT(time, 0);
    model->SetVisible(false);
    RunFrames(10, 0.05f);
    EXPECT_EQ(animation.GetTime(), time);
}

TEST_F(ModelPictures, AStaticGridLooksLikeItsPicture)
{
    LoadXml(
        R"(<Models><Model id="m"><Morph x="4" y="2"><Sprite texture="checks" w="16" h="16"/></Morph></Model>
        </Models>)");
    Model* model = Show("m");
    RunFrames(2);
    for (int y = 0; y < 16; ++y) {
        // A grid that isn't deformed must not shift or blur a pixel, not even where its cells
        // meet. ASSERT stops at the first wrong pixel, so a failure doesn't fill the log with up
        // to 256 messages.
        for (int x = 0; x < 16; ++x)
            ASSERT_EQ(GetPixel(x, y) & 0xF0F0F0, ((x + y) % 2 ? RED : BLUE) & 0xF0F0F0) << x << " " << y;
    }
    // If the model is transparent, the grid must be transparent too.
    model->SetColor(0x00FFFFFF, TransformNode::OnlyAlpha);
    RunFrames(2);
    EXPECT_EQ(GetPixel(5, 5), BLACK);
}

TEST_F(ModelPictures, AMaskIsReadFromItsFile)
{
    LoadXml(R"(<Models><Model id="plain"><Sprite texture="left half" w="32" h="32"/></Model></Models>)");
    // The mask is stored under a relative path, so the current folder must be the temporary one
    // and must contain "mask".
    ASSERT_TRUE(System::CreateFolder(TempPath("mask")) && System::SetCurrentFolder(TempPath("")));
    Model* model = Show("plain");
    ASSERT_TRUE(model->SaveMask());
    const std::string bytes = ReadFile(TempPath("mask/plain.msk"));
    // The file has a head of 12 bytes and then one byte for each pixel of the 32 x 32 texture.
    EXPECT_EQ(bytes.size(), 12u + 32 * 32);
    EXPECT_EQ(bytes.substr(0, 4), "KSAM");
    // Without a mask, the whole rectangle can be hit.
    EXPECT_TRUE(model->HitTest({20, 5}));

    // A mask with two cells, of which only the right one can be hit.
    const std::string file("KSAM\6\0\0\0\2\0\1\0\0\377", 14);
    WriteFile(TempPath("mask/plain.msk"), file);
    ASSERT_TRUE(model->LoadMask());
    // The two cells are stretched over the 32 units of the model. The results are the opposite of
    // the picture's outline, which proves that the file was used.
    EXPECT_FALSE(model->HitTest({5, 5}));
    EXPECT_TRUE(model->HitTest({20, 5}));
    // If the file is cut off, the outline of the picture is used instead.
    const std::string claimsGigabytes("KSAM\5\0\376\377\377\377\377\377", 12);
    // The first file lacks its last cell, and the second announces far more data than it has. Both
    // must be rejected as a whole, so the results change back to the outline of the picture.
    for (const std::string& cut : {file.substr(0, 13), claimsGigabytes}) {
        WriteFile(TempPath("mask/plain.msk"), cut);
        ASSERT_TRUE(model->LoadMask());
        EXPECT_TRUE(model->HitTest({5, 5}));
        EXPECT_FALSE(model->HitTest({20, 5}));
    }
}

TEST_F(ModelPictures, BakingTextsGivesTheModelItsOwnPicture)
{
    LoadXml(R"(<Models><Model id="m"><Sprite texture="checks" w="8" h="8" tx="1"/></Model><Model id="empty"/>
        </Models>)");
    // A model without sprites and children has nothing to bake, which is reported with false.
    EXPECT_FALSE(Show("empty")->BakeTexts());
    Model* model = Show("m");
    const int texture = model->GetSprite(0)->GetTexture();
    Model* held = Model::Create(model);
    // The extra reference keeps the child alive after baking, so its count can be checked.
    held->AddRef();
    EXPECT_TRUE(model->BakeTexts());
    EXPECT_FALSE(model->GetFirstChild());
    // A result of 0 shows that this was the last reference, so the model has given up its own.
    EXPECT_EQ(held->Release(), 0);
    EXPECT_NE(model->GetSprite(0)->GetTexture(), texture);
    RunFrames(2);
    // The baked picture must keep the offset tx="1": pixel 0 shows column 1 of the texture, which
    // is red.
    for (int x = 0; x < 8; ++x)
        EXPECT_EQ(GetPixel(x, 0) & 0xF0F0F0, (x % 2 ? BLUE : RED) & 0xF0F0F0) << x;
}

TEST_F(ModelPictures, SpritesCanBeMadeWithoutADocument)
{
    Model* model = Model::Create(nullptr);
    model->SetPosition({50, 50});
    auto* image = model->AddSprite(std::make_unique<SpriteImage>(model));
    image->SetupCentered(Gfx::Instance().GetTexture("left half"), {32, 16});
    // Half of the size is subtracted from the position: (50 - 16, 50 - 8) = (34, 42).
    EXPECT_EQ(model->GetWorldRect().GetMin(), math::vector2(34, 42));
    RunFrames(2);
    EXPECT_EQ(GetPixel(34, 42) & 0xF0F0F0, RED & 0xF0F0F0);
    // The visible half is 16 wide and ends before x = 50.
    EXPECT_EQ(GetPixel(50, 42), BLACK);
    EXPECT_EQ(GetPixel(34, 41), BLACK);
    EXPECT_TRUE(model->RemoveSprite(image));
    EXPECT_FALSE(model->RemoveSprite(image));
}

TEST_F(ModelPictures, PicturesCanBeExchangedInPlace)
{
    LoadXml(R"(<Models><Model id="a"><Sprite texture="checks" w="8" h="8"/></Model>
        <Model id="b"><Sprite texture="left half" w="16" h="8"/></Model>
        <Model id="two"><Sprite texture="checks" w="8" h="8"/><Sprite texture="checks" w="8" h="8"/></Model>
        </Models>)");
    Model* model = Show("a");
    const Sprite* sprite = model->GetSprite(0);
    EXPECT_TRUE(model->ReloadTextures(ModelTable::Instance().FindModelDescriptor("b")));
    // The sprite object stays the same and only its contents change, so pointers to it remain
    // usable.
    EXPECT_EQ(model->GetSprite(0), sprite);
    EXPECT_EQ(sprite->GetTexture(), Show("b")->GetSprite(0)->GetTexture());
    EXPECT_EQ(model->GetLocalRect().GetMax(), math::vector2(16, 8));
    // The model has one sprite and "two" has two, so they can't be exchanged one for one.
    EXPECT_FALSE(model->ReloadTextures(ModelTable::Instance().FindModelDescriptor("two")));
}
