// Opens, updates, saves and closes a scene.
#include "adventure/scene/advAdventure.h"

#include "adventure/inventory/advInventory.h"
#include "adventure/travel/advGameManager.h"
#include "core/RunSettings.h"
#include "game/CheatNames.h"
#include "game/Cursors.h"
#include "game/GameProperties.h"
#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "scene/NodeNames.h"
#include "scene/particles/ParticleEmitter.h"
#include "ui/PanelManager.h"

namespace {
constexpr char STAGE_KEY[] = "$m_stage";
constexpr float OVERLAY_FADE = 0.2f;
constexpr float OVERLAY_CLOSING = 0.3f;

void SetProperties()
{
    GameProperties& properties = GameProperties::Instance();
    properties.SetColor("AdvLabelColor", 0xFF0C110A);
    properties.SetColor("AdvLockedLabelColor", 0xFF840E0A);
    properties.SetColor("AdvOffScreenLabelColor", 0xFF726F5C);
    properties.SetInt("AdvMaxClicks", 5);
    properties.SetFloat("AdvAllowedClicksPersSecond", 0.3f);
}

bool IsScenery(const Model& node)
{
    return NameContains(node, "bg_") || NameContains(node, "shadow_") || NameContains(node, "drag_") ||
           NameContains(node, "drug_");
}

bool CanBeSearchedFor(const Model& node)
{
    return !node.GetName().empty() && !PartSearch::IsPiece(node) &&
           !dynamic_cast<const ParticleEmitter*>(&node);
}
} // namespace

// --- Opening ---

void advAdventure::SetupRoot(bool overlay, const std::string& level, const std::string& chapter,
                             const std::string& previousLevel, const std::string& previousChapter)
{
    m_overlay = overlay;
    GameLevel::SetupRoot(overlay, level, chapter, previousLevel, previousChapter);
    if (overlay)
        GetLevelRoot()->PlayAnimation("fadein", OVERLAY_FADE);
}

void advAdventure::Init(const std::string& level, const std::string& chapter,
                        const std::string& previousLevel, const std::string& previousChapter)
{
    SetProperties();
    GameLevel::Init(level, chapter, previousLevel, previousChapter);
    advGameManager& manager = advGameManager::Instance();
    manager.SetMusicSuppressed(false);
    manager.StartLocationMusic(chapter, level, true);

    // A replay from the bonus section has its own scope in the profile, so it doesn't change the values of
    // the real game.
    manager.SetLevelScope(level, IsBonusReplay() ? chapter + "_test" : chapter);
    SetScope(std::string(Profile::Instance().GetLocalScope()));
    LoadHintTimer();
    m_stage = Profile::Instance().GetLocalInt(STAGE_KEY);

    m_animationPanel = AddAnimationPanel("Main_" + chapter + "_" + level);
    SetupZoomZones();
    SetupScene();
    ResetCursor();
}

void advAdventure::SetupScene()
{
    for (Model* node : FindObjects("*")) {
        if (NameContains(*node, "label_"))
            AddLabel(node);
        else if (NameContains(*node, "zone_"))
            SetupZone(*node);
        else if (NameContains(*node, "item_"))
            SetupItem(*node);
        else if (NameContains(*node, "Shape_"))
            SetupShapes(node);
        else if (NameContains(*node, "Labels_"))
            ShowLabelPanel(node->GetName());
        else if (IsScenery(*node))
            continue;
        else if (NameContains(*node, "_Parts"))
            AddPartsGroup(node, 0);
        else if (CanBeSearchedFor(*node))
            m_search.objects.Add(*node, m_stage >= 0);
    }
    m_search.Restore();
}

Model* advAdventure::FindObject(const std::string& name, const TransformNode* parent) const
{
    if (!parent)
        parent = GetGamePanel();
    return parent && !name.empty() ? parent->FindChild<Model>(name.c_str()) : nullptr;
}

std::vector<Model*> advAdventure::FindObjects(const std::string& name) const
{
    return GetGamePanel() ? GetGamePanel()->FindChildren<Model>(name.c_str()) : std::vector<Model*>();
}

void advAdventure::SetMenuZoneRoot(TransformNode* node)
{
    GameLevel::SetMenuZoneRoot(node);
    SetupBackgrounds();
}

void advAdventure::SetupBackgrounds()
{
    const TransformNode* bar = GetMenuZoneRoot();
    if (!bar)
        return;
    ClearMenuZones();
    m_drawer = FindObject("gameplay_bgr", bar);
    m_drawerOpenZone = FindObject("OpenPaneZone", bar);
    m_drawerHoldZone = FindObject("HoldPaneZone", bar);
    AddMenuZone(m_drawer.Get());
    AddMenuZone(FindObject("HO_bgr", bar));
}

float advAdventure::GetTopOfBar(bool drawerUp) const
{
    // When the pointer enters m_drawerOpenZone, the drawer opens and covers the scene there. A pinned drawer
    // is already open, so use its own edge.
    Model* openZone = advGameManager::Instance().IsDrawerPinned() ? nullptr : m_drawerOpenZone.Get();
    Model* edge = drawerUp && m_drawerHoldZone ? m_drawerHoldZone.Get()
                  : openZone                   ? openZone
                                               : m_drawer.Get();
    return edge ? edge->GetWorldRect().top : GameLevel::GetTopOfBar(drawerUp);
}

// --- A frame ---

bool advAdventure::Update(float time)
{
    if (!GameLevel::Update(time))
        return false;
    m_sounds.Update(time);
    m_search.Update();
    // Try to begin the planned travel in every frame. When the game manager reports the end of an input
    // block, an object may still be in flight.
    if (!m_travelTarget.empty() && !advGameManager::Instance().IsInputBlocked())
        OnInputBlocked(false);
    if (IsClosed())
        return false;

    if (!FindItemsByCheat()) {
        UpdatePointer(time);
        CloseOnClickOutside();
        UpdateHighlight(time);
    }
    return true;
}

bool advAdventure::CanAutoPlay() const
{
    const advGameManager& manager = advGameManager::Instance();
    return manager.IsCheatActive(CHEAT_AUTO_PLAY) && !IsInputLocked() && !manager.IsInputBlocked() &&
           !IsAnythingFlying() && !IsOutOfReach();
}

bool advAdventure::FindItemsByCheat()
{
    const GameManager& manager = advGameManager::Instance();
    const bool wanted = manager.IsCheatActive(CHEAT_DEBUG)
                            ? Mouse::Instance().IsDown(1) || manager.IsCheatActive(CHEAT_AUTO_PLAY)
                            : CanAutoPlay();
    if (wanted)
        FindAllItems(true);
    return wanted;
}

void advAdventure::UpdatePointer(float time)
{
    m_wrongClicks.Drain(time);
    if (!GetRunSettings().IsTouchScreen() && IsTouchOverMenuZone(0)) {
        ClearHoverZone();
        advGameManager::Instance().SetCursor(CURSOR_PLAIN);
    }
    if (FindUntakenClick() < 0)
        return;
    // Don't hide a text that is just fading in: this click may have opened it.
    if (!IsTutorialTextFading())
        HideTutorialText();
    const Mouse& mouse = Mouse::Instance();
    if (IsSearchRunning() && !mouse.IsSecondPress() && !mouse.MayBeDoubleClick())
        m_wrongClicks.Add();
}

bool advAdventure::OnBeginScene()
{
    const GameManager& manager = advGameManager::Instance();
    if (manager.IsCheatActive(CHEAT_FRAMES) &&
        (manager.IsCheatActive(CHEAT_DEBUG) || manager.IsCheatActive(CHEAT_KEYS))) {
        DrawItemFrames();
        UpdateActiveZones();
    }
    return true;
}

// --- Leaving and coming back ---

void advAdventure::SaveState()
{
    Profile& profile = Profile::Instance();
    profile.SetLocalInt(STAGE_KEY, m_stage, GetScope());
    m_search.Save();
    for (const ref<Model>& item : m_items) {
        if (item)
            profile.SetLocalInt(item->GetName(), item->GetTag(), GetScope());
    }
}

void advAdventure::SaveProgress()
{
    // Only save the hint timer of the current level. The timer of a scene below a close-up stopped when the
    // close-up opened, and would replace the newer value of the close-up.
    if (GameManager::CurrentLevel() == this)
        SaveHintTimer();
    SaveState();
}

void advAdventure::LoadState()
{
    if (m_overlay)
        return;
    Profile::Instance().SetLocalScope(GetScope());
    // The close-up that has just closed may have replaced the bar, for example for a search. If so, find the
    // new bar.
    if (!GetMenuZoneRoot())
        SetMenuZoneRoot(PanelManager::Instance().FindPanel(GetGameplayPanelName().c_str()));
    LoadTimers();
    ResetCursor();
    ResetWrongClicks();
    advGameManager::Instance().PutHeldItemInHand(*this);
}

void advAdventure::OnDeactivate(advTransition& transition)
{
    GameLevel::OnDeactivate(transition);
    advInventory::Instance().ReleaseBar();
}

void advAdventure::Close(bool now)
{
    if (now || !m_overlay || m_closing) {
        GameLevel::Close(now);
        return;
    }
    m_closing = true;
    // Drop the second press of a double click, which would hit the scene below.
    Mouse::Instance().DropSecondPress();
    LockInput(OVERLAY_CLOSING);
    advGameManager::Instance().BlockInput(OVERLAY_CLOSING);
    GetLevelRoot()->PlayAnimationWithCallback("fadeout", OVERLAY_FADE, &advAdventure::CloseAfterFade, this);
}

void advAdventure::OnClose()
{
    advGameManager& manager = advGameManager::Instance();
    // Save before m_search.Leave frees the labels: the profile stores which label each word has.
    SaveProgress();
    // True if the player returns from a close-up to the scene below it. That scene needs the inventory and
    // the held item. If the player travels instead, the next scene opens its own bar, and the name of the
    // held item has already been stored.
    const bool backToScene = m_overlay && IsCloseRequested();
    m_search.Leave(backToScene);
    if (backToScene) {
        const TransformNode* held = GetDraggedNode();
        manager.SetHeldItemName(held ? held->GetName() : "");
    }
    m_sounds.StopLoops();
    RemoveOwnDarkness();
    manager.SetCursor(CURSOR_PLAIN);
    HideTutorialText();
    GameLevel::OnClose();
}
