#include "game/GameCreator.h"
#include "levels/krPlaceOfPuzzle.h"
#include "puzzles/sisters/SistersShared.h"
#include "shell/story/krAdventureHO.h"

namespace {
// These places need no code: data/sisters/ defines everything that happens there. The story doesn't use all
// of these names. If you add a search, add its name here. Any other new place only needs a panel.
constexpr const char* PLACES[] = {
    // The hall and the living room
    "entrance", "coat", "locker_zoom", "broom_zoom", "corridor_01", "living_room_lock_zoom", "staircase",
    "portrait_zoom", "living_room_zoom", "lamp_01_zoom", "tv_zoom", "Clock-Bottom_zoom", "aquarium_HO",
    "door", "lamp_zoom", "message_zoom",
    // The kitchen and the scullery
    "kitchen", "fallen_knifes", "kitchen-furniture", "refridgerator", "fridge_door_zoom", "knifes",
    "pentogramma", "sideboard", "sideboard_lock_zoom", "sideboard_glass_zoom", "storage", "storage_lock_zoom",
    "backdoor", "backdoor_exit", "backdoor_closet", "backdoor_lock_zoom", "freezer", "blood_zoom",
    "lighter_zoom", "vacuum_zoom",
    // The yard
    "well", "crack_zoom", "leaves", "tombstone", "balcony", "balcony_spectacle_case_zoom",
    // Upstairs
    "2nd_Floor", "2nd_floor_books_zoom", "plant", "study", "study_books_zoom", "safe_zoom",
    "secretaire_lock_zoom", "secretaire_HO", "bathroom_window_zoom", "bath", "bathroom_HO", "bathroom_chest",
    "bedroom", "bed", "bed-lock_zoom"};

constexpr char DRYER[] = "Sisters_hairdryer";
const RegisterLevel<krPlaceOfPuzzle<DRYER, DRYER_WHOLE>> bathroom("bathroom", "Sisters");

const bool registered = [] {
    for (const char* place : PLACES) {
        if (std::string_view(place).ends_with("_HO"))
            RegisterLevel<krAdventureHO>(place, "Sisters");
        else
            RegisterLevel<krAdventure>(place, "Sisters");
    }
    RegisterLevel<krAdventure>("gate_ho_zoom", "Gate");
    return true;
}();
} // namespace
