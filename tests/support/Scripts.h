#pragma once

#include "script/gsCommandFunction.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Returns the element <ScriptFunction> for a script in shorthand:
//
//     ScriptXml("visual", "advGetItem(lid) -> ctlStartAnimation(open, 0); gmWait()")
//
// A word alone is a value, and a word with brackets is a command. The command after an arrow goes into
// <gsResult>. In the XML, the first command is on line 2, the next on line 3, and so on.
std::string ScriptXml(const std::string& type, std::string_view shorthand);

// Loads a document from a text. In the log, the document is called `name`.
void ReadTestDocument(const std::string& text, const std::string& name = "test.xml");
// Loads a document of <ScriptFunction> elements, and returns the functions.
std::vector<std::unique_ptr<gsCommandFunction>> ReadScripts(const std::string& functions);
std::unique_ptr<gsCommandFunction> ReadScript(const std::string& type, std::string_view shorthand);

// The context of a script that has no scene.
class PlainContext : public gsCommandParametr
{
public:
    std::unique_ptr<gsCommandParametr> Clone() const override { return std::make_unique<PlainContext>(); }
};
