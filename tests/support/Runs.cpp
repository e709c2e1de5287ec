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
// Each test is a run of its own, whether it plays a game or uses one service alone: what it leaves behind
// ends with it, and the next one finds the process as it was.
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
