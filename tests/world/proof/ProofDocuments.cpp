#include "adventure/actions/LocationActions.h"
#include "adventure/scene/Exit.h"
#include "adventure/travel/advGameManager.h"
#include "anim/AnimationManager.h"
#include "audio/SoundManager.h"
#include "core/RunSettings.h"
#include "core/StringUtils.h"
#include "game/GameCreator.h"
#include "game/achievements/AchievementManager.h"
#include "loading/file.h"
#include "scene/ModelTable.h"
#include "scene/WildcardMask.h"
#include "scene/particles/ParticleManager.h"
#include "shell/diary/krDiary.h"
#include "tutorial/TutorialManager.h"
#include "ui/PanelManager.h"
#include "world/proof/ProofReader.h"

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <regex>
#include <utility>

using Element = Manuscript::Element;

namespace {
// Files that are used although no document contains their names. The code puts the name together or loads the
// whole folder, or people read the file.
constexpr const char* FOUND_WITHOUT_A_NAME[] = {
    "data/cursors/*.png",     "data/img/logo/*",
    "data/*/fonts.xml",       "data/fonts/*",
    "data/credits.txt",       "data/licences.txt",
    "data/walkthrough/*",     "data/wallpapers/*.jpg",
    "data/bonus_music/*.mp3", "data/sound/Gate/gate_zone_board?.ogg"};

bool IsFileName(const std::string& text)
{
    const std::size_t dot = text.rfind('.');
    return text.find('/') != text.npos && text.find(' ') == text.npos && dot != text.npos &&
           (dot + 4 == text.size() || text.ends_with(".jpeg"));
}

std::string WithoutEnding(const std::string& file)
{
    return file.substr(0, file.rfind('.'));
}

// True if the action needs a tool of a search. Such a tool is a node of the scene, and is never in the bar.
bool UsesTool(const Element& action)
{
    return !PanelManager::Instance()
                .FindControlDescriptors(action["PanelName"].c_str(), action["ItemName"].c_str())
                .empty();
}

bool HasPanel(const std::string& name)
{
    return PanelManager::Instance().FindDescription(name.c_str()) != nullptr;
}

bool HasSound(const std::string& name)
{
    return SoundManager::Instance().HasSound(name);
}

bool HasAnimation(const std::string& name)
{
    return AnimationManager::Instance().FindAnimation(name.c_str()) != -1;
}

bool HasModel(const std::string& name)
{
    return ModelTable::Instance().FindModelDescriptor(name.c_str()) != nullptr;
}

bool HasParticles(const std::string& name)
{
    return ParticleManager::Instance().GetDescription(name) != nullptr;
}

// Returns "Sisters" for "src/puzzles/sisters/mgSisters_Knifes.cpp". Empty if the file doesn't belong to a
// chapter.
std::string GetChapterOfCode(const std::string& file)
{
    const std::vector<std::string> path = Split(file, '/');
    if (path.size() < 4 || (path[1] != "levels" && path[1] != "puzzles"))
        return "";
    return GetChapterIn(path[2]);
}

// A script command that names a place. `place` and `chapter` are the indices of the arguments with the names
// of the place and its chapter. `lead` is the length of a prefix of the first argument, such as "zone_goto_".
struct PlaceCommand {
    const char* name;
    std::size_t place = 0;
    std::size_t lead = 0;
    // The value of `chapter` if the command has no such argument. The place is then in the same chapter as
    // the script.
    static constexpr std::size_t OWN = 9;
    std::size_t chapter = OWN;
};
constexpr PlaceCommand PLACE_COMMANDS[] = {{"advGoTo", 0, std::string_view("zone_goto_").size()},
                                           {"advGoMini", 0, std::string_view("zone_gomini_").size()},
                                           {"advGoMG", 0, std::string_view("zone_gomg_").size()},
                                           {"advStartAdventure"},
                                           {"advStartMiniAdventure"},
                                           {"advStartMinigame"},
                                           {"advStartMinigameZoom"},
                                           {"advStartAdventureCh", 0, 0, 1},
                                           {"advStartMovieAdventure", 2, 0, 1},
                                           {"advActivateHOStage"},
                                           {"advIsHOActive"}};
} // namespace

bool ProofReader::IsPutTogether(const std::string& name) const
{
    for (std::size_t at = name.find('_'); at != name.npos; at = name.find('_', at + 1)) {
        if (m_book->IsQuoted(name.substr(at)) || m_book->IsQuoted(name.substr(at + 1)))
            return true;
    }
    return m_book->IsQuoted(std::regex_replace(name, std::regex("[0-9]+"), "%i"));
}

void ProofReader::CheckFiles()
{
    std::set<std::string> named;
    for (const Element& element : m_book->elements) {
        // Ignore <Sound> elements whose name is a file path. They declare the sounds of actions. Such a sound
        // is used only if its action exists.
        if (element.kind == "Sound" && element["name"].starts_with("sound/"))
            continue;
        for (const auto& [attribute, value] : element.attributes) {
            if (!IsFileName(value))
                continue;
            // Paths that begin with sound/ use a link in the program's folder, which leads to data/sound.
            const std::string name = (value.starts_with("sound/") ? "data/" : "") + file::WithLanguage(value);
            named.insert(name);
            // The game loads a JPEG together with its mask, a PNG or GIF of the same name.
            if (name.ends_with(".jpg") || name.ends_with(".jpeg"))
                named.insert({WithoutEnding(name) + ".png", WithoutEnding(name) + ".gif"});
            if (!m_book->files.contains(name) && !element.document.starts_with("data/fonts/"))
                Note(element.GetPlace(), "there is no file " + name);
        }
        if (element.kind.starts_with("Adventure")) {
            const std::string place =
                "data/sound/" + GetChapterOf(element.panel) + "/" + GetLocationOf(element.panel);
            const std::string& name = element["name"];
            named.insert(
                {place + "_" + name + ".ogg", place + "_" + name.substr(name.find('_') + 1) + ".ogg"});
        }
    }
    for (const std::string& line : GetLog()) {
        if (line.starts_with("Loading:"))
            named.insert(file::WithLanguage(line.substr(8, line.size() - 11)));
    }

    for (const std::string& name : m_book->files) {
        // Skip the files of the other languages. They are used when the game runs in that language.
        const std::string folder = Split(name, '/')[1];
        if (m_book->languages.contains(folder) && folder != GetRunSettings().language)
            continue;
        const bool isFound = std::ranges::any_of(FOUND_WITHOUT_A_NAME, [&](const char* pattern) {
            return WildcardMask(pattern).Match(name.c_str());
        });
        // Code can also create an action, whose sound is "sound/CHAPTER/PLACE_ACTION.ogg". So also accept a
        // sound if the code contains the action's name.
        if (!isFound && !named.contains(name) && !m_book->IsQuoted(name) &&
            !(name.starts_with("data/sound/") && IsPutTogether(WithoutEnding(name))))
            Note(name, "nothing uses this file");
    }
}

// Checks the names in scripts, actions and tutorials. The game would notice a wrong name only when it needs
// the name.
void ProofReader::CheckNames()
{
    const struct {
        const char* command;
        const char* what;
        bool (*exists)(const std::string&);
    } needs[] = {
        {"cmdSound", "sound", HasSound},
        {"advAddSound", "sound", HasSound},
        {"gmStartEffect", "panel", HasPanel},
        {"advStartMovieAdventure", "film", HasPanel},
        {"ctlStartAnimation", "animation", HasAnimation},
        {"cmdParticle", "particle effect", HasParticles},
        {"krAddFactToCase", "fact", HasPanel},
        {"achOpenAchievement", "achievement",
         [](const std::string& name) { return AchievementManager::Instance().Find(name) != nullptr; }},
        {"gmAddTutorial", "tutorial",
         [](const std::string& name) { return TutorialManager::Instance().GetTutorial(name) != nullptr; }},
    };
    for (const auto& need : needs) {
        for (const Element* command : m_book->GetCommands(need.command)) {
            if (!need.exists(command->arguments[0]))
                Note(command->GetPlace(),
                     std::string("there is no ") + need.what + " " + command->arguments[0]);
        }
    }
    for (const auto& [type, mode] : {std::pair("krAddFactToDairy", krDiary::STORY),
                                     {"krActivateStory", krDiary::STORY},
                                     {"krAddClueToDiary", krDiary::CLUES},
                                     {"krActivateClue", krDiary::CLUES}}) {
        for (const Element* command : m_book->GetCommands(type)) {
            const std::vector<std::string>& arguments = command->arguments;
            const std::string chapter = "Diary_" + arguments[0] + "_" + std::to_string(mode) + "_";
            if (arguments.size() > 1 && !HasPanel(chapter + arguments[1]))
                Note(command->GetPlace(), "there is no page " + chapter + arguments[1]);
        }
    }
    std::set<std::string> collected;
    for (const Element* property : m_book->GetElements("property"))
        collected.insert((*property)["value"]);
    for (const Element* command : m_book->GetCommands("cofAddItemToCollection")) {
        if (!collected.contains(command->arguments.back()))
            Note(command->GetPlace(), "no collection contains " + command->arguments.back());
    }
    std::set<std::string> facts;
    for (const Element* command : m_book->GetCommands("krAddFactToCase"))
        facts.insert(command->arguments[0]);
    for (const Element* control : m_book->GetElements("PanelControl")) {
        if (control->panel == "Facts" && (*control)["name"].starts_with("fact_") &&
            !facts.contains((*control)["name"]))
            Note(control->GetPlace(),
                 "the player can't find " + (*control)["name"] + ": no krAddFactToCase adds it");
    }
    for (const Element& element : m_book->elements) {
        if (element.kind.starts_with("Adventure") && !element.panel.empty() && !HasPanel(element.panel))
            Note(element.GetPlace(), "there is no panel " + element.panel);
        // An action needs no script if code handles it. The source files then contain its name.
        if (element.kind == "AdventureAction" && element.functions.empty() &&
            !m_book->IsQuoted(element["name"]))
            Note(element.GetPlace(), "the action " + element["name"] + " has no script");
        if (element.kind == "AdventureAction" && element["ZoneName"].empty() &&
            element["ActionType"].empty() && !m_book->IsQuoted(element["name"]))
            Note(element.GetPlace(), "the action " + element["name"] + " has no ZoneName");
        if (!element["ZoneName"].empty() && element["cursor"].empty())
            Note(element.GetPlace(), "the action " + element["name"] +
                                         " has no cursor, so the pointer doesn't change over its zone");
        if (element["cursor"] == "1" && element["ItemName"].empty())
            Note(element.GetPlace(),
                 "the action " + element["name"] + " has the cursor for a missing item (1), but no ItemName");
    }
    const struct {
        const char* element;
        const char* attribute;
        const char* what;
        bool (*exists)(const std::string&);
    } tutorials[] = {
        {"Tutorial", "panel", "panel", HasPanel},
        {"State", "mdl", "model", HasModel},
        {"State", "fadein", "animation", HasAnimation},
        {"State", "fadeout", "animation", HasAnimation},
        {"Object", "name", "model", HasModel},
        {"Object", "fadein", "animation", HasAnimation},
        {"Object", "fadeout", "animation", HasAnimation},
    };
    for (const auto& part : tutorials) {
        for (const Element* element : m_book->GetElements(part.element)) {
            const std::string& name = (*element)[part.attribute];
            if (!name.empty() && !part.exists(name))
                Note(element->GetPlace(), std::string("there is no ") + part.what + " " + name);
        }
    }

    std::set<std::pair<std::string, std::string>> nodes;
    for (const Element* control : m_book->GetElements("PanelControl"))
        nodes.emplace(control->panel, (*control)["name"]);
    for (const Element* command : m_book->GetCommands("advGetItem")) {
        // Skip searches: the node may be in a close-up, which has its own panel.
        if (command->panel.find("_HO") == std::string::npos &&
            !nodes.contains({command->panel, command->arguments[0]}))
            Note(command->GetPlace(), "there is no node " + command->arguments[0] + " in " + command->panel);
    }
}

// Checks that each zone and each item of a scene reacts to a click.
void ProofReader::CheckClicks()
{
    using Node = std::pair<std::string, std::string>;
    std::set<Node> answered;
    for (const Element* action : m_book->GetElements("AdventureAction"))
        answered.emplace(action->panel, (*action)["ZoneName"]);
    for (const Element* action : m_book->GetElements("AdventureItemAction"))
        answered.emplace(action->panel, (*action)["name"]);
    for (const Element* command : m_book->GetCommands("advItemFind"))
        answered.emplace(command->panel, command->arguments[0]);
    // True if the code contains the zone's name or the start of this name, such as "zone_figurine_" or
    // "zone_button%i".
    const auto isOfProgram = [&](const std::string& name) {
        return std::ranges::any_of(m_book->quotes, [&](const Manuscript::Quote& quote) {
            const std::string lead = quote.text.substr(0, quote.text.find('%'));
            return lead == name || (lead.starts_with("zone_") && lead.size() > std::strlen("zone_") &&
                                    name.starts_with(lead) && !Exit::Find(name));
        });
    };

    std::set<Node> nodes;
    for (const Element* control : m_book->GetElements("PanelControl"))
        nodes.emplace(control->panel, (*control)["name"]);
    for (const Element* action : m_book->GetElements("AdventureAction")) {
        const std::string& zone = (*action)["ZoneName"];
        if (!zone.empty() && HasPanel(action->panel) && !nodes.contains({action->panel, zone}) &&
            !isOfProgram(zone))
            Note(action->GetPlace(), "the action " + (*action)["name"] + " waits for a click on " + zone +
                                         ", which " + action->panel + " doesn't have");
    }

    std::set<Node> seen;
    for (const Element* control : m_book->GetElements("PanelControl")) {
        const std::string& panel = control->panel;
        const std::string& name = (*control)["name"];
        const bool takesClicks =
            name.starts_with("zone_") || name.starts_with("item_") || name.starts_with("lockeditem_");
        if (!takesClicks || !m_book->levels.contains(panel) ||
            IsPuzzle(GetLocationOf(panel), GetChapterOf(panel)))
            continue;
        if (!seen.emplace(panel, name).second)
            Note(control->GetPlace(), panel + " already has a node " + name);
        else if (!answered.contains({panel, name}) && !isOfProgram(name))
            Note(control->GetPlace(), "no action reacts to a click on " + name);
    }
}

// Checks that the code reads each attribute. If an optional attribute is misspelt, the game ignores it
// without any message.
void ProofReader::CheckAttributes()
{
    // Turn formats such as "%s_Mode%i_Pages" into masks.
    std::vector<std::string> numbered;
    for (const Manuscript::Quote& quote : m_book->quotes) {
        std::string mask;
        for (std::size_t i = 0; i < quote.text.size(); ++i)
            mask += quote.text[i] == '%' && ++i ? '*' : quote.text[i];
        if (mask != quote.text && mask.size() > std::strlen("*_*_*"))
            numbered.push_back(mask);
    }
    for (const Element* attribute : m_book->GetElements("Attribute")) {
        const std::string& name = (*attribute)["name"];
        const std::string stem = name.substr(0, name.find_last_not_of("0123456789") + 1);
        const bool isRead = m_book->IsQuoted(name) || m_book->IsQuoted(stem) ||
                            std::ranges::any_of(numbered, [&](const std::string& mask) {
                                return WildcardMask(mask.c_str()).Match(name.c_str());
                            });
        if (!isRead)
            Note(attribute->GetPlace(), "nothing reads the attribute " + name);
    }
}

// Checks that each value in a condition is set somewhere. Otherwise, the condition would never change.
void ProofReader::CheckValues()
{
    std::set<std::string> known;
    for (const char* type : {"gsEquals", "gsEqualsC", "gsEqualsG"}) {
        for (const Element* command : m_book->GetCommands(type))
            known.insert(command->arguments[0]);
    }
    // A search saves the state of each object under the object's name.
    for (const Element* control : m_book->GetElements("PanelControl")) {
        if (control->panel.ends_with("_HO"))
            known.insert((*control)["name"]);
    }
    for (const char* type : {"gsGetLocalVar", "gsGetChapterVar", "gsGetGlobalVar"}) {
        for (const Element* command : m_book->GetCommands(type)) {
            const std::string& name = command->arguments[0];
            if (!known.contains(name) && !m_book->IsQuoted(name) && !IsPutTogether(name))
                Note(command->GetPlace(), "nothing sets the value " + name);
        }
    }
}

void ProofReader::CheckPlaces()
{
    for (const PlaceCommand& kind : PLACE_COMMANDS) {
        for (const Element* command : m_book->GetCommands(kind.name)) {
            const std::vector<std::string>& arguments = command->arguments;
            if (arguments.size() <= kind.place || arguments[kind.place].size() < kind.lead)
                continue;
            const std::string chapter =
                kind.chapter < arguments.size() ? arguments[kind.chapter] : GetChapterOf(command->panel);
            const std::string place = chapter + "_" + arguments[kind.place].substr(kind.lead);
            if (!HasPanel(place))
                Note(command->GetPlace(), std::string(kind.name) + " leads nowhere: there is no " + place);
        }
    }
    for (const Element* attribute : m_book->GetElements("Attribute")) {
        const std::string place = GetChapterOf(attribute->panel) + "_" + (*attribute)["val"];
        if ((*attribute)["name"] == "goto" && !HasPanel(place))
            Note(attribute->GetPlace(), "goto leads nowhere: there is no " + place);
    }
}

// Checks the transition numbers in <OpenState> and <CloseState>. At least one of the panels that the element
// names must have a transition with this number.
void ProofReader::CheckTransitions()
{
    for (const Element& state : m_book->elements) {
        const bool opens = state.kind == "OpenState";
        if (!opens && state.kind != "CloseState")
            continue;
        const WildcardMask pattern(state["panel"].c_str());
        const bool exists = std::ranges::any_of(m_book->elements, [&](const Element& element) {
            const auto panel = element.kind == "Panel" && pattern.Match(element.panel.c_str())
                                   ? PanelManager::Instance().FindDescription(element.panel.c_str())
                                   : nullptr;
            return panel && std::cmp_less(ParseInt(state["anim"].c_str()),
                                          opens ? panel->fadeIn.size() : panel->fadeOut.size());
        });
        if (!exists)
            Note(state.GetPlace(), "no panel " + state["panel"] + " has the transition " + state["anim"]);
    }
}

// Checks names in the code that must exist in the data.
void ProofReader::CheckProgram()
{
    const std::vector<Manuscript::Quote>& quotes = m_book->quotes;
    for (std::size_t i = 0; i < quotes.size(); ++i) {
        const auto& [text, file, call, variable] = quotes[i];
        if ((call == "PlaySoundEffect" || call == "AddSound") && !HasSound(text))
            Note(file, "there is no sound " + text);
        if ((call == "CreateEmitter" || call == "AddEmitter" || call == "AddZoneHighlight") &&
            !HasParticles(text))
            Note(file, "there is no particle effect " + text);
        if (call == "returnTo" && !HasPanel(GetChapterOfCode(file) + "_" + text))
            Note(file, "the puzzle returns to " + text + ", which doesn't exist");
        // Check only calls that name both a level and its chapter. Code that registers a list of levels names
        // only the chapter.
        if (call == "RegisterLevel" && i + 1 < quotes.size() && quotes[i + 1].call == call &&
            m_book->folders.contains(quotes[i + 1].text) && !m_book->folders.contains(text) &&
            !HasPanel(quotes[i + 1].text + "_" + text))
            Note(file, "RegisterLevel names the level " + text + ", which doesn't exist");
    }
}

void ProofReader::CheckKey(const std::string& place, const std::string& key, int variants)
{
    const std::string name = key.substr(key.starts_with('$'));
    for (int i = 0; i < std::max(variants, 1); ++i) {
        const std::string variant = variants > 1 ? name + "_" + std::to_string(i) : name;
        if (!PanelManager::Instance().HasText(variant))
            Note(place, "there is no text " + variant);
    }
}

void ProofReader::CheckTexts()
{
    const auto checkRemark = [&](const Element& element, const std::string& key,
                                 const std::string& variants) {
        if (key.starts_with('$'))
            CheckKey(element.GetPlace(), key, ParseInt(variants.c_str()));
        else
            Note(element.GetPlace(), "the text " + key + " has no $ in front, so it isn't shown");
    };
    for (const Element& element : m_book->elements) {
        const std::string text = element["text"].empty() ? "" : element.prefix + element["text"];
        if (text.starts_with("$ID_"))
            CheckKey(element.GetPlace(), text);
        if (!element["HintTextID"].empty())
            checkRemark(element, element["HintTextID"], element["HintTextCount"]);
    }
    for (const char* type : {"advShowHint", "gmShowTutPanel"}) {
        for (const Element* command : m_book->GetCommands(type)) {
            const auto& arguments = command->arguments;
            checkRemark(*command, arguments[0], arguments.size() > 1 ? arguments[1] : "1");
        }
    }
    // Check only the code of this game, and not that of the engine, whose texts are optional.
    for (const Manuscript::Quote& quote : m_book->quotes) {
        const std::string key = quote.text.substr(quote.text.starts_with('$'));
        const bool isWholeKey = key.starts_with("ID_") && !key.ends_with('_') && key.find('%') == key.npos;
        const bool isOfGame = quote.file.starts_with("src/shell/") || quote.file.starts_with("src/levels/") ||
                              quote.file.starts_with("src/puzzles/");
        if (isWholeKey && isOfGame && !PanelManager::Instance().HasText(key + "_0"))
            CheckKey(quote.file, key);
    }
}

void ProofReader::CheckItems()
{
    // The items that the player can get, and the items that they can use. Each is stored with a line of a
    // document that names it.
    std::map<std::string, std::string> given;
    std::map<std::string, std::string> used;
    for (const Element& element : m_book->elements) {
        if (element.kind == "AdventureItemAction")
            given.emplace(GetItemOf(element["name"]), element.GetPlace());
        if (!element["ItemName"].empty() && !UsesTool(element))
            used.emplace(element["ItemName"], element.GetPlace());
        if (element.kind == "Attribute" && element["name"] == "items") {
            for (const std::string& item : Split(element["val"], ';'))
                given.emplace(GetItemOf(item), element.GetPlace());
        }
    }
    for (const char* type : {"invAddItem", "invAddItemPanel", "advItemFind"}) {
        for (const Element* command : m_book->GetCommands(type))
            given.emplace(GetItemOf(command->arguments[0]), command->GetPlace());
    }
    given.erase("");

    // If an item doesn't exist at all, report only that.
    for (auto* items : {&given, &used}) {
        std::erase_if(*items, [&](const auto& entry) {
            const auto& [item, place] = entry;
            if (!HasModel(item))
                Note(place, "there is no item " + item);
            return !HasModel(item);
        });
    }
    // The code of a scene or a puzzle can also give or take an item.
    for (const auto& [item, place] : given) {
        if (!used.contains(item) && !m_book->IsQuoted(item))
            Note(place, "nothing uses the item " + item);
    }
    for (const auto& [item, place] : used) {
        if (!given.contains(item) && !m_book->IsQuoted(item))
            Note(place, "the player can't get the item " + item);
    }
    given.merge(used);
    for (const auto& [item, place] : given) {
        CheckKey(place, "ID_" + item);
        if (!HasModel(item + "_active"))
            Note(place, "the item " + item + " has no model " + item +
                            "_active, which shows it while it is dragged");
    }
}

void ProofReader::CheckWays()
{
    struct Link {
        std::string from;
        std::string to;
        Exit::Kind kind;
        std::string place;
    };
    std::vector<Link> links;
    // For each scene, the zones whose actions lead to another place. Empty for a puzzle, because its code
    // handles the exits.
    std::map<std::string, std::optional<std::set<std::string>>> moves;
    for (const auto& [level, document] : m_book->levels) {
        const LocationActions location(GetChapterOf(level), GetLocationOf(level));
        std::vector<advActionBase*> actions;
        location.GetActions(actions);
        std::set<std::string> zones;
        for (const advActionBase* action : actions) {
            if (action->IsMove())
                zones.insert(action->GetZoneName());
        }
        if (location.GetScene())
            moves[level] = zones;
    }
    for (const Element* control : m_book->GetElements("PanelControl")) {
        const std::string& zone = (*control)["name"];
        const std::optional<Exit> exit = Exit::Find(zone);
        if (!exit || !m_book->levels.contains(control->panel))
            continue;
        const std::string chapter = GetChapterOf(control->panel);
        const std::string location(exit->target);
        const std::string target = chapter + "_" + location;
        const bool needsClass = exit->kind == Exit::Minigame || location.find("_HO") != location.npos;
        const auto& zones = moves[control->panel];
        if (!HasPanel(target))
            Note(control->GetPlace(),
                 "the exit from " + control->panel + " leads nowhere: there is no " + target);
        else if (needsClass && !GameCreator::Instance().IsRegistered(location, chapter))
            Note(control->GetPlace(), target + " needs a C++ class, but none is registered for it");
        else if (!zones || zones->contains(zone))
            links.push_back({control->panel, target, exit->kind, control->GetPlace()});
    }
    const Element* action = nullptr;
    for (const Element& element : m_book->elements) {
        if (element.kind == "AdventureAction")
            action = &element;
        const bool leads = element.kind == "gsCmd" && element["type"].starts_with("advGo");
        const std::optional<Exit> exit = Exit::Find(element["ZoneName"]);
        const bool isClicked = action && !(*action)["ZoneName"].empty();
        if (isClicked && (*action)["bMove"] != "true" && (leads || (exit && exit->kind == Exit::Minigame)))
            Note(action->GetPlace(), "the action " + (*action)["name"] + " on " + (*action)["ZoneName"] +
                                         " lacks bMove: hints can't distinguish the exit from a remark");
    }
    // Also add the puzzles that a script command opens. The data uses this command if hints must not lead to
    // the puzzle.
    for (const Element* command : m_book->GetCommands("advStartMinigame")) {
        links.push_back({command->panel, GetChapterOf(command->panel) + "_" + command->arguments[0],
                         Exit::Minigame, command->GetPlace()});
    }
    const auto leadsTo = [&links](const std::string& from, const std::string& to) {
        std::vector<std::string> reached = {from};
        for (std::size_t i = 0; i < reached.size(); ++i) {
            for (const Link& link : links) {
                if (link.from == reached[i] && std::ranges::find(reached, link.to) == reached.end())
                    reached.push_back(link.to);
            }
        }
        return std::ranges::find(reached, to) != reached.end();
    };
    // The places with an exit that opens only once everything there is done. The player needs no way back to
    // them.
    std::set<std::string> guarded;
    for (const Element* command : m_book->GetElements("gsCmd")) {
        if ((*command)["type"] == "advNotLocationComplete")
            guarded.insert(command->panel);
    }

    for (const Link& link : links) {
        const bool isExitOfPuzzle = std::ranges::any_of(
            links, [&](const Link& other) { return other.to == link.from && other.kind == Exit::Minigame; });
        if (link.kind == Exit::Location && !isExitOfPuzzle && !guarded.contains(link.from) &&
            !leadsTo(link.to, link.from))
            Note(link.place, "no exits lead back from " + link.to + " to " + link.from);
    }
}
