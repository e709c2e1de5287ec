/*
 * Takes a house door through three states held in global flags: swinging before SHUT is set,
 * locked after the slam, and passable once DOOR_SOLVED is set. SyncState turns the flags into
 * pictures, effects and sounds when the scene opens. On a click, PlayActionVisual shows the change
 * and ExecuteAction stores it. The slam takes longer than the click, so OnAnimationComplete swaps
 * the pictures when its effect ends.
 */
#include "levels/gate/krGate_HouseDoor.h"

#include "adventure/inventory/advInventory.h"
#include "audio/SoundManager.h"
#include "game/Cursors.h"
#include "levels/gate/GateShared.h"
#include "shell/story/krGameManager.h"

namespace {
constexpr char SHUT[] = "Gate_house_door_shutdown";
constexpr char HEATHER_FOUND[] = "Gate_dummy_heather_found";
constexpr char SWINGING[] = "Main_Gate_door_garden_Door-garden";
constexpr char SLAM[] = "Main_Gate_door_garden_Door-gardenend";
constexpr char CREAKING[] = "Gate_Door_Creaks";

// Locked means slammed and not yet solved: with SHUT unset the door swings, and with DOOR_SOLVED
// set it swings again.
bool IsLocked()
{
    return IsSet(SHUT) && !IsSet(DOOR_SOLVED);
}

// A figure counts as ready when it is in the door or still in the inventory.
bool IsReady(const char* inserted, const char* item)
{
    return IsSet(inserted) || advInventory::Instance().FindItemObject(item);
}
} // namespace

void krGate_HouseDoor::Init(const std::string& level, const std::string& chapter,
                            const std::string& previousLevel, const std::string& previousChapter)
{
    krAdventure::Init(level, chapter, previousLevel, previousChapter);
    SyncState();
    AddSound("rain_wind");
    AddForestSounds(*this);
}

void krGate_HouseDoor::SyncState()
{
    Show(FindObject("bg_door_close"), IsLocked());
    if (!IsLocked()) {
        StartEffect(SWINGING);
        AddSound(CREAKING);
    }
    // The object shows from the slam until zone_dummy is clicked, which sets HEATHER_FOUND.
    Show(FindObject("heather_end"), IsSet(SHUT) && !IsSet(HEATHER_FOUND));
    Show(FindObject("heather"), IsSet(HEATHER_IN));
    Show(FindObject("holly"), IsSet(HOLLY_IN));
    Show(FindObject("burned_door"), IsSet(DOOR_SOLVED));
    StartEffect("Main_Gate_door_garden");
}

void krGate_HouseDoor::CreateActions()
{
    for (const char* zone : {"zone_shutdown", "zone_entrance"}) {
        advAction* action = AddZoneAction(CreateAction(zone, zone, true, true));
        action->SetCursor(CURSOR_UP);
        action->SetKindOverride(advActionBase::HIGHLIGHT_NAVIGATION);
    }
    AddZoneAction(CreateAction("zone_dummy", "zone_dummy", true, true));
    AddZoneAction(CreateHintAction("zone_hint_candle", "zone_hint_candle", "$ID_HINT_GATE_CANDLE", 2));
    AddZoneAction(CreateHintAction("zone_hint_voodoo", "zone_hint_voodoo", "$ID_HINT_GATE_VOODOO_DOLL", 2));
    AddZoneAction(CreateHintAction("zone_hand", "zone_hand", "$ID_HINT_GATE_DOOR_LOCKED"));

    // The puzzle becomes important once both figures are at hand, but gets the zoom cursor only
    // once both are in the door. With holly in the door and heather in the inventory, it is
    // important and has CURSOR_USE.
    if (advActionBase* puzzle = FindAction("zone_gomg_door_minigame")) {
        puzzle->SetImportant(IsReady(HOLLY_IN, "gate_dummy_holly") &&
                             IsReady(HEATHER_IN, "gate_dummy_heather"));
        puzzle->SetCursor(IsSet(HOLLY_IN) && IsSet(HEATHER_IN) ? CURSOR_ZOOM : CURSOR_USE);
    }
}

bool krGate_HouseDoor::IsActionAvailable(const std::string& name)
{
    if (name == "zone_entrance")
        return IsSet(DOOR_SOLVED);
    if (name == "zone_dummy")
        return IsSet(SHUT);
    if (name == "zone_hand")
        return IsLocked();
    return name == "zone_shutdown" || name == "zone_hint_candle" || name == "zone_hint_voodoo" ||
           krAdventure::IsActionAvailable(name);
}

bool krGate_HouseDoor::PlayActionVisual(const std::string& name, const advActionParams& params)
{
    if (name == "zone_shutdown") {
        // The swinging and creaking belong to the open door, so both end as the slam starts.
        StopEffect(SWINGING);
        StartLockingEffect(SLAM);
        StopSound(CREAKING);
        PlaySoundEffect("Gate_Door_ShutDown");
    } else if (name == "zone_dummy") {
        FadeOut(FindObject("heather_end"));
        // The item is given here, while ExecuteAction sets HEATHER_FOUND. Without that flag,
        // SyncState would show the object again on the next visit.
        AddItemToInventory("gate_dummy_heather", params.GetZoneNode(), advInventory::SCALE_IN_SCENES);
        PlaySoundEffect("add_item");
    } else {
        return krAdventure::PlayActionVisual(name, params);
    }
    return true;
}

bool krGate_HouseDoor::ExecuteAction(const std::string& name, const advActionParams& params)
{
    if (name == "zone_shutdown")
        SetValue(SHUT);
    else if (name == "zone_dummy")
        SetValue(HEATHER_FOUND);
    else if (name == "zone_entrance")
        krGameManager::Instance().StartAdventure("entrance", "Sisters", true, false);
    else
        return krAdventure::ExecuteAction(name, params);
    return true;
}

bool krGate_HouseDoor::OnAnimationComplete(const std::string& name)
{
    if (name != SLAM)
        return false;
    // The two loops give the same pictures as SyncState does with SHUT set and none of the other
    // flags, so a later visit looks alike.
    for (const char* shown : {"bg_door_close", "heather_end"})
        Show(FindObject(shown));
    for (const char* hidden : {"heather", "holly", "burned_door"})
        Show(FindObject(hidden), false);
    SetTutorialText("$ID_HINT_GATE_DOOR_SHUTDOWN");
    return true;
}

void krGate_HouseDoor::PickUpItem(Model* node)
{
    if (node && node->GetName().find("gate_door_key") != std::string::npos) {
        SetValue("Gate_door_key_found");
        // Only close the scene if it is a close-up. A scene that fills the screen has no scene below it.
        if (IsOverlay() && krGameManager::Instance().IsGamePlayMenuOpen())
            krGameManager::Instance().CloseZoomLevel(this);
    }
    // The base still handles the item, for the key as for any other object, even after the
    // close-up has been told to close.
    krAdventure::PickUpItem(node);
}
