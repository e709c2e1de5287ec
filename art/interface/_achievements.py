"""The achievements. The game's list shows them in this order, but begins with those that the player has won. Their
texts are ID_ACH_`name` and ID_ACH_`name`_ABOUT."""
from typing import NamedTuple


class Achievement(NamedTuple):
    name: str
    sign: str  # Unicode name of the symbol on its medal
    rank: int  # 1 bronze, 2 silver, 3 gold
    needed: int = 0  # the value that its counter must reach; 0 if nothing is counted
    group: str = ""
    hidden: bool = False


A = Achievement
# How many searches and puzzles automatic play completes in each act. A search with two stages counts twice. The
# achievements for all searches and all puzzles need the sums. properties.py also writes the numbers to
# GameProperties.xml, where src/shell/debug/AchievementsTest.cpp reads them.
SEARCHES = {"ACT I": 3, "ACT II": 6, "ACT III": 4, "Admissions": 4}
PUZZLES = {"ACT I": 9, "ACT II": 9, "ACT III": 5, "Admissions": 6}
FAMILIES = {
    "story": [
        A("CertainPartGame1", "japanese dolls", 1), A("CertainPartGame2", "dress", 1),
        A("CertainPartGame3", "european castle", 2), A("CertainPartGame4", "wilted flower", 2),
        A("FinishMainGame", "candle", 3), A("FinishMainGameExpert", "crown", 3),
        A("CertainPartGame5", "staff of aesculapius", 2), A("FinishBonusChapter", "dove of peace", 3)],
    "search": [
        A("HO_FinishTime", "bird", 1), A("HO_FinishTime_Several", "rabbit", 2, 5),
        A("HO_FinishTime_All", "horse", 3, sum(SEARCHES.values())),
        A("HO_WithoutHint", "eyeglasses", 1), A("HO_WithoutHint_Several", "eye", 2, 5),
        A("HO_WithoutHint_All", "owl", 3, sum(SEARCHES.values())),
        A("HO_CollectSpeed_1", "mouse", 1), A("HO_CollectSpeed_2", "honeybee", 2), A("HO_CollectSpeed_3", "bat", 3)],
    "puzzle": [
        A("PZ_SolveTime", "hourglass", 1), A("PZ_SolveTime_Several", "stopwatch", 2, 8),
        A("PZ_SolveTime_All", "gear", 3, sum(PUZZLES.values())),
        A("PZ_WithoutSkip", "old key", 1), A("PZ_WithoutSkip_Several", "black chess knight", 2, 8),
        A("PZ_WithoutSkip_All", "black chess queen", 3, sum(PUZZLES.values()))],
    "resolve": [
        A("Act_WithoutHint", "cat", 1, 1), A("Act_WithoutHint_Several", "fox face", 2, 2),
        A("Act_WithoutHint_All", "deer", 3, 3), A("Act_WithoutHint_Bonus", "electric torch", 2),
        A("NonStop_Time1", "hot beverage", 1, group="NonStop"),
        A("NonStop_Time2", "mantelpiece clock", 2, group="NonStop"),
        A("NonStop_All", "black sun with rays", 3, group="NonStop"), A("NonStop_Bonus", "crescent moon", 2)],
    "collection": [
        A("OneCollectible", "black chess pawn", 1, 1), A("HalfTheCollectibles", "carousel horse", 2, 8),
        A("AllCollectibles", "two women holding hands", 3, 15),
        A("Fact", "envelope", 1), A("AllFactsAct", "scroll", 2, 14), A("AllFactsGame", "open book", 3, 35),
        A("AllFactsBonus", "books", 2, 13)],
    "patience": [
        A("CutScene1", "snail", 1), A("CutScene2", "performing arts", 2), A("CutScene3", "film projector", 3),
        A("WatchCredits", "rose", 1), A("Conclusions", "scales", 2, hidden=True)],
}
# For winning all other achievements. Hidden ones don't count, because they can't be won.
FAMILIES["patience"].append(A("AllAchievements", "butterfly", 3,
                              sum(not other.hidden for family in FAMILIES.values() for other in family)))
ACHIEVEMENTS = [achievement for family in FAMILIES.values() for achievement in family]
