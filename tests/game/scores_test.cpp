/*
 * Runs the exchange of online scores against a local HTTP server that plays back prepared answers.
 * Submit sends a scrambled XML request, and the answer fills the score tables and supplies the
 * player's online id. A whole series of requests ends in one signal, which the fixture counts
 * while it keeps calling Poll. The message format is also tested alone, without a server.
 */
#include "ProfileTest.h"
#include "core/Signal.h"
#include "game/scores/OnlineScores.h"
#include "support/GameTest.h"
#include "support/HttpServer.h"

namespace {
using testing::HasSubstr;

// Mode1 lists two players, and its CurrentPlayer element must not become a third entry. The
// copy_number is what turns up later as the online id.
const std::string TABLES = R"(<?xml version="1.0" encoding="UTF-8"?>
<HighestScores application="Game" copy_number="77">
    <Mode name="Mode1" Length="2">
        <CurrentPlayer name="abc" id="1" score="40"/>
        <Player name="Zoë &amp; Co" score="90" id="8"/>
        <Player name="abc" score="40" id="1"/>
    </Mode>
    <Mode name="Mode2" Length="0"><CurrentPlayer name="abc" id="1"/></Mode>
</HighestScores>)";

HttpServer::Answer Reply(const std::string& xml, const std::string& behind = "")
{
    return HttpServer::Reply(ScoreMessages::Scramble(xml) + behind);
}

// Skips 8 characters, the four of the blank line and the four of "dat=", to reach the scrambled
// body.
std::string GetXml(const std::string& request)
{
    return ScoreMessages::Unscramble(request.substr(request.find("\r\n\r\ndat=") + 8));
}

std::string Repeat(const std::string& text, int count)
{
    std::string all;
    while (count-- > 0)
        all += text;
    return all;
}

template <class Condition>
bool WaitUntil(Condition condition)
{
    // Gives up after 10,000 pauses of 2 ms, so at least 20 seconds. The condition is called once
    // more for the result, so it must bear being called again after it has become true.
    for (int wait = 0; wait < 10'000 && !condition(); ++wait)
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    return condition();
}

class ScoreThread : public ProfileTest
{
protected:
    ScoreThread() { m_slot.Connect(SIGNAL_SCORES_FINISHED, this, &ScoreThread::OnFinished); }
    // The slot calls a method of this object, so it has to be disconnected before the object is
    // gone.
    ~ScoreThread() override { m_slot.Disconnect(); }

    bool PollUntilFinished(int chains = 1)
    {
        return WaitUntil([&] {
            scores.Poll();
            return finished >= chains;
        });
    }

    OnlineScores& scores = OnlineScores::Instance();
    int finished = 0;
    // Starts as a function that does nothing, because calling an empty std::function would throw.
    std::function<void()> onFinished = [] {};

private:
    void OnFinished(SignalArgument argument)
    {
        // Adds the number the signal carries, not simply 1, and does so before the hook runs, so a
        // hook already sees the new count.
        finished += argument.AsInt();
        onFinished();
    }

    SignalSlot m_slot;
};

TEST(ScoreMessages, EachCharacterHasItsOwnKey)
{
    EXPECT_EQ(ScoreMessages::Scramble("<?x"), "665E10");
    // Each character takes two hex digits, in either case, and a single digit left at the end is
    // ignored.
    EXPECT_EQ(ScoreMessages::Unscramble("665e10F"), "<?x");
}

TEST(ScoreMessages, DeeplyNestedRepliesDoNotOverflowTheStack)
{
    const auto parse = [](const std::string& inside) {
        return ScoreMessages::ParseReply(
            ScoreMessages::Scramble("<HighestScores application='Game'>" + inside), "Game");
    };
    // With the root element around them, 15 nested elements make 16 levels, the deepest that is
    // accepted; 16 make 17 and are refused.
    EXPECT_TRUE(parse(Repeat("<a>", 15)));
    // These 20,000 elements are siblings, so they add no depth, and their 360,000 characters are
    // still accepted.
    EXPECT_TRUE(parse("<Mode>" + Repeat("<Player name='a'/>", 20'000)));
    EXPECT_FALSE(parse(Repeat("<a>", 16)));
    EXPECT_FALSE(parse(Repeat("<a>&#x</a>x41;", 35'000)))
        << "the parser skips these end tags, so the elements must count as nested too deeply";
    // Nothing is nested here, so it is the length alone that gets the reply refused.
    EXPECT_FALSE(parse(Repeat(" ", 600'000)));
}

TEST_F(ScoreThread, TheRequestIsWrittenAsTheServerExpects)
{
    const HttpServer server({Reply(TABLES), Reply(TABLES)});
    ASSERT_TRUE(scores.Open(server.GetHost(), "/scores/post.php", "mark"));
    ASSERT_TRUE(scores.Submit(SCORES_LOCAL));
    Common().AddScore("Mode1", 40);
    Common().AddScore("Private", 50);
    // An entry of somebody else with a better score: the request below must still send just the
    // player's own 40. The mode "Private" is left out as well.
    Common().GetScores().AddEntry("Mode1", u"filler", 60);
    Common().extra = "more";
    // The name holds the characters that XML reserves. The apostrophe may stay as it is, since the
    // attributes are in double quotes.
    Players().RenameProfile(u"Zoë \"<&>'");
    ASSERT_TRUE(scores.Submit(SCORES_WEEK));
    // Entries in the week's table show that the second answer has been read, so both requests are
    // in the list fetched next.
    ASSERT_TRUE(WaitUntil([&] { return scores.CountEntries(SCORES_WEEK, 1) > 0; }));

    const std::vector<std::string> requests = server.GetRequests();
    EXPECT_THAT(requests[0], testing::MatchesRegex("POST /scores/post.php HTTP/1.1\r\nHost: [0-9.:]+\r\n"
                                                   "User-Agent: Mozilla/4.0 [^\r]*\r\n"
                                                   "Content-Type: application/x-www-form-urlencoded\r\n"
                                                   "Content-Length: [0-9]+\r\n\r\ndat=[0-9A-F]+"));
    EXPECT_EQ(GetXml(requests[0]),
              "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n"
              R"(<HighestScores application="Game" sender_name="abc" sender_id="1" modes="0" )"
              R"(extracts="All" birthmark="mark" copy_number="0" betta_mark="0">)"
              "\n</HighestScores>\n");
    // The 77 comes from the first answer, so an id received once goes out with the next request.
    EXPECT_THAT(
        GetXml(requests[1]),
        testing::EndsWith(R"(sender_name="Zoë &quot;&lt;&amp;&gt;'" sender_id="1" modes="1" extracts="Week" )"
                          R"(birthmark="mark" copy_number="77" add="more" addver="v2" betta_mark="0">)"
                          "\n\t<Mode name=\"Mode1\" length=\"1\">\n\t\t<Player score=\"40\" id=\"1\"/>\n"
                          " \t</Mode>\n</HighestScores>\n"));
    scores.Poll();
    EXPECT_EQ(finished, 0) << "only a series of requests must be reported";
}

TEST_F(ScoreThread, ASeriesOfRequestsFillsAllFourTablesAndIsReportedOnce)
{
    // One late answer must not upset the order of the tables, and a line break or a stray digit
    // behind the message does no harm.
    const HttpServer server(
        {HttpServer::Late(Reply(TABLES)), Reply(TABLES, "\r\n"), Reply(TABLES, "F"), Reply(TABLES)});
    scores.Open(server.GetHost(), "post", nullptr);
    scores.Submit(SCORES_EVERY_PERIOD);
    // The id must already be in the profile when the listeners hear of the end.
    onFinished = [] { EXPECT_EQ(Players().GetOnlineId(), 77); };
    ASSERT_TRUE(PollUntilFinished());
    scores.Poll();
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(scores.IsFailed());

    const char* periods[] = {"\"Day\"", "\"Week\"", "\"Month\"", "\"All\""};
    for (std::size_t i = 0; i < 4; ++i) {
        EXPECT_THAT(GetXml(server.GetRequests().at(i)), HasSubstr(periods[i]));
        // The tables of the four periods have the numbers 1 to 4, in the order of the requests.
        const int table = static_cast<int>(i) + 1;
        EXPECT_THAT(scores.GetEntry(table, "Mode1", 0),
                    testing::Optional(testing::FieldsAre(u"Zoë & Co", 90, 8)));
        EXPECT_FALSE(scores.GetEntry(table, "Mode1", 2));
        // Ranks count from 0: the player's 40 comes after the 90 of the other entry. Without a
        // rank the result is -1.
        EXPECT_EQ(scores.GetRank(table, 1), 1);
        EXPECT_EQ(scores.GetRank(table, 2), -1);
        EXPECT_EQ(scores.GetRank(table, 3), -1);
    }
    // SCORE_TABLE_COUNT is one past the last table. Such a write is dropped and the count is 0.
    scores.AddEntry(SCORE_TABLE_COUNT, 1, u"outside", 1, 1);
    EXPECT_EQ(scores.CountEntries(SCORE_TABLE_COUNT, 1), 0);
    EXPECT_EQ(scores.CountEntries(-1, 1), 0);
    Restart();
    EXPECT_EQ(Players().GetOnlineId(), 77);
}

TEST_F(ScoreThread, AWrongAnswerEmptiesATableAndAFailureKeepsIt)
{
    const struct {
        HttpServer::Answer answer;
        // An empty body keeps the old entry without being a failure. A readable answer with the
        // wrong content empties the table, also without failure. A bad status, too long an answer
        // or no proper HTTP is a failure and keeps the entry, even if valid tables came with it.
        bool kept;
        bool failed;
    } cases[] = {
        {HttpServer::Reply(""), true, false},
        {HttpServer::Reply("<html>Hello</html>"), false, false},
        {Reply(R"(<HighestScores application="Other" copy_number="5"/>)"), false, false},
        {Reply(R"(<HighestScores copy_number="5"/>)"), false, false},
        {HttpServer::Reply(ScoreMessages::Scramble(TABLES), 500), true, true},
        {Reply(TABLES, Repeat(" ", 1 << 20)), true, true},
        {HttpServer::Raw("this is no HTTP"), true, true},
        {HttpServer::Raw(""), true, true},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.answer.bytes.substr(0, 80));
        const HttpServer server({4, each.answer});
        scores.Open(server.GetHost(), "post", "");
        scores.AddEntry(SCORES_DAY, 1, u"old", 1, 1);
        scores.Submit(SCORES_EVERY_PERIOD);
        // The count carries over from the earlier cases, so each waits for one more than before.
        ASSERT_TRUE(PollUntilFinished(finished + 1));
        // A bad answer does not break off the series: the remaining periods are still requested.
        EXPECT_EQ(server.GetRequests().size(), 4u);
        EXPECT_EQ(scores.CountEntries(SCORES_DAY, 1), each.kept ? 1 : 0);
        EXPECT_EQ(scores.IsFailed(), each.failed);
        // Neither the 5 of a message for another application nor the 77 of a failed answer may be
        // taken as the id.
        EXPECT_EQ(Players().GetOnlineId(), 0);
    }
}

TEST_F(ScoreThread, AServersAddressKeepsItsOwnScheme)
{
    const HttpServer server({HttpServer::Raw("")});
    scores.Open("https://" + server.GetHost(), "post", "");
    scores.Submit(SCORES_DAY);
    ASSERT_TRUE(WaitUntil([&] { return !server.GetRequests().empty(); }));
    // A TLS connection opens with a handshake record, whose first byte is 0x16, whereas plain HTTP
    // would begin with the P of POST.
    EXPECT_EQ(server.GetRequests()[0].front(), '\x16') << "a request to an https address must use TLS";
}

TEST_F(ScoreThread, TheGameDoesNotWaitForASilentServer)
{
    const HttpServer server({HttpServer::Silence()});
    const auto start = std::chrono::steady_clock::now();
    scores.Open(server.GetHost(), "post", "");
    scores.Submit(SCORES_EVERY_PERIOD);
    ASSERT_TRUE(WaitUntil([&] { return !server.GetRequests().empty(); }));
    // The first request is still without an answer here, so neither this call nor Poll nor Close
    // may wait for it.
    scores.Submit(SCORES_EVERY_PERIOD);
    scores.Poll();
    scores.Close();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
    EXPECT_FALSE(scores.Submit(SCORES_DAY));
}

TEST_F(ScoreThread, AListenerMayCloseTheExchange)
{
    const HttpServer nobody({});
    EXPECT_FALSE(scores.Open(nobody.GetHost(), "", ""));
    // Open has returned false for these arguments and yet the exchange is open, so its result
    // alone does not tell whether requests can be submitted.
    EXPECT_TRUE(scores.IsOpen());
    // Close is called from inside the signal's delivery, so the sender must cope with being closed
    // before its own call has returned.
    onFinished = [this] { scores.Close(); };
    scores.Submit(SCORES_EVERY_PERIOD);
    EXPECT_TRUE(PollUntilFinished());
    EXPECT_FALSE(scores.IsOpen());
}

using ScoreThreadInGame = GameTest;

TEST_F(ScoreThreadInGame, EachFrameTakesOverTheScoresThatHaveArrived)
{
    Start();
    // The answer has to name the running application, or its id would be ignored.
    const HttpServer server({Reply("<HighestScores copy_number='9' application='" +
                                   Application::Current()->GetAppName() + "'/>")});
    OnlineScores::Instance().Open(server.GetHost(), "post", "");
    OnlineScores::Instance().Submit(SCORES_DAY);
    EXPECT_TRUE(WaitUntil([this] {
        // Only frames are run and Poll is not called here, so the id can arrive only if the frame
        // itself takes it over.
        RunFrames();
        return Profile::Instance().GetOnlineId() == 9;
    }));
}
} // namespace
