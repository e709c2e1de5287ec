// The part of PanelManager that decides which button a touch is meant for, if several are close together.
#include "core/IApplication.h"
#include "input/DragDistance.h"
#include "input/Mouse.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlButton.h"

#include <algorithm>

// Starts a new round: call it before buttons register their touches, and DeliverTouches after
// them. The candidates of the previous round are dropped here, including presses that weren't
// delivered.
void PanelManager::CollectTouches()
{
    m_pressedTouches.clear();
    m_releasedTouches.clear();
    m_pressCandidates.clear();
    m_releaseCandidates.clear();
    Mouse& mouse = Mouse::Instance();
    for (int touch : mouse.GetTouches()) {
        mouse.SelectTouch(touch);
        if (mouse.IsPress(touch))
            m_pressedTouches.push_back(touch);
        else if (mouse.WentUp(touch))
            m_releasedTouches.push_back(touch);
    }
}

// A button that holds no touch waits for a press, and one that holds a touch waits for a release.
void PanelManager::RegisterSmartTouches(PanelControlButton& button)
{
    RegisterSmartTouch(button, button.GetTouch() < 0);
}

void PanelManager::RegisterSmartTouch(PanelControlButton& button, bool pressed)
{
    Mouse& mouse = Mouse::Instance();
    for (const int touch : pressed ? m_pressedTouches : m_releasedTouches) {
        // A button keeps its own touch even if that touch is captured, but not inside a scroller:
        // there, the capture means that the touch has become a drag of the list.
        const bool own = button.GetTouch() == touch && !button.IsInScroller();
        if (mouse.IsTouchCaptured(touch) && !own)
            continue;
        if (pressed && !mouse.CanTakePress(button))
            continue;
        // Select the touch first, because the position and the input area are asked for the
        // selected touch.
        mouse.SelectTouch(touch);
        if (!button.UsesRawPosition() && !mouse.IsInInputArea())
            continue;
        AddCandidate(pressed ? m_pressCandidates : m_releaseCandidates, button, mouse.GetRawPosition(),
                     GetTouchThreshold(), touch);
    }
}

// Serves at most one button per call. Releases go first: if both lists have entries, the presses
// of this round are not delivered.
void PanelManager::DeliverTouches()
{
    const bool release = !m_releaseCandidates.empty();
    std::vector<Candidate>& candidates = release ? m_releaseCandidates : m_pressCandidates;
    // Sort before testing for an empty list, because sorting also removes buttons that have been
    // destroyed since they registered.
    SortCandidates(candidates);
    if (candidates.empty())
        return;
    auto* button = static_cast<PanelControlButton*>(candidates.front().node.Get());
    const int touch = candidates.front().touch;
    if (release) {
        button->UpdateRelease(touch);
        return;
    }
    Mouse& mouse = Mouse::Instance();
    mouse.SelectTouch(touch);
    // A touch that missed the button and was merely close to it may belong to a zone of the
    // application instead. A direct hit skips this question.
    if (candidates.front().near &&
        IApplication::Current()->IsTouchMeantForZone(*button, mouse.GetRawPosition()))
        return;
    mouse.SetPressTaker(button);
    button->UpdatePress(touch);
}

// A negative radius stands for the usual touch threshold. The two vectors must be different
// objects, because the output is cleared before the nodes are read.
void PanelManager::CollectNearest(const std::vector<ref<Model>>& nodes, std::vector<ref<Model>>& out,
                                  math::vector2 point, float radius) const
{
    out.clear();
    std::vector<Candidate> candidates;
    for (const ref<Model>& node : nodes) {
        if (node)
            AddCandidate(candidates, *node.Get(), point, radius < 0 ? GetTouchThreshold() : radius, 0);
    }
    SortCandidates(candidates);
    for (const Candidate& candidate : candidates)
        out.push_back(candidate.node);
}

// Keeps one entry per node, the one that comes first in the order. With equal order, the newer
// touch replaces the older.
void PanelManager::AddCandidate(std::vector<Candidate>& list, Model& node, math::vector2 point, float radius,
                                int touch)
{
    if (!node.HitTestRadius(point, radius))
        return;
    // Near means within the radius but outside the node itself. A direct hit has the distance 0.
    const bool near = !node.HitTest(point);
    const Candidate candidate{&node, touch, near, near ? node.DistanceTo(point) : 0,
                              (point - node.GetWorldRect().GetCenter()).Length()};
    const auto known = std::find_if(list.begin(), list.end(),
                                    [&node](const Candidate& entry) { return entry.node.Get() == &node; });
    if (known == list.end())
        list.push_back(candidate);
    else if (candidate.GetOrder() <= known->GetOrder())
        *known = candidate;
}

void PanelManager::SortCandidates(std::vector<Candidate>& list)
{
    std::erase_if(list, [](const Candidate& candidate) { return !candidate.node; });
    // The sort is stable, so nodes of equal order stay in the order in which they were added.
    std::ranges::stable_sort(list, {}, &Candidate::GetOrder);
}
