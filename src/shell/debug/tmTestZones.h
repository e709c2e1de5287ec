#pragma once

#include "Testing/BasicTests.h"
#include "Testing/tmValueStore.h"

#include <optional>

// Travels to each place of a list, plays recorded input there, and then checks the number of items in the
// inventory.
class tmTestZones : public tmTest
{
public:
    static constexpr char NAME[] = "TestZones";
    static constexpr char GROUP[] = "Adventures";
    // Adds this test to the TestManager, whose RunSuite(GROUP) runs it. Call this only in test mode.
    static tmTestZones* Add();

    void AddLocation(std::string chapter, std::string level);

    // Travels to the place that is being tested, if there is one. The first call also reads the test's two
    // files.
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
