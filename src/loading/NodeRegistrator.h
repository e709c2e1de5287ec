#pragma once

#include "core/Singleton.h"
#include "loading/ILoadable.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>

// The registry of loaders by element name.
class NodeRegistrator : public Singleton<NodeRegistrator>
{
public:
    static constexpr bool SERVES_ALL_RUNS = true;
    using Factory = std::unique_ptr<ILoadable> (*)();

    // A later registration of a name replaces the earlier one.
    static void Register(const char* name, Factory factory);
    static void Unregister(const char* name);
    // Null for an unknown name.
    static Factory Find(std::string_view name);

private:
    std::map<std::string, Factory, std::less<>> m_factories;
};

// A static object of this type registers a loader before main:
//
//     const RegisterElement<PanelLoad> panel("Panel");
template <class Loader>
struct RegisterElement {
    explicit RegisterElement(const char* name)
    {
        NodeRegistrator::Register(name,
                                  []() -> std::unique_ptr<ILoadable> { return std::make_unique<Loader>(); });
    }
};
