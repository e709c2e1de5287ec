/*
 * Runs short scripts and checks their result, the order of their commands, the values they store
 * and the lines they log. Two commands exist only for these tests and write into the shared text
 * ScriptTest::notes: one leaves a trace of what ran, the other shows how a value is converted. A
 * script is given in a short form, in which a semicolon starts a new command and an arrow links a
 * command to the one before. ReadScript() turns it into a document called test.xml, and Run()
 * executes the result.
 */
#include "ScriptTest.h"

#include "game/achievements/AchievementManager.h"
#include "support/Allocations.h"
#include "ui/CollectionOfItems.h"

namespace {
// Appends, so a test that runs several scripts must clear the notes in between. It returns true
// and therefore doesn't stop the script.
SCRIPT_COMMAND(note, gsScriptCommand, .arguments = 1)
{
    ScriptTest::notes += Text(0);
    return true;
}

// Replaces the notes instead of adding to them, so the cases need no clearing.
SCRIPT_COMMAND(views, gsScriptCommand, .arguments = 1)
{
    const gsBaseCommand& value = Argument(0);
    ScriptTest::notes = FormatString("%i %i %i %i %g", value.IsBoolean(), value.AsBool(), value.AsInt(true),
                                     value.AsInt(false), static_cast<double>(value.AsFloat()));
    return true;
}

// Only the exact words true and false are boolean, so "True" is a text. The argument of AsInt()
// decides whether such a literal counts as a number: "true" gives 1 or -1. A text without a number
// is -1 as an integer but 0 as a float, and "12ab" gives its leading 12.
TEST_F(ScriptTest, AValueIsConvertedToTheTypeThatItsCommandNeeds)
{
    Profile::Instance().SetGlobalInt("three", 3);
    // A value, and what the command "views" writes about it: the results of IsBoolean, AsBool, AsInt(true),
    // AsInt(false) and AsFloat.
    const std::pair<std::string, const char*> cases[] = {
        {"true", "1 1 1 -1 0"},        {"false", "1 0 0 -1 0"},
        {"True", "0 0 -1 -1 0"},       {"-12", "0 0 -12 -12 -12"},
        {"007", "0 0 7 7 7"},          {"3.5", "0 0 3 3 3.5"},
        {"12ab", "0 0 12 12 12"},      {"-", "0 0 -1 -1 0"},
        {"gsNot(false)", "1 1 1 1 0"}, {"gsGetGlobalVar(three)", "0 1 3 3 0"},
        {"gmWait()", "0 0 -1 -1 0"},
    };
    for (const auto& [value, views] : cases) {
        Run("views(" + value + ")");
        EXPECT_EQ(notes, views) << value;
    }
    // A value element without a value is treated like a text without a number.
    Run(*ReadScripts("<ScriptFunction><gsCmd type='views'><gsVal/></gsCmd></ScriptFunction>").at(0));
    EXPECT_EQ(notes, "0 0 -1 -1 0");
}

// Two plain texts are equal here because both are read as -1. A stored 2 equals true but not 1, as
// it is then compared by truth, while the literals 1 and true differ. A lone "false" doesn't make
// a script fail, but after gsAND or gsOR it takes part in the result. Separated by semicolons, the
// gsOR commands aren't combined, so the false one ends the script.
TEST_F(ScriptTest, ConditionsCompareAndCombine)
{
    Profile::Instance().SetGlobalInt("zero", 0);
    Profile::Instance().SetGlobalInt("two", 2);
    const std::pair<const char*, bool> cases[] = {
        {"", true},
        {"false", true},
        {"gsEqual2(1, true)", false},
        {"gsEqual2(true, true)", true},
        {"gsEqual2(007, 7)", true},
        {"gsEqual2(abc, xyz)", true},
        {"gsEqual2(gsGetLocalVar(unset), -1)", true},
        {"gsEqual2(gsGetGlobalVar(two), true)", true},
        {"gsEqual2(gsGetGlobalVar(two), 1)", false},
        {"gsEqual2(1, 2) -> gsEqual2(3, 3)", true},
        {"gsGetGlobalVar(two)", true},
        {"gsGetGlobalVar(zero)", false},
        {"gsNot(gsGetGlobalVar(zero))", true},
        {"gsNot(true) -> true", false},
        {"gsAND(true)", true},
        {"gsAND(true) -> false", false},
        {"gsAND(false) -> true", false},
        {"gsAND(true) -> gsGetGlobalVar(two)", true},
        {"gsOR(false)", false},
        {"gsOR(true) -> false", true},
        {"gsOR(false) -> gsOR(false) -> gsNot(false)", true},
        {"gsOR(false) -> gsOR(false) -> gsNot(true)", false},
        {"gsOR(true); gsOR(false); gsOR(true)", false},
    };
    for (const auto& [script, result] : cases)
        EXPECT_EQ(Run(script), result) << script;
}

// A semicolon stops the script after a false command. gsAND and gsOR still run the command behind
// the arrow even if the result is already decided, but gsNot doesn't link, so its false stops at
// once. gsEqual2 runs all three arguments and is then false, so note(d) isn't reached.
TEST_F(ScriptTest, CommandsRunInTheirOrderUntilOneIsFalse)
{
    const std::pair<const char*, const char*> cases[] = {
        {"note(a); note(b); gsNot(true); note(c)", "ab"},
        {"gsOR(true) -> note(a)", "a"},
        {"gsAND(false) -> note(a)", "a"},
        {"gsNot(note(a)) -> note(b)", "a"},
        {"gsEqual2(note(a), note(b), note(c)); note(d)", "abc"},
    };
    for (const auto& [script, expected] : cases) {
        notes.clear();
        Run(script);
        EXPECT_EQ(notes, expected) << script;
    }
}

TEST_F(ScriptTest, ANamespaceRunsOnlyItsLastResult)
{
    const auto functions = ReadScripts(R"(
        <ScriptFunction><gsCmd namespace="true" type="anything">
          <gsResult><gsCmd type="note"><gsVal value="a"/></gsCmd></gsResult>
          <gsResult><gsCmd type="note"><gsVal value="b"/></gsCmd></gsResult>
        </gsCmd></ScriptFunction>
        <ScriptFunction><gsCmd namespace="true"/></ScriptFunction>)");
    EXPECT_TRUE(Run(*functions.at(0)));
    EXPECT_EQ(notes, "b");
    EXPECT_FALSE(Run(*functions.at(1)));
    EXPECT_EQ(CountLogged("test.xml:6: namespace needs a <gsResult>"), 1);
}

// The scope "House_Room" belongs to the level and "House" to the chapter. The three variables
// called a must not overwrite each other, and b shows that a value can be copied from one scope to
// another.
TEST_F(ScriptTest, ValuesAreStoredInTheirScopes)
{
    OpenLevel<GameLevel>("Room", "House")->SetScope("House_Room");
    ASSERT_TRUE(
        Run("gsEquals(a, 5); gsEqualsC(a, true); gsEqualsG(a, nonsense); gsEqualsG(b, gsGetLocalVar(a))"));
    const Profile& profile = Profile::Instance();
    EXPECT_EQ(profile.GetLocalInt("a", "House_Room"), 5);
    EXPECT_EQ(profile.GetLocalInt("a", "House"), 1);
    // The word has no number and is stored as -1, which is also what a script reads from a
    // variable that was never set.
    EXPECT_EQ(profile.GetGlobalInt("a"), -1);
    EXPECT_EQ(profile.GetGlobalInt("b"), 5);
    EXPECT_TRUE(Run("gsEqual2(gsGetChapterVar(a), 1)"));
    // With a wrong number of arguments the command is false and leaves the old value alone.
    EXPECT_FALSE(Run("gsEqualsG(b, 1, 2)"));
    EXPECT_EQ(profile.GetGlobalInt("b"), 5);
}

TEST_F(ScriptTest, ScriptsReachCollectionsAchievementsAndTheLevel)
{
    EXPECT_FALSE(Run("gmRemoveDragableItem(tool)")) << "without a level, the command must return false";
    LoadXml(R"(<Root>
        <Panels><Panel name="House_Room"><PanelControl name="tool"/></Panel></Panels>
        <property name="dolls_num_items" value="1"/><property name="dolls_item1_name" value="red"/>
        <property name="achieve_Early" value="1"/><achievement name="Early"/></Root>)");
    Manager().AddCollection("dolls");
    GameLevel* level = OpenLevel<GameLevel>("Room", "House");
    level->AddDragableItem(Find("tool"));

    // The collection "stamps" and the achievement "Unknown" don't exist, but the script must still
    // run to its end and return true.
    EXPECT_TRUE(Run("gmRemoveDragableItem(tool); cofAddItemToCollection(dolls, red); "
                    "cofAddItemToCollection(stamps, red); achOpenAchievement(Early, false); "
                    "achOpenAchievement(Unknown, false)"));
    EXPECT_FALSE(GameLevel::IsDragable(Find("tool")));
    EXPECT_TRUE(Manager().FindCollection("dolls")->HasItem("red"));
    EXPECT_TRUE(AchievementManager::Instance().Find("Early")->IsUnlocked());
    EXPECT_TRUE(HasLogged("test.xml:4: cofAddItemToCollection can't find the collection \"stamps\""));
}

// --- The log ---

TEST_F(ScriptTest, TheLogTellsWhatRanWithWhichValues)
{
    Profile::Instance().SetGlobalInt("lamps", 2);
    const char* script = "gsEqualsG(lit, gsGetGlobalVar(lamps)); gsNot(gsOR(true))";
    Run(script);
    EXPECT_EQ(CountLogged("test.xml"), 0) << "a condition must not be logged";

    Run(*ReadScript("logic", script));
    std::vector<std::string> lines = GetLog();
    // Other parts of the program write to the same log, so only the lines about scripts are kept.
    std::erase_if(lines, [](const std::string& line) { return !line.starts_with("Script "); });
    // Arguments run before the command that uses them, so they are logged first. Quotation marks
    // show a literal from the script, and a value without them was calculated. The getter is
    // logged as true, while its value 2 appears in the line of gsEqualsG.
    EXPECT_THAT(lines, testing::ElementsAre(R"(Script test.xml:2: gsGetGlobalVar("lamps") = true)",
                                            R"(Script test.xml:2: gsEqualsG("lit", 2) = true)",
                                            R"(Script test.xml:3: gsOR("true") = true)",
                                            R"(Script test.xml:3: gsNot(true) = false)"));
}

// Each script runs twice, so "aa" means that note(a) ran once per run. An unknown command is
// skipped as if it were true, together with its arguments, which is why gsNot(gsNix()) is false
// and note(a) isn't reached. A known command with a wrong number of arguments ends the script
// instead.
TEST_F(ScriptTest, EachMistakeIsLoggedOnceWithItsFileAndLine)
{
    struct Case {
        std::string functions;
        const char* line;
        const char* notes;
    };
    const Case cases[] = {
        {ScriptXml("condition", "note(a); gsNope(gsNever(), note(b)); note(c)"),
         "test.xml:3: there is no script command \"gsNope\"", "acac"},
        {ScriptXml("condition", "CmdVal(); note(a)"), "test.xml:2: there is no script command \"CmdVal\"",
         "aa"},
        {ScriptXml("condition", "gsNot(gsNix()); note(a)"),
         "test.xml:2: there is no script command \"gsNix\"", ""},
        {ScriptXml("condition", "note(a); note(b, c); note(d)"), "test.xml:3: note takes 1 arguments, not 2",
         "aa"},
        {ScriptXml("condition", "gmWait(); note(a)"), "test.xml:2: gmWait can't wait in a \"condition\"",
         "aa"},
        {"<ScriptFunction>\n<gsval/></ScriptFunction>", "test.xml:2: <gsval> is an unknown element", ""},
        {"<ScriptFunction>\n\n<ScriptFunction/></ScriptFunction>", "test.xml:3: <ScriptFunction> isn't part",
         ""},
    };
    for (const Case& each : cases) {
        notes.clear();
        // Earlier cases have logged lines with the same file name, so only the increase counts. It
        // is taken before reading, because a mistake may be logged while the script is read or
        // while it runs.
        const long before = CountLogged("test.xml");
        const auto functions = ReadScripts(each.functions);
        EXPECT_TRUE(HasLogged(each.line)) << each.line;
        Run(*functions.at(0));
        Run(*functions.at(0));
        EXPECT_EQ(CountLogged("test.xml") - before, 1) << each.line;
        EXPECT_EQ(notes, each.notes) << each.line;
    }
}

// The long name matters: a std::string made from it would have to allocate, whereas a short name
// could fit into the string object and hide the copy.
TEST_F(ScriptTest, AConditionAllocatesNothing)
{
    const auto condition = ReadScript(
        "condition",
        "gsAND(gsNot(gsGetLocalVar(a_name_that_is_too_long_for_a_short_string))) -> gsEqual2(1, 1)");
    // The first run also creates static objects, so count only the allocations of the second.
    EXPECT_TRUE(Run(*condition));
    const long before = CountAllocations();
    EXPECT_TRUE(Run(*condition));
    EXPECT_EQ(CountAllocations(), before);
}
} // namespace
