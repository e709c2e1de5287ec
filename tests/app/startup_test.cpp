/*
 * Tests the queue that leads the game from its start to its first panels, with a stub application
 * that writes down what it is asked to do. Read parses elements, which either push steps onto the
 * queue or take effect at once, and Step runs one frame of the queue and returns the calls of that
 * frame. An empty result means that the queue waited, or that its step needed no noted call. The
 * tests themselves play the slow parts: they call `preloaded` when textures are done, set the
 * number of loader threads and send the logo signal.
 */
#include "app/StartupQueue.h"
#include "loading/formats/XMLDocumentLoad.h"
#include "support/StubApplication.h"
#include "support/TempFolder.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
class StartupTest : public testing::Test
{
protected:
    StartupTest()
    {
        // The steps name files such as more.xml without a folder, so these must be found in the
        // temporary one.
        std::filesystem::current_path(m_folder.Path(""));
        // The queue is a singleton and would otherwise keep steps from the test before.
        StartupQueue::Destroy();
    }
    // Runs before m_folder is destroyed, so the process has left the folder by then.
    ~StartupTest() override { std::filesystem::current_path("/"); }

    void Read(const std::string& elements)
    {
        // A document has exactly one root, so this allows a test to pass several elements.
        ASSERT_TRUE(XMLDocumentLoad(nullptr).Parse(("<Root>" + elements + "</Root>").c_str(), 0));
    }
    // Runs the startup queue for one frame. Returns the queue's calls to the application, such as "panel
    // Menu".
    std::vector<std::string> Step()
    {
        // Drops calls that were made while documents were read, so the result belongs to this
        // frame alone.
        application.calls.clear();
        StartupQueue::Instance().Update();
        return application.calls;
    }

    TempFolder m_folder;
    StubApplication application;
};

TEST_F(StartupTest, WithoutStepsTheApplicationIsNotifiedOnce)
{
    EXPECT_FALSE(StartupQueue::Instance().IsFinished());
    EXPECT_THAT(Step(), ElementsAre("finished"));
    EXPECT_TRUE(StartupQueue::Instance().IsFinished());
    EXPECT_THAT(Step(), IsEmpty());
}

TEST_F(StartupTest, EachFrameRunsOneStepInOrder)
{
    m_folder.Write("more.xml", "<Root><NewPanel name='Last'/></Root>");
    // The second frame reads more.xml, whose step goes to the end of the queue. That is why "Last"
    // opens after "Menu", although its document was read earlier. The preload is "shown" because a
    // loading panel is open.
    Read("<LoadingPanel name='Wait'/><XMLLoad filename='more.xml'/><LoadTextures block='3'/>"
         "<NewPanel name='Menu'/>");
    EXPECT_THAT(Step(), ElementsAre("panel Wait"));
    EXPECT_THAT(Step(), IsEmpty());
    EXPECT_THAT(Step(), ElementsAre("preload 3 shown"));
    EXPECT_THAT(Step(), IsEmpty());
    // Reports that the textures are loaded. The callback is taken out first, so it can't be called
    // twice.
    std::exchange(application.preloaded, nullptr)();
    EXPECT_THAT(Step(), ElementsAre("panel Menu"));
    EXPECT_THAT(Step(), ElementsAre("panel Last"));
    EXPECT_THAT(Step(), ElementsAre("finished"));
}

TEST_F(StartupTest, TheQueueWaitsUntilTheLastLogoHasBeenShown)
{
    Read("<LogoFolder folder='logos'/><NewPanel name='Menu'/>");
    // The folder has no logo, so there is nothing to wait for.
    EXPECT_THAT(Step(), IsEmpty());
    EXPECT_THAT(Step(), ElementsAre("panel Menu"));

    // Stands in for a step that shows logos: by returning false, Execute makes the queue wait for
    // the signal with the value 1. The value 0 means that more logos follow, so it doesn't end the
    // wait.
    struct Holding : LoadingAction {
        bool IsReady() override { return true; }
        bool Execute() override
        {
            // The signal may already be sent before this function returns.
            if (atOnce)
                EmitSignal(SIGNAL_LOGO_STEP, 1);
            return false;
        }
        bool atOnce = false;
    };
    StartupQueue::Instance().Push(std::make_unique<Holding>());
    Read("<NewPanel name='A'/>");
    EXPECT_THAT(Step(), IsEmpty());
    EmitSignal(SIGNAL_LOGO_STEP, 0);
    EXPECT_THAT(Step(), IsEmpty());
    EmitSignal(SIGNAL_LOGO_STEP, 1);
    EXPECT_THAT(Step(), ElementsAre("panel A"));

    auto atOnce = std::make_unique<Holding>();
    atOnce->atOnce = true;
    // This step sends the signal from inside Execute, before the queue knows that it has to wait.
    // If the queue forgot such a signal, panel B would never open.
    StartupQueue::Instance().Push(std::move(atOnce));
    Read("<NewPanel name='B'/>");
    EXPECT_THAT(Step(), IsEmpty());
    EXPECT_THAT(Step(), ElementsAre("panel B"));
}

TEST_F(StartupTest, StepsWaitForTheDocumentsThatTheyNeed)
{
    Read("<NewPanel name='Unknown'/><LoadTextures block='1'/>");
    // No thread runs; the number alone holds the queue back. Once it is 0, no document can bring
    // the unknown panel any more, so the step runs anyway.
    application.SetLoaderThreadCount(1);
    EXPECT_THAT(Step(), IsEmpty());
    application.SetLoaderThreadCount(0);
    EXPECT_THAT(Step(), ElementsAre("panel Unknown"));

    application.SetLoaderThreadCount(1);
    EXPECT_THAT(Step(), IsEmpty()) << "LoadTextures must wait for the documents that name the textures";
    application.SetLoaderThreadCount(0);
    EXPECT_THAT(Step(), ElementsAre("preload 1"));
    std::exchange(application.preloaded, nullptr)();

    application.SetLoaderThreadCount(1);
    EXPECT_THAT(Step(), IsEmpty())
        << "the game must wait, because the document of the first panel may still be loading";
    application.SetLoaderThreadCount(0);
    EXPECT_THAT(Step(), ElementsAre("finished"));
}

TEST_F(StartupTest, ParametersSetTheLanguage)
{
    // The mapping file doesn't exist, which must not stop the step. The second element has no
    // attributes and must leave the language as it is.
    Read("<Parametrs Localization='de' LocalisationTexts='texts.txt' Mapping='missing.cache'/><Parametrs/>");
    EXPECT_THAT(Step(), ElementsAre("texts texts.txt"));
    EXPECT_EQ(application.GetLanguage(), "de");
    EXPECT_THAT(Step(), IsEmpty());
    EXPECT_EQ(application.GetLanguage(), "de");
}

TEST_F(StartupTest, SettingsTakeEffectAtOnce)
{
    // Names two different locales, one of them twice, so the number of locales must be 2.
    m_folder.Write("a.xml", "<Root><Locale name='de'/><Locale name='de'/><Locale name='EN'/></Root>");
    Read("<Initialisation local='DE' fader='-1'/><Initialisation fader='0.5'/><Data name='a.xml'/>"
         "<Loading name='Wait' val='2' offset='0.5' load='true'/><Loading val='1'/><Logo name='a.png'/>");
    // Step is never called here, so all these calls come from parsing alone. A negative fader is
    // replaced by 3, and a Loading element without a name makes no call.
    EXPECT_THAT(application.calls,
                ElementsAre("fade 3.000000", "fade 0.500000", "loading Wait 2 0.500000 preload"));
    EXPECT_EQ(application.GetLanguage(), "en");
    EXPECT_EQ(application.GetLocaleCount(), 2);
    EXPECT_TRUE(application.HasLogos());
}
} // namespace
