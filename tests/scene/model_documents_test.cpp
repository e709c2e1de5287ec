/*
 * Loads small XML documents and checks the model descriptions that come out of them: sprites by
 * language, zones, animations, positions, references and mistakes. A test calls LoadXml first and
 * then looks a model up in ModelTable by name, after choosing the application's language, because
 * the same name can give different sprites in another language. Mistakes are checked through the
 * log. For the data cache, a model is flattened into one string before and after the round trip,
 * and the two strings are compared. The last test runs the examples of the documentation through
 * the same path.
 */
#include "SceneTest.h"

#include "anim/AnimationManager.h"
#include "loading/cache/FileMapperLoad.h"
#include "loading/cache/FileMapperSaver.h"
#include "scene/GfxCache.h"
#include "scene/ModelTable.h"
#include "support/Examples.h"

using testing::ElementsAre;

namespace {
class ModelDocuments : public SceneTest
{
protected:
    void SetUp() override { Start(); }

    // The language is set before the lookup because the result depends on it. It stays set
    // afterwards, so whatever a test does next runs in the language of its last call. The result
    // is null if the model has nothing for that language.
    static std::shared_ptr<const MODEL_DESCRIPTOR> FindIn(const char* language, const char* name)
    {
        Application::Current()->SetLanguage(language);
        return ModelTable::Instance().FindModelDescriptor(name);
    }
    // Joins the texture names in the order of the sprites, so "12" means texture 1 followed by
    // texture 2. An unknown model and a model without sprites both give an empty string; use
    // FindIn to tell them apart.
    static std::string GetTextures(const char* language, const char* name)
    {
        std::string textures;
        if (const auto model = FindIn(language, name)) {
            for (const SPRITE_DESCRIPTOR& sprite : model->sprites)
                textures += sprite.texture;
        }
        return textures;
    }
};

// Collects all values of a model and of its parts, in the order in which a data cache stores them.
class Values : public IFileMapperSaver
{
public:
    // Save isn't const, but here it only feeds this object's Write methods, so the cast lets a
    // test pass the const description that the table returns.
    explicit Values(const MODEL_DESCRIPTOR& model) { const_cast<MODEL_DESCRIPTOR&>(model).Save(*this); }
    const std::string& GetText() const { return m_text; }

    // Tells just whether there is an object and adds nothing to the text. Values of the object
    // itself get into the text through WriteObject.
    std::uint32_t WriteObjectRef(IFileMapperObject* object) override { return object != nullptr; }
    std::uint32_t WriteStringRef(const char* text) override
    {
        // A null text is written as "none", so it differs from an empty one, which adds nothing.
        m_text += text ? text : "none";
        return 0;
    }
    void WriteBytes(const void* source, int count) override
    {
        // The bytes are added raw, so the text can contain zeros and is fit for comparing, not for
        // printing.
        m_text.append(static_cast<const char*>(source), static_cast<std::size_t>(count));
    }
    void WriteObject(IFileMapperObject* object) override
    {
        // The object writes its own values through this same saver, so nested parts end up in the
        // text at the place where they occur.
        if (object)
            object->Save(*this);
    }
    void WriteVector2(math::vector2 v) override
    {
        WriteFloat(v.x);
        WriteFloat(v.y);
    }
    // The space keeps neighbouring numbers apart: 1 and 23 would otherwise read the same as 12 and
    // 3. std::to_string writes six decimals, so smaller differences between floats go unnoticed.
    void WriteFloat(float value) override { m_text += " " + std::to_string(value); }
    void WriteInt(int value) override { m_text += " " + std::to_string(value); }
    void WriteCString(const char* text) override { m_text += text; }
    void WriteUInt(std::uint32_t value) override { m_text += " " + std::to_string(value); }
    void WriteBool(bool value) override { m_text += value ? " true" : " false"; }

private:
    std::string m_text;
};
} // namespace

TEST_F(ModelDocuments, EachLanguageHasItsOwnPictures)
{
    LoadXml(R"(<Models>
        <Model id="mixed"><Sprite texture="1" w="1" h="1"/><Sprite texture="2" w="1" h="1" locale="de"/>
                          <Sprite texture="3" w="1" h="1" locale="fr"/></Model>
        <Model id="all" locale="de"><Sprite texture="1" w="1" h="1"/>
                                    <Sprite texture="2" w="1" h="1" locale="fr"/></Model>
        <Model id="german"><Sprite texture="1" w="1" h="1" locale="de"/></Model>
        <Model id="later"><Sprite texture="1" w="1" h="1"/></Model>
        <Model id="later"><Sprite texture="2" w="1" h="1" locale="de"/></Model></Models>)");
    struct Case {
        const char* model;
        const char* language;
        const char* textures;
    };
    // In "mixed", a sprite without a locale is shared, so German gets "12". In "later", the German
    // sprite comes from a second Model with the same id and stands alone in German: "2", not "12".
    // In "all", the locale is on the Model, and English still gets both sprites, even the one
    // marked "fr".
    for (const Case& c : {Case{"mixed", "en", "1"},
                          {"mixed", "de", "12"},
                          {"mixed", "fr", "13"},
                          {"all", "en", "12"},
                          {"german", "en", ""},
                          {"german", "de", "1"},
                          {"later", "en", "1"},
                          {"later", "de", "2"}})
        EXPECT_EQ(GetTextures(c.language, c.model), c.textures) << c.model << " " << c.language;
    // The empty string expected above would also fit a model without sprites. This checks that
    // there is no description at all.
    EXPECT_FALSE(FindIn("en", "german"));
}

TEST_F(ModelDocuments, TheOrderOfASenszonesPointsDoesNotMatter)
{
    LoadXml(R"(<Models>
        <Model id="clockwise"><Senszone><Vector/><Vector x="9"/><Vector x="9" y="9"/></Senszone></Model>
        <Model id="counter"><Senszone><Vector/><Vector x="9" y="9"/><Vector x="9"/></Senszone></Model></Models>)");
    for (const char* name : {"clockwise", "counter"}) {
        // This is a copy, because Transform changes the points and the table's description is
        // const. The copy also outlives the temporary pointer that the lookup returns.
        math::PointSet zone = ModelTable::Instance().FindModelDescriptor(name)->zones.at(0);
        zone.Transform({});
        // The triangle has the corners (0,0), (9,0) and (9,9), so it holds the points whose y is
        // at most x. (6,3) is inside and its mirror image (3,6) is outside, whichever way round
        // the corners are listed.
        EXPECT_TRUE(zone.Contains({6, 3})) << name;
        EXPECT_FALSE(zone.Contains({3, 6})) << name;
    }
}

TEST_F(ModelDocuments, ElementsAndTheirDefaults)
{
    LoadXml(R"(<Models><Model id="m" fadeable="true">
        <Sprite texture="a" w="4" h="5" tx="1" ty="2" dx="-3" dy="6" sort="7" flipx="true" color="80FF0000"
                blend="ADDITIVE" flag="B_NORMAL|B_ACTIVE"/>
        <Sprite texture="b" w="1" h="1" num="3" flag="B_NORMAL"/>
        <Animation fps="10" flag="A_ONCE|A_RESET"><Sprite texture="c" w="1" h="1"/><Frame index="0,1,x,3"/>
            <Frame/></Animation>
        <Positions sort="5"><Vector id="p" x="1.5" y="2"/><Vector x="3" sort="2"/><Vector sort="x"/></Positions>
        <Rect xmin="10" xmax="0" ymin="1" ymax="2" sort="9"/></Model></Models>)");
    const auto model = ModelTable::Instance().FindModelDescriptor("m");
    ASSERT_TRUE(model);
    EXPECT_EQ(model->name, "m");
    EXPECT_TRUE(model->fadeable);
    ASSERT_EQ(model->sprites.size(), 2u);
    const SPRITE_DESCRIPTOR& sprite = model->sprites[0];
    EXPECT_THAT((std::vector{sprite.w, sprite.h, sprite.tx, sprite.ty, sprite.dx, sprite.dy, sprite.sort}),
                ElementsAre(4, 5, 1, 2, -3, 6, 7));
    EXPECT_TRUE(sprite.flipX);
    EXPECT_FALSE(sprite.flipY);
    EXPECT_EQ(sprite.color, 0x80FF0000);
    EXPECT_EQ(sprite.blend, 1u);
    EXPECT_EQ(sprite.flags, 0x300u);
    EXPECT_EQ(model->sprites[1].flags, 3u);
    EXPECT_EQ(model->sprites[1].color, 0xFFFFFFFF);

    ASSERT_EQ(model->animations.size(), 1u);
    EXPECT_EQ(model->animations[0].fps, 10);
    EXPECT_EQ(model->animations[0].flags, ANIM_DESCRIPTOR::Once | ANIM_DESCRIPTOR::Reset);
    // The unreadable "x" becomes 0xFFFFFFFF instead of being dropped, so the 3 after it keeps its
    // place as the fourth entry. A Frame without an index gives an empty sequence.
    EXPECT_THAT(model->animations[0].sequences,
                ElementsAre(ElementsAre(0u, 1u, 0xFFFFFFFF, 3u), testing::IsEmpty()));

    const ModelPositions positions = model->GetPositions();
    EXPECT_EQ(positions.Get("p"), math::vector2(1.5f, 2.0f));
    EXPECT_EQ(positions.GetValue("p", false), 5);
    EXPECT_EQ(positions.GetValue("p", true), 3);
    // The second point has its own sort, 2. The third has "x", which isn't a number, so it falls
    // back to the 5 of the Positions element.
    EXPECT_EQ(positions.GetValueAt(1), 2);
    EXPECT_EQ(positions.GetValueAt(2), 5);
    EXPECT_FALSE(positions.Has("q"));
    // There are three points, so index 3 is past the end and gives a zero vector.
    EXPECT_EQ(positions.GetAt(3), math::vector2());
    ASSERT_TRUE(model->rect);
    // The document has xmin 10 and xmax 0. The edges are swapped so that left is never greater
    // than right here.
    EXPECT_EQ(model->rect->left, 0);
    EXPECT_EQ(model->rect->right, 10);
    EXPECT_EQ(model->rectSort, 9);
}

TEST_F(ModelDocuments, AMistakeIsLoggedOnceAndChangesNothingElse)
{
    LoadXml(R"(<Root><Models>
        <Model><Sprite texture="a" w="1" h="1"/></Model>
        <Model id="twice"><Sprite texture="first" w="1" h="1"/></Model>
        <Model id="twice"><Sprite texture="second" w="1" h="1"/></Model>
        <Model id="morph"><Morph x="0" y="5"><Sprite texture="a" w="1" h="1"/></Morph>
                          <Morph x="30000" y="30000"/><Sprite texture="a" w="1" h="1"/></Model>
        <Model id="zone"><Senszone><Vector x="1" y="1"/></Senszone></Model>
        <Model id="flat"><Sprite texture="a" w="1"/></Model>
        <Reference id="alias" ref="twice"/><Reference id="circle" ref="circle"/><Reference id="x" ref="next"/>
        <Reference/>
    </Models><Models><Model id="next"><Sprite texture="a" w="1" h="1"/></Model></Models></Root>)");
    EXPECT_TRUE(HasLogged("Model without id"));
    EXPECT_TRUE(HasLogged("model exists:twice"));
    EXPECT_TRUE(HasLogged("Model morph: ignored a Morph"));
    EXPECT_TRUE(HasLogged("Model zone: ignored a Senszone"));
    EXPECT_TRUE(HasLogged("Model flat: a Sprite without size"));
    EXPECT_TRUE(HasLogged("invalid ref:circle"));
    // "next" does exist, but in the second Models element, after the reference to it. A reference
    // finds only what has been read before it.
    EXPECT_TRUE(HasLogged("invalid ref:next"));

    // Neither of the two models has a locale, so the first one wins and the second is ignored.
    // Compare "later" above, where the second one is for a single language.
    EXPECT_EQ(GetTextures("en", "twice"), "first");
    // One "a" and not "aa": the Sprite inside the Morph isn't among the model's own sprites, and
    // the Sprite beside it survives the ignored Morph.
    EXPECT_EQ(GetTextures("en", "morph"), "a");
    EXPECT_EQ(GetTextures("en", "next"), "a");
    // Both names refer to the same description.
    EXPECT_EQ(FindIn("en", "alias"), FindIn("en", "twice"));
}

TEST_F(ModelDocuments, ADataCacheStoresThemWithoutChanges)
{
    LoadXml(R"(<Models><Model id="m"><Sprite texture="a" w="4" h="5" tx="1" flipy="true" sort="7"/>
        <Sprite texture="b" w="1" h="1" locale="de"/><Sprite texture="c" w="1" h="1" locale="fr"/>
        <Animation fps="10" flag="A_ONCE"><Sprite texture="c" w="1" h="1" num="4"/><Frame index="0,1"/></Animation>
        <Morph x="2" y="3" class="cloth" data="x"><Sprite texture="d" w="9" h="9"/></Morph>
        <Positions sort="5"><Vector id="p" x="1.5" y="2"/><Vector x="3"/></Positions>
        <Senszone><Vector x="1" y="2"/><Vector x="3" y="4"/></Senszone><Rect xmax="10" sort="9"/></Model></Models>)");
    // This pointer is kept to the end of the test. If the description were freed, the one from the
    // cache could get the same address and the comparison of the two pointers would mean nothing.
    const auto fromDocument = FindIn("de", "m");
    const std::string values = Values(*fromDocument).GetText();

    const std::string path = TempPath("cache.data");
    ASSERT_TRUE(FileMapperSaver().SaveToFile(path, GfxCache::Instance()));
    ASSERT_TRUE(FileMapperLoad::Instance().Open(path, true));
    const auto fromCache = FindIn("de", "m");
    ASSERT_TRUE(fromCache);
    EXPECT_NE(fromCache, fromDocument);
    EXPECT_EQ(fromCache->name, "m");
    EXPECT_EQ(Values(*fromCache).GetText(), values);
    // A second lookup returns the same object, so the description is read from the cache once and
    // then kept.
    EXPECT_EQ(FindIn("de", "m"), fromCache);
    // The values compared above are those for German. The cache must also hold the sprites of
    // other languages: the shared "a" and the French "c", without the German "b".
    EXPECT_EQ(GetTextures("fr", "m"), "ac");

    // A document can still add sprites to a model of the cache.
    LoadXml(R"(<Models><Model id="m"><Sprite texture="new" w="1" h="1" locale="it"/></Model></Models>)");
    // The result isn't "anew": as with "later" above, a sprite from a second Model element stands
    // alone in its language.
    EXPECT_EQ(GetTextures("it", "m"), "new");
}

TEST_F(ModelDocuments, AListOfAnimationsReadsTheirDocuments)
{
    const std::string path = TempPath("moves.xml");
    // The file must exist before the list is loaded, since loading the list reads the documents it
    // names. The animation is then found by its aniname, not by the name of the file.
    WriteFile(path, R"(<Splines aniname="move"><Spline type="position"><Point t="0"/></Spline></Splines>)");
    LoadXml("<Animations><Animation name='" + path + "'/><Animation name='missing.xml'/></Animations>");
    EXPECT_GE(AnimationManager::Instance().FindAnimation("move"), 0);
    EXPECT_TRUE(HasLogged("Animation not found:missing.xml"));
    EXPECT_FALSE(HasLogged("<Animations>"));
}

TEST_F(ModelDocuments, TheExamplesInTheDocumentationWork)
{
    const std::vector<std::string> examples = GetExamples("Models");
    // Without this, the loop below would pass with nothing checked if no examples were found.
    ASSERT_FALSE(examples.empty());
    for (const std::string& example : examples)
        EXPECT_TRUE(LoadXml(example));

    // The numbers from here on belong to the examples ex_btn, ex_spark and ex_box. Whoever changes
    // those examples in the documentation must change them here too.
    const Model* button = Show("ex_btn");
    EXPECT_EQ(button->GetSpriteCount(), 4);
    EXPECT_EQ(button->GetLocalRect().GetMin(), math::vector2(-100, -30));
    EXPECT_EQ(button->GetLocalRect().GetMax(), math::vector2(100, 30));
    Model* spark = Show("ex_spark");
    EXPECT_TRUE(spark->HitTest({30, 30}));
    EXPECT_FALSE(spark->HitTest({33, 30}));
    EXPECT_EQ(Show("ex_box")->GetLocalRect().GetMax(), math::vector2(600, 80));
}
