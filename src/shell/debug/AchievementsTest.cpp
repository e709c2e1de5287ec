// Checks the achievements of an automatic play-through at the highest difficulty, at the start and at the end
// of each act.
#include "Testing/TestManager.h"
#include "game/GameProperties.h"
#include "game/achievements/AchievementManager.h"
#include "shell/debug/PlayThrough.h"
#include "shell/diary/krDiary.h"
#include "shell/story/krGameManager.h"

#include <algorithm>
#include <span>

namespace {
// Prefixes of the game properties that count the puzzles and searches of an act, such as "Puzzles_ACT I". A
// State (see below) can contain a prefix instead of a value. The expected value is then the sum of these
// properties over all finished acts.
constexpr char P[] = "Puzzles_";
constexpr char S[] = "Searches_";

struct State {
    bool unlocked;
    // The expected value of the achievement's counter. If below 0, the achievement isn't checked.
    int value;
    const char* property = nullptr;
};
// O returns the state of an unlocked (open) achievement, C that of a locked (closed) one. The argument is the
// expected value, or a prefix.
constexpr State O(int value)
{
    return {true, value};
}
constexpr State O(const char* property)
{
    return {true, 0, property};
}
constexpr State C(int value)
{
    return {false, value};
}
constexpr State C(const char* property)
{
    return {false, 0, property};
}
constexpr State ANY = {false, -1};

constexpr std::string_view ACTS[] = {ACT_I, ACT_II, ACT_III, ACT_BONUS};
struct Expectation {
    const char* achievement;
    // Two states for each act: at its start and at its end.
    State states[2 * std::size(ACTS)];
};
// clang-format off
constexpr Expectation EXPECTATIONS[] = {
    //                           act I         act II        act III       bonus chapter
    {"HO_FinishTime",           {C(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0)}},
    {"HO_FinishTime_Several",   {C(0),  C(S),  C(S),  O(S),  O(S),  O(S),  O(S),  O(S)}},
    {"HO_FinishTime_All",       {C(0),  C(S),  C(S),  C(S),  C(S),  C(S),  C(S),  O(S)}},
    {"HO_WithoutHint",          {C(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0)}},
    {"HO_WithoutHint_Several",  {C(0),  C(S),  C(S),  O(S),  O(S),  O(S),  O(S),  O(S)}},
    {"HO_WithoutHint_All",      {C(0),  C(S),  C(S),  C(S),  C(S),  C(S),  C(S),  O(S)}},
    {"HO_CollectSpeed_1",       {C(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0)}},
    {"HO_CollectSpeed_2",       {C(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0)}},
    {"HO_CollectSpeed_3",       {C(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0)}},
    {"PZ_SolveTime",            {C(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0)}},
    {"PZ_SolveTime_Several",    {C(0),  O(P),  O(P),  O(P),  O(P),  O(P),  O(P),  O(P)}},
    {"PZ_SolveTime_All",        {C(0),  C(P),  C(P),  C(P),  C(P),  C(P),  C(P),  O(P)}},
    {"PZ_WithoutSkip",          {C(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0)}},
    {"PZ_WithoutSkip_Several",  {C(0),  O(P),  O(P),  O(P),  O(P),  O(P),  O(P),  O(P)}},
    {"PZ_WithoutSkip_All",      {C(0),  C(P),  C(P),  C(P),  C(P),  C(P),  C(P),  O(P)}},
    {"Act_WithoutHint",         {C(0),  O(1),  O(1),  O(2),  O(2),  O(3),  O(3),  O(3)}},
    {"Act_WithoutHint_Several", {C(0),  C(1),  C(1),  O(2),  O(2),  O(3),  O(3),  O(3)}},
    {"Act_WithoutHint_All",     {C(0),  C(1),  C(1),  C(2),  C(2),  O(3),  O(3),  O(3)}},
    {"Act_WithoutHint_Bonus",   {C(0),  C(0),  C(0),  C(0),  C(0),  C(0),  C(0),  O(0)}},
    {"NonStop_Time1",           {C(0),  C(0),  C(0),  C(0),  C(0),  O(0),  O(0),  O(0)}},
    {"NonStop_Time2",           {C(0),  C(0),  C(0),  C(0),  C(0),  O(0),  O(0),  O(0)}},
    {"NonStop_All",             {C(0),  C(0),  C(0),  C(0),  C(0),  O(0),  O(0),  O(0)}},
    {"NonStop_Bonus",           {C(0),  C(0),  C(0),  C(0),  C(0),  C(0),  C(0),  O(0)}},
    {"CutScene1",               {O(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0)}},
    {"CutScene2",               {C(0),  C(0),  C(0),  C(0),  C(0),  C(0),  O(0),  O(0)}},
    {"CutScene3",               {C(0),  C(0),  C(0),  C(0),  C(0),  C(0),  O(0),  O(0)}},
    {"CertainPartGame1",        {C(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0)}},
    {"CertainPartGame2",        {C(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0)}},
    {"CertainPartGame3",        {C(0),  C(0),  C(0),  O(0),  O(0),  O(0),  O(0),  O(0)}},
    {"CertainPartGame4",        {C(0),  C(0),  C(0),  C(0),  C(0),  O(0),  O(0),  O(0)}},
    {"CertainPartGame5",        {C(0),  C(0),  C(0),  C(0),  C(0),  C(0),  C(0),  O(0)}},
    {"OneCollectible",          {C(0),  O(3),  O(3),  O(7),  O(7),  O(12), O(12), O(15)}},
    {"HalfTheCollectibles",     {C(0),  C(3),  C(3),  C(7),  C(7),  O(12), O(12), O(15)}},
    {"AllCollectibles",         {C(0),  C(3),  C(3),  C(7),  C(7),  C(12), C(12), O(15)}},
    {"Fact",                    {C(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0),  O(0)}},
    {"AllFactsAct",             {C(0),  O(14), O(14), O(14), ANY,   O(14), O(14), O(14)}},
    {"AllFactsGame",            {C(0),  C(14), C(14), ANY,   ANY,   O(35), O(35), O(35)}},
    {"AllFactsBonus",           {C(0),  C(0),  C(0),  C(0),  C(0),  C(0),  C(0),  O(13)}},
    {"Conclusions",             {C(0),  ANY,   ANY,   ANY,   ANY,   ANY,   ANY,   ANY}},
    {"FinishMainGame",          {C(0),  C(0),  C(0),  C(0),  C(0),  O(0),  O(0),  O(0)}},
    {"FinishMainGameExpert",    {C(0),  C(0),  C(0),  C(0),  C(0),  O(0),  O(0),  O(0)}},
    {"FinishBonusChapter",      {C(0),  C(0),  C(0),  C(0),  C(0),  C(0),  C(0),  O(0)}},
    {"WatchCredits",            {C(0),  C(0),  C(0),  C(0),  C(0),  C(0),  O(0),  O(0)}},
    {"AllAchievements",         {C(1),  C(16), C(16), C(20), C(20), C(29), C(32), O(43)}},
};
// clang-format on

int Count(const char* property, std::size_t acts)
{
    int count = 0;
    for (const std::string_view act : std::span(ACTS).first(acts))
        count += GameProperties::Instance().GetInt(std::string(property).append(act));
    return count;
}

void CheckAll(const krGameManager& manager, std::string_view act, bool atEnd)
{
    const auto found = std::ranges::find(ACTS, act);
    if (found == std::end(ACTS))
        return;
    const auto before = static_cast<std::size_t>(found - std::begin(ACTS));
    const std::size_t done = atEnd ? before + 1 : before;
    const std::size_t column = 2 * before + (atEnd ? 1 : 0);
    for (const Expectation& expected : EXPECTATIONS) {
        const State state = expected.states[column];
        if (state.value >= 0)
            manager.CheckAchievement(expected.achievement, state.unlocked,
                                     state.property ? Count(state.property, done) : state.value);
    }
}

const char* Describe(bool unlocked)
{
    return unlocked ? "open" : "closed";
}
} // namespace

void krGameManager::CheckAchievementsAtActStart(const std::string& act)
{
    m_checkPrefix = act + "(Start)";
    // Finish this test now: it only observes the other tests, and must not keep the program running.
    TestManager::Instance().FinishTest(ACHIEVEMENTS_TEST, ALL_ACHIEVEMENTS);
    CheckAll(*this, act, false);
}

void krGameManager::CheckAchievementsAtActEnd(const std::string& act)
{
    m_checkPrefix = act + "(End)";
    // Add these two facts, in case automatic play hasn't found them.
    if (act == ACT_III) {
        for (const int fact : {19, 20})
            krDiary::Instance().AddFact("Mothers", fact, nullptr);
    }
    CheckAll(*this, act, true);
}

void krGameManager::CheckAchievement(const std::string& name, bool unlocked, int value) const
{
    const auto fail = [&](const std::string& what, int line) {
        TestManager::Instance().FailTest(ACHIEVEMENTS_TEST, ALL_ACHIEVEMENTS,
                                         m_checkPrefix + ". Achievement " + name + " " + what, line,
                                         ".\\AchievementsTest");
    };
    const Achievement* achievement = AchievementManager::Instance().Find(name);
    if (!achievement) {
        fail("not exists", 21);
        return;
    }
    if (achievement->IsUnlocked() != unlocked)
        fail(FormatString("open state is wrong. Now: %s; Must be: %s", Describe(!unlocked),
                          Describe(unlocked)),
             15);
    if (achievement->GetValue() != value)
        fail(FormatString("value is wrong. Now: %i; Must be: %i", achievement->GetValue(), value), 18);
}
