// Plays films. A film is a panel inside the frame "Movie_widescreen". It ends with the animation of its
// panel, or when the player skips it.

#include "adventure/travel/ContainerNode.h"
#include "adventure/travel/advGameManager.h"
#include "anim/AnimationManager.h"
#include "audio/MusicManager.h"
#include "audio/SoundManager.h"
#include "core/App.h"
#include "core/Timer.h"
#include "game/GameLevel.h"
#include "game/ValueNames.h"
#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "input/ZoomRecognizer.h"
#include "scene/Stage.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

#include <utility>

namespace {
constexpr const char* FRAME = "Movie_widescreen";
constexpr const char* SKIP_BUTTON = "VideoSkip";
constexpr float MOVIE_FADE = 0.5f;
constexpr float IDLE_TIME = 2;
constexpr float LONGEST_LAG = 0.2f;

advTransition MakeRequest(std::string movie, std::string chapter, TransitionParams params, bool bShowSkip,
                          bool bNewPanel, bool bLoadingScreen)
{
    advTransition request{advTransition::StartMovie, std::move(movie), std::move(chapter), params};
    request.movieFlags = (bShowSkip ? advTransition::MovieShowSkip : 0u) |
                         (bNewPanel ? advTransition::MovieNewPanel : 0u) |
                         (bLoadingScreen ? advTransition::MovieLoadingScreen : 0u);
    return request;
}

void ClosePanel(const ref<PaneObject>& panel)
{
    if (panel)
        panel->Close();
}

PaneObject* OpenMoviePanel(const std::string& name, bool bNewPanel)
{
    PanelManager& panels = PanelManager::Instance();
    if (panels.FindDescription(name.c_str()))
        return bNewPanel ? panels.NewPanel(name) : panels.CreatePanel(name);

    Log("advGameManager::StartMovie: no panel %s, the story goes on without the film", name.c_str());
    if (bNewPanel)
        panels.CloseAllPanels(true);
    PaneObject* standIn = PaneObject::Create(nullptr);
    standIn->SetName(name);
    standIn->PlayAnimationIndex(-1, 0.001f);
    return standIn;
}
} // namespace

// --- Requests ---

PaneObject* advGameManager::StartMovie(std::string movie, std::string chapter, bool bUseTransition,
                                       TransitionParams params, bool bShowSkip, bool bNewPanel,
                                       bool bLoadingScreen)
{
    if (!AcceptsRequests())
        return nullptr;
    return RequestMovie(
        MakeRequest(std::move(movie), std::move(chapter), params, bShowSkip, bNewPanel, bLoadingScreen),
        bUseTransition);
}

PaneObject* advGameManager::PlayMovie(std::string movie, std::string chapter, bool bUseTransition,
                                      bool bShowSkip, bool bNewPanel, bool bLoadingScreen)
{
    return StartMovie(std::move(movie), std::move(chapter), bUseTransition,
                      TransitionParams::Faded(MOVIE_FADE), bShowSkip, bNewPanel, bLoadingScreen);
}

PaneObject* advGameManager::ReplayMovie(std::string movie, std::string chapter,
                                        std::optional<advTransition> after, bool bUseTransition,
                                        bool bShowSkip, bool bNewPanel, bool bLoadingScreen)
{
    if (!AcceptsRequests())
        return nullptr;
    advTransition request =
        MakeRequest(std::move(movie), std::move(chapter), TransitionParams::Faded(MOVIE_FADE), bShowSkip,
                    bNewPanel, bLoadingScreen);
    request.movieFlags |= advTransition::MovieReplay;
    if (after)
        request.afterMovie = std::make_shared<advTransition>(std::move(*after));
    return RequestMovie(std::move(request), bUseTransition);
}

void advGameManager::StartMovieAndAdventure(std::string movie, std::string movieChapter, std::string chapter,
                                            std::string location, bool bFade, bool bShowSkip)
{
    const TransitionParams fade = TransitionParams::Faded(0.3f);
    advTransition request = MakeRequest(std::move(movie), std::move(movieChapter),
                                        bFade ? fade : TransitionParams(), bShowSkip, true, true);
    request.afterMovie = std::make_shared<advTransition>(
        advTransition{advTransition::StartAdventure, std::move(location), std::move(chapter), fade});
    RequestMovie(std::move(request), bFade);
}

// Starts a film whose delay and fade are over. If the loading screen has to be shown first, the film follows
// it with the usual fade.
void advGameManager::RunMovie(advTransition request)
{
    request.params = TransitionParams::Faded(MOVIE_FADE);
    RequestMovie(std::move(request), false);
}

PaneObject* advGameManager::RequestMovie(advTransition request, bool bUseTransition)
{
    Profile::Instance().SetGlobalInt(FILM_SKIPPED, -1);
    m_movieLock.Acquire();
    if (bUseTransition) {
        if (GameLevel* level = GetCurrentLevel();
            level && (request.movieFlags & advTransition::MovieNewPanel))
            level->OnDeactivate(request);
        Dispatch(std::move(request));
        return nullptr;
    }
    if ((request.movieFlags & advTransition::MovieLoadingScreen) &&
        !ShowLoadingScreen(request.chapter, request))
        return nullptr;
    return OpenMovie(request);
}

// --- Playing ---

PaneObject* advGameManager::OpenMovie(const advTransition& request)
{
    const bool bNewPanel = request.movieFlags & advTransition::MovieNewPanel;
    AbandonMovie();
    // Stop the music and close the scenes only if the film replaces them. Otherwise, the scene and its music
    // continue after the film.
    if (bNewPanel) {
        StopLocationMusic(false);
        CloseLevels();
    }
    // Load the chapter now if the film was requested without the loading screen, which would have loaded it.
    if (!PanelManager::Instance().FindDescription(request.name.c_str()))
        LoadChapter(request.chapter);
    const ref<PaneObject> panel(OpenMoviePanel(request.name, bNewPanel));
    if (!panel)
        return nullptr;
    // Always create a new frame. If a frame is already open, it belongs to the previous film and is about to
    // close.
    const ref<PaneObject> frame(PanelManager::Instance().CreatePanel(FRAME));
    m_movie = {panel, frame, request.afterMovie, (request.movieFlags & advTransition::MovieReplay) != 0};

    if (Animator* animator = AnimationManager::Instance().FindAnimator(panel.Get()))
        animator->AddFunction([this, frame](TransformNode* ended) {
            if (m_movie && m_movie->panel.Get() == ended)
                OnMovieEnd();
            ClosePanel(frame);
        });
    if (frame) {
        panel->AttachTo(frame.Get());
        auto zoom = std::make_unique<ZoomRecognizer>(1.0f, 2.0f);
        zoom->SetEnabled(false);
        AttachOwnedRecognizer(frame.Get(), std::move(zoom));
        frame->SetAttributeString("MovieName", request.name.c_str());
        SetupSkipButton(*frame.Get(), request);
    }
    OnMovieStarted(panel.Get(), frame.Get(), bNewPanel);
    if (App::IsPaused())
        SetMoviePaused(true);
    // Don't count the time that it took to open the film. Its sound starts only now, and its picture and
    // texts must not be ahead of the sound.
    Timer::Instance().Reset();
    return panel.Get();
}

void advGameManager::OnMovieStarted(PaneObject*, PaneObject*, bool)
{
    MusicManager::Instance().Pause();
}

// Pauses or resumes the film: its picture, its sound, and the animation that ends it.
void advGameManager::SetMoviePaused(bool paused)
{
    // Resume the sound even if the film has ended during the pause.
    if (SoundManager::IsAlive() && (m_movie || !paused))
        SoundManager::Instance().HoldStreams(paused);
    if (!m_movie)
        return;
    if (paused)
        m_moviePause.Reset();
    m_moviePause.Apply(m_movie->frame ? m_movie->frame.Get() : m_movie->panel.Get(), paused);
}

// Keeps the animations of the film's panel and of the loading screen in step with real time.
//
// A film's picture and sound follow the real clock, but panels use the game's clock, which counts only a part
// of a slow frame. Without this correction, the film's texts would fall behind, and continue over the black
// screen after the last picture. The loading screen would also show its picture too late.
void advGameManager::SyncPanelsToRealTime(float time)
{
    const auto keepInStep = [time](PaneObject* panel, PaneObject* frame, float& lag) {
        if (!panel || panel->GetTime() <= 0 || App::IsPaused())
            return;
        lag += Timer::Instance().GetUnclampedRawDeltaTime() - time;
        if (lag <= LONGEST_LAG)
            return;
        for (PaneObject* late : {panel, frame}) {
            if (late)
                late->SetTime(late->GetTime() + lag);
        }
        lag = 0;
    };
    // The frame may fade out during the film, and must then be gone when the film ends.
    if (m_movie)
        keepInStep(m_movie->panel.Get(), m_movie->frame.Get(), m_movie->lag);
    if (m_loading && m_loading->panel)
        keepInStep(m_loading->panel->Get(), nullptr, m_loading->lag);
}

void advGameManager::UpdateIdleCursor(float time)
{
    // Check IsLevelCovered instead of m_movie, so that the cursor stays hidden between two films.
    if (!IsLevelCovered() || Mouse::Instance().HasMoved() || App::IsPaused()) {
        WakeCursor();
        return;
    }
    if (m_movie)
        m_idleTime += time;
    if (m_idleTime > IDLE_TIME)
        Stage::Instance().HideCursor();
}

void advGameManager::WakeCursor()
{
    if (std::exchange(m_idleTime, 0.0f) > IDLE_TIME && Stage::IsAlive())
        Stage::Instance().ShowCursor();
}

void advGameManager::SetMoviePlaying(bool)
{
    // Don't show the cursor if the next film is already playing.
    if (!IsLevelCovered())
        WakeCursor();
}

// --- Skipping ---

float advGameManager::GetMovieSkipDelay(const std::string&, const std::string&, bool&)
{
    return 1.5f;
}

void advGameManager::SetupSkipButton(PaneObject& frame, const advTransition& request)
{
    auto* skip = frame.FindChild<PanelControl>(SKIP_BUTTON);
    if (skip)
        skip->SetVisible(false);
    if (!(request.movieFlags & advTransition::MovieShowSkip)) {
        if (auto* area = frame.FindChild<PanelControl>(FRAME))
            area->SetEnabled(false);
        return;
    }
    bool bDisable = false;
    const float delay = GetMovieSkipDelay(request.name, request.chapter, bDisable);
    if (skip)
        skip->PlayAnimation("show", delay);
    if (skip && bDisable)
        skip->SetAttributeInt("bDisable", 1);
}

void advGameManager::SetupVideoSkip(TransformNode* node)
{
    if (!m_movie)
        return;
    auto* control = dynamic_cast<PanelControl*>(node);
    if (control && control->GetName() != SKIP_BUTTON) {
        if (auto* skip = m_movie->frame ? m_movie->frame->FindChild<PanelControl>(SKIP_BUTTON) : nullptr)
            OnMovieClicked(*skip);
        return;
    }
    if (control)
        control->SetEnabled(false);
    Profile::Instance().SetGlobalInt(FILM_SKIPPED, 1);
    if (!m_movie->replay)
        Profile::Instance().SetGlobalInt(ANY_FILM_SKIPPED, 1);
    OnMovieEnd();
}

void advGameManager::OnMovieClicked(TransformNode& skipButton)
{
    if (skipButton.GetAttributeInt("bDisable") == 1 && !skipButton.IsVisible()) {
        const int clicksBefore = skipButton.GetAttributeInt("HintCount") + 1;
        skipButton.SetAttributeInt("HintCount", clicksBefore);
        if (clicksBefore >= 1)
            skipButton.SetAttributeInt("bDisable", 0);
        return;
    }
    // This new animation ends the animation "show" early, which makes the button visible at once.
    skipButton.PlayAnimation("video_skip_blink", 0.4f);
    WakeCursor();
    Stage::Instance().ShowCursor();
}

// --- The end ---

advGameManager::Movie advGameManager::TakeMovie()
{
    if (MusicManager::IsAlive())
        MusicManager::Instance().Resume();
    return *std::exchange(m_movie, std::nullopt);
}

void advGameManager::OnMovieEnd()
{
    const Movie ended = TakeMovie();
    Profile& profile = Profile::Instance();
    if (!ended.replay && profile.GetGlobalInt(FILM_SKIPPED) > 0)
        profile.SetGlobalInt(ended.panel->GetName() + SUFFIX_FILM_SKIPPED, 1);
    m_afterMovie = ended.after;
    RunTransition(ended.panel.Get());
    m_afterMovie.reset();
    // After a skip, the film continues to play under the fade that follows it. If there is no fade, close the
    // film now.
    if (!m_fader.IsCovering()) {
        ClosePanel(ended.panel);
        ClosePanel(ended.frame);
    }
}

void advGameManager::RunTransition(TransformNode* movie)
{
    if (const std::shared_ptr<const advTransition> after = std::exchange(m_afterMovie, nullptr)) {
        Dispatch(*after);
        return;
    }
    const ref<PaneObject> panel(dynamic_cast<PaneObject*>(movie));
    if (!panel)
        return;
    const ref<PaneObject> frame(PanelControl::FindPane(panel.Get()));
    if (GameLevel* level = GetCurrentLevel()) {
        // Release the lock here, because no travel follows that would release it.
        m_movieLock.Release();
        level->OnAnimationComplete(std::string(panel->GetName()));
    }
    ClosePanel(panel);
    ClosePanel(frame);
}

// Closes the film without running the transition that should follow it.
void advGameManager::AbandonMovie()
{
    if (!m_movie)
        return;
    const Movie movie = TakeMovie();
    ClosePanel(movie.panel);
    ClosePanel(movie.frame);
}

void advGameManager::OnPanelDestroyed(SignalArgument panel)
{
    if (m_movie && panel.As<PaneObject>() == m_movie->panel.Get())
        TakeMovie();
}
