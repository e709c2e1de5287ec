#pragma once

#include "script/gsCommandFunction.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// The element <ScriptFunction> for a script in shorthand, each command on a line of its own after the first:
//
//     ScriptXml("visual", "advGetItem(lid) -> ctlStartAnimation(open, 0); gmWait()")
//
// A word is a value, a word with brackets a command, and what follows an arrow is the result command.
std::string ScriptXml(const std::string& type, std::string_view shorthand);

// Reads a text as the document that the log calls by this name.
void ReadTestDocument(const std::string& text, const std::string& name = "test.xml");
// The functions of such a document, which holds nothing else.
std::vector<std::unique_ptr<gsCommandFunction>> ReadScripts(const std::string& functions);
std::unique_ptr<gsCommandFunction> ReadScript(const std::string& type, std::string_view shorthand);

// The context of a script that has no scene.
class PlainContext : public gsCommandParametr
{
public:
    std::unique_ptr<gsCommandParametr> Clone() const override { return std::make_unique<PlainContext>(); }
};
