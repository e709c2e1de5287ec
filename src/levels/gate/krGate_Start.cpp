#include "anim/AnimationManager.h"
#include "levels/ActTitle.h"
#include "levels/gate/GateShared.h"
#include "shell/story/krGameManager.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>

namespace {
constexpr char OPENING_SEEN[] = "gate_start_played_start1";
constexpr char FILM[] = "Main_Gate_Start1";
constexpr char TITLE[] = "Main_Chapter start";
constexpr char HEADLAMPS[] = "Main_Gate_start_avtooff";
// The light of the headlamps. It is shown until the effect HEADLAMPS turns them off.
constexpr char BEAMS[] = "bg_headlamps";

// The road in front of the gate. On the first visit, a film and the title open the first act.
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
        AddZoneAction(CreateHintAction("HintMoon", "zone_moon", "$ID_HINT_GATE_START_MOON"));
    }

    bool IsActionAvailable(const std::string& name) override
    {
        return name == "HintMoon" || krAdventure::IsActionAvailable(name);
    }

    bool Update(float time) override
    {
        if (!krAdventure::Update(time))
            return false;
        if (m_zoomOut > 0)
            ZoomOut(time);
        return !IsClosed();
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
        // All scenes share this root node, so restore its view.
        if (m_viewBeforeFilm) {
            AnimationManager::Instance().RemoveAnimator(GetLevelRoot());
            SetView(*m_viewBeforeFilm);
        }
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
        m_viewBeforeFilm = GetView();
        Show(FindObject(BEAMS));
        const PaneObject* film =
            krGameManager::Instance().PlayMovie(FILM, GetChapter(), false, true, false, true);
        if (!film)
            return BeginTitle();
        GetLevelRoot()->PlayAnimation("gate_location_zoom_in");
        // Make the film and its frame fade out in their last seconds, so that the road appears behind them.
        Play(PanelControl::FindPane(film), "gate_film_gives_way");
    }

    // Plays the title over the road. The zoom towards the gate stops where it is.
    void BeginTitle()
    {
        if (!m_viewBeforeFilm || m_titleShown)
            return;
        m_titleShown = true;
        AnimationManager::Instance().RemoveAnimator(GetLevelRoot());
        const bool plays = StartActTitle(*this, TITLE);
        StartEffect(HEADLAMPS);
        FadeOut(FindObject(BEAMS), 0.2f);
        if (!plays)
            BeginAct();
    }

    void BeginAct()
    {
        FadeBarIn(*this);
        m_viewOfTitle = GetView();
        if (m_viewOfTitle.scale.x != m_viewBeforeFilm->scale.x)
            m_zoomOut = ZOOM_OUT_TIME;
        // Save this only now. If the player quits earlier, the film and the title must play again.
        SetValue(OPENING_SEEN);
        krGameManager::Instance().OnActBegin(ACT_I);
    }

    View GetView() const { return {GetLevelRoot()->GetPosition(), GetLevelRoot()->GetScale()}; }
    void SetView(const View& view)
    {
        GetLevelRoot()->SetPosition(view.position);
        GetLevelRoot()->SetScale(view.scale);
    }

    // Moves the picture back to where it was before the film. Called in each frame until m_zoomOut is 0.
    void ZoomOut(float time)
    {
        m_zoomOut = std::max(m_zoomOut - time, 0.0f);
        const float rest = m_zoomOut / ZOOM_OUT_TIME;
        const float near = rest * rest * (3 - 2 * rest);
        const View& end = *m_viewBeforeFilm;
        SetView({end.position + (m_viewOfTitle.position - end.position) * near,
                 end.scale + (m_viewOfTitle.scale - end.scale) * near});
    }

    static constexpr float ZOOM_OUT_TIME = 1;

    std::optional<View> m_viewBeforeFilm;
    bool m_titleShown = false;
    View m_viewOfTitle;
    // Seconds until the zoom-out ends.
    float m_zoomOut = 0;
};

const RegisterLevel<krGate_Start> registration("start", "Gate");
} // namespace
