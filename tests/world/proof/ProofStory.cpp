#include "adventure/scene/Exit.h"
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

// A step of the story: one action from a document, or the rest of a level, which is everything else in its
// panel and its C++ class. A step needs some things and provides others: items, values of the player, ways to
// levels, and actions.
struct StoryStep {
    std::string level;
    Names wants = {};
    Names gives = {};
    // True for an exit to another place. Other exits may lead to the same place, so the player needn't use
    // this one.
    bool isWay = false;
    // True if the step happens as soon as the player is in the level.
    bool happensByItself = false;
};

std::string NameWay(const std::string& level)
{
    return "the way to " + level;
}

std::string NameAction(const std::string& level, const std::string& action)
{
    return level + "/" + action;
}

// True for things that the player collects: pages of the story, figurines and wallpapers.
bool IsKeepsake(const std::string& name)
{
    return name.starts_with(PAGE_OF_STORY) || name.starts_with("Figures_") || name.starts_with("Wallpapers_");
}

void AddElement(const Element& element, StoryStep& step)
{
    const std::string& name = element["name"];
    if (!element["ItemName"].empty())
        step.wants.insert(element["ItemName"]);
    if (element.kind == "AdventureItemAction")
        step.gives.insert(GetItemOf(name));
    if (element.kind == "AdventureAction" && element["bImportant"] == "true")
        step.gives.insert(element.panel);
    if (element.kind == "Attribute" && name == "items") {
        for (const std::string& item : Split(element["val"], ';'))
            step.gives.insert(GetItemOf(item));
    }
}

void AddCommand(const Element& command, StoryStep& step)
{
    const std::string& type = command["type"];
    const std::vector<std::string>& arguments = command.arguments;
    const std::string& first = arguments[0];
    const std::string chapter = GetChapterOf(command.panel) + "_";

    if (type.starts_with("gsGet") && !command.negated)
        step.wants.insert(first);
    else if (type == "advGetAction" && !command.negated)
        step.wants.insert(NameAction(command.panel, first));
    else if (type == "advGetLocationAction" && !command.negated && arguments.size() > 1)
        step.wants.insert(NameAction(chapter + first, arguments[1]));
    // With gsNot, this command is true once nothing important is left to do in the place.
    else if (type == "advNotLocationComplete" && command.negated)
        step.wants.insert(chapter + first);
    else if (type == "advActivateHOStage")
        step.gives.insert(NameWay(chapter + first));
    else if (const std::optional<Exit> exit = Exit::Find(first); exit && type.starts_with("advGo"))
        step.gives.insert(NameWay(chapter + std::string(exit->target)));
    else if (type.starts_with("advStartMini"))
        step.gives.insert(NameWay(chapter + first));
    else if (type.starts_with("gsEquals"))
        step.gives.insert(first);
    else if (type == "invAddItem" || type == "invAddItemPanel" || type == "advItemFind")
        step.gives.insert(GetItemOf(first));
    else if (type == "cofAddItemToCollection" && arguments.size() > 1)
        step.gives.insert(first + "_" + arguments[1] + "_added");
    else if ((type == "krAddFactToDairy" || type == "krActivateStory") && arguments.size() > 1)
        step.gives.insert(PAGE_OF_STORY + arguments[1]);
}

// True if this can be the name of an item or a value, because no level, node, sound or the like has this
// name.
bool MayBeKept(const std::string& name, const Names& others)
{
    return name.find('_') != name.npos && !name.ends_with('_') && name.find_first_of("/$% *.") == name.npos &&
           !others.contains(name) && !PanelManager::Instance().FindDescription(name.c_str()) &&
           !SoundManager::Instance().HasSound(name) && !ParticleManager::Instance().GetDescription(name) &&
           AnimationManager::Instance().FindAnimation(name.c_str()) == -1;
}

// Returns "sisters" for "src/puzzles/sisters/SistersShared.h".
std::string GetFolder(const std::string& file)
{
    const std::vector<std::string> path = Split(file, '/');
    return path.size() > 1 ? path[path.size() - 2] : "";
}

// Adds the names that the code of each level contains, including constants from the headers of its chapter. A
// string literal doesn't show whether the code needs or provides an item or a value, so add each name as
// both.
void AddCode(const Manuscript& book, std::map<std::string, StoryStep>& levels)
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

std::vector<StoryStep> ReadSteps(const Manuscript& book)
{
    std::map<std::string, StoryStep> levels;
    std::map<std::string, StoryStep> actions;
    for (const auto& [level, document] : book.levels)
        levels[level] = {.level = level, .gives = {level, level + "_Completed"}, .happensByItself = true};
    AddCode(book, levels);
    for (const Element& element : book.elements) {
        if (!levels.contains(element.panel))
            continue;
        // A figurine counts as an action, because a click takes it.
        const bool isFigurine = element.kind == "PanelControl" && element["name"].starts_with(FIGURINE);
        const std::string name = NameAction(element.panel, isFigurine ? element["name"] : element.action);
        StoryStep& step = element.action.empty() && !isFigurine ? levels[element.panel] : actions[name];
        if (step.level.empty())
            step = {.level = element.panel, .gives = {name}};
        AddElement(element, step);
        if (const auto exit = Exit::Find(element["ZoneName"]); exit && exit->kind == Exit::Location)
            step.isWay = true;
        if (element["ActionType"] == "Init")
            step.happensByItself = true;
        if (element.kind == "gsCmd" && !element.arguments.empty())
            AddCommand(element, step);
        if (isFigurine)
            step.gives.insert("Figures_" + element["name"].substr(FIGURINE.size()) + "_added");
    }
    std::vector<StoryStep> steps;
    for (const auto* all : {&levels, &actions}) {
        for (const auto& [name, step] : *all)
            steps.push_back(step);
    }
    return steps;
}

// The levels that the player must visit to reach the end of a chapter, and everything that they have found by
// then.
struct Need {
    Names levels;
    Names finds = {};
};

Need FindNeed(const std::vector<StoryStep>& steps, const std::string& end)
{
    Need need = {.levels = {end}};
    Names wanted = {end, NameAction(end, "OnActEnd"), NameAction(end, "HasFigures"),
                    NameAction(end, "HasRest")};
    std::vector<std::string> open(wanted.begin(), wanted.end());
    while (!open.empty()) {
        const std::string name = open.back();
        open.pop_back();
        for (const StoryStep& step : steps) {
            if (GetChapterOf(step.level) != GetChapterOf(end) || !step.gives.contains(name))
                continue;
            need.finds.insert(step.gives.begin(), step.gives.end());
            Names wants = step.wants;
            if (!step.isWay) {
                need.levels.insert(step.level);
                wants.insert(NameWay(step.level));
            }
            for (const std::string& want : wants) {
                if (wanted.insert(want).second)
                    open.push_back(want);
            }
        }
    }
    for (const StoryStep& step : steps) {
        if (step.happensByItself && need.levels.contains(step.level))
            need.finds.insert(step.gives.begin(), step.gives.end());
    }
    return need;
}

// Returns all levels that can be reached from `start` without passing through `shut`.
Names Walk(const std::vector<StoryStep>& steps, const std::string& start, const std::string& shut)
{
    Names reached = {start};
    for (std::size_t before = 0; before < reached.size();) {
        before = reached.size();
        for (const StoryStep& step : steps) {
            if (!reached.contains(step.level))
                continue;
            for (const StoryStep& other : steps) {
                if (other.level != shut && step.gives.contains(NameWay(other.level)))
                    reached.insert(other.level);
            }
        }
    }
    return reached;
}
} // namespace

// Reports levels and collectibles that the player can miss without a warning. After the last door of a
// chapter, the player can't go back. So the actions HasRest and HasFigures must check everything that the
// player didn't need on the way to this door.
void ProofReader::CheckThatNothingCanBeMissed()
{
    const std::vector<StoryStep> steps = ReadSteps(*m_book);
    // The level where each chapter ends, preferably the level with the action HasRest.
    std::map<std::string, std::string> ends;
    for (const char* name : {"OnActEnd", "HasRest"}) {
        for (const Element* action : m_book->GetElements("AdventureAction")) {
            if ((*action)["name"] == name)
                ends[GetChapterOf(action->panel)] = action->panel;
        }
    }
    for (const auto& [chapter, end] : ends) {
        const Need need = FindNeed(steps, end);
        const std::string remedy =
            " can be missed: the player can reach the end of the chapter in " + end +
            " without it. Let the action HasRest there check it, or HasFigures for a figurine";
        for (const auto& [level, document] : m_book->levels) {
            // The player can't miss a level that lies on the only way to a level that they need.
            if (GetChapterOf(level) == chapter && !need.levels.contains(level) &&
                std::ranges::includes(Walk(steps, end, level), need.levels))
                Note(document, level + remedy);
        }
        for (const StoryStep& step : steps) {
            for (const std::string& find : step.gives) {
                if (GetChapterOf(step.level) == chapter && IsKeepsake(find) && !need.finds.contains(find))
                    Note(m_book->levels.at(step.level), find + remedy);
            }
        }
    }
}

// Checks that the map of a chapter, if there is one, has a button for each place to which an exit leads.
// Close-ups, searches and puzzles need no button. Also checks that each action that adds a page of the story
// is important, because the map and the hints show only important actions.
void ProofReader::CheckMaps()
{
    for (const Element* action : m_book->GetElements("AdventureAction")) {
        const auto isReading = [&](const Element* command) {
            return command->panel == action->panel && command->action == (*action)["name"];
        };
        if ((*action)["ActionType"] != "Init" && (*action)["bImportant"] != "true" &&
            std::ranges::any_of(m_book->GetCommands("krAddFactToDairy"), isReading))
            Note(action->GetPlace(),
                 "the action " + (*action)["name"] +
                     " adds a page to the diary, but lacks bImportant: neither hints nor the map lead to it");
    }
    PanelManager& panels = PanelManager::Instance();
    Names places;
    for (const Element* zone : m_book->GetElements("PanelControl")) {
        const std::optional<Exit> exit = Exit::Find((*zone)["name"]);
        if (exit && exit->kind == Exit::Location && m_book->levels.contains(zone->panel))
            places.insert(GetChapterOf(zone->panel) + "_" + std::string(exit->target));
    }
    for (const auto& [level, document] : m_book->levels) {
        const std::string chapter = GetChapterOf(level);
        const std::string location = GetLocationOf(level);
        const std::string map = "Map_" + chapter;
        const bool isPlace =
            places.contains(level) && location.find("_HO") == location.npos && !IsPuzzle(location, chapter);
        if (isPlace && panels.FindDescription(map.c_str()) &&
            panels.FindControlDescriptors(map.c_str(), ("zone_" + location).c_str()).empty())
            Note(document, "the map " + map + " has no button zone_" + location);
    }
}
