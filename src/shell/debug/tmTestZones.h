#pragma once

#include "Testing/BasicTests.h"
#include "Testing/tmValueStore.h"

#include <optional>

// Travels to each place of a list, plays recorded input there, and counts the items in the bar afterwards.
class tmTestZones : public tmTest
{
public:
    static constexpr char NAME[] = "TestZones";
    static constexpr char GROUP[] = "Adventures";
    // For a program in test mode. It runs with its suite, TestManager::RunSuite(GROUP).
    static tmTestZones* Add();

    void AddLocation(std::string chapter, std::string level);

    // Reads its two files, once; and goes to the place whose turn it is.
    void Start() override;
    void Run() override;

private:
    struct Location {
        std::string chapter;
        std::string level;
    };

    tmValueStore m_expected;
    std::vector<Location> m_locations;
    std::optional<Location> m_current;
    bool m_loaded = false;
};
