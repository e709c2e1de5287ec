#include "scene/UnpackedColor.h"
#include "scene/sprites/SpriteText.h"
#include "scene/sprites/TextEdit.h"
#include "scene/sprites/TextEffectGraduallyShow.h"
#include "support/GameTest.h"

#include "core/Timer.h"
#include "loading/cache/FileMapperLoader.h"
#include "loading/cache/FileMapperSaver.h"
#include "render/Gfx.h"
#include "scene/GfxCache.h"
#include "scene/Model.h"
#include "text/FontTable.h"
#include "text/gfxFont.h"
#include "ui/PanelManager.h"

#include <filesystem>

namespace {
class Texts : public GameTest
{
protected:
    // Loads a font in which each letter from 'a' to 'z' is a white rectangle of 10 x 20 pixels. There are 2
    // pixels between the letters, and 4 between the lines.
    void LoadFont()
    {
        const int texture = Gfx::Instance().CreateTexture(32, 32);
        int pitch = 0;
        if (std::uint32_t* pixels = Gfx::Instance().LockTexture(texture, pitch))
            std::fill_n(pixels, 32 * pitch / 4, 0xFFFFFFFF);
        Gfx::Instance().UnlockTexture(texture);
        Gfx::Instance().RegisterTextureName(texture, "white");
        std::string letters;
        for (int i = 0; i < 26; ++i)
            letters += "<Letter x='4' y='4' w='10' h='20' a='1' c='1'/>";
        WriteFile(TempPath("font.xml"),
                  "<Font texture='white' first='61' last='7A' dy='4'>" + letters + "</Font>");
        ASSERT_TRUE(LoadXml("<Fonts><Font name='main' file='" + TempPath("font.xml") + "'/></Fonts>"));
    }
    // Allows small differences, because colours get slightly darker when a model is drawn.
    void ExpectPixel(int x, int y, std::uint32_t expected)
    {
        const std::uint32_t pixel = GetPixel(x, y);
        for (const int shift : {0, 8, 16})
            EXPECT_NEAR(pixel >> shift & 0xFF, expected >> shift & 0xFF, 2) << x << ", " << y;
    }
    static Model* MakeBox(float width, float height)
    {
        Model* model = Model::Create(nullptr);
        model->SetLocalRect({}, {width, height});
        return model;
    }
};

TEST_F(Texts, FontsComeFromDocuments)
{
    Start();
    LoadFont();
    WriteFile(TempPath("ids.xml"),
              "<Font texture='none' dy='5'><Letter id='65' w='3' h='30'/>"
              "<Letter id='66' w='0' h='40'/><Letter id='8364' w='4' h='9' a='-1' c='2'/></Font>");
    FontTable& fonts = FontTable::Instance();
    EXPECT_EQ(fonts.FindFont("main"), 0);
    EXPECT_EQ(fonts.FindFont("Main"), -1);
    EXPECT_EQ(fonts.FindFont(nullptr), 0);
    EXPECT_EQ(fonts.AddFont("other", TempPath("missing.xml")), -1);
    EXPECT_EQ(fonts.AddFont("other", TempPath("ids.xml")), 1);
    EXPECT_EQ(fonts.AddFont("other", TempPath("font.xml")), 1) << "the first font of this name must be kept";
    EXPECT_FALSE(HasLogged("is an unknown attribute"));

    EXPECT_EQ(fonts.GetFont(0)->GetLineHeight(), 24);
    EXPECT_TRUE(fonts.GetFont(0)->FindLetter('z'));
    EXPECT_FALSE(fonts.GetFont(0)->FindLetter('{'));
    gfxFont& font = *fonts.GetFont(1);
    EXPECT_EQ(font.GetLineHeight(), 35);
    EXPECT_EQ(font.GetHalfSpacing(), 2);
    EXPECT_FALSE(font.FindLetter('B')) << "a letter without a width must be ignored";
    ASSERT_TRUE(font.FindLetter(0x20AC));
    EXPECT_EQ(font.FindLetter(0x20AC)->GetAdvance(), 5);
    int count = 0;
    EXPECT_EQ(font.MeasureLine("AxA\nA", count), 6);
    EXPECT_EQ(count, 3);
}

TEST_F(Texts, FontsAreChosenForTheSizeOfThePicture)
{
    Start();
    FontTable& fonts = FontTable::Instance();
    const auto write = [](const std::string& path, int height) {
        WriteFile(path, FormatString("<Font texture='none'><Letter id='65' w='9' h='%i'/></Font>", height));
    };
    for (const int height : {20, 30, 40}) {
        const std::string folder = TempPath(std::to_string(height));
        std::filesystem::create_directory(folder);
        write(folder + "/a.xml", height);
        if (height != 30)
            write(folder + "/b.xml", height + 1);
        fonts.AddResolution(static_cast<float>(height) / 20, folder);
    }
    auto cached = std::make_unique<gfxFont>();
    cached->SetLineSpacing(7);
    Gfx& gfx = Gfx::Instance();
    gfx.SetViewScale({1, 1});
    ASSERT_TRUE(LoadXml("<Fonts><Font name='lost' file='lost.xml'/><Font name='main' file='a.xml'/>"
                        "<Font name='some' file='b.xml'/></Fonts>"));
    fonts.AddFont("cached", std::move(cached));
    const auto getHeight = [&](const char* name) {
        return fonts.GetFont(fonts.FindFont(name))->GetLineHeight();
    };
    for (const int height : {20, 30, 40, 20, 30}) {
        const float scale = static_cast<float>(height) / 20;
        gfx.SetViewScale({scale, scale});
        // GetFontPath must not change the fonts.
        fonts.GetFontPath(scale);
        fonts.SelectFontsForScreen();
        EXPECT_EQ(getHeight("main"), height);
        EXPECT_EQ(getHeight("some"), height == 30 ? 30 : height + 1)
            << "the first font must replace a missing one";
        EXPECT_EQ(getHeight("cached"), 7);
        EXPECT_EQ(gfx.GetFontResolution(), scale);
    }
}

TEST_F(Texts, FontsComeFromTheDataCacheInEachLanguage)
{
    Start();
    FontTable& fonts = FontTable::Instance();
    LoadFont();
    // The loaded font is the English one. French gets a font of its own.
    auto* french = static_cast<gfxFont*>(fonts.GetFont(0)->AddVariant("fr"));
    french->AddLetter(u'\u00E9', {0.25f, 0.5f, 0.75f, 1, 10, 30, -1, 2});
    french->SetLineSpacing(7);

    const std::string path = TempPath("cache");
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, GfxCache::Instance()));
    fonts.ReleaseFonts();
    FileMapperLoadAdd cache;
    cache.SetMapper(FourCC("GFX_"), &GfxCache::Instance());
    ASSERT_TRUE(cache.Open(path, true));

    ASSERT_TRUE(fonts.GetFont(fonts.FindFont("main")));
    EXPECT_EQ(fonts.GetFont(0)->GetLineHeight(), 24);
    EXPECT_TRUE(fonts.GetFont(0)->FindLetter('z'));
    Application::Current()->SetLanguage("fr");
    EXPECT_EQ(fonts.GetFont(0)->GetLineHeight(), 37);
    const FontLetter* letter = fonts.GetFont(0)->FindLetter(u'\u00E9');
    ASSERT_TRUE(letter);
    EXPECT_EQ(letter->GetAdvance(), 11);
    EXPECT_EQ(letter->v1, 1);
}

TEST_F(Texts, ShowInTheirBoxAndColor)
{
    StartWithPictures(640, 480);
    LoadFont();
    Model* model = MakeBox(100, 24);
    model->SetPosition({200, 100});
    SpriteText* text = model->GetTextSprite();
    text->SetFont("main");
    text->SetAlignment(3 | 12);
    model->SetTextW(u"a%cFF00FF00%a");
    RunFrames(2);
    // The line has two letters, each 12 pixels wide, in the middle of 100 pixels.
    ExpectPixel(240, 110, 0xFFFFFFFF);
    ExpectPixel(252, 110, 0xFF00FF00);
    ExpectPixel(236, 110, 0xFF000000);
    ExpectPixel(249, 110, 0xFF000000); // between the letters
    ExpectPixel(240, 100, 0xFFFFFFFF);
    ExpectPixel(240, 99, 0xFF000000);

    // The text is turned about the middle of the box, so the line is now vertical.
    text->SetRotation(1.5707963f);
    RunFrames(2);
    ExpectPixel(250, 104, 0xFFFFFFFF);
    ExpectPixel(250, 118, 0xFF00FF00);
    ExpectPixel(236, 110, 0xFF000000);
}

TEST_F(Texts, KeepTheSizeOfTheirGlyphsWhenTheNodeIsScaledOrTurned)
{
    Start();
    LoadFont();
    Model* model = MakeBox(100, 100);
    const auto getGlyph = [&] {
        model->SetText("a");
        return model->GetTextSprite()->GetGlyphs().rects[0];
    };
    model->SetScale({2, 2});
    EXPECT_NEAR(getGlyph().GetWidth(), 5, 0.01f);
    // A panel may begin to open with a scale of 0, or turned by 90 degrees.
    for (const float scale : {0.0f, 0.02f}) {
        model->SetScale({scale, scale});
        EXPECT_NEAR(getGlyph().GetWidth(), 10, 0.01f);
    }
    model->SetScale({1, 1});
    model->SetRotation(1.5707963f);
    EXPECT_NEAR(getGlyph().GetWidth(), 10, 0.01f);
}

TEST_F(Texts, StaySharpWhenTheWindowChangesItsSize)
{
    StartWithPictures(1000, 750);
    LoadFont();
    Model* model = MakeBox(600, 100);
    model->SetText("a");
    Gfx& gfx = Gfx::Instance();
    gfx.ToggleFullScreen();
    ASSERT_NE(gfx.GetViewScale().x, 1);
    EXPECT_NEAR(model->GetTextSprite()->GetGlyphs().rects[0].GetWidth() * gfx.GetViewScale().x, 10, 0.01f);
}

TEST_F(Texts, AppearLetterByLetter)
{
    StartWithPictures(640, 480);
    LoadFont();
    Model* model = MakeBox(600, 24);
    model->SetTextW(std::u16string(40, 'a'));
    auto* effect = new TextEffectGraduallyShow(model->GetTextSprite(), 20);
    int finished = 0;
    effect->AddFunction([&](TransformNode*) { ++finished; });
    RunFrames(2);
    ExpectPixel(5, 10, 0xFFFFFFFF);
    ExpectPixel(39 * 12 + 5, 10, 0xFF000000);
    int shown = 0;
    for (int frame = 0; frame < 10 * 60 && finished == 0; ++frame) {
        RunFrames();
        EXPECT_GE(effect->Prepare(), shown) << "a visible letter must not disappear again";
        shown = effect->Prepare();
    }
    EXPECT_EQ(finished, 1);
    EXPECT_TRUE(effect->IsFinished());
    RunFrames(2);
    ExpectPixel(39 * 12 + 5, 10, 0xFFFFFFFF);

    // The effect must not change the alpha of a page that is still fading in.
    model->SetColor(0x80FFFFFF, TransformNode::ColorAndAlpha);
    effect = new TextEffectGraduallyShow(model->GetTextSprite(), 20);
    RunFrames(2);
    EXPECT_NEAR(GetPixel(5, 10) & 0xFF, 0x80, 2);

    // Without any letters, the effect ends at once. Its callback may start another effect on the same text.
    model->SetTextW(u"");
    effect = new TextEffectGraduallyShow(model->GetTextSprite(), 20);
    effect->AddFunction([&](TransformNode*) {
        ++finished;
        new TextEffectGraduallyShow(model->GetTextSprite(), 20);
    });
    RunFrames(2);
    EXPECT_EQ(finished, 2);
}

TEST_F(Texts, ShowTheCursorAtTheTypingPosition)
{
    Start();
    LoadFont();
    Model* model = MakeBox(600, 24);
    SpriteText* text = model->GetTextSprite();
    model->SetText("abcd"); // "d" becomes the cursor
    auto* edit = new TextEdit(text);
    const auto getCursor = [&](int index) {
        edit->SetCursor(index);
        for (int i = 0; i < 120 && edit->Prepare() != 4; ++i)
            RunFrames();
        return text->GetGlyphs().rects[3].GetCenter().x;
    };
    const std::vector<math::rect>& letters = text->GetGlyphs().rects;
    EXPECT_NEAR(getCursor(0), letters[0].left, 0.01f);
    EXPECT_NEAR(getCursor(2), letters[2].left, 0.01f);
    EXPECT_NEAR(getCursor(3), letters[2].right, 0.01f);
    edit->SetActive(false);
    EXPECT_EQ(edit->Prepare(), 3);
}

TEST_F(Texts, KeepTheirNumberOfPages)
{
    Start();
    LoadFont();
    Model* model = MakeBox(600, 50);
    model->SetAttributeInt("SeparatePages", 1);
    model->GetTextSprite()->SetAlignment(0x10 | 5);
    model->SetTextW(u"aa\nb\nc\nd");
    EXPECT_EQ(model->GetAttributeInt("NumPages"), 1);
    EXPECT_EQ(model->GetTextSprite()->GetGlyphCount(), 3);
    model->SetAttributeInt("CurrentPage", 1);
    model->RefreshText(false);
    EXPECT_EQ(model->GetTextSprite()->GetGlyphCount(), 2);
}

TEST_F(Texts, AreCutIntoPagesByTheDataOfTheirControl)
{
    Start();
    LoadFont();
    ASSERT_TRUE(LoadXml(R"(<Root>
        <Models><Model id="page"><Rect xmax="600" ymax="50"/></Model></Models>
        <Panels><Panel name="Book"><PanelControl name="right" mdl_idx="page">
            <Attribute name="SeparatePages" type="INT" val="1"/><Attribute name="CurrentPage" type="INT" val="1"/>
            <Text text="$ID_BOOK" font="main" align="LEFT|TOP|EXPAND"/>
        </PanelControl></Panel></Panels></Root>)"));
    const std::u16string texts = u"\xFEFFID_BOOK;aa|b|c\n";
    WriteFile(TempPath("texts.txt"), {reinterpret_cast<const char*>(texts.data()), texts.size() * 2});
    Application::Current()->LoadTexts(TempPath("texts.txt"));
    PanelManager::Instance().AddPanel("Book");
    Model* page = Find("right")->AsModel();
    EXPECT_EQ(page->GetTextSprite()->GetGlyphCount(), 1);
    EXPECT_EQ(page->GetAttributeInt("NumPages"), 1);
}

TEST(Colors, AreTheSameAfterUnpackingAndPacking)
{
    for (std::uint32_t value = 0; value < 256; ++value)
        ASSERT_EQ(PackColor(UnpackColor(value * 0x01010101)), value * 0x01010101);
    UnpackedColor below = UnpackColor(0x20FFFFFF);
    BlendOver(MultiplyColor(UnpackColor(0x80FFFFFF), UnpackColor(0xFF000000)), below);
    EXPECT_EQ(PackColor(below), 0x207E7E7E);
}
} // namespace
