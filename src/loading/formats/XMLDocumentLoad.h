#pragma once

#include "loading/IDocumentLoad.h"

class TiXmlElement;

// Reads an XML document.
class XMLDocumentLoad : public IDocumentLoad
{
public:
    using IDocumentLoad::IDocumentLoad;

    bool Load(const std::string& path, int flags) override;
    // The same for a text that is already in memory; a NUL stands behind it.
    bool Parse(std::string_view text, int flags);

    // The parser goes one call deeper for every element inside another. No honest document comes close to the
    // end of the stack.
    static constexpr int DEEPEST = 4096;
    static bool NestsTooDeep(std::string_view text, int deepest = DEEPEST);

private:
    void LoadElement(TiXmlElement& element, ILoadable* parent, int flags);
};
