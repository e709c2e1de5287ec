#include "game/GameCreator.h"
#include "game/profile/Profile.h"
#include "levels/ActTitle.h"
#include "shell/diary/krDiary.h"
#include "shell/story/krAdventure.h"
#include "shell/story/krGameManager.h"

namespace {
// What the player is after in an act stands under "Clues" for as long as the act lasts.
constexpr int UNDER_THE_TEMPLE = 0;
constexpr int ASK_YOUR_GRANDMOTHER = 6;

// A scene whose first visit plays the title of an act, and begins that act.
class krActOpening : public krAdventure
{
public:
    krActOpening(const char* title, const char* seen) : m_title(title), m_seen(seen) {}

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        if (Profile::Instance().GetLocalInt(m_seen, GetScope()) <= 0 && !StartActTitle(*this, m_title))
            EndTitle();
    }

    bool OnAnimationComplete(const std::string& name) override
    {
        if (name != m_title)
            return false;
        EndTitle();
        return true;
    }

private:
    virtual void ChangeAct(krGameManager& manager) = 0;

    void EndTitle()
    {
        FadeBarIn(*this);
        // Only now: whoever quits before has not had the act changed.
        Profile::Instance().SetLocalInt(m_seen, 1, GetScope());
        ChangeAct(krGameManager::Instance());
    }

    const char* m_title;
    const char* m_seen;
};

struct krMothers_Start : krActOpening {
    krMothers_Start() : krActOpening("Main_Chapter2 start", "mothers_start_played_start1") {}
    void ChangeAct(krGameManager& manager) override
    {
        manager.OnActBegin(ACT_II);
        krDiary::OpenPage("Mothers", ASK_YOUR_GRANDMOTHER, krDiary::CLUES);
        // The act has opened the last page, which is the player's own. The book opens at this one.
        krDiary::OpenPage("Mothers", 0, krDiary::STORY);
    }
};

struct krMothers_Cemetery : krActOpening {
    krMothers_Cemetery() : krActOpening("Main_Chapter3 start", "Mothers_Cemetery_played_start") {}
    void ChangeAct(krGameManager& manager) override
    {
        manager.OnActEnd(ACT_II);
        manager.OnActBegin(ACT_III);
        krDiary::DeactivatePage("Mothers", ASK_YOUR_GRANDMOTHER, krDiary::CLUES);
        krDiary::OpenPage("Mothers", UNDER_THE_TEMPLE, krDiary::CLUES);
        ShowTutorialText("$ID_HINT_MOTHERS_CEMETERY_ARRIVAL");
    }
};

const RegisterLevel<krMothers_Start> houseFront("House_Front", "Mothers");
const RegisterLevel<krMothers_Cemetery> cemetery("Cemetery", "Mothers");
} // namespace
