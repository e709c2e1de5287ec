#include "loading/IDocumentLoad.h"

#include "core/LoaderLock.h"
#include "core/Log.h"
#include "loading/NodeRegistrator.h"

IDocumentLoad::~IDocumentLoad()
{
    // Take the lock, because the destructors of the loaders may change data that other threads use.
    const LoaderLock lock;
    while (!m_loaders.empty())
        m_loaders.pop_back();
}

bool IDocumentLoad::Refuse(const char* fault)
{
    m_fault = fault;
    return false;
}

ILoadable* IDocumentLoad::CreateLoader(std::string_view name, bool mustHaveLoader, int line)
{
    const NodeRegistrator::Factory factory = NodeRegistrator::Find(name);
    if (!factory && mustHaveLoader)
        Log("%s: <%s> is an unknown element, and is ignored", GetPlace(line).c_str(),
            std::string(name).c_str());
    return factory ? m_loaders.emplace_back(factory()).get() : nullptr;
}
