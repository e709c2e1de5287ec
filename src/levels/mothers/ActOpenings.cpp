#include "game/GameCreator.h"
#include "game/profile/Profile.h"
#include "levels/ActTitle.h"
#include "shell/diary/krDiary.h"
#include "shell/story/krAdventure.h"
#include "shell/story/krGameManager.h"

namespace {
// The numbers of two diary pages with clues. Each page says what the player is looking for in an act, and is
// removed when the player no longer needs it.
constexpr int UNDER_THE_TEMPLE = 0;
constexpr int ASK_YOUR_GRANDMOTHER = 6;

// A scene that plays the title of an act on the first visit, and then begins this act.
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
        // Save this only now. If the player quits during the title, the act hasn't changed, and the title
        // must play again.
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
        // OnActBegin has just added the last page of the diary. Add the first page after it, because the
        // diary opens at the page that was added most recently.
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
