/*
 * Saves small linked shapes to a cache file, opens it with a loader and creates the shapes again
 * from their offsets. Opening a file only registers its objects with the mapper that was set for
 * their ID. Create then asks that mapper for a single object, which it reads through the loader.
 * Several tests cut or patch the file or use wrong offsets, to check that a damaged file is
 * refused as a whole and a damaged object alone.
 */
#include "loading/cache/FileMapperLoad.h"
#include "loading/cache/FileMapperSaver.h"
#include "support/Shapes.h"
#include "support/TempFolder.h"

#include <gmock/gmock.h>

#include <memory>

using testing::ElementsAre;

namespace {
class CacheTest : public testing::Test
{
protected:
    CacheTest()
    {
        shapes.shapes["circle"] = std::make_unique<Shape>();
        shapes.shapes["line"] = std::make_unique<Shape>();
        Shape& circle = *shapes.shapes["circle"];
        circle.label = "round";
        circle.size = {3, 4};
        circle.solid = true;
        circle.points = {0.5f, 1.5f};
        circle.next = shapes.shapes["line"].get();
        // "line" refers to an object that isn't saved.
        static Shape stranger;
        // The stranger is static because this pointer outlives the constructor. After loading,
        // such a reference must be null.
        shapes.shapes["line"]->next = &stranger;
    }
    std::unique_ptr<Shape> Create(FileMapperLoader& loader, const std::string& name)
    {
        // The caller owns the created shape. An unknown name makes at() throw, where operator[]
        // would silently add an offset of 0.
        return std::unique_ptr<Shape>(static_cast<Shape*>(shapes.CreateAt(loader, shapes.offsets.at(name))));
    }

    // Must stay declared before path, which is built from it.
    TempFolder folder;
    std::string path = folder.Path("a.cache");
    Shapes shapes;
};

TEST_F(CacheTest, ObjectsAreLoadedOnDemand)
{
    // No mapper is passed here, so the saver turns to the registered ones. The count of saves
    // shows that shapes was asked once.
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path));
    EXPECT_EQ(shapes.saves, 1);
    EXPECT_EQ(folder.Read("a.cache").substr(0, 4), "PMLF");

    FileMapperLoadAdd loader;
    loader.SetMapper(Shapes::ID, &shapes);
    ASSERT_TRUE(loader.Open(path, true));
    EXPECT_THAT(shapes.contents,
                ElementsAre("0 circle in " + path, "0 line in " + path, "1 elsewhere in other.cache", "end"));
    EXPECT_EQ(shapes.offsets["elsewhere"], 1234);

    const std::unique_ptr<Shape> circle = Create(loader, "circle");
    ASSERT_TRUE(circle);
    EXPECT_EQ(circle->label, "round");
    EXPECT_EQ(circle->size, math::vector2(3, 4));
    EXPECT_TRUE(circle->solid);
    EXPECT_THAT(circle->points, ElementsAre(0.5f, 1.5f));
    ASSERT_TRUE(circle->next);
    EXPECT_EQ(circle->next->label, "");
    EXPECT_EQ(circle->next->next, nullptr);
    EXPECT_EQ(loader.GetString(0xFFFFFFFF), nullptr);

    EXPECT_FALSE(loader.Open(path, true))
        << "a second file must be refused, because the owners store offsets in the first one";
}

TEST_F(CacheTest, TheSaverWritesAFileStepByStep)
{
    FileMapperSaver saver;
    saver.WriteCString("forgotten");
    saver.AllocateBuffer();
    saver.WriteBigEndian(0x41424344u);
    saver.WriteBigEndian(-2);
    saver.WriteBigEndian(1.0f);
    ASSERT_TRUE(saver.WriteBufferToFile(path));
    // The text written before AllocateBuffer is gone. The rest is big-endian: 0x41424344 gives
    // ABCD, -2 gives FF FF FF FE and 1.0 gives 3F 80 00 00. The length 12 is needed because the
    // text contains zero bytes.
    EXPECT_EQ(folder.Read("a.cache"), std::string("ABCD\xFF\xFF\xFF\xFE\x3F\x80\0\0", 12));
    EXPECT_FALSE(saver.WriteBufferToFile(folder.Path("nowhere/a.cache")));
}

TEST_F(CacheTest, ADamagedObjectDoesNotAffectTheOthers)
{
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, shapes));
    FileMapperLoadAdd loader;
    loader.SetMapper(Shapes::ID, &shapes);
    ASSERT_TRUE(loader.Open(path, true));
    // The last bytes of the file don't contain a shape.
    shapes.offsets["damaged"] = static_cast<int>(std::filesystem::file_size(path)) - 6;
    shapes.offsets["outside"] = 0x7FFFFFFF;
    EXPECT_EQ(Create(loader, "damaged"), nullptr);
    EXPECT_EQ(Create(loader, "outside"), nullptr);
    EXPECT_NE(Create(loader, "circle"), nullptr);
}

TEST_F(CacheTest, ObjectsThatReferToEachOtherInACircleAreRefused)
{
    // The circle leads to the line and the line back to the circle, so simply following the
    // references would never end.
    shapes.shapes["line"]->next = shapes.shapes["circle"].get();
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, shapes));
    FileMapperLoadAdd loader;
    loader.SetMapper(Shapes::ID, &shapes);
    ASSERT_TRUE(loader.Open(path, true));
    EXPECT_EQ(Create(loader, "circle"), nullptr);
}

TEST_F(CacheTest, ADamagedFileIsRefusedBeforeItsObjectsAreRegistered)
{
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, shapes));
    const std::string whole = folder.Read("a.cache");
    // Tries all lengths from 0 to one byte short of the whole file, each with a new loader.
    for (std::size_t size = 0; size < whole.size(); ++size) {
        folder.Write("cut.cache", whole.substr(0, size));
        FileMapperLoadAdd loader;
        loader.SetMapper(Shapes::ID, &shapes);
        EXPECT_FALSE(loader.Open(folder.Path("cut.cache"), true)) << size;
        EXPECT_EQ(loader.GetString(0), nullptr);
    }
    std::string endless = whole;
    endless[24] = '\x7F'; // the number of objects in the first table
    folder.Write("endless.cache", endless);
    EXPECT_FALSE(FileMapperLoadAdd().Open(folder.Path("endless.cache"), true));
    EXPECT_FALSE(FileMapperLoadAdd().Open(folder.Path("missing.cache"), true));
    EXPECT_TRUE(shapes.contents.empty());
}

TEST_F(CacheTest, ChunksWithoutAMapperAreSkipped)
{
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, shapes));
    FileMapperLoadAdd loader;
    EXPECT_TRUE(loader.Open(path, true));
    EXPECT_TRUE(shapes.contents.empty());
}

TEST_F(CacheTest, ADestroyedMapperIsRemovedFromTheList)
{
    // The fixture's own mapper is in the list too, so the size is compared with the earlier one
    // and not with a fixed number. A new mapper goes to the front.
    const std::size_t before = IFileMapper::GetAll().size();
    {
        Shapes more;
        EXPECT_EQ(IFileMapper::GetAll().front(), &more);
    }
    EXPECT_EQ(IFileMapper::GetAll().size(), before);
}
} // namespace
