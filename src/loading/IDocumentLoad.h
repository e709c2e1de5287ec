#pragma once

#include "loading/ILoadable.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// The reading of one data document: walks its elements, gives each to a loader of its own, and keeps the
// loaders until it is deleted, the last created first.
class IDocumentLoad
{
public:
    // With a root name, only elements of that name are read.
    explicit IDocumentLoad(const char* rootName) : m_rootName(rootName ? rootName : "") {}
    virtual ~IDocumentLoad();
    IDocumentLoad(const IDocumentLoad&) = delete;
    IDocumentLoad& operator=(const IDocumentLoad&) = delete;

    // The object that the document is read for; loaders reach it through their element.
    void SetParent(IData* parent) { m_parent = parent; }
    IData* GetParent() const { return m_parent; }

    // The path of the document being read, for messages.
    const std::string& GetPath() const { return m_path; }

    // "document:line"; the line is 0 in a document that has none.
    std::string GetPlace(int line) const { return line > 0 ? m_path + ":" + std::to_string(line) : m_path; }

    // Flags 1: on a loader thread. True when the document was read to its end.
    virtual bool Load(const std::string& path, int flags) = 0;
    bool IsStopped() const { return false; } // nothing calls it
    // Why it wasn't; empty for a file that isn't there.
    const std::string& GetFault() const { return m_fault; }

protected:
    // Gives false.
    bool Refuse(const char* fault);
    // Null for an element that nobody reads. One that is meant to be read is misspelt then, and is logged.
    ILoadable* CreateLoader(std::string_view name, bool isMeant, int line);
    bool IsWanted(std::string_view name) const { return m_rootName.empty() || m_rootName == name; }

    std::string m_path;

private:
    std::string m_rootName;
    std::string m_fault;
    IData* m_parent = nullptr;
    std::vector<std::unique_ptr<ILoadable>> m_loaders;
};
