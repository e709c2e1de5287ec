#include "game/GameCreator.h"
#include "game/profile/Profile.h"
#include "levels/krDialLock.h"

namespace {
constexpr char DIAL_MISSING[] = "HintLock2";
constexpr char BARE_SPINDLE[] = "HintSpindle";

// Returns the name of the chapter's value that is set once the spindle has its dial.
std::string GetSpindleFlag(const std::string& number)
{
    return "dials_lock_spindle" + number;
}

// A lock whose dials have eight signs each. At first, two of the dials are missing.
class krAdmissions_Dials : public krDialLock
{
public:
    krAdmissions_Dials()
        : krDialLock({.panel = "Admissions_Dials",
                      .codeFound = "dials_lock_code_found",
                      .unlocked = "dials_lock_unlocked",
                      .firstPosition = 0,
                      .lastPosition = 7,
                      .sound = "Dial_Turn",
                      .hintZone = "zone_lock",
                      .turningPosition = 8})
    {
    }

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        // In older saved games, the values of the spindles are in the scope of this scene. Copy them to the
        // chapter.
        for (const std::string number : {"1", "3"}) {
            if (Profile::Instance().GetLocalInt("spindle" + number, "Admissions_Dials") > 0)
                Profile::Instance().SetChapterInt(GetSpindleFlag(number), 1, chapter);
        }
        krDialLock::Init(level, chapter, previousLevel, previousChapter);
    }

    void CreateActions() override
    {
        // Add these remarks first. The remark about a missing dial must come before the remark about the
        // code, which has the same zone.
        for (const std::string number : {"1", "3"})
            AddZoneAction(CreateHintAction(BARE_SPINDLE + number, "zone_button" + number,
                                           "$ID_HINT_ADMISSIONS_DIALS_DIAL_MISSING_1"));
        AddZoneAction(
            CreateHintAction(DIAL_MISSING, "zone_lock", "$ID_HINT_ADMISSIONS_DIALS_DIAL_MISSING_0"));
        krDialLock::CreateActions();
    }

    bool IsActionAvailable(const std::string& name) override
    {
        if (name.starts_with(BARE_SPINDLE)) {
            const std::string number = name.substr(std::string_view(BARE_SPINDLE).size());
            return !HasAllDials() &&
                   Profile::Instance().GetChapterInt(GetSpindleFlag(number), GetChapter()) <= 0;
        }
        return name == DIAL_MISSING ? !HasAllDials() : krDialLock::IsActionAvailable(name);
    }

protected:
    bool HasAllDials() const override
    {
        return IsActionExecuted("DialsAction1") && IsActionExecuted("DialsAction2");
    }
};

const RegisterLevel<krAdmissions_Dials> registration("Dials", "Admissions");
} // namespace
