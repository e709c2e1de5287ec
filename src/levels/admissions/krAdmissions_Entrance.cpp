#include "game/GameCreator.h"
#include "game/ValueNames.h"
#include "game/profile/Profile.h"
#include "shell/story/Acts.h"
#include "shell/story/krAdventure.h"
#include "shell/story/krGameManager.h"

namespace {
constexpr char BEGIN_ACT[] = "ResetAchivments";
constexpr char SET_PROGRESS[] = "SetProgress";
constexpr char OPENING[] = "go_Left_Corridor_Movie";

// The place where the chapter begins. The player's first click on a zone always runs the action OPENING,
// whichever zone it is.
class krAdmissions_Entrance : public krAdventure
{
public:
    void CreateActions() override
    {
        for (const char* name : {BEGIN_ACT, SET_PROGRESS})
            AddLocationAction(CreateAction(name, "", true, false));
    }

    bool IsActionAvailable(const std::string& name) override
    {
        return name == BEGIN_ACT || name == SET_PROGRESS || krAdventure::IsActionAvailable(name);
    }

    bool ExecuteAction(const std::string& name, const advActionParams& params) override
    {
        if (name == BEGIN_ACT) {
            SetValue(HINT_USED_IN_ACT, -1);
            krGameManager::Instance().OnActBegin(ACT_BONUS);
        } else if (name == SET_PROGRESS) {
            SetValue(GAME_OVER, BONUS_BEGUN);
        } else {
            return krAdventure::ExecuteAction(name, params);
        }
        return true;
    }

    bool ActivateZone(Model* zone, Model* item, int touch) override
    {
        advActionBase* opening = FindAction(OPENING);
        if (!opening || opening->IsExecuted())
            return krAdventure::ActivateZone(zone, item, touch);
        if (item)
            GameLevel::EndDrag(item);
        ClearHoverZone();
        ProfileLock lock;
        lock.Acquire();
        RunAction(opening, advActionParams(this));
        return true;
    }
};

const RegisterLevel<krAdmissions_Entrance> registration("Entrance", "Admissions");
} // namespace
