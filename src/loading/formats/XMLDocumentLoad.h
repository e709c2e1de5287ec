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

private:
    void LoadElement(TiXmlElement& element, ILoadable* parent, int flags);
};
