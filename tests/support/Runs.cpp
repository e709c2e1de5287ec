#include "core/Singleton.h"
#include "game/GameCreator.h"
#include "platform/System.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <string>
#include <vector>

#include <unistd.h>

namespace {
// Cleans up after each test: destroys all services, and restores the registered levels, the current folder
// and the environment. So no test depends on the tests before it.
class Runs : public testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo&) override
    {
        m_levels = GameCreator::Instance().GetFactories();
        m_folder = std::filesystem::current_path();
        for (char** variable = environ; *variable; ++variable)
            m_variables.emplace_back(*variable);
    }

    void OnTestEnd(const testing::TestInfo&) override
    {
        SingletonRegistry::DestroyAll();
        GameCreator::Instance().GetFactories() = m_levels;
        System::SetFixedCounter(-1);
        std::filesystem::current_path(m_folder);
        clearenv();
        for (const std::string& variable : m_variables) {
            const std::size_t end = variable.find('=');
            setenv(variable.substr(0, end).c_str(), variable.c_str() + end + 1, 1);
        }
        m_variables.clear();
    }

    GameCreator::Factories m_levels;
    std::filesystem::path m_folder;
    std::vector<std::string> m_variables;
};

[[maybe_unused]] const bool added = (testing::UnitTest::GetInstance()->listeners().Append(new Runs), true);
} // namespace
