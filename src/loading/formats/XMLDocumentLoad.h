#pragma once

#include "loading/IDocumentLoad.h"

class TiXmlElement;

// Reads an XML document.
class XMLDocumentLoad : public IDocumentLoad
{
public:
    using IDocumentLoad::IDocumentLoad;

    bool Load(const std::string& path, int flags) override;
    // Like Load, but reads a text in memory. The text must be followed by a NUL.
    bool Parse(std::string_view text, int flags);

    // The greatest allowed depth of nested elements. The parser uses recursion, so a deeper document could
    // overflow the stack. Real documents are far below this limit.
    static constexpr int MAX_DEPTH = 4096;
    static bool NestsTooDeep(std::string_view text, int maxDepth = MAX_DEPTH);

private:
    void LoadElement(TiXmlElement& element, ILoadable* parent, int flags);
};
