/*
 * Checks the renderer by drawing small scenes and reading back their pixels. The first tests cover
 * single frames: scaling, order, blending, dimming, batching and the callbacks that run after a
 * frame. The later ones cover render targets, which receive the scene before the window does, and
 * gamma. Some tests draw the same scene twice, because sorting uses the positions of the previous
 * frame or because something must last for one frame only.
 */
#include "PictureTest.h"

#include "core/Signal.h"
#include "core/Timer.h"
#include "render/RenderTarget.h"

#include <filesystem>

namespace {
// Gives each pixel its own colour, so a shifted or mirrored picture is noticed. Red comes from x,
// green from y, and blue alternates like a chessboard: (3, 5) gives 0xFF305000. Both coordinates
// must be below 16, or they spill into the next channel.
std::uint32_t GetPattern(int x, int y)
{
    return BLACK | static_cast<std::uint32_t>((x * 16) << 16 | (y * 16) << 8 | ((x ^ y) & 1) * 255);
}

const math::rect LEFT(0, 0, 32, 32);
const math::rect WHOLE(0, 0, 64, 32);
} // namespace

// If a picture isn't scaled, the player must see exactly the pixels of its file.
TEST_F(PictureTest, UnscaledPicturesShowTheirPixels)
{
    Picture picture(*m_gfx, MakeTexture(16, 16, GetPattern), {3, 5, 19, 21});
    Draw({&picture});
    for (int y = 0; y < 32; ++y)
        for (int x = 0; x < 64; ++x)
            ASSERT_EQ(GetPixel(x, y), x >= 3 && x < 19 && y >= 5 && y < 21 ? GetPattern(x - 3, y - 5) : BLACK)
                << x << " " << y;
}

TEST_F(PictureTest, ALargerWindowShowsTheSameScene)
{
    Open(192, 96);
    EXPECT_EQ(m_gfx->GetViewScale(), math::vector2(3, 3));
    // This picture was made for the larger window, with three pixels for each unit.
    Picture picture(*m_gfx, MakeTexture(12, 12, GetPattern), {10, 20, 14, 24});
    Draw({&picture});
    // One unit is 192 / 64 = 3 pixels, so the picture starts at column 10 * 3 = 30 and row 20 * 3
    // = 60. Column 29 must stay black.
    EXPECT_EQ(GetPixel(29, 60), BLACK);
    for (int y = 0; y < 12; ++y)
        for (int x = 0; x < 12; ++x)
            ASSERT_EQ(GetPixel(30 + x, 60 + y), GetPattern(x, y)) << x << " " << y;
}

// The black that picture editors store in transparent pixels must never show.
TEST_F(PictureTest, ScaledPicturesHaveNoDarkEdges)
{
    // The right half is transparent black. Enlarging mixes it with the white half, and if its
    // colour took part, grey would appear at the border.
    const auto halfThere = [](int x, int) { return x < 2 ? WHITE : 0; };
    Picture background(*m_gfx, MakeTexture(WHITE), WHOLE);
    Picture picture(*m_gfx, MakeTexture(4, 4, halfThere), {0, 0, 64, 32}, 1);
    Draw({&background, &picture});
    for (int x = 0; x < 64; ++x)
        EXPECT_GE(GetPixel(x, 16), 0xFFFEFEFE) << x;
}

TEST_F(PictureTest, PicturesAreSortedByKeyAndThenFromRightToLeft)
{
    const int red = MakeTexture(RED);
    const int green = MakeTexture(GREEN);
    Picture behind(*m_gfx, red, WHOLE, -1);
    Picture before(*m_gfx, green, WHOLE, 5);
    Draw({&before, &behind});
    EXPECT_EQ(GetPixel(20, 10), GREEN);

    // The pictures' positions are only known once they have been drawn, so the second frame has the right
    // order.
    Picture left(*m_gfx, red, WHOLE);
    Picture right(*m_gfx, green, {8, 0, 64, 32});
    // In the first frame both count as equally far left, so the list's order puts green on top. In
    // the second, the picture at x = 8 is drawn before the one at x = 0, and red covers it.
    Draw({&left, &right});
    EXPECT_EQ(GetPixel(20, 10), GREEN);
    Draw({&left, &right});
    EXPECT_EQ(GetPixel(20, 10), RED);

    Picture first(*m_gfx, red, WHOLE);
    Picture second(*m_gfx, green, WHOLE);
    Draw({&first, &second});
    Draw({&first, &second});
    EXPECT_EQ(GetPixel(20, 10), GREEN) << "pictures with equal keys and positions must keep their order";
}

TEST_F(PictureTest, BlendTypes)
{
    // Normal blending mixes by alpha: for red, 0xFF * 0.5 + 0x80 * 0.5 gives about 0xC0. Additive
    // blending ignores the alpha: green is 0x80 + 0x40 = 0xC0, and red stops at 0xFF. For type 5
    // the top byte is the limit for the alpha.
    const std::uint32_t below = 0xFF804020;
    const std::uint32_t half = 0x80FF8040;
    const struct {
        std::uint32_t blend;
        std::uint32_t texel;
        std::uint32_t expected;
    } cases[] = {
        {0, half, 0xFFC06030},          // normal
        {6, half, 0xFFC06030},          // line
        {1, half, 0xFFFFC060},          // additive
        {8, half, 0xFFFFC060},          // no factors: additive
        {2, half, 0xFFFFA058},          // white colour
        {4, half, 0xFF002018},          // black colour
        {7, half, 0xFFFF8040},          // additive by alpha
        {9, half, 0xFFFF8040},          // copy
        {0x02020008, half, 0xFFFFC060}, // given factors: one, one
        {0x01020008, half, below},      // given factors: zero, one
        {0x63630008, half, 0xFFC06030}, // unknown factors
        {0x80000005, half, 0xFFFF8040}, // shown if the alpha isn't above the limit
        {0x7F000005, half, below},      // otherwise hidden
        {0x05000005, 0x05FF8040, 0xFFFF8040},
        {0x04000005, 0x05FF8040, below},
        {0x20100009 | 0x10, half, 0xFFFFFFFF}, // additive, with only the vertex colour
    };
    Picture background(*m_gfx, MakeTexture(below), WHOLE);
    for (const auto& c : cases) {
        Picture picture(*m_gfx, MakeTexture(c.texel), LEFT, 1);
        picture.quad.blend = c.blend;
        Draw({&background, &picture});
        // The channels are compared one by one, because a rounding difference of 1 is allowed in
        // each of them.
        for (const int shift : {16, 8, 0})
            EXPECT_NEAR(static_cast<int>(GetPixel(10, 10) >> shift & 0xFF),
                        static_cast<int>(c.expected >> shift & 0xFF), 1)
                << std::hex << "blend " << c.blend << " over " << below << " gives " << GetPixel(10, 10);
    }
}

// While a panel fades, the length of its progress bar must not change.
TEST_F(PictureTest, ThePanelsAlphaDoesNotChangeAProgressBarsLength)
{
    Picture bar(
        *m_gfx,
        MakeTexture(64, 1, [](int x, int) { return static_cast<std::uint32_t>(x * 4) << 24 | 0xFFFFFF; }),
        WHOLE);
    // The alpha of column x is x * 4, and the limit is 128. Column 32 has 128 and is shown, column
    // 33 has 132 and is hidden. If the quad's alpha of 0x10 were multiplied in first, column 33
    // would fall below the limit and the bar would grow.
    bar.quad.blend = 128u << 24 | 5;
    bar.quad.SetColor(0x10FFFFFF);
    Draw({&bar});
    EXPECT_EQ(GetPixel(32, 5), WHITE);
    EXPECT_EQ(GetPixel(33, 5), BLACK);
}

TEST_F(PictureTest, DimmedScreensDarkenFadedPicturesOnly)
{
    // With a fixed time step the fade doesn't depend on how long the frames really take.
    Timer::Instance().SetDeltaTime(0.1);
    Picture picture(*m_gfx, MakeTexture(WHITE), LEFT);
    picture.faded = true;
    Picture dialog(*m_gfx, MakeTexture(WHITE), {32, 0, 64, 32});
    Draw({&picture, &dialog});
    EXPECT_EQ(GetPixel(5, 5), 0xFFFEFEFE);
    EmitSignal(SIGNAL_FADE_SCREEN, 1);
    Draw({&picture, &dialog});
    EXPECT_GT(GetPixel(5, 5), 0xFF767676);
    for (int i = 0; i < 6; ++i)
        Draw({&picture, &dialog});
    EXPECT_EQ(GetPixel(5, 5), 0xFF767676);
    EXPECT_EQ(GetPixel(40, 5), WHITE);
    EmitSignal(SIGNAL_FADE_SCREEN, 0);
    for (int i = 0; i < 6; ++i)
        Draw({&picture, &dialog});
    EXPECT_EQ(GetPixel(5, 5), 0xFFFEFEFE);
}

TEST_F(PictureTest, SuccessivePicturesWithOneTextureNeedOneDrawCall)
{
    std::vector<std::unique_ptr<Picture>> pictures;
    std::vector<IDrawable*> scene;
    const int textures[] = {MakeTexture(RED), MakeTexture(GREEN)};
    // The textures change at 100 and 200: red, green, red. That makes three runs and so three draw
    // calls, although there are only two textures. The last run is red and lies on top.
    for (int i = 0; i < 300; ++i) {
        pictures.push_back(std::make_unique<Picture>(*m_gfx, textures[i / 100 % 2], LEFT));
        scene.push_back(pictures.back().get());
    }
    const std::size_t before = m_gfx->GetDrawCalls();
    Draw(scene);
    EXPECT_EQ(m_gfx->GetDrawCalls() - before, 3u);
    EXPECT_EQ(GetPixel(5, 5), RED);
}

TEST_F(PictureTest, QuadsBeyondTheLimitAreLeftOut)
{
    const int red = MakeTexture(RED);
    Picture last(*m_gfx, MakeTexture(GREEN), LEFT);
    Picture many(*m_gfx, red, LEFT);
    SpriteQuad quad = many.quad;
    int drawn = 0;
    // The picture draws its own quad before this callback runs. With the 32766 accepted here that
    // makes 32767 in the frame, and nothing is left for the green picture.
    many.onDraw = [&] {
        for (int i = 0; i < 40000; ++i)
            drawn += m_gfx->DrawQuad(quad) ? 1 : 0;
    };
    Draw({&many, &last});
    EXPECT_EQ(drawn, 32766);
    EXPECT_EQ(GetPixel(5, 5), RED);
    many.onDraw = nullptr;
    Draw({&many, &last});
    EXPECT_EQ(GetPixel(5, 5), GREEN) << "the limit must apply to each frame separately";
}

TEST_F(PictureTest, ADrawableMayDestroyAnotherWhileItIsDrawn)
{
    const int red = MakeTexture(RED);
    Picture first(*m_gfx, red, LEFT, 0);
    // Its higher key puts it after the first picture, so it is still waiting in the queue when it
    // is destroyed.
    auto second = std::make_unique<Picture>(*m_gfx, red, WHOLE, 1);
    second->onUpdate = [] { FAIL() << "a removed drawable must not be updated"; };
    // Call RemoveDrawable here. The destructor only removes a drawable from the queue of the program's own
    // renderer.
    first.onDraw = [&] {
        m_gfx->RemoveDrawable(second.get());
        second.reset();
    };
    Draw({&first, second.get()});
    m_gfx->RunFrameCallbacks();
    EXPECT_EQ(GetPixel(40, 5), BLACK);
}

TEST_F(PictureTest, EachDrawableIsUpdatedOnceAFrame)
{
    int updates = 0;
    const int red = MakeTexture(RED);
    Picture film(*m_gfx, red, LEFT);
    film.onUpdate = [&] { ++updates; };
    Picture closer(*m_gfx, red, LEFT, -1);
    Picture closed(*m_gfx, red, LEFT, 1);
    closer.onUpdate = [&] { m_gfx->CancelFrameCallback(&closed); };
    closed.onUpdate = [] { FAIL() << "a cancelled update must not run"; };
    // With a target the scene is drawn twice in a frame, once for the target and once for the
    // window. The film must still be updated only once, and a second call of RunFrameCallbacks
    // finds nothing left to do.
    const auto target = m_gfx->CreateRenderTarget(8, 8, 0);
    m_gfx->AddRenderTarget(target.get());
    Draw({&film, &closer, &closed});
    m_gfx->RunFrameCallbacks();
    EXPECT_EQ(updates, 1);
    m_gfx->RunFrameCallbacks();
    EXPECT_EQ(updates, 1);
    m_gfx->RemoveRenderTarget(target.get());
}

TEST_F(PictureTest, LinesAreDrawnAbovePicturesInVirtualUnits)
{
    Open(128, 64);
    Picture picture(*m_gfx, MakeTexture(RED), WHOLE);
    // This line is added before the frame begins.
    m_gfx->AddLine({10, 10}, {20, 10}, GREEN);
    Draw({&picture});
    // The window has two pixels for each unit, so the line lies in row 20, from column 20 to 40.
    // It lasts for one frame and is gone in the next.
    EXPECT_EQ(GetPixel(30, 20), GREEN);
    EXPECT_EQ(GetPixel(30, 10), RED);
    EXPECT_EQ(GetPixel(42, 20), RED);
    Draw({&picture});
    EXPECT_EQ(GetPixel(30, 20), RED);
}

// --- Targets ---

namespace {
// Writes down the order of the calls: a target named a adds "a<" before it is rendered and "a>"
// after it. The string must outlive the witness.
struct Witness : IRenderTargetDelegate {
    Witness(std::string& calls, char name) : m_calls(calls), m_name(name) {}
    void BeforeRender(RenderTarget&) override { m_calls += {m_name, '<'}; }
    void AfterRender(RenderTarget& target) override
    {
        m_calls += {m_name, '>'};
        if (afterwards)
            afterwards(target);
    }
    std::function<void(RenderTarget&)> afterwards;

private:
    std::string& m_calls;
    char m_name;
};
} // namespace

TEST_F(PictureTest, RenderTargetsGetThePictureBeforeTheWindow)
{
    Picture picture(*m_gfx, MakeTexture(16, 16, GetPattern), {0, 0, 16, 16});
    std::string calls;
    Witness a(calls, 'a');
    Witness b(calls, 'b');
    const auto first = m_gfx->CreateRenderTarget(64, 32, 0);
    const auto second = m_gfx->CreateRenderTarget(64, 32, 0);
    first->SetDelegate(&a);
    second->SetDelegate(&b);
    m_gfx->AddRenderTarget(first.get());
    m_gfx->AddRenderTarget(second.get());

    // Copy a single frame from the first target, and then remove the target, as the game usually does.
    const int copy = m_gfx->CreateTexture(64, 32);
    // The target removes itself while the renderer is still going through its targets. The second
    // one must get its turn all the same, and the next frame contains only b.
    a.afterwards = [&](RenderTarget& target) {
        EXPECT_TRUE(target.CopyTo(copy));
        m_gfx->RemoveRenderTarget(&target);
    };
    Draw({&picture});
    Draw({&picture});
    EXPECT_EQ(calls, "a<a>b<b>b<b>");

    int pitch = 0;
    const std::uint32_t* pixels = m_gfx->LockTexture(copy, pitch);
    EXPECT_EQ(pixels[3], GetPattern(3, 0)) << "the top row must come first";
    EXPECT_EQ(pixels[pitch / 4 * 7 + 3], GetPattern(3, 7));
    m_gfx->UnlockTexture(copy);
    EXPECT_FALSE(second->CopyTo(MakeTexture(RED))) << "a texture of another size must be refused";

    // The texture of a target can be drawn like any other.
    Picture mirror(*m_gfx, second->GetTexture(), WHOLE);
    // The target no longer takes part in the frame, so its texture isn't drawn into itself. The
    // texture stays valid because the test still owns the target.
    m_gfx->RemoveRenderTarget(second.get());
    Draw({&mirror});
    EXPECT_EQ(GetPixel(3, 7), GetPattern(3, 7));
}

// --- Gamma ---

TEST_F(PictureTest, GammaActsAtOnce)
{
    ASSERT_TRUE(m_gfx->HasGammaShader());
    Picture picture(*m_gfx, MakeTexture(0xFF404040), WHOLE);
    Draw({&picture});
    EXPECT_EQ(GetPixel(5, 5), 0xFF404040);
    m_gfx->SetGamma(0.8f, 0, 0.5f);
    Draw({&picture});
    EXPECT_GT(GetPixel(5, 5), 0xFF505050);
    m_gfx->SetGamma(0.5f, 0, 0.75f);
    Draw({&picture});
    EXPECT_EQ(GetPixel(5, 5), 0xFF808080);
}

TEST_F(PictureTest, WithoutItsShaderGammaHasNoEffect)
{
    const auto folder = std::filesystem::current_path();
    // The shader is looked up relative to the current folder, so it isn't found from here. The
    // folder is restored right after Open, even if that fails, because its ASSERT only leaves
    // Open.
    std::filesystem::current_path(std::filesystem::temp_directory_path());
    Open(64, 32);
    std::filesystem::current_path(folder);
    EXPECT_FALSE(m_gfx->HasGammaShader());
    m_gfx->SetGamma(1, 1, 1);
    Picture picture(*m_gfx, MakeTexture(0xFF404040), WHOLE);
    Draw({&picture});
    EXPECT_EQ(GetPixel(5, 5), 0xFF404040);
}
