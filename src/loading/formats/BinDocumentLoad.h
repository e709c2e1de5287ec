#pragma once

#include "loading/IDocumentLoad.h"

class FileBuffer;
struct BinElement;

// Reads a binary document. It contains the same tree as an XML document, but colours and keywords (for flags,
// alignments and so on) are already stored as numbers.
class BinDocumentLoad : public IDocumentLoad
{
public:
    using IDocumentLoad::IDocumentLoad;

    bool Load(const std::string& path, int flags) override;

private:
    static const char* GetName(const FileBuffer& buffer, const BinElement& element);
    void LoadElement(const FileBuffer& buffer, const BinElement& element, ILoadable* parent, int flags);
    void LoadChildren(const FileBuffer& buffer, const BinElement& element, ILoadable* parent, int flags);
};
