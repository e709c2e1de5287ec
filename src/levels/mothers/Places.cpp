#include "game/GameCreator.h"
#include "levels/krFollowUpScene.h"
#include "levels/krPlaceOfPuzzle.h"
#include "puzzles/mothers/MothersShared.h"

// The places of the chapter Mothers that need little or no code. Places without a class open as plain scenes.
namespace {
// Once the third emblem is in, the door opens, and the player walks through.
struct krMothers_Carved_Door : krFollowUpScene {
    krMothers_Carved_Door()
        : krFollowUpScene({.after = {"setEmblemBird", "setEmblemFish", "setEmblemCat"},
                           .action = "zone_goto_2nd_Floor",
                           .timer = "BackOut",
                           .delay = 0.7f,
                           .lockTime = 1})
    {
    }
};

// Once the second battery is in, the lights of the doll house come on.
struct krMothers_Doll_House : krFollowUpScene {
    krMothers_Doll_House()
        : krFollowUpScene({.after = {"setBatteries1", "setBatteries2"},
                           .action = "setBatteries",
                           .timer = "StartAnimation",
                           .delay = 0.5f,
                           .lockTime = 0.6f})
    {
    }
};

constexpr char PAIRS[] = "Mothers_Pairs";
constexpr char JUNK[] = "Mothers_Junk";
constexpr char CARDS[] = "Mothers_AtomicMemory";
constexpr char PAINTING[] = "Mothers_Painting";
constexpr char MOSAIC[] = "Mothers_Mosaic";

using krMothers_Basement = krAdventure;
using krMothers_Table = krPlaceOfPuzzle<MOSAIC>;

const RegisterLevel<krMothers_Carved_Door> carvedDoor("Carved_Door", "Mothers");
const RegisterLevel<krMothers_Doll_House> dollHouse("Doll_House", "Mothers");
const RegisterLevel<krPlaceOfPuzzle<PAIRS, PAIRS_FINISHED>> bathroom("Bathroom", "Mothers");
const RegisterLevel<krPlaceOfPuzzle<JUNK>> gallery("2nd_Floor", "Mothers");
const RegisterLevel<krPlaceOfPuzzle<CARDS>> bedroom("Mother", "Mothers");
const RegisterLevel<krPlaceOfPuzzle<PAINTING>> atelier("Atelier", "Mothers");
const RegisterLevel<krMothers_Basement> basement("Basement", "Mothers");
const RegisterLevel<krMothers_Table> table("Table", "Mothers");
} // namespace
