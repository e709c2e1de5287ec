// Each mistake in the data must cause one line in the log, which names the file and the element.
#include "anim/AnimationManager.h"
#include "audio/OggReader.h"
#include "loading/Documents.h"
#include "render/Gfx.h"
#include "support/GameTest.h"
#include "support/LogProblems.h"
#include "ui/PanelManager.h"
#include "video/TheoraReader.h"

#include <algorithm>

namespace {
using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;

class Mistakes : public GameTest
{
protected:
    void ExpectOneLine(const std::string& words, const std::string& file)
    {
        EXPECT_THAT(GetLog(), Contains(HasSubstr(words)).Times(1));
        EXPECT_THAT(GetLog(), Contains(AllOf(HasSubstr(words), HasSubstr(file))));
    }

    // Copies a file of the tests without its last bytes. Returns the path of the copy.
    std::string Cut(const std::string& file, std::size_t bytes, const std::string& name)
    {
        const std::string whole = ReadFile(TestData(file));
        WriteFile(TempPath(name), whole.substr(0, whole.size() - std::min(bytes, whole.size() - 60)));
        return TempPath(name);
    }
};

TEST_F(Mistakes, InADocumentAreLoggedOnceEach)
{
    StartWithPictures();
    WriteFile(TempPath("wrong.xml"), R"(<Root>
        <Data filename="other.xml"/><XMLLoad name="other.xml"/>
        <Models>
            <Modle id="lost"><Sprite w="1" h="1"/></Modle>
            <Model id="box"><Sprit w="1" h="1"/><Sprite textur="a.png" w="1" h="1"/></Model>
            <Model id="plank"><Sprite texture="gone.png" w="1" h="1"/><Sprite texture="gone.png" w="1" h="1"/></Model>
        </Models>
        <Particles><Particle name="rain" limit="1" texture="drop.png"/></Particles>
        <Splines aniname="swing" loop="true">
            <Spline type="position" name="nobody"><Point t="0" x="1"/></Spline>
            <Spline type="sound"><Point t="0.5" x="silence"/></Spline>
        </Splines>
        <Panels><Panel name="Wrong" music="unsung">
            <PanelControl mdl_idx="plank" animation="swing"><Txt text="a"/><Text font="unwritten"/></PanelControl>
            <PanelControl mdl_idx="plank" animation="swing"><Text font="unwritten"/></PanelControl>
            <PanelControl type="Button"><Shortcut val="ESCAPE"/></PanelControl>
            <PanelControl type="Particle" mdl_idx="rain"/>
        </Panel></Panels></Root>)");
    ASSERT_TRUE(Documents::Load(TempPath("wrong.xml")));
    PanelManager::Instance().AddPanel("Wrong");
    RunFrames(30, 0.1f);
    for (const char* words :
         {"<Data> has no name", "<XMLLoad> has no filename", "<Modle>", "<Sprit>", "<Txt>",
          "textur=", "gone.png", "drop.png", "nobody", "silence", "unsung", "unwritten", "ESCAPE"})
        ExpectOneLine(words, "wrong.xml");
    ExpectOneLine("gone.png", "<Model> plank");
}

// A document with a single mistake, and the line that this mistake must cause in the log.
struct Slip {
    const char* text;
    const char* line;
};
// clang-format off
constexpr Slip SLIPS[] = {
    {"<AdventureActon name='Knock'/>", "<AdventureActon> is an unknown element"},
    {"<AdventureAction PanelName='Bay' name='Wink' cursor='44'><ScriptFunction type='logic'/></AdventureAction>",
     "cursor=\"44\" isn't a cursor"},
    {"<AdventureAction PanelName='Bay' name='Oil' ItemName='oil' HintTextID='$ID_DRY'><ScriptFunction type='logic'/></AdventureAction>",
     "HintTextID=\"$ID_DRY\" is never shown"},
    {"<AdventureAction PanelName='Bay' name='Enter' ActionType='Inti' bVisual='true'><ScriptFunction type='logic'/></AdventureAction>",
     "ActionType=\"Inti\" isn't a type of action"},
    {"<AdventureAction PanelName='Bay' name='Blink'><ScriptFunction type='logic'/><ScriptFunction type='logic'/></AdventureAction>",
     "\"Blink\" has a second \"logic\" block"},
    {"<AdventureItemAction PanelName='Bay' name='item_oar'/> <AdventureItemAction PanelName='Bay' name='item_oar'/>",
     "Bay already has an action \"oar\""},
    {"<ScriptFunction><gsCmd type='gsNot'><gsVal value='0,5'/></gsCmd></ScriptFunction>", "value=\"0,5\" isn't a number"},
    {"<property name='AutoPlaySpeed' value='0,5'/>", "value=\"0,5\" isn't a number"},
    {"<ScriptFunction><gsCmd namespace='true'><gsResult><gsCmd type='gmWait'/><gsCmd type='gmWait'/></gsResult></gsCmd></ScriptFunction>",
     "a <gsResult> can only contain one <gsCmd>"},
    {"<ScriptFunction><gsCmd namespace='true'><gsResult><gsVal/></gsResult><gsResult><gsVal/></gsResult></gsCmd></ScriptFunction>",
     "a <gsCmd> can only contain one <gsResult>"},
    {"<ScriptFunction><gsCmd type='gsNot'><gsCmd type='actExecuted'/></gsCmd></ScriptFunction>",
     "actExecuted must be directly in the <gsResult> of advGetAction or advGetLocationAction: it does nothing and returns false"},
    {"<ScriptFunction><gsCmd typ='gmWait'/></ScriptFunction>", "there is no script command"},
    {"<Musics><Music name='Reel' vall='reel.ogg'/></Musics>", "the music \"Reel\" has no file"},
    {"<Models><Model idd='dart'/></Models>", "Model without id"},
    {"<Models><Model id='sand'><Sprite w='1' h='1' color='C0A060'/></Model></Models>", "color=\"C0A060\" has no alpha"},
    {"<Panels><Panel name='Typo' modl='true'/></Panels>", "<Panel> modl=\"true\" is an unknown attribute"},
    {"<Panels><Panel name='Comma'><PanelControl x='0,5'/></Panel></Panels>", "x=\"0,5\" has \",5\" after the number"},
    {"<Panels><Panel name='Mute'><PanelControl type='Button'><Shortcut val='ESC'/></PanelControl></Panel></Panels>",
     "has a Shortcut but no Action"},
    {"<Panels><Panel name='Stuck'><PanelControl type='Button'><Action name='newpanle' param='Mute'/></PanelControl></Panel></Panels>",
     "newpanle"},
    {"<Panel name='Lost' layer='2'><PanelControl/><PanelControl/></Panel>", "<Panel> in "},
    {"<Panels><Panel nam='Nobody' layer='1'/></Panels>", "<Panel> in "},
    {"<Models><Model id='dart'><Senszone><Vector/><Vector x='90' y='50'/><Vector y='90'/><Vector x='50' y='50'/></Senszone></Model></Models>",
     "Model dart: a Senszone that isn't convex"},
};
// clang-format on

TEST_F(Mistakes, EachMistakeIsLoggedOnceWithItsFileAndLine)
{
    Start();
    const std::string path = TempPath("slip.xml");
    for (const Slip& slip : SLIPS) {
        const std::size_t before = GetLog().size();
        WriteFile(path, std::string("<Root>\n") + slip.text + "</Root>");
        ASSERT_TRUE(Documents::Load(path));
        const std::vector<std::string> log = GetLog();
        EXPECT_THAT(GetLogProblems({log.begin() + static_cast<long>(before), log.end()}),
                    testing::ElementsAre(AllOf(HasSubstr(slip.line), HasSubstr(path + ":2"))))
            << slip.text;
    }
}

TEST_F(Mistakes, TheLogExplainsWhyAFileIsRefused)
{
    Start();
    WriteFile(TempPath("broken.xml"), "<Root>\n<Models>\n</Root>");
    EXPECT_FALSE(Documents::Load(TempPath("broken.xml")));
    ExpectOneLine("(line 3: ", "can't load data:" + TempPath("broken.xml"));

    WriteFile(TempPath("texts_en.txt"), "ID_NAME;saved as UTF-8\n");
    EXPECT_FALSE(PanelManager::Instance().LoadTexts(TempPath("texts_%%.txt")));
    ExpectOneLine("UTF-16", "texts_en.txt");
}

TEST_F(Mistakes, ATruncatedFilmOrSongIsLoggedOnce)
{
    Start();
    TheoraReader film;
    EXPECT_FALSE(film.Open(TempPath("missing.ogv")));
    EXPECT_FALSE(film.Open(Cut("/video/steps.ogv", 1'000'000, "head.ogv")));
    film.Open(Cut("/sound/tone.ogg", 0, "song.ogv"));
    for (const std::string& path :
         {Cut("/video/steps.ogv", 0, "whole.ogv"), Cut("/video/steps.ogv", 5, "short.ogv")}) {
        ASSERT_TRUE(film.Open(path));
        for (int round = 0; round < 2; ++round, film.Rewind())
            while (film.ReadFrame() != TheoraReader::Result::End) {
            }
    }
    for (const std::string& path :
         {Cut("/sound/tone.ogg", 0, "whole.ogg"), Cut("/sound/tone.ogg", 5, "short.ogg")}) {
        OggReader song;
        ASSERT_TRUE(song.Open(path));
        std::vector<char> samples(1 << 16);
        for (int round = 0; round < 2; ++round, song.Seek(0))
            while (song.Read(samples.data(), samples.size()) > 0) {
            }
    }
    for (const char* name : {"missing.ogv", "head.ogv", "song.ogv", "short.ogv", "short.ogg"})
        ExpectOneLine(name, name);
    EXPECT_FALSE(HasLogged("whole.og"));
}

TEST_F(Mistakes, OfTheProgramAndTheDataCacheAreLoggedToo)
{
    StartWithPictures();
    const int texture = Gfx::Instance().CreateTexture(4, 4);
    for (const int given : {texture, -1, 0, texture})
        Gfx::Instance().ReleaseTexture(given);
    ExpectOneLine("Invalid texture operation", "");

    AnimationManager::Instance().AddObject(0, "lost", 1234, "nowhere.data");
    for (int i = 0; i < 2; ++i)
        AnimationManager::Instance().GetAnimationByName("lost");
    ExpectOneLine("can't load animation:lost", "nowhere.data");
}
} // namespace
