#include "world/proof/Manuscript.h"

#include "core/StringUtils.h"
#include "game/GameCreator.h"
#include "support/Paths.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>

#include <tinyxml.h>

namespace fs = std::filesystem;

namespace {
std::string GetAttribute(const TiXmlElement& element, const char* name)
{
    const char* const text = element.Attribute(name);
    return text ? text : "";
}

// The element brings what it takes over from those around it.
void Collect(const TiXmlElement& source, Manuscript::Element element, std::vector<Manuscript::Element>& all)
{
    element.kind = source.ValueStr();
    element.line = source.Row();
    if (element.kind == "Tutorial")
        element.prefix = GetAttribute(source, "prefix");
    else if (element.kind == "Panel")
        element.panel = GetAttribute(source, "name");
    else if (source.Attribute("PanelName"))
        element.panel = GetAttribute(source, "PanelName");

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

std::string GetCallBefore(const std::string& line, std::size_t quote)
{
    if (quote == 0 || line[quote - 1] != '(')
        return "";
    std::size_t first = quote - 1;
    while (first > 0 && std::isalnum(static_cast<unsigned char>(line[first - 1])))
        --first;
    return line.substr(first, quote - 1 - first);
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
        if (file.ends_with(".xml"))
            ReadDocument(folder, file);
    }
    ReadProgram();
    FindLevels();
}

void Manuscript::ReadDocument(const std::string& folder, const std::string& document)
{
    TiXmlDocument xml;
    if (!xml.LoadFile(folder + "/" + document) || !xml.RootElement())
        return;
    if (std::vector<std::string> path = Split(document, '/'); path.size() > 2) {
        path[1][0] = static_cast<char>(std::toupper(path[1][0]));
        folders.insert(path[1]);
    }
    Element outermost;
    outermost.document = document;
    Collect(*xml.RootElement(), outermost, elements);
}

void Manuscript::ReadProgram()
{
    for (const auto& entry : fs::recursive_directory_iterator(GameRoot("/src"))) {
        const std::string name = entry.path().string().substr(GameRoot().size() + 1);
        std::ifstream file(entry.path());
        for (std::string line; entry.is_regular_file() && std::getline(file, line);) {
            const std::size_t comment = line.find("//");
            for (std::size_t open = line.find('"'); open < comment;) {
                const std::size_t close = line.find('"', open + 1);
                if (close == line.npos)
                    break;
                quotes.push_back({line.substr(open + 1, close - open - 1), name, GetCallBefore(line, open)});
                m_quoted.insert(quotes.back().text);
                open = line.find('"', close + 1);
            }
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

std::string GetChapterOf(const std::string& level)
{
    return level.substr(0, level.find('_'));
}

std::string GetLocationOf(const std::string& level)
{
    return level.substr(level.find('_') + 1);
}
