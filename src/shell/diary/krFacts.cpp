#include "shell/diary/krFacts.h"

#include "adventure/travel/advGameManager.h"
#include "anim/AnimationManager.h"
#include "game/CheatNames.h"
#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "scene/ShowNode.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/diary/krDiary.h"
#include "shell/menus/Controls.h"
#include "ui/CloseAndReset.h"
#include "ui/PanelManager.h"

#include <algorithm>

namespace {
// Each name stands for a value in the player's profile, an entry of the list, and the panel that shows the
// fact.
constexpr const char* FACTS[] = {"fact_act1_01", "fact_act1_02", "fact_act1_03", "fact_act1_05",
                                 "fact_act1_06", "fact_act1_08", "fact_act1_04", "fact_act1_07"};
constexpr int NEW = 1;
constexpr int READ = 2;
// The delay before a fact is shown, in seconds. It lets the player look at the scene first.
constexpr float SHOW_DELAY = 2;

bool IsFact(int index)
{
    return index >= 0 && index < static_cast<int>(std::size(FACTS));
}
} // namespace

// --- Values in the player's profile ---

void krFacts::AddFact(const std::string& name, bool show)
{
    const auto fact = std::ranges::find(FACTS, name);
    if (fact == std::end(FACTS)) {
        Log("krFacts: there is no fact %s: nothing is added to the diary", name.c_str());
        return;
    }
    if (IsFactFound(name))
        return;
    const int index = static_cast<int>(fact - FACTS);
    if (!show || GameManager::Current()->IsCheatActive(CHEAT_AUTO_PLAY)) {
        SetFactState(index, show);
        return;
    }
    // Store the fact now, in case the player quits before it is shown.
    Profile::Instance().SetGlobalInt(name, NEW);
    advGameManager::Instance().BlockInput(SHOW_DELAY);
    // If the player leaves the place during the delay, for example for the menu, the call is dropped. The
    // fact is then only marked as new in the list.
    const std::vector<GameLevel*>& levels = GameManager::Current()->GetLevels();
    GameManager::Current()->AddDelayedCall(
        SHOW_DELAY, index, [](int found) { Instance().OpenFact(found); },
        levels.empty() ? nullptr : levels.front(), true);
}

void krFacts::SetFactState(int index, bool read)
{
    if (!IsFact(index))
        return;
    Profile::Instance().SetGlobalInt(FACTS[index], read ? READ : NEW);
    krGamePlayMenu::AnnounceFind();
}

bool krFacts::IsAnyFactFound()
{
    return std::ranges::any_of(FACTS, &krFacts::IsFactFound);
}

bool krFacts::IsAnyFactNew()
{
    return std::ranges::any_of(FACTS, &krFacts::IsFactNew);
}

bool krFacts::IsFactFound(const std::string& name)
{
    return IsSet(name);
}

bool krFacts::IsFactFoundByIndex(int index)
{
    return IsFact(index) && IsFactFound(FACTS[index]);
}

bool krFacts::IsFactNew(const std::string& name)
{
    return Profile::Instance().GetGlobalInt(name) == NEW;
}

bool krFacts::IsFactNewByIndex(int index)
{
    return IsFact(index) && IsFactNew(FACTS[index]);
}

void krFacts::MarkFactRead(const std::string& name)
{
    Profile::Instance().SetGlobalInt(name, READ);
    RefreshList();
    krDiary::Instance().UpdateModeButtons();
}

// --- Steps ---

void krFacts::After(TransformNode* node, Step step)
{
    m_awaited = node ? AnimationManager::Instance().FindAnimator(node) : nullptr;
    if (!m_awaited) {
        (this->*step)();
        return;
    }
    m_awaited->AddFunction([step, awaited = m_awaited](TransformNode*) {
        // Do nothing if another step has replaced this one, for example because the player has opened the
        // case again.
        if (!IsAlive() || Instance().m_awaited.Get() != awaited.Get())
            return;
        Instance().m_awaited.Reset();
        (Instance().*step)();
    });
}

void krFacts::Play(TransformNode* node, const char* animation, Step then)
{
    ::Play(node, animation);
    After(node, then);
}

PaneObject* krFacts::AddToCase(const std::string& name)
{
    PaneObject* panel = m_panel ? PanelManager::Instance().CreatePanel(name) : nullptr;
    if (panel)
        panel->AttachTo(m_panel.Get());
    return panel;
}

// --- Opening ---

void krFacts::OpenList()
{
    Open(LIST);
}

void krFacts::OpenFact(int index)
{
    if (!IsFact(index))
        return;
    Open(ONE_FACT);
    m_viewer = CreateViewer(FACTS[index]);
    // Show the button that leads back to the scene, because there is no list to return to.
    if (m_viewer) {
        SetChildVisible(*m_viewer.Get(), "button_back", false);
        SetChildVisible(*m_viewer.Get(), "button_close_fact", true);
    }
    After(m_backdrop.Get(), &krFacts::OnViewerReady);
}

PaneObject* krFacts::Open(int mode)
{
    // Remove the panels of an earlier viewing, which may still be fading out.
    if (m_panel)
        m_panel->Release();
    m_viewer.Reset();
    m_awaited.Reset();

    m_panel = PanelManager::Instance().AddPanel("Facts");
    m_backdrop = AddToCase("Main_Facts_start");
    m_list = m_panel ? m_panel->FindChild<PanelControl>("body") : nullptr;
    m_closeButton = m_panel ? m_panel->FindChild<PanelControl>("close") : nullptr;
    Show(m_list.Get(), false);
    Show(m_closeButton.Get(), false);
    RefreshList();
    if (mode == LIST)
        After(m_backdrop.Get(), &krFacts::OnListReady);
    return m_panel.Get();
}

void krFacts::RefreshList()
{
    if (!m_list)
        return;
    for (const PanelControl* entry : m_list->FindChildren<PanelControl>("fact_*")) {
        const bool found = IsFactFound(entry->GetName());
        SetChildVisible(*entry, "active", found);
        SetChildVisible(*entry, "disabled", !found);
        SetChildVisible(*entry, "new", IsFactNew(entry->GetName()));
        if (auto* button = entry->FindChild<PanelControl>("button"))
            button->SetEnabled(found);
    }
}

void krFacts::OnListReady()
{
    FadeIn(m_list.Get());
    ShowCloseButton();
}

void krFacts::ShowCloseButton()
{
    if (m_closeButton && !m_closeButton->IsVisible())
        FadeIn(m_closeButton.Get());
}

// --- From the list to a fact, and back ---

void krFacts::OnButton(TransformNode* button)
{
    if (!m_panel || m_panel->IsClosing())
        return;
    if (NameContains(*button, "button_close"))
        Close();
    else if (NameContains(*button, "button_back"))
        BackToList();
    else if (button->GetParent() && NameContains(*button->GetParent(), "fact_"))
        ShowFact(button->GetParent()->GetName());
}

void krFacts::ShowFact(const std::string& name)
{
    if (!IsFactFound(name))
        return;
    // Close the panel of the previous fact, which may still be fading in or out.
    CloseAndReset(m_viewer);
    m_viewer = CreateViewer(name);
    if (!m_viewer)
        return;
    // Ignore the second press of a double click: it would choose the card again.
    Mouse::Instance().DropSecondPress();
    Play(m_list.Get(), "facts_to_viewer", &krFacts::OnViewerReady);
}

PaneObject* krFacts::CreateViewer(const std::string& name)
{
    PaneObject* viewer = AddToCase(name);
    Show(viewer, false);
    return viewer;
}

void krFacts::OnViewerReady()
{
    // Hide the list. After its fade-out, its cards would still take clicks.
    Show(m_list.Get(), false);
    if (m_viewer)
        MarkFactRead(m_viewer->GetName());
    FadeIn(m_viewer.Get());
    ShowCloseButton();
}

void krFacts::BackToList()
{
    if (!m_viewer)
        return;
    // Show the list now, so that the player can already click the next card. The list stays transparent until
    // the current fact has faded out.
    m_viewer->SetEnabled(false);
    Show(m_list.Get(), true);
    Play(m_viewer.Get(), "fadeout", &krFacts::OnViewerGone);
}

void krFacts::OnViewerGone()
{
    CloseAndReset(m_viewer);
    Play(m_list.Get(), "viewer_to_facts", &krFacts::ShowCloseButton);
}

// --- Closing ---

void krFacts::Close()
{
    // Close the panel now, not after the animations, so that the player can already click the panels below
    // it.
    m_panel->Close();
    FadeOut(m_closeButton.Get());
    Play(m_viewer ? static_cast<TransformNode*>(m_viewer.Get()) : m_list.Get(), "fadeout",
         &krFacts::PlayOutro);
}

void krFacts::PlayOutro()
{
    CloseAndReset(m_viewer);
    CloseAndReset(m_backdrop);
    m_backdrop = AddToCase("Main_Facts_end");
}
