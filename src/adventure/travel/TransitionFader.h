#pragma once

#include "adventure/travel/advTransition.h"
#include "core/ref.h"

#include <functional>

class PaneObject;
class TransformNode;

// Hides a transition from the player. Covers the screen in the transition's style, runs the transition, and
// uncovers the screen again.
class TransitionFader : public ref_object
{
public:
    using Runner = std::function<void(const advTransition&)>;
    explicit TransitionFader(Runner run);
    ~TransitionFader() override;

    // Covers the screen, and then runs the transition. If an earlier transition is still waiting for the
    // screen to be covered, the new one takes its place. In all other cases, the style CrossFade runs the
    // transition at once, and so does a style that can't be played.
    void RunWithFade(advTransition transition);
    // True while a transition waits until the screen is covered. If other code closes all panels, the
    // transition never runs: the panel "Fader", which covers the screen, closes too.
    bool IsCovering() const;

private:
    void FadeToBlack(advTransition transition);
    void CrossFade(const advTransition& transition);
    void ZoomOut(advTransition transition, TransformNode& zoomNode);
    void OnFadeCovered(TransformNode*);
    void EndShrinking();
    void Uncover(float seconds);

    PaneObject* EnsureFader();
    // True while the screen is being covered or uncovered.
    bool IsFading() const;
    // How black the screen is, from 0 to 1.
    float GetBlackness() const;

    Runner m_run;
    std::optional<advTransition> m_waiting;
    ref<PaneObject> m_fader;
    // The parent of the old scene's panels while they shrink.
    ref<TransformNode> m_shrinking;
    // True while the transition runs. The screen is black during this time, even if the transition closes the
    // Fader.
    bool m_running = false;
};
