/*
 * Maps element names to the functions that create their loaders. All three functions work on the
 * one shared instance, and Find is how a document reader gets from a name to a loader.
 */
#include "loading/NodeRegistrator.h"

#include "core/Log.h"

void NodeRegistrator::Register(const char* name, Factory factory)
{
    DebugOutput(name);
    DebugOutput("\n");
    Instance().m_factories.insert_or_assign(name, factory);
}

void NodeRegistrator::Unregister(const char* name)
{
    Instance().m_factories.erase(name);
}

NodeRegistrator::Factory NodeRegistrator::Find(std::string_view name)
{
    const auto& factories = Instance().m_factories;
    // The map's transparent comparison accepts a string_view, so no temporary string is needed.
    const auto found = factories.find(name);
    return found == factories.end() ? nullptr : found->second;
}
