#include "adventure/travel/advGameManager.h"

#include "adventure/inventory/advInventory.h"
#include "adventure/scene/advAdventure2.h"
#include "app/Application.h"
#include "core/Timer.h"
#include "game/CheatNames.h"
#include "game/profile/Profile.h"
#include "scene/Stage.h"
#include "ui/Functors.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

#include <utility>

advGameManager::advGameManager() : m_fader([this](const advTransition& transition) { Run(transition); })
{
    // Create the inventory before the engine's services, so that SingletonRegistry destroys it after them.
    // Until the last panel is destroyed, levels return items to the inventory.
    advInventory::Instance();
    m_pauseSlot.Connect(SIGNAL_PAUSE, this, &advGameManager::OnPause);
    m_destroyedSlot.Connect(SIGNAL_PANEL_DESTROYED, this, &advGameManager::OnPanelDestroyed);
    RegisterCallbacks();
}

advGameManager::~advGameManager()
{
    // Don't release the lock: the action that started the film hasn't ended, and must not be saved.
    m_movieLock.Abandon();
}

advGameManager& advGameManager::Instance()
{
    return static_cast<advGameManager&>(*Current());
}

void advGameManager::RegisterCallbacks()
{
    Functors& functors = Functors::Instance();
    functors.AddPanelCreate("inventory",
                            [](PaneObject* panel) { advInventory::Instance().OnPanelCreated(panel); });
    functors.AddAction("inventory",
                       [](PanelControl* control) { advInventory::Instance().OnAction(control); });
    for (const char* name : {"video_skip", "video_toggle_skip"})
        functors.AddAction(name, [](PanelControl* control) { Instance().SetupVideoSkip(control); });
    functors.AddPanelDestroy("MovieDestroy", [](PaneObject*) {
        if (Current())
            Instance().SetMoviePlaying(false);
    });
}

// --- Updating ---

void advGameManager::PreUpdate(float time)
{
    advInventory::Instance().Update(time);
}

bool advGameManager::Update(float time)
{
    GameManager::Update(time);
    UpdateMusic(time);
    if (IsInputBlocked() && m_blockTimer < time)
        UnblockInput();
    else if (IsInputBlocked())
        m_blockTimer -= time;
    ProcessQueue(time);
    DropAbandonedLoading();
    UpdateCursor();
    SyncPanelsToRealTime(time);
    UpdateIdleCursor(time);
    return true;
}

// Changes the cursor after a short delay. Without this delay, the cursor would flicker when the pointer
// crosses a zone.
void advGameManager::UpdateCursor()
{
    constexpr float secondsToWait = 0.08f;
    const int kind = GetCursor();
    m_cursorTime = kind != m_appliedCursor ? m_cursorTime + Timer::Instance().GetUnclampedRawDeltaTime() : 0;
    if (m_cursorTime < secondsToWait)
        return;
    m_cursorTime = 0;
    m_appliedCursor = kind;
    if (kind == -1)
        Stage::Instance().HideCursor();
    else
        ShowCursor(kind);
}

void advGameManager::OnChar(char character)
{
    GameManager::OnChar(character);
    GameLevel* level = GetCurrentLevel();
    if (!level || !IsCheatActive(CHEAT_KEYS))
        return;
    auto* scene = dynamic_cast<advAdventure*>(level);
    if (scene && (character == '\r' || character == ' '))
        scene->FindAllItems(character == ' ');
    else if (character == 'H')
        level->SetHintTimeLeft(-1);
    else if (character == 'S')
        level->SetSkipTimeLeft(-1);
}

// --- Input ---

void advGameManager::BlockInput(float seconds)
{
    if (!(seconds > 0) || seconds <= m_blockTimer)
        return;
    const bool begins = !IsInputBlocked();
    m_blockTimer = seconds;
    PanelManager::Instance().SetAllEnabled(false);
    if (GameLevel* level = GetCurrentLevel(); level && begins)
        level->OnInputBlocked(true);
}

void advGameManager::UnblockInput()
{
    const bool wasBlocked = IsInputBlocked();
    m_blockTimer = -1;
    PanelManager::Instance().SetAllEnabled(true);
    if (GameLevel* level = GetCurrentLevel(); level && wasBlocked)
        level->OnInputBlocked(false);
}

void advGameManager::LockLevelInput(float seconds)
{
    GameLevel* level = GetCurrentLevel();
    if (level && seconds > 0)
        level->LockInput(seconds);
    else if (level)
        level->SetInputLocked(true);
}

bool advGameManager::IsLevelCovered() const
{
    return IsMoviePlaying() || m_fader.IsCovering() || m_loading;
}

// --- Levels and their bars ---

GameLevel* advGameManager::CreateDefaultLevel(const std::string&, const std::string&)
{
    return new advAdventure2;
}

void advGameManager::OnLevelCreated(GameLevel* level)
{
    level->SetMenuZoneRoot(PanelManager::Instance().AddPanel(level->GetGameplayPanelName()));
}

PaneObject* advGameManager::FadePanels(const std::string& oldName, const std::string& newName, float seconds,
                                       bool bNew)
{
    PanelManager& panels = PanelManager::Instance();
    if (PaneObject* old = oldName.empty() ? nullptr : panels.FindPanel(oldName.c_str())) {
        old->AddModal(old);
        if (seconds > 0)
            old->PlayAnimationThen("fadeout", seconds, Application::ReleaseNode);
        else
            old->Release();
    }

    PaneObject* open = panels.FindPanel(newName.c_str());
    const bool wasOpen = open != nullptr;
    if (open && !bNew)
        open->Release();
    const ref<PaneObject> panel(bNew ? panels.NewPanel(newName) : panels.AddPanel(newName));
    if (panel && !wasOpen && seconds > 0)
        panel->PlayAnimation("fadein", seconds);
    if (GameLevel* level = GetCurrentLevel())
        level->SetMenuZoneRoot(panel.Get());
    return panel.Get();
}

bool advGameManager::IsMapGlowEnabled() const
{
    return GetGameDifficulty() != EXPERT;
}

// --- The profile's scope ---

void advGameManager::SetLevelScope(const std::string& location, const std::string& chapter)
{
    Profile::Instance().SetLocalScope(chapter + "_" + location);
}

void advGameManager::SetChapterScope(const std::string& chapter)
{
    Profile::Instance().SetLocalScope(chapter);
}
