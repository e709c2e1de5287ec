#pragma once

#include "adventure/inventory/advInventory.h"
#include "adventure/scene/advAdventure2.h"
#include "adventure/travel/advGameManager.h"
#include "support/AdventureTest.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

// For tests that call the game manager and the inventory directly. Each test starts in the yard of the mill.
class TravelTest : public AdventureTest
{
protected:
    void SetUp() override
    {
        AdventureTest::SetUp();
        GoTo("Yard");
    }

    static advGameManager& Travel() { return advGameManager::Instance(); }
    static advInventory& Items() { return advInventory::Instance(); }

    // Waits until the travel in progress reaches the place. False if it doesn't.
    bool Reaches(const std::string& place)
    {
        return RunUntil([&] { return GetPlace() == place; }) && WaitUntilFree();
    }

    static PaneObject* FindPanel(const char* name) { return PanelManager::Instance().FindPanel(name); }
    // Returns the player's items with their collected and needed parts, such as "key 1/1, crank 1/2".
    static std::string Carried()
    {
        std::string text;
        for (const advInventoryRecord& record : Items().GetRecords())
            text += FormatString("%s%s %i/%i", text.empty() ? "" : ", ", record.name.c_str(),
                                 record.collected, record.needed);
        return text;
    }
    int CountLogged(const std::string& part) const
    {
        return static_cast<int>(std::ranges::count_if(
            GetLog(), [&](const std::string& line) { return line.find(part) != line.npos; }));
    }
};
