/*
 * Checks what the renderer makes of its settings, its shaders and its mesh documents. Settings are
 * read back through GetGfxSettings and the renderer after LoadXml. Tests that start with
 * StartWithPictures have a window, while Start alone is enough where no picture is compared. The
 * mesh tests go one step further: they write a document, load it into a sprite in the middle of a
 * 64 x 64 window, build the mesh, run frames and compare single pixels.
 */
#include "support/Examples.h"
#include "support/GameTest.h"

#include "input/WinMouse.h"
#include "platform/ShaderCompiler.h"
#include "render/GfxSettings.h"
#include "render/IShadersManager.h"
#include "render/device/GfxDevice.h"
#include "render/device/Gfx_fake.h"
#include "scene/Model.h"
#include "scene/Stage.h"
#include "scene/sprites/Sprite3D.h"

using GfxSettingsTest = GameTest;

TEST_F(GfxSettingsTest, TheDocumentSetsWindowAndLayout)
{
    Start();
    LoadXml(R"(<GfxWnd gfx_width="1600" window_scale="0.5" isWide="1" gfx_isMobile="1"/>)");
    LoadXml(R"(<Gfx offsetx="-3" sx="0.8875"/>)");
    const GfxSettings& settings = GetGfxSettings();
    int width = 0;
    int height = 0;
    // The window size is the document's size times window_scale: 1600 * 0.5 = 800. The height
    // isn't given, so 360 shows a default of 720 before scaling. In the same way, the missing
    // offset and scale in y keep 0 and 1.
    settings.GetWindowSize(width, height);
    EXPECT_EQ(width, 800);
    EXPECT_EQ(height, 360) << "a missing height must have its default value";
    EXPECT_EQ(settings.offset, math::vector2(-3, 0));
    EXPECT_EQ(settings.scale, math::vector2(0.8875f, 1.0f));
    EXPECT_EQ(Application::GetPlatformCode(), 6);
    EXPECT_EQ(settings.mobile, 1);

    Gfx& gfx = Gfx::Instance();
    gfx.SetWideScreen(false);
    EXPECT_TRUE(gfx.IsWideScreen()) << "the document sets isWide, so SetWideScreen must change nothing";
}

TEST_F(GfxSettingsTest, TheExampleOfThePageIsRead)
{
    Start();
    for (const std::string& example : GetExamples("GfxWnd"))
        EXPECT_TRUE(LoadXml(example));
    int width = 0;
    int height = 0;
    GetGfxSettings().GetWindowSize(width, height);
    EXPECT_EQ(width, 960);
    EXPECT_EQ(height, 540);
    Gfx::Instance().SetWideScreen(false);
    EXPECT_TRUE(Gfx::Instance().IsWideScreen());
}

TEST_F(GfxSettingsTest, ThePointersPositionIsScaledLikeThePicture)
{
    // The scale must be set before the start, because the window is created with it. A scene of
    // 1280 x 720 then has a window of 640 x 360, and a pointer at 640 maps back to 640 / 0.5 =
    // 1280.
    GetGfxSettings().windowScale = 0.5f;
    StartWithPictures(1280, 720);
    const auto& mouse = static_cast<WinMouse&>(Mouse::Instance());
    // The bottom right corner of the window must show the bottom right corner of the scene.
    EXPECT_EQ(mouse.WindowToVirtual({640, 360}), math::vector2(1280, 720));
    EXPECT_EQ(Gfx::Instance().GetViewScale(), math::vector2(0.5f, 0.5f));
}

TEST_F(GfxSettingsTest, TheWindowKeepsItsModeUntilItIsChanged)
{
    StartWithPictures();
    // The lambda captures nothing, so the variables it changes must be static.
    static int told = 0;
    static bool fullScreen = false;
    Gfx::SetWindowModeCallback([](bool full) {
        ++told;
        fullScreen = full;
    });
    Gfx& gfx = Gfx::Instance();
    // The window starts in windowed mode, so this call asks for the mode it already has and must
    // not reach the callback. Only a real change may count, which is why told goes from 0 to 1 to
    // 2 below.
    gfx.SetFullScreen(false);
    EXPECT_EQ(told, 0);
    gfx.SetFullScreen(true);
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(fullScreen && !gfx.IsWindowed() && Gfx::GetWindowHandle()->IsFullScreen());
    gfx.ToggleFullScreen();
    EXPECT_EQ(told, 2);
    EXPECT_TRUE(!fullScreen && gfx.IsWindowed() && !Gfx::GetWindowHandle()->IsFullScreen());
    // The callback belongs to the class and not to one renderer, so it is removed here before
    // later tests change the mode.
    Gfx::SetWindowModeCallback(nullptr);
}

TEST_F(GfxSettingsTest, AModeChosenBeforeThereIsAWindowIsKept)
{
    // This renderer is created directly and no window has been opened for it. The chosen mode must
    // therefore end up in the run settings, where a window created later can find it.
    Gfx_fake gfx;
    GetRunSettings().windowed = false;
    gfx.SetFullScreen(true);
    EXPECT_FALSE(gfx.IsWindowed());
    gfx.SetFullScreen(false);
    EXPECT_TRUE(gfx.IsWindowed() && GetRunSettings().windowed);
}

TEST_F(GfxSettingsTest, TheRendererWorksWithoutGraphics)
{
    Start();
    Gfx& gfx = Gfx::Instance();
    // Without graphics, a name for which there is no file still gives a usable texture number
    // instead of -1, so callers can go on as usual.
    EXPECT_EQ(gfx.GetTexture("anything.png"), 1);
    bool finished = false;
    // The progress callback may be null. No texture has been registered for the group, so a single
    // frame must be enough to finish.
    gfx.SetPreloadCallbacks(nullptr, [&] { finished = true; });
    gfx.PreloadTextures(1);
    RunFrames(1);
    EXPECT_TRUE(finished);

    gfx.SetGamma(0.7f, 0.1f, 0.2f);
    float gamma = 0;
    float contrast = 0;
    float brightness = 0;
    gfx.GetGamma(gamma, contrast, brightness);
    // The values are compared exactly, because the renderer must hand back the same floats that it
    // was given, in the order gamma, contrast, brightness.
    EXPECT_EQ(gamma, 0.7f);
    EXPECT_EQ(contrast, 0.1f);
    EXPECT_EQ(brightness, 0.2f);
}

// --- Shaders of the data ---

TEST_F(GfxSettingsTest, ShadersGetTheirConstantsByName)
{
    StartWithPictures(64, 64);
    IShadersManager& shaders = *Gfx::Instance().GetShadersManager();
    const std::string path = TempPath("test.ps");
    // This shader has constants of several kinds: a structure, an array, a matrix and a boolean.
    WriteFile(path, R"(
        struct Light { float3 color; int number; };
        Light lights;
        float4 tints[2];
        float4x4 places;
        bool on;
        float4 main(float4 color : COLOR0, float2 place : TEXCOORD0) : COLOR
        {
            return on ? float4(lights.color, 1) + tints[1] + mul(color, places) * place.x : float4(0, 1, 0, 1);
        })");
    const int shader = shaders.LoadPixelShader(path, 1);
    ASSERT_GT(shader, 0);
    // The second argument is the constant to search in, and 0 means the top level. So color is
    // found inside lights but not at the top level, where the lookup returns 0.
    const int lights = shaders.GetConstantByName(shader, 0, "lights");
    const int color = shaders.GetConstantByName(shader, lights, "color");
    EXPECT_GT(color, 0);
    EXPECT_EQ(shaders.GetConstantByName(shader, 0, "color"), 0);
    // The array has nine values although color has room for three floats. This covers a caller
    // that passes more than the constant can hold.
    const float values[] = {1, 0.5f, 0, 9, 9, 9, 9, 9, 9};
    shaders.SetFloatArray(shader, color, values, 9);
    shaders.SetBool(shader, shaders.GetConstantByName(shader, 0, "on"), true);

    // These calls must have no effect.
    shaders.SetFloat(shader, 0, 1);
    // The calls here use a shader number of 0, a whole structure where a single float is expected,
    // and the number of a pixel shader where a vertex shader is released. The frame below is drawn
    // afterwards with the shader still loaded.
    shaders.SetFloat(0, color, 1);
    shaders.SetFloat(shader, lights, 1);
    shaders.ReleaseVertexShader(shader);
    EXPECT_EQ(shaders.GetConstantByName(0, 0, "on"), 0);

    RunFrames(1);
    shaders.ReleasePixelShader(shader);
    // A released number must no longer find any constant, even a name that was found before.
    EXPECT_EQ(shaders.GetConstantByName(shader, 0, "on"), 0);
}

TEST_F(GfxSettingsTest, AShadersConstantsHaveTheRightOffsets)
{
    struct Case {
        const char* declaration;
        const char* use;
        int elements;
        // Distances in bytes between neighbouring array elements, columns and rows. The element
        // stride is 0 if the constant is not an array.
        std::size_t elementStride, columnStride, rowStride;
    };
    // HLSL stores matrices by column unless told otherwise, and each column starts a new register
    // of 16 bytes. So in a float2x4 the columns are 16 apart and the rows 4, and row_major swaps
    // the two. An array of arrays counts as one flat array: 2 * 3 = 6 elements.
    for (const Case& each : {Case{"float2x4 c;", "c[1]", 1, 0, 16, 4},
                             {"row_major float2x4 c;", "c[1]", 1, 0, 4, 16},
                             {"float4 c[3];", "c[2]", 3, 16, 4, 4},
                             {"float4 c[2][3];", "c[1][2]", 6, 16, 4, 4}}) {
        SCOPED_TRACE(each.declaration);
        ShaderCode code;
        std::string messages;
        // The shader reads the last row or element, because a compiler may leave out constants
        // that are not used.
        ASSERT_TRUE(CompileShader(
            true, FormatString("%s float4 main() : COLOR { return %s; }", each.declaration, each.use), code,
            messages))
            << messages;
        const ShaderConstant& c = code.constants.at(0);
        EXPECT_EQ(std::tie(c.elements, c.elementStride, c.columnStride, c.rowStride),
                  std::tie(each.elements, each.elementStride, each.columnStride, each.rowStride));
    }
}

TEST_F(GfxSettingsTest, TheErrorsOfAShaderAreLogged)
{
    StartWithPictures(64, 64);
    IShadersManager& shaders = *Gfx::Instance().GetShadersManager();
    // A shader that can't be loaded gives 0, and the log tells whether reading the file or
    // compiling it failed. For a compile error, the log must also contain the compiler's own
    // message, which names the unknown word.
    EXPECT_EQ(shaders.LoadPixelShader(TempPath("missing.ps"), 1), 0);
    EXPECT_TRUE(HasLogged("Error loading pixel shader"));
    WriteFile(TempPath("bad.ps"), "float4 main() : COLOR { return nonsense; }");
    EXPECT_EQ(shaders.LoadPixelShader(TempPath("bad.ps"), 1), 0);
    EXPECT_TRUE(HasLogged("Error create pixel shader"));
    EXPECT_TRUE(HasLogged("nonsense"));
    // The device supports only one constant buffer for each shader. The constants of a second one would have
    // no values.
    WriteFile(TempPath("two.ps"),
              "cbuffer A { float4 a; }; float4 b; float4 main() : COLOR { return a + b; }");
    // The constant b stands outside of any cbuffer, so HLSL puts it into a global buffer of its
    // own. Together with A that makes two.
    EXPECT_EQ(shaders.LoadPixelShader(TempPath("two.ps"), 1), 0);
    EXPECT_TRUE(HasLogged("more than one buffer"));
}

// --- Meshes ---

class MeshTest : public GameTest
{
protected:
    // Creates a 3D sprite on a node in the middle of a window of 64 x 64 units.
    Sprite3D& AddSprite(const std::string& document)
    {
        WriteFile(TempPath("mesh.xml"), document);
        // The model hangs on the root of the stage, so that RunFrames draws it. BuildMesh is left
        // to the caller, because some tests expect it to fail.
        Model* model = Model::Create(Stage::Instance().GetRoot());
        model->SetPosition({32, 32});
        Sprite3D& sprite = *model->AddSprite(std::make_unique<Sprite3D>(model));
        EXPECT_TRUE(Load3DSprite(sprite, TempPath("mesh.xml")));
        return sprite;
    }
    static std::string MakeTriangle(const char* attributes, const char* corners)
    {
        // The element _41 moves the mesh by 10 in x. With the model at 32, 32 the corners are at
        // (34, 24), (50, 24) and (34, 40). The face names material 2 although there is only one,
        // and must still be drawn.
        return FormatString(R"(<Mesh num_txt="1" %s><Transform _41="10"/>
            <Vertex x="-8" y="-8"/><Vertex x="8" y="-8"/><Vertex x="-8" y="8"/>
            <Material/><Face %s mtl="2"/></Mesh>)",
                            attributes, corners);
    }
    // Returns a mesh with a single colour, which it takes from one point of the texture.
    static std::string MakePlain(int sets, const char* texture, const char* place)
    {
        // The three vertices share the same texture coordinates, so the whole triangle has one
        // colour. The face leaves out id0, which must then mean vertex 0. The corners are at (24,
        // 24), (40, 24) and (24, 40) in the window.
        return FormatString(R"(<Mesh num_txt="%i"><Material texture="%s"/><Vertex x="-8" y="-8" %s/>
            <Vertex x="8" y="-8" %s/><Vertex x="-8" y="8" %s/><Face id1="1" id2="2"/></Mesh>)",
                            sets, texture, place, place, place);
    }
};

TEST_F(MeshTest, ClockwiseTrianglesAreVisible)
{
    StartWithPictures(64, 64);
    AddSprite(MakeTriangle("", R"(id0="0" id1="1" id2="2")")).BuildMesh();
    RunFrames(2);
    // The point 36, 26 is 2 units right of and below the corner at (34, 24), so it is inside. The
    // point 30, 26 would be inside if the mesh had not been moved, and 48, 38 lies beyond the
    // slanted side.
    EXPECT_EQ(GetPixel(36, 26), 0xFFFFFFFF);
    EXPECT_EQ(GetPixel(30, 26), 0xFF000000) << "the document must move the triangle to the right";
    EXPECT_EQ(GetPixel(48, 38), 0xFF000000);
}

TEST_F(MeshTest, TheBackOfATriangleIsHidden)
{
    StartWithPictures(64, 64);
    // Swapping two corners turns the same triangle counterclockwise, so the pixel that was white
    // before stays black.
    AddSprite(MakeTriangle("", R"(id0="0" id1="2" id2="1")")).BuildMesh();
    RunFrames(2);
    EXPECT_EQ(GetPixel(36, 26), 0xFF000000);
}

TEST_F(MeshTest, VerticesTakeTheColourOfTheModel)
{
    StartWithPictures(64, 64);
    Sprite3D& sprite = AddSprite(MakeTriangle(R"(color="true")", R"(id0="0" id1="1" id2="2")"));
    sprite.BuildMesh();
    // The colour is set after BuildMesh, so it must still reach the vertices of a mesh that has
    // already been built.
    sprite.GetOwner()->SetColor(0xFF0080FF, TransformNode::ColorAndAlpha);
    RunFrames(2);
    EXPECT_EQ(GetPixel(36, 26), 0xFF0080FF);
}

TEST_F(MeshTest, OfTwoTextureCoordinatesTheSecondIsUsed)
{
    StartWithPictures(64, 64);
    Gfx& gfx = Gfx::Instance();
    const int texture = gfx.CreateTexture(2, 1);
    int pitch = 0;
    std::uint32_t* pixels = gfx.LockTexture(texture, pitch);
    pixels[0] = 0xFFFF0000;
    pixels[1] = 0xFF00FF00;
    gfx.UnlockTexture(texture);
    // The material finds its texture by this name, so the name must be registered before the
    // sprite is loaded.
    gfx.RegisterTextureName(texture, "two.png");
    // Only the second set of coordinates is given, and it points to the green pixel on the right.
    // A red triangle would mean that the first set was used.
    AddSprite(MakePlain(2, "two.png", R"(tx1="1")")).BuildMesh();
    RunFrames(2);
    EXPECT_EQ(GetPixel(27, 27), 0xFF00FF00);
}

TEST_F(MeshTest, TextureCoordinatesReferToTheWholeTexture)
{
    StartWithPictures(64, 64);
    Gfx& gfx = Gfx::Instance();
    constexpr std::uint32_t pixels[] = {0xFFFF0000, 0xFF00FF00, 0xFF0000FF};
    const int texture = gfx.CreateTextureFromPixels(pixels, 3, 1);
    ASSERT_EQ(gfx.GetTextureSize(texture), math::vector2(32, 32));
    gfx.RegisterTextureName(texture, "three.png");
    // The three pixels lie in a texture of 32 x 32, and 0.046875 * 32 = 1.5 is the middle of the
    // second one, which is green. Measured by the picture alone, 0.046875 * 3 = 0.14 would hit the
    // red one.
    AddSprite(MakePlain(1, "three.png", R"(tx="0.046875")")).BuildMesh();
    RunFrames(2);
    EXPECT_EQ(GetPixel(27, 27), 0xFF00FF00);
}

TEST_F(MeshTest, AFaceWithoutItsVertexIsRefused)
{
    StartWithPictures(64, 64);
    // The vertices are numbered 0 to 2, so 3 does not exist. The document itself still loads, and
    // only BuildMesh refuses it. The frame afterwards must run without a mesh.
    EXPECT_FALSE(AddSprite(MakeTriangle("", R"(id0="0" id1="1" id2="3")")).BuildMesh());
    EXPECT_TRUE(HasLogged("BuildMesh"));
    RunFrames(1);
}

TEST_F(MeshTest, AMaterialCanUseThePictureOfAModel)
{
    StartWithPictures(64, 64);
    const int texture = Gfx::Instance().CreateTexture(128, 64);
    Gfx::Instance().RegisterTextureName(texture, "sheet.png");
    LoadXml(
        R"(<Models><Model id="crate"><Sprite texture="sheet.png" tx="64" ty="0" w="64" h="64" sort="7"/></Model></Models>)");
    // The model must have been loaded before this mesh, which refers to it by its id. The material
    // takes over the model's part of the texture, from 64 / 128 = 0.5 to 128 / 128 = 1, and the
    // sprite takes over the sort value 7.
    Sprite3D& sprite = AddSprite(R"(<Mesh num_txt="1"><Material model="crate"/></Mesh>)");
    const Material3D& material = sprite.GetMaterial(0);
    EXPECT_EQ(material.texture, texture);
    EXPECT_EQ(material.u0, 0.5f);
    EXPECT_EQ(material.u1, 1.0f);
    EXPECT_EQ(sprite.GetSort(), 7);
    // The document has neither vertices nor faces, so there is nothing to build.
    EXPECT_FALSE(sprite.BuildMesh());
}

TEST_F(MeshTest, TheExampleOfThePageIsDrawn)
{
    StartWithPictures(64, 64);
    const std::vector<std::string> examples = GetExamples("Mesh");
    ASSERT_EQ(examples.size(), 1u);
    EXPECT_TRUE(AddSprite(examples[0]).BuildMesh());
    // A texture that can't be found is logged but does not stop the mesh, which is then drawn in
    // white.
    EXPECT_TRUE(HasLogged("Texture not found:data/img/crate.png"));
    RunFrames(2);
    EXPECT_EQ(GetPixel(30, 20), 0xFFFFFFFF);
}
