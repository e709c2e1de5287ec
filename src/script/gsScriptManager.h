#pragma once

#include "core/Singleton.h"
#include "script/gsBaseCommand.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// Creates the commands of the script language by their names.
class gsScriptManager : public Singleton<gsScriptManager>
{
public:
    static constexpr bool SERVES_ALL_RUNS = true;
    using Factory = std::unique_ptr<gsBaseCommand> (*)();

    // A later registration of a name replaces the earlier one.
    void RegisterCommand(const std::string& name, Factory factory) { m_factories[name] = factory; }
    // Null for an unknown name.
    std::unique_ptr<gsBaseCommand> CreateCommand(std::string_view name) const;
    std::vector<std::string> GetCommandNames() const;

private:
    std::map<std::string, Factory, std::less<>> m_factories;
};

// A static object of this type registers a command before main.
template <class Command>
struct RegisterCommand {
    explicit RegisterCommand(const char* name)
    {
        gsScriptManager::Instance().RegisterCommand(
            name, []() -> std::unique_ptr<gsBaseCommand> { return std::make_unique<Command>(); });
    }
};
