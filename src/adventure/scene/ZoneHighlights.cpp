/*
 * Draws attention to nodes of a scene with particle emitters. Add only puts an entry into the
 * sorted list. Update later creates the emitters, ends a glint whose time is up and, while no
 * highlight is current, chooses what glints next. Both ask the scene to start or stop a highlight,
 * while Start and Stop here do the work on the emitter. The current highlight is a plain pointer
 * into the list, so it must be reset before its entry goes.
 */
#include "adventure/scene/ZoneHighlights.h"

#include "adventure/scene/RandomChoice.h"
#include "adventure/scene/advAdventure.h"
#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/particles/ParticleManager.h"

#include <algorithm>
#include <utility>

namespace {
// Seconds before the first glint, in which the player can look at the scene.
constexpr float QUIET_START = 2;
// In seconds. Only the mode OneByOne counts this time down.
constexpr float GLINT_TIME = 5;
constexpr int GLINT_SORT = 600;

std::string GetGlintName(const Model& node)
{
    // Serves both as the emitter's name and as the profile key of a used highlight. With another
    // suffix, highlights that were saved as used would glint again.
    return node.GetName() + "_highlight";
}

// False while a tutorial waits for a click on something else.
bool MayGlint(const advZoneHighlight& highlight)
{
    return highlight.node && Mouse::Instance().IsModelInInputArea(*highlight.node.Get());
}

void DismissEmitter(advZoneHighlight& highlight)
{
    if (highlight.emitter)
        highlight.emitter->Dismiss();
}
} // namespace

ZoneHighlights::~ZoneHighlights()
{
    std::ranges::for_each(m_highlights, DismissEmitter);
}

void ZoneHighlights::Add(Model* node, const std::string& effect, bool follow, int priority, bool skipIfUsed)
{
    if (!node || (skipIfUsed && Profile::Instance().GetLocalInt(GetGlintName(*node), m_scene.GetScope()) > 0))
        return;
    // With the priorities 1, 2, 2, 3, a new 2 goes directly before the 3. StartTheBest relies on
    // this order.
    const auto behind = std::ranges::upper_bound(m_highlights, priority, {}, &advZoneHighlight::priority);
    m_highlights.insert(behind, {node, effect, follow, priority});
    m_unprepared = true;
    // Makes the next update choose from all highlights again.
    if (m_mode != Mode::OneByOne)
        m_current = nullptr;
}

void ZoneHighlights::Remove(Model* node, bool remember)
{
    if (!node)
        return;
    // Saved before the search, so that the node counts as used even if it has no highlight now.
    if (remember)
        Profile::Instance().SetLocalInt(GetGlintName(*node), 1, m_scene.GetScope());
    const auto found = std::ranges::find(
        m_highlights, node, [](const advZoneHighlight& highlight) { return highlight.node.Get(); });
    if (found == m_highlights.end())
        return;
    // Note this before the highlight is stopped, because Stop resets m_current.
    const bool wasCurrent = m_current == &*found;
    m_scene.StopHighlight(*found);
    DismissEmitter(*found);
    m_highlights.erase(found);
    if (wasCurrent && m_mode == Mode::OneByOne && !m_highlights.empty())
        m_scene.StartHighlight(m_highlights.front());
}

void ZoneHighlights::Clear()
{
    Enable(false);
    std::ranges::for_each(m_highlights, DismissEmitter);
    m_highlights.clear();
    m_current = nullptr;
}

void ZoneHighlights::Update(float time)
{
    // Create the emitters here and not in Add. When Add is called, the scene may still be searching for its
    // nodes by name, and would find the emitters, too.
    if (std::exchange(m_unprepared, false)) {
        // Entries that already have an emitter are left as they are.
        for (advZoneHighlight& highlight : m_highlights)
            Prepare(highlight);
    }
    // While the input is locked, the time of the current glint stands still, too.
    if (m_highlights.empty() || m_scene.IsInputLocked() || m_scene.GetLevelTime() < QUIET_START)
        return;
    if (m_current && !MayGlint(*m_current))
        Enable(false);
    if (m_mode == Mode::OneByOne && m_current && CountDown(m_current->timeLeft, time))
        m_scene.StopHighlight(*m_current);
    if (!m_current)
        StartTheBest();
}

void ZoneHighlights::StartTheBest()
{
    // The list is sorted, so the first highlight that may glint also has the best priority among
    // those that may. If a tutorial blocks all nodes of priority 1, those of priority 2 get their
    // turn.
    const auto first = std::ranges::find_if(m_highlights, MayGlint);
    if (first == m_highlights.end())
        return;
    const auto isBest = [&](const advZoneHighlight& highlight) {
        return highlight.priority == first->priority && MayGlint(highlight);
    };
    if (m_mode == Mode::OneByOne) {
        // The number of candidates to skip: 0, 1 or 2 if there are three. The count is at least 1,
        // because `first` is a candidate itself. Below, isBest is tested first, so that other
        // highlights don't lower the number.
        int before = MakeRandom().NextBelow(static_cast<int>(std::ranges::count_if(m_highlights, isBest)));
        m_scene.StartHighlight(*std::ranges::find_if(
            m_highlights, [&](const auto& highlight) { return isBest(highlight) && before-- == 0; }));
        return;
    }
    for (advZoneHighlight& highlight : m_highlights) {
        if (m_mode == Mode::All ? MayGlint(highlight) : isBest(highlight))
            m_scene.StartHighlight(highlight);
        else
            m_scene.StopHighlight(highlight);
    }
}

void ZoneHighlights::Enable(bool on)
{
    for (advZoneHighlight& highlight : m_highlights) {
        if (on)
            m_scene.StartHighlight(highlight);
        else
            m_scene.StopHighlight(highlight);
    }
}

void ZoneHighlights::Start(advZoneHighlight& highlight)
{
    // In the mode OneByOne, a running glint blocks all others, so a loop over the whole list
    // starts one at most. An active highlight isn't started again, which would reset its time.
    if (highlight.active || (m_current && m_mode == Mode::OneByOne) || !MayGlint(highlight))
        return;
    m_current = &highlight;
    highlight.active = true;
    highlight.timeLeft = GLINT_TIME;
    Emit(highlight);
}

void ZoneHighlights::Prepare(advZoneHighlight& highlight)
{
    Model* node = highlight.node.Get();
    TransformNode* parent = node && highlight.follow ? node->GetParent() : m_scene.GetGamePanel();
    // If the node or the parent is missing, the emitter stays null, and Emit tries again at the
    // next glint.
    if (!node || !parent || highlight.emitter)
        return;
    ParticleEmitter* emitter = ParticleManager::Instance().CreateEmitter(parent, highlight.effect, 0, 0);
    highlight.emitter = emitter;
    if (!emitter)
        return;
    emitter->ClearForRestart();
    emitter->SetName(GetGlintName(*node));
    emitter->SetMotionNode(parent);
    if (highlight.follow)
        emitter->SetSpawnZone(node);
    emitter->SetSort(GLINT_SORT, true, true);
}

void ZoneHighlights::Emit(advZoneHighlight& highlight)
{
    Prepare(highlight);
    Model* node = highlight.node.Get();
    if (!node || !highlight.emitter)
        return;
    // The click point is searched for once and kept in the node's coordinates, so that it follows
    // the node. If an unscaled node at (100, 50) has its click point at (120, 60), `spot` is (20,
    // 10). Once the node has moved to (300, 50), the glint appears at (320, 60).
    if (math::matrix3 inverse = node->GetMatrix(); !highlight.spot && inverse.Invert())
        highlight.spot = m_scene.FindClickPoint(*node).Transform(inverse);
    // If the matrix can't be inverted, as with a scale of 0, the glint appears at the node's
    // origin.
    highlight.emitter->SetWorldPosition(
        highlight.spot.value_or(math::vector2()).Transform(node->GetMatrix()));
    highlight.emitter->Restart();
}

void ZoneHighlights::Stop(advZoneHighlight& highlight)
{
    // Stopping another highlight must not make the next update choose again.
    if (m_current == &highlight)
        m_current = nullptr;
    highlight.active = false;
    if (highlight.emitter)
        highlight.emitter->Stop();
}
