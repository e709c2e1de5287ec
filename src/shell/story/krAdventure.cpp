#include "shell/story/krAdventure.h"

#include "adventure/actions/advItemUseHintAction.h"
#include "adventure/inventory/advInventoryItem.h"
#include "adventure/map/advMap.h"
#include "audio/SoundManager.h"
#include "game/CheatNames.h"
#include "game/Cursors.h"
#include "game/achievements/AchievementManager.h"
#include "game/profile/Profile.h"
#include "input/Mouse.h"
#include "scene/NodeNames.h"
#include "scene/ShowNode.h"
#include "scene/Stage.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/bonus/krCollectionOfFigures.h"
#include "shell/debug/PlayThrough.h"
#include "shell/effects/krHintEffect.h"
#include "shell/effects/krZoomEffect.h"
#include "shell/krUnique.h"
#include "shell/story/Chapters.h"
#include "shell/story/ZoomFrame.h"
#include "shell/story/krGameManager.h"
#include "ui/PanelManager.h"

#include <algorithm>

namespace {
constexpr char EXIT[] = "zone_out";
const std::string FIGURINE_ACTION = "Figurine_";
const std::string FIGURINE_ZONE = "zone_figurine_";
const std::string FIGURINE_PICTURE = "bg_figurine_";

bool IsInHouse(const std::string& chapter, const PaneObject* place)
{
    const Chapter* known = FindChapter(chapter);
    return place && known && known->isHouse && place->GetAttributeInt("outdoors") <= 0;
}

bool IsCollected(const std::string& figurine)
{
    const CollectionOfItems* figurines = krCollectionOfFigures::Find();
    return figurines && figurines->HasItem(figurine);
}

void SetDollState(krGamePlayMenu::DollState state)
{
    if (krGamePlayMenu* bar = krGameManager::Instance().GetGamePlayMenu())
        bar->SetDollState(state);
}
} // namespace

// --- From opening to closing ---

void krAdventure::Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
                       const std::string& previousChapter)
{
    advAdventure2::Init(level, chapter, previousLevel, previousChapter);
    // Stop if one of the scene's first actions has already sent the player to another place.
    if (IsClosed())
        return;
    ZoomFrame::FitAboveNarrowBar(*this);
    if (Model* caption = FindOwnOrBarObject("text2")) {
        const bool debug = krGameManager::Instance().IsCheatActive(CHEAT_DEBUG);
        caption->SetVisible(debug);
        if (debug)
            caption->SetText(level);
    }
    LoadTimers();
    if (FindObject(EXIT))
        AddZoneAction(CreateAction(EXIT, EXIT, false, true))->SetCursor(CURSOR_PLAIN);
    SetupFigurines();
    if (!IsOverlay() && IsInHouse(chapter, GetGamePanel()))
        AddIndoorAmbience();

    // Run the action "ActEnd" now if the act has ended, but the player left before "ActEnd" had shown its
    // film.
    if (IsActionExecuted("OnActEnd") && FindAction("ActEnd") && !IsActionExecuted("ActEnd"))
        AwaitActEnd();
}

Model* krAdventure::FindOwnOrBarObject(const std::string& name) const
{
    Model* own = FindObject(name);
    return own || !GetMenuZoneRoot() ? own : FindObject(name, GetMenuZoneRoot());
}

void krAdventure::SetupBackgrounds()
{
    advAdventure2::SetupBackgrounds();
    AddMenuZone(FindOwnOrBarObject("gameplay_bgr2"));
}

bool krAdventure::Update(float time)
{
    if (!advAdventure2::Update(time))
        return false;
    if (m_actEndPending)
        AwaitNotifications();
    return true;
}

void krAdventure::LoadState()
{
    advAdventure2::LoadState();
    if (IsOverlay() || IsClosed())
        return;
    if (GetHintTimeLeft() > 0)
        SetDollState(krGamePlayMenu::DOLL_RECHARGING);
    if (PaneObject* bar = krGameManager::Instance().GetGamePlayMenuPane())
        SetMenuZoneRoot(bar);
    ResetCursor();
    ResetWrongClicks();
}

void krAdventure::LoadTimers()
{
    advAdventure2::LoadTimers();
    const krGameManager& manager = krGameManager::Instance();
    // Reopen the map if it is open: its legend and its glow depend on the difficulty.
    if (advMap* map = advMap::Find(PanelManager::Instance().FindPanel("Map_Legend"))) {
        map->ClosePanel();
        ResetCursor();
        advMap::Show(GetChapter(), manager.GetGameDifficulty());
    }

    if (krGamePlayMenu* bar = manager.GetGamePlayMenu())
        bar->UpdateExpertMark();
    SetDollState(krGamePlayMenu::DOLL_IDLE);
    if (manager.GetGameDifficulty() == krGameManager::EXPERT)
        return;
    LoadHintTimer();
    if (GetHintTimeLeft() > 0)
        SetDollState(krGamePlayMenu::DOLL_RECHARGING);
}

void krAdventure::Close(bool now)
{
    if (now || !IsOverlay() || m_closing) {
        advAdventure2::Close(now);
        return;
    }
    m_closing = true;
    ZoomFrame::ShrinkAndClose(*this);
}

void krAdventure::OnClose()
{
    // Unblock input if the player leaves for the main menu before the act has ended. Otherwise, they couldn't
    // click there.
    if (std::exchange(m_actEndPending, false) && PanelManager::IsAlive())
        krGameManager::Instance().UnblockInput();
    advAdventure2::OnClose();
    if (krUnique* player = krUnique::Current())
        player->SetTimeLeft(GetHintTimeLeft(), GetSkipTimeLeft());
    Profile::Instance().Save();
}

void krAdventure::OnEnd()
{
    advAdventure2::OnEnd();
    m_actEndLock.Release();
}

// --- Actions made in code ---

std::unique_ptr<advAction> krAdventure::CreateAction(const std::string& name, const std::string& zone,
                                                     bool once, bool important)
{
    return std::make_unique<advAction>(name, zone, once, important);
}

std::unique_ptr<advAction> krAdventure::CreateItemAction(const std::string& name, const std::string& zone,
                                                         const std::string& item, const std::string& textId,
                                                         int variants, bool, bool important)
{
    return std::make_unique<advAction>(name, zone, item, *this, true, important, HintText{textId, variants});
}

std::unique_ptr<advAction> krAdventure::CreateItemActionDefault(const std::string& name,
                                                                const std::string& zone,
                                                                const std::string& item)
{
    return std::make_unique<advAction>(name, zone, item, *this, true, true);
}

std::unique_ptr<advHintAction> krAdventure::CreateHintAction(const std::string& name, const std::string& zone,
                                                             const std::string& textId, int variants,
                                                             bool cycle)
{
    return std::make_unique<advHintAction>(name, zone, HintText{textId, variants, cycle});
}

std::unique_ptr<advHintAction>
krAdventure::CreateItemHintAction(const std::string& name, const std::string& zone, const std::string& item,
                                  const std::string& textId, int variants, bool cycle)
{
    return std::make_unique<advHintAction>(name, zone, item, *this, HintText{textId, variants, cycle});
}

// --- Running actions ---

bool krAdventure::ActivateZone(Model* zone, Model* item, int touch)
{
    // Set the start of the zoom first: the action may open its close-up at once, or destroy the zone.
    if (zone)
        krZoomEffect::Instance().SetZoomStart(zone->GetWorldRect().GetCenter());
    // Ignore the second press of a slow double click: it would close the box that the first press has opened.
    const auto isOpenLid = [zone](const auto& box) {
        return box.second.closeZone.Get() == zone && IsSet(box.second.factName);
    };
    if (zone && !item && Mouse::Instance().MayBeDoubleClick() && std::ranges::any_of(m_boxes, isOpenLid))
        return true;
    return advAdventure2::ActivateZone(zone, item, touch);
}

bool krAdventure::IsActionAvailable(const std::string& name)
{
    if (name == EXIT)
        return !krGameManager::Instance().IsInputBlocked() && !IsPointerInPicture();
    if (const std::optional<bool> available = IsBoxActionAvailable(name))
        return *available;
    if (NameContains(name, FIGURINE_ACTION))
        return IsFigurineAvailable(name);
    return advAdventure2::IsActionAvailable(name);
}

bool krAdventure::IsActionExecuted(const std::string& name) const
{
    const advActionBase* action = FindAction(name);
    return action && action->IsExecuted();
}

bool krAdventure::PlayActionVisual(const std::string& name, const advActionParams& params)
{
    if (AnimateBox(name, params))
        return true;
    if (!NameContains(name, FIGURINE_ACTION))
        return advAdventure2::PlayActionVisual(name, params);

    const std::string figurine = name.substr(FIGURINE_ACTION.size());
    if (CollectionOfItems* figurines = krCollectionOfFigures::Find())
        figurines->AddItem(figurine);
    Play(FindObject(FIGURINE_PICTURE + figurine), "figureout");
    return true;
}

bool krAdventure::ExecuteAction(const std::string& name, const advActionParams& params)
{
    if (ToggleBox(name, params)) {
        UpdateBoxBlocking();
        return true;
    }
    if (name != EXIT)
        return advAdventure2::ExecuteAction(name, params);
    if (IsPointerInPicture())
        return false;
    Close(false);
    return true;
}

bool krAdventure::IsPointerInPicture() const
{
    Model* picture = ZoomFrame::FindBackground(GetGamePanel());
    return picture && picture->GetWorldRect().Contains(Mouse::Instance().GetPosition());
}

// --- Glints ---

bool krAdventure::MayGlint(advActionBase& action)
{
    const advActionParams params(this);
    // A puzzle that the player has already seen doesn't glint while they have none of its missing parts.
    if (action.GetKind() == advActionBase::KIND_MINIGAME && action.IsExecuted() &&
        !action.IsImportant(params) &&
        !QueryMinigame(*this, action, &GameLevel::CanAddMissingItem).value_or(false))
        return false;
    // The remark about a missing item makes its zone glint until a click has shown the remark. Ignore the
    // remark if another action handles the click: no click would show the remark, and the zone would never
    // stop glinting.
    if (dynamic_cast<const advItemUseHintAction*>(&action)) {
        const auto answer = std::ranges::find_if(GetZoneActions(), [&](advActionBase* each) {
            return each->GetZoneName() == action.GetZoneName() && each->GetItemName().empty() &&
                   !IsSilentRemark(*each) && each->CanExecute(params);
        });
        if (answer == GetZoneActions().end() || *answer != &action)
            return false;
    }
    // An action for an item that is of no use on the zone also only shows a remark.
    const auto isRemark = [&params](advActionBase& each) {
        return each.GetCursor() == CURSOR_QUESTION ||
               (!each.GetItemName().empty() && !each.IsImportant(params));
    };
    return action.GetHighlightClass() != advActionBase::HIGHLIGHT_PLAIN || !isRemark(action) ||
           std::ranges::any_of(GetZoneActions(), [&](advActionBase* other) {
               return other->GetZoneName() == action.GetZoneName() && !other->IsExecuted() &&
                      !isRemark(*other) && !dynamic_cast<const advItemUseHintAction*>(other);
           });
}

// --- Figurines ---

void krAdventure::SetupFigurines()
{
    for (const Model* zone : FindObjects(FIGURINE_ZONE + "*")) {
        const std::string& name = zone->GetName();
        AddZoneAction(CreateAction(FIGURINE_ACTION + name.substr(FIGURINE_ZONE.size()), name, true, false));
    }
    if (!krCollectionOfFigures::Find())
        return;
    for (Model* picture : FindObjects(FIGURINE_PICTURE + "*"))
        picture->SetVisible(!IsCollected(picture->GetName().substr(FIGURINE_PICTURE.size())));
}

bool krAdventure::IsFigurineAvailable(const std::string& name) const
{
    if (IsCollected(name.substr(FIGURINE_ACTION.size())))
        return false;
    // The figurine of the grandfather stands behind the door that DoorOpenAction opens.
    return !NameContains(name, "Figurine_Grandfather") || IsActionExecuted("DoorOpenAction");
}

// --- The end of an action, and of an act ---

void krAdventure::OnActionEnd(advActionBase* action)
{
    // Update the map button: the action may have given the map to the player.
    if (krGamePlayMenu* bar = krGamePlayMenu::Current())
        bar->UpdateMapButton();
    advAdventure2::OnActionEnd(action);
}

void krAdventure::OnActEnd(advActionBase*)
{
    const Chapter* chapter = FindChapter(GetChapter());
    if (chapter && !chapter->lastAct.empty() && (!chapter->lastPlace || GetLevelName() == chapter->lastPlace))
        krGameManager::Instance().OnActEnd(std::string(chapter->lastAct));
    AwaitActEnd();
}

void krAdventure::AwaitActEnd()
{
    constexpr float untilUnblocked = 100'000'000;
    m_actEndPending = true;
    krGameManager::Instance().BlockInput(untilUnblocked);
    m_actEndLock.Acquire();
}

void krAdventure::AwaitNotifications()
{
    AchievementManager& achievements = AchievementManager::Instance();
    if (!achievements.HasPendingNotifications())
        RunActEnd();
    // A click anywhere closes the notification.
    else if (Mouse::Instance().WentDown(0))
        achievements.CloseNotification();
}

void krAdventure::RunActEnd()
{
    m_actEndPending = false;
    krGameManager::Instance().UnblockInput();
    advActionBase* action = FindAction("ActEnd");
    if (!action) {
        Log("krAdventure: %s has ended an act but has no action ActEnd, the player stays there",
            GetScope().c_str());
        m_actEndLock.Release();
        return;
    }
    // Keep the profile locked until the next travel, so that a player who quits during the film sees it
    // again.
    m_actEndLock.Abandon();
    RunAction(action, advActionParams(this));
}

// --- Items ---

void krAdventure::PickUpItem(Model* node)
{
    krGameManager::Instance().QueueMenuItem({.kind = krMenuItemEvent::PickedUp, .node = node});
    PlaySoundEffect("add_item");
    advAdventure2::PickUpItem(node);
}

void krAdventure::AddItemToInventory(const std::string& item, TransformNode* source, float startScale)
{
    if (krGameManager& manager = krGameManager::Instance(); !manager.IsGamePlayMenuOpen())
        manager.QueueMenuItem({krMenuItemEvent::GivenFromNode, source, item, source, startScale});
    GiveItemFromNode(item, source, startScale);
}

void krAdventure::AddItemByName(const std::string& item, bool bShowPanel)
{
    if (krGameManager& manager = krGameManager::Instance(); !manager.IsGamePlayMenuOpen())
        manager.QueueMenuItem({.kind = krMenuItemEvent::Given, .name = item, .bShowPanel = bShowPanel});
    GiveItem(item, bShowPanel);
}

bool krAdventure::OnWrongItemUse(Model* zone, Model* item)
{
    ShowTutorialText("$ID_Adventure_Wrong_click", 3);
    advAdventure2::OnWrongItemUse(zone, item);
    return true;
}

// --- Sounds ---

void krAdventure::AddOutdoorAmbience()
{
    AddAmbientSoundPeriodic("Bgr_Out_crow", 30, true, -1);
    AddAmbientSoundPeriodic("Bgr_Out_tree", 30, true, -1);
}

void krAdventure::AddIndoorAmbience()
{
    AddAmbientSoundPeriodic("Bgr_In_rustle", 30, true, -1);
    AddAmbientSoundPeriodic("Bgr_In_ScratchFloor", 30, true, -1);
    AddAmbientSoundPeriodic("Bgr_In_voice", 60, true, -1);
}

// --- Help for the player ---

bool krAdventure::ShowHint()
{
    PlaySoundEffect("Hint");
    if (!advAdventure2::ShowHint())
        return false;
    bool enabled = true;
    bool perLevel = false;
    SetHintTime(krGameManager::Instance().GetHintTime(GetLevelName(), GetChapter(), enabled, perLevel));
    return true;
}

void krAdventure::ShowHintParticle(Model* node)
{
    const bool inBar = dynamic_cast<advInventoryItem*>(node);
    if (krGamePlayMenu* bar = krGameManager::Instance().GetGamePlayMenu(); bar && inBar)
        bar->ShowFor(5);
    StartHintEffect(node, inBar ? 3 : 4);
}

void krAdventure::ShowLeaveHint()
{
    // Look in this level first: another open level, such as a search, may have a hidden button of the same
    // name.
    Model* button = FindObject("bg_button_close");
    ShowHintParticle(button ? button : FindObject("bg_button_close", Stage::Instance().GetRoot()));
}

void krAdventure::StartHintEffect(Model* node, float seconds)
{
    if (!node)
        return;
    const math::vector2 spot = FindClickPoint(*node);
    krHintEffect* effect = krHintEffect::Create(GetHintStart(spot), *node, seconds, spot);
    if (node == FindExitBack())
        effect->PointDown();
}

math::vector2 krAdventure::GetHintStart(math::vector2 otherwise) const
{
    Model* start = FindOwnOrBarObject("particle_start");
    return start ? start->GetWorldPosition() : otherwise;
}

void krAdventure::AddTutorial(const std::string& name, bool useParent, TransformNode* parent)
{
    // A player who replays a place needs no tutorial.
    if (IsBonusReplay())
        return;
    // These tutorials point at the bar, so don't attach them to the scene's picture, which is squeezed on a
    // narrow screen.
    if (name == "Diary" || name == "Map" || name == "HiddenObject")
        advAdventure2::AddTutorial(name, true, nullptr);
    else
        advAdventure2::AddTutorial(name, useParent, parent);
}

void krAdventure::CancelDrags()
{
    const std::vector<std::string>& tutorials = GetTutorials();
    if (!tutorials.empty() && NameContains(tutorials.back(), "HiddenObject") &&
        tutorials.back() != "HiddenObjectEnter")
        Profile::Instance().SetGlobalInt("hidden_object_tutorial_skipped", 1);
    advAdventure2::CancelDrags();
}

void krAdventure::OnAutoPlayDeadlock()
{
    FailPlayThroughAt(GetChapter(), GetLevelName());
}
