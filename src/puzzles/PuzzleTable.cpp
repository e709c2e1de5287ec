#include "puzzles/PuzzleTable.h"

#include "game/GameLevel.h"
#include "game/profile/Profile.h"

bool PuzzleFlag::IsSet(const GameLevel& puzzle) const
{
    if (!key)
        return false;
    const Profile& profile = Profile::Instance();
    if (scope == Global)
        return ::IsSet(key);
    if (scope == Chapter)
        return profile.GetChapterInt(key, puzzle.GetChapter()) > 0;
    return profile.GetLocalInt(key, puzzle.GetScope()) > 0;
}

void PuzzleFlag::Set(const GameLevel& puzzle) const
{
    if (!key)
        return;
    Profile& profile = Profile::Instance();
    if (scope == Global)
        profile.SetGlobalInt(key, 1);
    else if (scope == Chapter)
        profile.SetChapterInt(key, 1, puzzle.GetChapter());
    else
        profile.SetLocalInt(key, 1, puzzle.GetScope());
}
