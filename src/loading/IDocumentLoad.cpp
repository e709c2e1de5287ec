#include "loading/IDocumentLoad.h"

#include "core/LoaderLock.h"
#include "loading/NodeRegistrator.h"

IDocumentLoad::~IDocumentLoad()
{
    // A loader may give back what it holds of the engine's tables.
    const LoaderLock lock;
    while (!m_loaders.empty())
        m_loaders.pop_back();
}

ILoadable* IDocumentLoad::CreateLoader(std::string_view name)
{
    const NodeRegistrator::Factory factory = NodeRegistrator::Find(name);
    return factory ? m_loaders.emplace_back(factory()).get() : nullptr;
}
