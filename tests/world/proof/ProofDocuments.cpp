#include "adventure/scene/Way.h"
#include "adventure/travel/advGameManager.h"
#include "anim/AnimationManager.h"
#include "audio/SoundManager.h"
#include "core/StringUtils.h"
#include "loading/file.h"
#include "scene/ModelTable.h"
#include "scene/WildcardMask.h"
#include "scene/particles/ParticleManager.h"
#include "tutorial/TutorialManager.h"
#include "ui/PanelManager.h"
#include "world/proof/ProofReader.h"

#include <algorithm>
#include <filesystem>

using Element = Manuscript::Element;

namespace {
// Files whose names the program puts together, documents that are read with their folder, and papers for
// people.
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
           dot + 4 == text.size();
}

std::string WithoutEnding(const std::string& file)
{
    return file.substr(0, file.rfind('.'));
}

// "oar" of "item_oar_index_a_2".
std::string GetItemOf(const std::string& node)
{
    const std::size_t lead = node.find("item_");
    const std::string name = lead == node.npos ? node : node.substr(lead + 5);
    return name.substr(0, name.find("_index"));
}

// What is dragged inside a search is a node of its picture, and never comes into the bar.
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
} // namespace

bool ProofReader::HasData(const Manuscript::Quote& quote) const
{
    const std::vector<std::string> path = Split(quote.file, '/');
    if (path.size() < 4 || (path[1] != "levels" && path[1] != "puzzles"))
        return true;
    // The line that registers it holds its name.
    return std::ranges::any_of(m_book->quotes, [&](const Manuscript::Quote& other) {
        const std::string chapter = static_cast<char>(std::toupper(path[2][0])) + path[2].substr(1);
        return other.file == quote.file && m_book->levels.contains(chapter + "_" + other.text);
    });
}

void ProofReader::CheckFiles()
{
    std::set<std::string> named;
    for (const Element& element : m_book->elements) {
        for (const auto& [attribute, value] : element.attributes) {
            if (!IsFileName(value))
                continue;
            const std::string name = file::WithLanguage(value);
            named.insert(name);
            // A JPEG takes its mask along.
            if (name.ends_with(".jpg"))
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

    // "sound/CHAPTER/PLACE_ACTION.ogg", of an action that a scene makes in its code.
    const auto isOfQuotedAction = [this](const std::string& name) {
        const std::string stem = WithoutEnding(name);
        for (std::size_t at = stem.find('_'); at != stem.npos; at = stem.find('_', at + 1)) {
            if (m_book->IsQuoted(stem.substr(at + 1)))
                return true;
        }
        return false;
    };
    for (const std::string& name : m_book->files) {
        const bool isFound = std::ranges::any_of(FOUND_WITHOUT_A_NAME, [&](const char* pattern) {
            return WildcardMask(pattern).Match(name.c_str());
        });
        if (!isFound && !named.contains(name) && !m_book->IsQuoted(name) &&
            !(name.starts_with("data/sound/") && isOfQuotedAction(name)))
            Note(name, "is used by nothing");
    }
}

// What scripts and code ask for only when their moment has come.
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
        {"ctlStartAnimation", "animation",
         [](const std::string& name) {
             return AnimationManager::Instance().FindAnimation(name.c_str()) != -1;
         }},
        {"cmdParticle", "particles",
         [](const std::string& name) { return ParticleManager::Instance().GetDescription(name) != nullptr; }},
        {"krAddFactToCase", "fact", HasPanel},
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
    std::set<std::string> facts;
    for (const Element* command : m_book->GetCommands("krAddFactToCase"))
        facts.insert(command->arguments[0]);
    for (const Element* control : m_book->GetElements("PanelControl")) {
        if (control->panel == "Facts" && (*control)["name"].starts_with("fact_") &&
            !facts.contains((*control)["name"]))
            Note(control->GetPlace(), "nobody finds " + (*control)["name"]);
    }
    for (const Manuscript::Quote& quote : m_book->quotes) {
        const bool isSound = quote.call == "PlaySoundEffect" || quote.call == "AddSound";
        if (isSound && HasData(quote) && !HasSound(quote.text))
            Note(quote.file, "there is no sound " + quote.text);
    }

    std::set<std::pair<std::string, std::string>> nodes;
    for (const Element* control : m_book->GetElements("PanelControl"))
        nodes.emplace(control->panel, (*control)["name"]);
    for (const Element* command : m_book->GetCommands("advGetItem")) {
        // The close-ups of a search are panels of their own.
        if (command->panel.find("_HO") == std::string::npos &&
            !nodes.contains({command->panel, command->arguments[0]}))
            Note(command->GetPlace(), "there is no node " + command->arguments[0] + " in " + command->panel);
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
    for (const Element& element : m_book->elements) {
        const std::string text = element["text"].empty() ? "" : element.prefix + element["text"];
        if (text.starts_with("$ID_"))
            CheckKey(element.GetPlace(), text);
        if (!element["HintTextID"].empty())
            CheckKey(element.GetPlace(), element["HintTextID"], ParseInt(element["HintTextCount"].c_str()));
    }
    for (const char* type : {"advShowHint", "gmShowTutPanel"}) {
        for (const Element* command : m_book->GetCommands(type)) {
            const auto& arguments = command->arguments;
            CheckKey(command->GetPlace(), arguments[0],
                     arguments.size() > 1 ? ParseInt(arguments[1].c_str()) : 1);
        }
    }
    // Only the game's own rooms: what the engine and the framework ask for is optional.
    for (const Manuscript::Quote& quote : m_book->quotes) {
        const std::string key = quote.text.substr(quote.text.starts_with('$'));
        const bool isWholeKey = key.starts_with("ID_") && !key.ends_with('_') && key.find('%') == key.npos;
        const bool isOfGame = quote.file.starts_with("src/shell/") || quote.file.starts_with("src/levels/") ||
                              quote.file.starts_with("src/puzzles/");
        if (isWholeKey && isOfGame && HasData(quote) && !PanelManager::Instance().HasText(key + "_0"))
            CheckKey(quote.file, key);
    }
}

void ProofReader::CheckItems()
{
    // Each by a place that names it.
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

    // The code of a scene or a puzzle may give an item, or take it.
    for (const auto& [item, place] : given) {
        if (!used.contains(item) && !m_book->IsQuoted(item))
            Note(place, "the item " + item + " has no use");
    }
    for (const auto& [item, place] : used) {
        if (!given.contains(item) && !m_book->IsQuoted(item))
            Note(place, "the item " + item + " has no source");
    }
    given.merge(used);
    for (const auto& [item, place] : given) {
        CheckKey(place, "ID_" + item);
        for (const std::string& model : {item, item + "_active"}) {
            if (!ModelTable::Instance().FindModelDescriptor(model.c_str()))
                Note(place, "the item " + item + " lacks its picture " + model);
        }
    }
}

void ProofReader::CheckWays()
{
    struct Link {
        std::string from;
        std::string to;
        Way::Kind kind;
        std::string place;
    };
    std::vector<Link> links;
    for (const Element* control : m_book->GetElements("PanelControl")) {
        const std::optional<Way> way = Way::Find((*control)["name"], "zone_");
        if (way && m_book->levels.contains(control->panel))
            links.push_back({control->panel, GetChapterOf(control->panel) + "_" + std::string(way->target),
                             way->kind, control->GetPlace()});
    }
    // A puzzle that no hint is to lead to is entered by a command.
    for (const Element* command : m_book->GetCommands("advStartMinigame")) {
        links.push_back({command->panel, GetChapterOf(command->panel) + "_" + command->arguments[0],
                         Way::Minigame, command->GetPlace()});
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
    // It is meant to have none when it opens only once nothing is left to do behind it.
    std::set<std::string> guarded;
    for (const Element* command : m_book->GetElements("gsCmd")) {
        if ((*command)["type"] == "advNotLocationComplete")
            guarded.insert(command->panel);
    }

    for (const Link& link : links) {
        const bool isExitOfPuzzle = std::ranges::any_of(
            links, [&](const Link& other) { return other.to == link.from && other.kind == Way::Minigame; });
        if (!HasPanel(link.to))
            Note(link.place, "the way from " + link.from + " to " + link.to + " leads nowhere");
        else if (link.kind == Way::Location && !isExitOfPuzzle && !guarded.contains(link.from) &&
                 !leadsTo(link.to, link.from))
            Note(link.place, "the way from " + link.from + " to " + link.to + " has no way back");
    }
}
