#pragma once

#include "loading/ILoadable.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Reads one data document. Creates a loader for each known element. The destructor destroys these loaders in
// reverse order.
class IDocumentLoad
{
public:
    // If `rootName` isn't null, only elements with this name get a loader.
    explicit IDocumentLoad(const char* rootName) : m_rootName(rootName ? rootName : "") {}
    virtual ~IDocumentLoad();
    IDocumentLoad(const IDocumentLoad&) = delete;
    IDocumentLoad& operator=(const IDocumentLoad&) = delete;

    // The parent is an object that the document's loaders can use. A loader gets it with
    // element.GetDocument().GetParent().
    void SetParent(IData* parent) { m_parent = parent; }
    IData* GetParent() const { return m_parent; }

    // The path of the document being read, for the log.
    const std::string& GetPath() const { return m_path; }

    // Returns "document:line", or only the document if the line is 0.
    std::string GetPlace(int line) const { return line > 0 ? m_path + ":" + std::to_string(line) : m_path; }

    // Reads the document. False if the document is missing or damaged. The flags are 1 if a loader thread was
    // started for the document, otherwise 0.
    virtual bool Load(const std::string& path, int flags) = 0;
    bool IsStopped() const { return false; } // nothing calls it
    // Returns why Load has failed. Empty if the file is missing, and for binary documents.
    const std::string& GetFault() const { return m_fault; }

protected:
    // Stores the reason why Load fails, for GetFault. Always returns false, so that Load can return the
    // result.
    bool Refuse(const char* fault);
    // Creates the loader for an element. Null if no loader is registered for the element's name. If
    // `mustHaveLoader` is true, logs such an element as unknown.
    ILoadable* CreateLoader(std::string_view name, bool mustHaveLoader, int line);
    bool IsWanted(std::string_view name) const { return m_rootName.empty() || m_rootName == name; }

    std::string m_path;

private:
    std::string m_rootName;
    std::string m_fault;
    IData* m_parent = nullptr;
    std::vector<std::unique_ptr<ILoadable>> m_loaders;
};
