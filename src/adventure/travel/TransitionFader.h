#pragma once

#include "adventure/travel/advTransition.h"
#include "core/ref.h"

#include <functional>

class PaneObject;
class TransformNode;

// Hides a transition from the player: covers the screen in the transition's style, has it run, and uncovers
// the screen again.
class TransitionFader : public ref_object
{
public:
    using Runner = std::function<void(const advTransition&)>;
    explicit TransitionFader(Runner run);
    ~TransitionFader() override;

    // The transition takes the place of one that still waits. One whose style can't be played runs at once.
    void RunWithFade(advTransition transition);
    // A transition waits for the screen to be covered. Whoever closes all panels drops it.
    bool IsCovering() const;

private:
    void FadeToBlack(advTransition transition);
    void CrossFade(const advTransition& transition);
    void ZoomOut(advTransition transition, TransformNode& zoomNode);
    void OnFadeCovered(TransformNode*);
    void EndShrinking();
    void Uncover(float seconds);

    PaneObject* EnsureFader();
    // The screen is being covered, or uncovered.
    bool IsFading() const;
    // From 0 to 1.
    float GetBlackness() const;

    Runner m_run;
    std::optional<advTransition> m_waiting;
    ref<PaneObject> m_fader;
    // What the old scene hangs on while it shrinks.
    ref<TransformNode> m_shrinking;
    // The transition runs: the screen is black, whatever that does to the Fader.
    bool m_running = false;
};
