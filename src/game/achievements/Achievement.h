#pragma once

#include "loading/IData.h"

#include <string>

class IElementLoad;

// An achievement, as the data describes it. The player's progress is stored in the profile.
class Achievement : public IData
{
public:
    virtual void Load(IElementLoad& element);

    bool IsUnlocked() const;
    // True once the achievement is unlocked and its window has been closed.
    bool IsSeen() const;
    bool IsPosted() const;
    // How far the player has progressed towards `valueToOpen`. At least 0.
    int GetValue() const;
    int GetLevel() const;

    // Each function returns the score if it has unlocked the achievement, otherwise 0. These functions don't
    // handle groups, and don't save the profile, so the game should call AchievementManager instead.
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
    // Achievements that are steps towards the same goal share a group. Their `groupNumber` starts at 0.
    std::string group;
    std::string gameCenterId;
    int groupNumber = 0;
    int score = 0;
    int valueToOpen = 0;
    // How the list shows the achievement while it is locked: `progress` adds a progress bar, and `secret`
    // hides the caption and the description.
    bool progress = false;
    bool secret = false;
    // If false, the achievement is never listed and never unlocked.
    bool visible = true;

private:
    // The keys of the achievement's values in the profile. Each result is only valid until the next call.
    const std::string& GetStateKey() const { return GetKey("ach_", ""); }
    const std::string& GetValueKey() const { return GetKey("ach_", "_val"); }
    const std::string& GetPostedKey() const { return GetKey("ach_", "_posted_fb"); }
    const std::string& GetLevelKey() const { return GetKey("ach_lvl_", ""); }
    const std::string& GetKey(const char* prefix, const char* ending) const;
};
