/*
 * Turns shorthand into XML with a small recursive parser, and loads XML through the engine's own
 * document loader. While a document is parsed, ScriptsLoad collects the finished functions in a
 * shared list, which ReadScripts hands over and empties.
 */
#include "support/Scripts.h"

#include "loading/NodeRegistrator.h"
#include "loading/formats/XMLDocumentLoad.h"
#include "script/ScriptLoaders.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

namespace {
// Drops leading spaces and line breaks even if the sign doesn't follow. An empty sign is found
// every time, so it only trims the text.
bool Skip(std::string_view& text, std::string_view sign)
{
    text.remove_prefix(std::min(text.find_first_not_of(" \n"), text.size()));
    const bool found = text.starts_with(sign);
    if (found)
        text.remove_prefix(sign.size());
    return found;
}

// Consumes one value or command from the front of the text, and calls itself for arguments and
// results. "f(a, 1) -> g()" becomes the command f with the values a and 1, followed by a result
// that holds the command g.
std::string TakeCommand(std::string_view& text)
{
    Skip(text, "");
    const std::string word(text.substr(0, text.find_first_of("(),;")));
    text.remove_prefix(word.size());
    if (!Skip(text, "("))
        return "<gsVal value='" + word + "'/>";

    std::string element = "<gsCmd type='" + word + "'>";
    if (!Skip(text, ")")) {
        do
            element += TakeCommand(text);
        while (Skip(text, ","));
        // A missing bracket is a mistake in the test itself, so it ends the whole program.
        if (!Skip(text, ")"))
            std::abort();
    }
    if (Skip(text, "->"))
        element += "<gsResult>" + TakeCommand(text) + "</gsResult>";
    return element + "</gsCmd>";
}

std::vector<std::unique_ptr<gsCommandFunction>> functionsRead;

class ScriptsLoad final : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad&) override {}
    void AddChild(ILoadable* child) override
    {
        // Children of other types are ignored.
        if (auto* loader = dynamic_cast<gsCommandFunctionLoader*>(child))
            functionsRead.push_back(loader->TakeFunction());
    }
};

class NamedDocument final : public XMLDocumentLoad
{
public:
    explicit NamedDocument(const std::string& name) : XMLDocumentLoad(nullptr) { m_path = name; }
};
} // namespace

std::string ScriptXml(const std::string& type, std::string_view shorthand)
{
    std::string element = "<ScriptFunction type='" + type + "'>";
    for (bool more = !shorthand.empty(); more; more = Skip(shorthand, ";"))
        element += "\n" + TakeCommand(shorthand);
    return element + "</ScriptFunction>";
}

void ReadTestDocument(const std::string& text, const std::string& name)
{
    NamedDocument(name).Parse(text + "\n", 0);
}

std::vector<std::unique_ptr<gsCommandFunction>> ReadScripts(const std::string& functions)
{
    static const RegisterElement<ScriptsLoad> element("TestScripts");
    ReadTestDocument("<TestScripts>" + functions + "</TestScripts>");
    return std::exchange(functionsRead, {});
}

std::unique_ptr<gsCommandFunction> ReadScript(const std::string& type, std::string_view shorthand)
{
    // If the document yielded no function, at() throws.
    return std::move(ReadScripts(ScriptXml(type, shorthand)).at(0));
}
