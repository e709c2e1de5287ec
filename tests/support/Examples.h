#pragma once

#include "support/Paths.h"

#include <fstream>
#include <iterator>
#include <string>
#include <vector>

inline std::string ReadDocsPage(const std::string& name)
{
    std::ifstream file(GameRoot("/docs/" + name));
    return {std::istreambuf_iterator<char>(file), {}};
}

// Returns the XML examples that contain this element, from a page of docs/. Tests load the examples, to check
// that they work as the page says.
inline std::vector<std::string> GetExamples(const std::string& element,
                                            const std::string& pageName = "data-format.md")
{
    const std::string page = ReadDocsPage(pageName);
    const std::string opening = "```xml\n";
    std::vector<std::string> examples;
    for (std::size_t at = page.find(opening); at != page.npos; at = page.find(opening, at)) {
        at += opening.size();
        const std::string example = page.substr(at, page.find("```", at) - at);
        if (example.find("<" + element) != example.npos)
            examples.push_back(example);
    }
    return examples;
}
