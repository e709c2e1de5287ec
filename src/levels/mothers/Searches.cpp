/*
 * Describes each search as data: a plan that the constructor hands to krMothersHOBase, which holds
 * all the behaviour. The base class takes the words from `first` in stage 1 and from `second` in
 * any other stage. It compares a tool's word with part of an object's name, so a short word could
 * match more objects than intended. The names of zones, nodes and actions must match the scene's
 * data exactly, including upper and lower case. The registrations at the end connect each class
 * with its level.
 */
#include "game/GameCreator.h"
#include "levels/mothers/krMothersHOBase.h"

// The five searches of the chapter Mothers, with the words that each list must contain, and the words that
// are new in the second stage.
namespace {
// This search and the next have no tools and no compartment, so the base class leaves their
// clicks, drops and zones to krAdventureHO.
struct krMothers_TreeHouseHO : krMothersHOBase {
    krMothers_TreeHouseHO()
        : krMothersHOBase(
              {.first = {.fixed = {"emblema shell"}, .excluded = {"emblema shell"}},
               .second = {.fixed = {"marrow"},
                          .later = {"owl",     "boat",          "antler",      "yo-yo",     "tin soldier",
                                    "bow",     "butterfly net", "lizard",      "birdhouse", "slingshot",
                                    "compass", "squirrel",      "pirate flag", "starfish",  "frog",
                                    "corn",    "rabbit",        "teacup",      "sword",     "magnifier"}}})
    {
    }
};

struct krMothers_KingsHO : krMothersHOBase {
    krMothers_KingsHO()
        : krMothersHOBase(
              {.first = {.fixed = {"paint brush"}, .excluded = {"paint brush"}},
               .second = {.fixed = {"gears"},
                          .later = {"key", "shield", "bird", "column", "elephant", "lion", "lyre", "clamp",
                                    "mallet", "goggles", "swan", "scales", "hand", "bucket", "jug",
                                    "tortoise", "anchor", "feather", "spirit level"}}})
    {
    }
};

// The bouquet takes two steps. When its word is shown, "bg_action_bouquet" becomes draggable, and
// after SetBouquet has run, a click on "zone_vase" counts as a click on the object "bouquet". For
// this, the word must also be the object's name. The silver beetle is fixed in both stages, but
// the compartment opens only once: if the player opened it in the first stage, the beetle isn't
// hidden in the second. There is only a picture of the closed state, which fades out on opening.
struct krMothers_GirlClosetHO : krMothersHOBase {
    krMothers_GirlClosetHO()
        : krMothersHOBase(
              {.first = {.fixed = {"silver beetle", "bouquet", "rope ladder"}, .excluded = {"rope ladder"}},
               .second = {.fixed = {"silver beetle", "faucet"},
                          .later = {"bonnet",       "parasol", "embroidery hoop", "plait",
                                    "sock",         "mask",    "jack-in-the-box", "cat",
                                    "abacus",       "pram",    "teddy bear",      "magic wand",
                                    "tambourine",   "mitten",  "ice skate",       "satchel",
                                    "slate",        "boot",    "xylophone",       "skittle",
                                    "rocking horse"}},
               .tools = {{.word = "bouquet",
                          .node = "bg_action_bouquet",
                          .action = "SetBouquet",
                          .remark = "$ID_HINT_MOTHERS_CLOSET_FLOWERS",
                          .holder = "zone_vase"}},
               .compartment = Compartment{.object = "silver beetle",
                                          .zone = "zone_carman",
                                          .opened = "GirlClosetHO_Active_Carman",
                                          .closedPicture = "bg_close",
                                          .sound = "Mothers_Closet_Pocket"}})
    {
    }
};

// Each tool belongs to a fixed word of a different stage: "red_plane" is in the first list and
// "ladybug" in the second. The knife therefore can't be dragged on account of the ladybug until
// that word's object is shown. Neither tool has a holder, so no zone passes its clicks on to these
// objects. The compartment has only an open picture, which stays hidden while it is shut and fades
// in when it opens.
struct krMothers_SuitcaseHO : krMothersHOBase {
    krMothers_SuitcaseHO()
        : krMothersHOBase(
              {.first = {.fixed = {"ball of yarn", "red_plane", "keys"}, .excluded = {"keys"}},
               .second = {.fixed = {"ladybug", "dumbbell"},
                          .later = {"necktie",      "fan",         "holly",       "ruler",
                                    "candy cane",   "bracelet",    "alarm clock", "vacuum flask",
                                    "piggy bank",   "snow globe",  "rabbit",      "crayons",
                                    "banana",       "locomotive",  "torch",       "hot-water bottle",
                                    "handkerchief", "baby bottle", "slipper",     "hedgehog",
                                    "lemon"}},
               .tools = {{.word = "red_plane",
                          .node = "drag_plane",
                          .action = "Paint_Plane",
                          .remark = "$ID_HINT_MOTHERS_SUITCASE_PLANE"},
                         {.word = "ladybug",
                          .node = "drag_knife",
                          .action = "Open_Preserves",
                          .remark = "$ID_HINT_MOTHERS_SUITCASE_KNIFE"}},
               .compartment = Compartment{.object = "ball of yarn",
                                          .zone = "zone_Carman",
                                          .opened = "SuitcaseHO_Active_Carman",
                                          .openPicture = "bg_krishka-open",
                                          .sound = "Mothers_Suitcase_Pocket"}})
    {
    }
};

// The matches become draggable when the object for "pumpkin on" is shown, and are not made
// draggable again once On_Pumpkin has run. While they can't be dragged, the zone of that action is
// disabled, so the player can't use it too early.
struct krMothers_TrunkHO : krMothersHOBase {
    krMothers_TrunkHO()
        : krMothersHOBase({.first = {.fixed = {"pumpkin on", "ammunition"}, .excluded = {"ammunition"}},
                           .second = {.fixed = {"winch"},
                                      .later = {"rake",   "ladybird", "sickle",    "key",    "hourglass",
                                                "saw",    "skull",    "goblet",    "coffin", "angel",
                                                "snail",  "crow",     "horseshoe", "medal",  "boot",
                                                "kettle", "lily",     "mouse",     "cheese", "toadstool"}},
                           .tools = {{.word = "pumpkin on",
                                      .node = "drag_matches",
                                      .action = "On_Pumpkin",
                                      .remark = "$ID_HINT_MOTHERS_TRUNK_MATCHES"}}})
    {
    }
};

// All these levels share the chapter "Mothers", and the compartments save their state per chapter.
// Their `opened` names must therefore differ, or opening one would also open the other. Renaming
// one would shut that compartment again in existing profiles.
const RegisterLevel<krMothers_TreeHouseHO> treeHouse("Tree_House_HO", "Mothers");
const RegisterLevel<krMothers_KingsHO> kings("Kings_HO", "Mothers");
const RegisterLevel<krMothers_GirlClosetHO> closet("Girls_Closet_HO", "Mothers");
const RegisterLevel<krMothers_SuitcaseHO> suitcase("Suitcase_HO", "Mothers");
const RegisterLevel<krMothers_TrunkHO> trunk("Trunk_HO", "Mothers");
} // namespace
