// The part of PanelManager that chooses the animations with which panels open and close.
#include "scene/WildcardMask.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"

#include <algorithm>
#include <climits>

namespace {
// A transition of a panel, and its index in the description. The default transition has the index INT_MAX
// instead, because all others take precedence over it.
struct Transition {
    const PANELANIM_DESCRIPTOR* record = nullptr;
    int index = INT_MAX;
};

void Choose(Transition& best, const PANELANIM_DESCRIPTOR* record, int index)
{
    if (record && (!best.record || index < best.index))
        best = {record, index};
}

PaneObject* FindIn(const std::vector<ref<PaneObject>>& panels, const std::string& pattern)
{
    for (const ref<PaneObject>& panel : panels) {
        if (panel && WildcardMask(pattern.c_str()).Match(panel->GetName().c_str()))
            return panel.Get();
    }
    return nullptr;
}
} // namespace

void PanelManager::OpenTransition(PaneObject& panel, bool closeOthers)
{
    // Use a weak reference: PlayAnimState may end other transitions early, which can destroy any panel,
    // including this one.
    const ref<PaneObject> alive(&panel);
    const std::string name = panel.GetName();
    const bool byRule = PlayAnimState();
    const PanelList others = m_open;
    if (!byRule && alive) {
        Transition best;
        for (const ref<PaneObject>& other : others) {
            int index = INT_MAX;
            if (other && other.Get() != &panel) {
                const PANELANIM_DESCRIPTOR* record = panel.FindFadeInRecord(other->GetName().c_str(), index);
                Choose(best, record, index);
            }
        }
        int index = -1;
        panel.PlayFadeIn(best.record ? best.record : panel.FindFadeInRecord(nullptr, index));
    }
    if (!closeOthers)
        return;
    for (const ref<PaneObject>& other : others) {
        if (!other || other.Get() == &panel || other->IsFadingOut())
            continue;
        int index = -1;
        other->PlayFadeOut(other->FindFadeOutRecord(name.c_str(), index));
    }
}

void PanelManager::CloseTransition(PaneObject& panel)
{
    const ref<PaneObject> alive(&panel);
    PlayAnimState();
    // Continue even if a rule was applied, because the rule may not include this panel.
    if (!alive || panel.IsFadingOut())
        return;
    Transition best;
    for (const ref<PaneObject>& other : m_open) {
        int index = INT_MAX;
        if (other && other.Get() != &panel && !other->IsClosing()) {
            const PANELANIM_DESCRIPTOR* record = panel.FindFadeOutRecord(other->GetName().c_str(), index);
            Choose(best, record, index);
        }
    }
    int index = -1;
    panel.PlayFadeOut(best.record ? best.record : panel.FindFadeOutRecord(nullptr, index));
}

void PanelManager::AnimState::Add(std::vector<Entry>& list, const std::string& panel, int anim)
{
    if (!panel.empty())
        list.push_back({panel, anim});
}

bool PanelManager::PlayAnimState()
{
    const auto all = [](const std::vector<AnimState::Entry>& entries, const PanelList& panels) {
        return std::all_of(entries.begin(), entries.end(), [&](const AnimState::Entry& entry) {
            return FindIn(panels, entry.panel) != nullptr;
        });
    };
    const auto rule = std::find_if(m_animStates.begin(), m_animStates.end(), [&](const AnimState& state) {
        return all(state.m_open, m_shown) && all(state.m_close, m_closing) &&
               std::none_of(state.m_absent.begin(), state.m_absent.end(), [&](const AnimState::Entry& entry) {
                   return FindIn(m_shown, entry.panel) != nullptr;
               });
    });
    if (rule == m_animStates.end())
        return false;
    // Find all panels first, because a transition may end at once and destroy its panel.
    std::vector<std::pair<ref<PaneObject>, int>> opening;
    std::vector<std::pair<ref<PaneObject>, int>> closing;
    for (const AnimState::Entry& entry : rule->m_open)
        opening.emplace_back(FindIn(m_shown, entry.panel), entry.anim);
    for (const AnimState::Entry& entry : rule->m_close)
        closing.emplace_back(FindIn(m_closing, entry.panel), entry.anim);
    for (const auto& [panel, anim] : opening) {
        if (panel)
            panel->FadeIn(anim);
    }
    for (const auto& [panel, anim] : closing) {
        if (panel)
            panel->FadeOut(anim);
    }
    return true;
}
