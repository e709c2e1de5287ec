#include "world/proof/Manuscript.h"

#include "core/StringUtils.h"
#include "game/GameCreator.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <utility>

#include <tinyxml.h>

namespace fs = std::filesystem;

namespace {
std::string GetAttribute(const TiXmlElement& element, const char* name)
{
    const char* const text = element.Attribute(name);
    return text ? text : "";
}

// Adds an element and its children to `all`. `element` already contains the panel, the action and the prefix
// of the enclosing elements.
void Collect(const TiXmlElement& source, Manuscript::Element element, std::vector<Manuscript::Element>& all)
{
    element.kind = source.ValueStr();
    element.line = source.Row();
    if (element.kind == "Tutorial")
        element.prefix = GetAttribute(source, "prefix");
    else if (element.kind == "Panel")
        element.panel = GetAttribute(source, "name");
    else if (source.Attribute("PanelName")) {
        element.panel = GetAttribute(source, "PanelName");
        element.action = GetAttribute(source, "name");
    } else if (GetAttribute(source, "type") == "gsNot")
        element.negated = !element.negated;

    const std::size_t index = all.size();
    all.push_back(element);
    for (const TiXmlAttribute* attribute = source.FirstAttribute(); attribute; attribute = attribute->Next())
        all[index].attributes[attribute->Name()] = attribute->Value();
    for (const TiXmlElement* child = source.FirstChildElement(); child; child = child->NextSiblingElement()) {
        if (child->ValueStr() == "gsVal")
            all[index].arguments.push_back(GetAttribute(*child, "value"));
        else if (child->ValueStr() == "ScriptFunction")
            all[index].functions.insert(GetAttribute(*child, "type"));
        Collect(*child, element, all);
    }
}

bool IsOfWord(char c)
{
    return std::isalnum(static_cast<unsigned char>(c)) || c == '_';
}

// Returns the string literals of a source file.
std::vector<Manuscript::Quote> FindQuotes(const std::string& code, const std::string& file)
{
    std::vector<Manuscript::Quote> quotes;
    // The word in front of each open bracket.
    std::vector<std::string> calls = {""};
    std::string word;
    std::string member;
    std::string variable;
    for (std::size_t at = 0; at < code.size(); ++at) {
        const char c = code[at];
        if (c == '"') {
            std::size_t end = at + 1;
            while (end < code.size() && code[end] != '"')
                end += code[end] == '\\' ? 2 : 1;
            quotes.push_back(
                {code.substr(at + 1, end - at - 1), file, member.empty() ? calls.back() : member, variable});
            at = end;
        } else if (code.compare(at, 2, "//") == 0) {
            at = std::min(code.find('\n', at), code.size());
        } else if (c == '\'' && !IsOfWord(code[at - 1])) {
            at = std::min(code.find('\'', at + (code[at + 1] == '\\' ? 3 : 2)), code.size());
        } else if (IsOfWord(c)) {
            // In "RegisterLevel<Attic> level(", the call is RegisterLevel, not "level". So keep this word.
            if (!IsOfWord(code[at - 1]) && word != "RegisterLevel")
                word.clear();
            if (word != "RegisterLevel")
                word += c;
        } else if (c == '(' || c == '{') {
            calls.push_back(std::exchange(word, ""));
            member.clear();
        } else if ((c == ')' || c == '}') && calls.size() > 1) {
            calls.pop_back();
            member.clear();
        } else if (c == '=') {
            // In `GetName() == "x"`, the text isn't an argument of the enclosing call.
            member = word.empty() ? "=" : word;
            if (variable.empty())
                variable = word;
        } else if (c == ',' || c == ';' || c == '?') {
            member.clear();
            if (c == ';')
                variable.clear();
        }
    }
    return quotes;
}
} // namespace

const std::string& Manuscript::Element::operator[](const std::string& attribute) const
{
    static const std::string none;
    const auto found = attributes.find(attribute);
    return found != attributes.end() ? found->second : none;
}

Manuscript::Manuscript(const std::string& folder)
{
    for (const auto& entry : fs::recursive_directory_iterator(folder + "/data")) {
        if (entry.is_regular_file())
            files.insert(entry.path().string().substr(folder.size() + 1));
    }
    for (const std::string& file : files) {
        if (const std::vector<std::string> path = Split(file, '/');
            path.size() == 3 && path[2] == "fonts.xml")
            languages.insert(path[1]);
    }
    for (const std::string& file : files) {
        if (file.ends_with(".xml"))
            ReadDocument(folder, file);
    }
    ReadProgram(folder);
    FindLevels();
}

void Manuscript::ReadDocument(const std::string& folder, const std::string& document)
{
    TiXmlDocument xml;
    if (!xml.LoadFile(folder + "/" + document) || !xml.RootElement())
        return;
    if (const std::vector<std::string> path = Split(document, '/');
        path.size() > 2 && !languages.contains(path[1]))
        folders.insert(GetChapterIn(path[1]));
    Element outermost;
    outermost.document = document;
    Collect(*xml.RootElement(), outermost, elements);
}

void Manuscript::ReadProgram(const std::string& folder)
{
    for (const auto& entry : fs::recursive_directory_iterator(folder + "/src")) {
        if (!entry.is_regular_file())
            continue;
        const std::string name = entry.path().string().substr(folder.size() + 1);
        std::ifstream file(entry.path());
        const std::string& code = program[name] = {std::istreambuf_iterator<char>(file), {}};
        for (Quote& quote : FindQuotes("\n" + code, name)) {
            m_quoted.insert(quote.text);
            quotes.push_back(std::move(quote));
        }
    }
}

void Manuscript::FindLevels()
{
    std::set<std::string> withActions;
    for (const Element& element : elements) {
        if (element.kind == "AdventureAction" || element.kind == "AdventureItemAction")
            withActions.insert(element.panel);
    }
    for (const Element* panel : GetElements("Panel")) {
        const std::string& name = panel->panel;
        const bool hasClass = GameCreator::Instance().IsRegistered(GetLocationOf(name), GetChapterOf(name));
        if (folders.contains(GetChapterOf(name)) && (hasClass || withActions.contains(name)))
            levels.emplace(name, panel->document);
    }
}

std::vector<const Manuscript::Element*> Manuscript::GetElements(const std::string& kind) const
{
    std::vector<const Element*> found;
    for (const Element& element : elements) {
        if (element.kind == kind)
            found.push_back(&element);
    }
    return found;
}

std::vector<const Manuscript::Element*> Manuscript::GetCommands(const std::string& type) const
{
    std::vector<const Element*> found = GetElements("gsCmd");
    std::erase_if(found, [&](const Element* command) {
        return (*command)["type"] != type || command->arguments.empty();
    });
    return found;
}

std::string GetChapterIn(std::string folder)
{
    folder[0] = static_cast<char>(std::toupper(folder[0]));
    return folder;
}

std::string GetChapterOf(const std::string& level)
{
    return level.substr(0, level.find('_'));
}

std::string GetLocationOf(const std::string& level)
{
    return level.substr(level.find('_') + 1);
}

std::string GetItemOf(const std::string& node)
{
    const std::size_t lead = node.find("item_");
    const std::string name = lead == node.npos ? node : node.substr(lead + 5);
    return name.substr(0, name.find("_index"));
}
