#include "anim/AnimationManager.h"
#include "levels/ActTitle.h"
#include "levels/gate/Grounds.h"
#include "shell/story/krGameManager.h"

namespace {
constexpr char OPENING_SEEN[] = "gate_start_played_start1";
constexpr char FILM[] = "Main_Gate_Start1";
constexpr char TITLE[] = "Main_Chapter start";
constexpr char HEADLAMPS[] = "Main_Gate_start_avtooff";

// The road before the gate. The first visit opens the first act, with a film and its title.
class krGate_Start : public krAdventure
{
public:
    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        krAdventure::Init(level, chapter, previousLevel, previousChapter);
        ShowBoards(*this, "bg_boardsup*", true);
        ShowBoards(*this, "bg_boardsdown*", false);
        Show(FindObject("bg_mailboxopen"), IsSet(MAILBOX_OPEN));
        if (IsSet(OPENING_SEEN))
            AddForestSounds(*this);
        else
            BeginFilm();
    }

    void CreateActions() override
    {
        AddZoneAction(CreateHintAction("HintMoon", "zone_moon", "$ID_HINT_GATE_START_MOON", 1, true));
    }

    bool IsActionAvailable(const std::string& name) override
    {
        return name == "HintMoon" || krAdventure::IsActionAvailable(name);
    }

    bool OnAnimationComplete(const std::string& name) override
    {
        if (name == FILM || name == "Movie_widescreen")
            BeginTitle();
        else if (name == TITLE)
            BeginAct();
        else
            return name == HEADLAMPS;
        return true;
    }

protected:
    void OnClose() override
    {
        EndZoom();
        krAdventure::OnClose();
    }

private:
    struct View {
        math::vector2 position;
        math::vector2 scale;
    };

    void BeginFilm()
    {
        Show(GetMenuZoneRoot(), false);
        m_viewBeforeFilm = {GetLevelRoot()->GetPosition(), GetLevelRoot()->GetScale()};
        if (krGameManager::Instance().PlayMovie(FILM, GetChapter(), false, true, false, true))
            GetLevelRoot()->PlayAnimation("gate_location_zoom_in");
        else
            BeginTitle();
    }

    // False when the film isn't running. The root is that of all scenes: it must be left as it was.
    bool EndZoom()
    {
        const std::optional<View> view = std::exchange(m_viewBeforeFilm, std::nullopt);
        if (!view)
            return false;
        AnimationManager::Instance().RemoveAnimator(GetLevelRoot());
        GetLevelRoot()->SetPosition(view->position);
        GetLevelRoot()->SetScale(view->scale);
        return true;
    }

    void BeginTitle()
    {
        if (!EndZoom())
            return;
        const bool plays = StartActTitle(*this, TITLE);
        StartEffect(HEADLAMPS);
        if (!plays)
            BeginAct();
    }

    void BeginAct()
    {
        FadeBarIn(*this);
        // Only now: whoever quits before has not had the act begun.
        SetValue(OPENING_SEEN);
        krGameManager::Instance().OnActBegin(ACT_I);
    }

    std::optional<View> m_viewBeforeFilm;
};

const RegisterLevel<krGate_Start> registration("start", "Gate");
} // namespace
