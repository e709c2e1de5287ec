#include "adventure/scene/Way.h"
#include "anim/AnimationManager.h"
#include "audio/SoundManager.h"
#include "core/StringUtils.h"
#include "scene/particles/ParticleManager.h"
#include "ui/PanelManager.h"
#include "world/proof/ProofReader.h"

#include <algorithm>

using Element = Manuscript::Element;

namespace {
using Names = std::set<std::string>;

constexpr std::string_view FIGURINE = "zone_figurine_";
const std::string PAGE_OF_STORY = "Diary_Mode1_PageOpened";

// An action, or everything that the panel and the class of a level do. It needs some things and provides
// others: items, values of the player, ways to levels, and actions.
struct Deed {
    std::string level;
    Names wants = {};
    Names gives = {};
    // The action leads to another place, which also has a way back.
    bool isWay = false;
    // Happens as soon as the player is in the level.
    bool happensByItself = false;
};

std::string NameWay(const std::string& level)
{
    return "the way to " + level;
}

std::string NameDeed(const std::string& level, const std::string& action)
{
    return level + "/" + action;
}

// True for things that the player collects: pages of the story, figurines and wallpapers.
bool IsKeepsake(const std::string& name)
{
    return name.starts_with(PAGE_OF_STORY) || name.starts_with("Figures_") || name.starts_with("Wallpapers_");
}

void AddElement(const Element& element, Deed& deed)
{
    const std::string& name = element["name"];
    if (!element["ItemName"].empty())
        deed.wants.insert(element["ItemName"]);
    if (element.kind == "AdventureItemAction")
        deed.gives.insert(GetItemOf(name));
    if (element.kind == "AdventureAction" && element["bImportant"] == "true")
        deed.gives.insert(element.panel);
    if (element.kind == "Attribute" && name == "items") {
        for (const std::string& item : Split(element["val"], ';'))
            deed.gives.insert(GetItemOf(item));
    }
}

void AddCommand(const Element& command, Deed& deed)
{
    const std::string& type = command["type"];
    const std::vector<std::string>& arguments = command.arguments;
    const std::string& first = arguments[0];
    const std::string chapter = GetChapterOf(command.panel) + "_";

    if (type.starts_with("gsGet") && !command.negated)
        deed.wants.insert(first);
    else if (type == "advGetAction" && !command.negated)
        deed.wants.insert(NameDeed(command.panel, first));
    else if (type == "advGetLocationAction" && !command.negated && arguments.size() > 1)
        deed.wants.insert(NameDeed(chapter + first, arguments[1]));
    // With gsNot, this command is true once nothing important is left to do in the place.
    else if (type == "advNotLocationComplete" && command.negated)
        deed.wants.insert(chapter + first);
    else if (type == "advActivateHOStage")
        deed.gives.insert(NameWay(chapter + first));
    else if (const std::optional<Way> way = Way::Find(first); way && type.starts_with("advGo"))
        deed.gives.insert(NameWay(chapter + std::string(way->target)));
    else if (type.starts_with("advStartMini"))
        deed.gives.insert(NameWay(chapter + first));
    else if (type.starts_with("gsEquals"))
        deed.gives.insert(first);
    else if (type == "invAddItem" || type == "invAddItemPanel" || type == "advItemFind")
        deed.gives.insert(GetItemOf(first));
    else if (type == "cofAddItemToCollection" && arguments.size() > 1)
        deed.gives.insert(first + "_" + arguments[1] + "_added");
    else if ((type == "krAddFactToDairy" || type == "krActivateStory") && arguments.size() > 1)
        deed.gives.insert(PAGE_OF_STORY + arguments[1]);
}

// True if the name can be that of an item or a value, because it isn't a level, a node, a sound or the like.
// The text alone doesn't show whether the code needs or provides it.
bool MayBeKept(const std::string& name, const Names& others)
{
    return name.find('_') != name.npos && !name.ends_with('_') && name.find_first_of("/$% *.") == name.npos &&
           !others.contains(name) && !PanelManager::Instance().FindDescription(name.c_str()) &&
           !SoundManager::Instance().HasSound(name) && !ParticleManager::Instance().GetDescription(name) &&
           AnimationManager::Instance().FindAnimation(name.c_str()) == -1;
}

// Returns "sisters" for "src/puzzles/sisters/House.h".
std::string GetFolder(const std::string& file)
{
    const std::vector<std::string> path = Split(file, '/');
    return path.size() > 1 ? path[path.size() - 2] : "";
}

// Adds the names that the code of each level contains. This includes constants from the headers of its
// chapter.
void AddCode(const Manuscript& book, std::map<std::string, Deed>& levels)
{
    Names others;
    for (const Element* control : book.GetElements("PanelControl"))
        others.insert((*control)["name"]);
    for (const auto& [level, document] : book.levels)
        others.insert(GetLocationOf(level));

    for (std::size_t i = 0; i + 1 < book.quotes.size(); ++i) {
        const auto& [location, file, call, variable] = book.quotes[i];
        const auto level = levels.find(book.quotes[i + 1].text + "_" + location);
        if (call != "RegisterLevel" || level == levels.end())
            continue;
        const std::string& code = book.program.at(file);
        for (const Manuscript::Quote& quote : book.quotes) {
            const bool isShared = GetFolder(quote.file) == GetFolder(file) && quote.file.ends_with(".h") &&
                                  !quote.variable.empty() && code.find(quote.variable) != code.npos;
            if ((quote.file == file || isShared) && MayBeKept(quote.text, others)) {
                level->second.gives.insert(quote.text);
                level->second.wants.insert(quote.text);
            }
        }
    }
}

std::vector<Deed> ReadDeeds(const Manuscript& book)
{
    std::map<std::string, Deed> levels;
    std::map<std::string, Deed> actions;
    for (const auto& [level, document] : book.levels)
        levels[level] = {.level = level, .gives = {level, level + "_Completed"}, .happensByItself = true};
    AddCode(book, levels);
    for (const Element& element : book.elements) {
        if (!levels.contains(element.panel))
            continue;
        // A figurine counts as an action, because a click takes it.
        const bool isFigurine = element.kind == "PanelControl" && element["name"].starts_with(FIGURINE);
        const std::string name = NameDeed(element.panel, isFigurine ? element["name"] : element.action);
        Deed& deed = element.action.empty() && !isFigurine ? levels[element.panel] : actions[name];
        if (deed.level.empty())
            deed = {.level = element.panel, .gives = {name}};
        AddElement(element, deed);
        if (const auto way = Way::Find(element["ZoneName"]); way && way->kind == Way::Location)
            deed.isWay = true;
        if (element["ActionType"] == "Init")
            deed.happensByItself = true;
        if (element.kind == "gsCmd" && !element.arguments.empty())
            AddCommand(element, deed);
        if (isFigurine)
            deed.gives.insert("Figures_" + element["name"].substr(FIGURINE.size()) + "_added");
    }
    std::vector<Deed> deeds;
    for (const auto* all : {&levels, &actions}) {
        for (const auto& [name, deed] : *all)
            deeds.push_back(deed);
    }
    return deeds;
}

// Everything that the end of a chapter needs, directly or indirectly.
struct Need {
    Names levels;
    // Everything that the player has by then.
    Names finds = {};
};

Need FindNeed(const std::vector<Deed>& deeds, const std::string& end)
{
    Need need = {.levels = {end}};
    Names wanted = {end, NameDeed(end, "OnActEnd"), NameDeed(end, "HasFigures"), NameDeed(end, "HasRest")};
    std::vector<std::string> open(wanted.begin(), wanted.end());
    while (!open.empty()) {
        const std::string name = open.back();
        open.pop_back();
        for (const Deed& deed : deeds) {
            if (GetChapterOf(deed.level) != GetChapterOf(end) || !deed.gives.contains(name))
                continue;
            need.finds.insert(deed.gives.begin(), deed.gives.end());
            Names wants = deed.wants;
            if (!deed.isWay) {
                need.levels.insert(deed.level);
                wants.insert(NameWay(deed.level));
            }
            for (const std::string& want : wants) {
                if (wanted.insert(want).second)
                    open.push_back(want);
            }
        }
    }
    for (const Deed& deed : deeds) {
        if (deed.happensByItself && need.levels.contains(deed.level))
            need.finds.insert(deed.gives.begin(), deed.gives.end());
    }
    return need;
}

// Returns all levels that can be reached from `start` without passing through `shut`.
Names Walk(const std::vector<Deed>& deeds, const std::string& start, const std::string& shut)
{
    Names reached = {start};
    for (std::size_t before = 0; before < reached.size();) {
        before = reached.size();
        for (const Deed& deed : deeds) {
            if (!reached.contains(deed.level))
                continue;
            for (const Deed& other : deeds) {
                if (other.level != shut && deed.gives.contains(NameWay(other.level)))
                    reached.insert(other.level);
            }
        }
    }
    return reached;
}
} // namespace

// Reports levels and finds that the player can miss without a warning. When the last door of a chapter
// closes, everything that the player didn't need on the way to it is lost. So the conditions of the action
// HasRest must check these things.
void ProofReader::CheckThatNothingIsPassedBy()
{
    const std::vector<Deed> deeds = ReadDeeds(*m_book);
    // The level where each chapter ends, preferably the one that checks whether the player has everything.
    std::map<std::string, std::string> ends;
    for (const char* name : {"OnActEnd", "HasRest"}) {
        for (const Element* action : m_book->GetElements("AdventureAction")) {
            if ((*action)["name"] == name)
                ends[GetChapterOf(action->panel)] = action->panel;
        }
    }
    for (const auto& [chapter, end] : ends) {
        const Need need = FindNeed(deeds, end);
        const std::string remedy = " can be passed by: nothing that leads to the end in " + end +
                                   " needs it. Let its action HasRest ask for it";
        for (const auto& [level, document] : m_book->levels) {
            // The player can't miss a level if the only way leads through it.
            if (GetChapterOf(level) == chapter && !need.levels.contains(level) &&
                std::ranges::includes(Walk(deeds, end, level), need.levels))
                Note(document, level + remedy);
        }
        for (const Deed& deed : deeds) {
            for (const std::string& find : deed.gives) {
                if (GetChapterOf(deed.level) == chapter && IsKeepsake(find) && !need.finds.contains(find))
                    Note(m_book->levels.at(deed.level), find + remedy);
            }
        }
    }
}

// Checks that each place has a button on the map of its chapter, if there is a map. Also checks that actions
// with a page of the story are important, because the map and the hints show only those.
void ProofReader::CheckMaps()
{
    for (const Element* action : m_book->GetElements("AdventureAction")) {
        const auto isReading = [&](const Element* command) {
            return command->panel == action->panel && command->action == (*action)["name"];
        };
        if ((*action)["ActionType"] != "Init" && (*action)["bImportant"] != "true" &&
            std::ranges::any_of(m_book->GetCommands("krAddFactToDairy"), isReading))
            Note(action->GetPlace(),
                 "no map or hint leads to the page of " + (*action)["name"] + ", which isn't important");
    }
    PanelManager& panels = PanelManager::Instance();
    Names places;
    for (const Element* zone : m_book->GetElements("PanelControl")) {
        const std::optional<Way> way = Way::Find((*zone)["name"]);
        if (way && way->kind == Way::Location && m_book->levels.contains(zone->panel))
            places.insert(GetChapterOf(zone->panel) + "_" + std::string(way->target));
    }
    for (const auto& [level, document] : m_book->levels) {
        const std::string chapter = GetChapterOf(level);
        const std::string location = GetLocationOf(level);
        const std::string map = "Map_" + chapter;
        const bool isPlace =
            places.contains(level) && location.find("_HO") == location.npos && !IsPuzzle(location, chapter);
        if (isPlace && panels.FindDescription(map.c_str()) &&
            panels.FindControlDescriptors(map.c_str(), ("zone_" + location).c_str()).empty())
            Note(document, "the map " + map + " lacks a button zone_" + location);
    }
}
