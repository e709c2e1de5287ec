/*
 * Puts a test straight into one place of the chapter and follows its moves from there. Enter skips
 * the introduction, fills the inventory through Give and then goes to the place; Take follows a
 * way by clicking its zone and waiting for the arrival, and Holds reads the same inventory.
 */
#pragma once

#include "adventure/inventory/advInventory.h"
#include "world/ChapterTest.h"

// For tests that go directly to one place of the chapter Mothers. Pass item names without the prefix
// "Mothers_".
template <class Fixture>
class MothersVisit : public Fixture
{
protected:
    void Enter(const char* place, const std::vector<std::string>& items = {})
    {
        this->SkipIntroduction();
        Give(items);
        this->GoTo(place, "Mothers");
    }
    void Take(const std::string& way, const std::string& place)
    {
        this->ClickZone(way);
        // The target may be the current place. The wait then lasts just until the player is free
        // again, as after picking up an object.
        const auto isThere = [&] { return this->GetPlace() == "Mothers_" + place && this->IsFree(); };
        ASSERT_TRUE(this->WaitUntil(isThere, 30)) << "The player is still in " << this->GetPlace();
    }
    static void Give(const std::vector<std::string>& items)
    {
        for (const std::string& item : items)
            advInventory::Instance().AddItem("Mothers_" + item, false);
    }
    static bool Holds(const std::string& item)
    {
        return advInventory::Instance().IsItemComplete("Mothers_" + item);
    }
};
