#include "loading/cache/FileMapperLoad.h"
#include "loading/cache/FileMapperSaver.h"
#include "render/Gfx.h"
#include "scene/GfxCache.h"
#include "scene/MODEL_DESCRIPTOR.h"
#include "scene/ModelTable.h"
#include "support/GameTest.h"

// The renderer must get the same data from the data cache as from the documents.
TEST_F(GameTest, TheRendererIsWrittenToTheDataCacheAndReadFromIt)
{
    Start();
    Gfx::Instance().RegisterTexture("a.png", 5);
    Gfx::Instance().RegisterTexture("b.png", 2);
    Gfx::Instance().SetTextureLocale("b.png", "de");
    LoadXml(R"(<Models><Model id="crate"><Sprite texture="a.png" w="7" h="8"/></Model>
                       <Model id="box"/><Reference id="chest" ref="crate"/></Models>)");
    const std::string path = TempPath("all.cache");
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, GfxCache::Instance()));

    ModelTable::Destroy();
    Gfx& gfx = Gfx::Instance();
    gfx.GetTextureRegistry().clear();
    EXPECT_EQ(ModelTable::Instance().FindModelDescriptor("crate"), nullptr);
    // A texture may occur both in a document and in the cache.
    gfx.RegisterTexture("b.png", 8);
    ASSERT_TRUE(FileMapperLoad::Instance().Open(path, true));
    EXPECT_EQ(gfx.GetRegisteredTextureCount(), 2);
    const auto crate = ModelTable::Instance().FindModelDescriptor("crate");
    ASSERT_TRUE(crate);
    EXPECT_EQ(crate->sprites.at(0).w, 7);
    EXPECT_TRUE(ModelTable::Instance().FindModelDescriptor("chest"));

    // The next cache must also contain models that haven't been used yet.
    const std::string next = TempPath("next.cache");
    ASSERT_TRUE(FileMapperSaver().SaveToFile(next, GfxCache::Instance()));
    std::vector<FileMapperEntry> models;
    GfxCache::Instance().Enumerate(0, models);
    EXPECT_EQ(models.size(), 3u);
}
