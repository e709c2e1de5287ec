#pragma once

#include "loading/IData.h"

#include <string>

class IElementLoad;

// A goal that the data describes. How far the player has come with it stands in his profile.
class Achievement : public IData
{
public:
    virtual void Load(IElementLoad& element);

    bool IsUnlocked() const;
    // Unlocked, and looked at in its window.
    bool IsSeen() const;
    bool IsPosted() const;
    // The counter, at least 0.
    int GetValue() const;
    int GetLevel() const;

    // These know nothing of groups and save nothing: the game reports to AchievementManager. Each gives the
    // score when it unlocked the achievement, else 0.
    int DoUnlock(bool notify);
    int SetProgress(int value, bool notify);
    int AddProgress(int amount, bool notify);

    void SetLevel(int level);
    void MarkSeen();
    void MarkPosted();

    std::string name;
    // Keys of localised texts.
    std::string captionId;
    std::string descriptionId;
    std::string iconModel;
    std::string imageModel;
    std::string backModel;
    // The steps of one goal share a group, and are numbered from 0.
    std::string group;
    std::string gameCenterId;
    int groupNumber = 0;
    int score = 0;
    int valueToOpen = 0;
    // While it is locked, the list shows a bar; or neither caption nor description.
    bool progress = false;
    bool secret = false;
    // False: never listed, never unlocked.
    bool visible = true;

private:
    // Its values in the profile; each key lasts until the next is asked for.
    const std::string& GetStateKey() const { return GetKey("ach_", ""); }
    const std::string& GetValueKey() const { return GetKey("ach_", "_val"); }
    const std::string& GetPostedKey() const { return GetKey("ach_", "_posted_fb"); }
    const std::string& GetLevelKey() const { return GetKey("ach_lvl_", ""); }
    const std::string& GetKey(const char* prefix, const char* ending) const;
};
