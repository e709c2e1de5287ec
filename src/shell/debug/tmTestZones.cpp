/*
 * Tests travel between places that come from XML documents. Run first calls Start with no current
 * place, only to read the files, because the loop's limit depends on them. Then it sets m_current
 * for each place and calls Start again to travel there. Each element that is read looks up the
 * test in the TestManager and appends its place.
 */
#include "shell/debug/tmTestZones.h"

#include "Testing/TestManager.h"
#include "adventure/inventory/advInventory.h"
#include "adventure/travel/advGameManager.h"
#include "loading/Documents.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"

#include <utility>

namespace {
// Reads the element <TestZones_location chapter="Gate" level="start"/>.
class TestZones_locationLoad final : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        tmBasicTest* test = TestManager::Instance().FindTest(tmTestZones::NAME, tmTestZones::GROUP);
        // The cast also covers a missing test: the result is null, and the element is ignored.
        if (auto* zones = dynamic_cast<tmTestZones*>(test))
            zones->AddLocation(Attribute("chapter", element).GetText(),
                               Attribute("level", element).GetText());
    }
};

const RegisterElement<TestZones_locationLoad> locationElement("TestZones_location");
} // namespace

tmTestZones* tmTestZones::Add()
{
    return TestManager::Instance().AddTest(NAME, GROUP, std::make_unique<tmTestZones>());
}

void tmTestZones::AddLocation(std::string chapter, std::string level)
{
    m_locations.push_back({std::move(chapter), std::move(level)});
}

void tmTestZones::Start()
{
    // The flag is set before loading, so a call of Start during the loading doesn't read the files
    // again.
    if (!std::exchange(m_loaded, true)) {
        Documents::Load("testing/TestZones_locations.xml");
        m_expected.Load("testing/TestZones_data.xml");
    }
    if (m_current)
        advGameManager::Instance().StartAdventure(m_current->level, m_current->chapter, true, false);
}

void tmTestZones::Run()
{
    Start();
    // Loop by index: the game runs during the loop, and documents that it reads may add locations.
    for (std::size_t i = 0; i < m_locations.size(); ++i) {
        // Keep a copy, not a reference: a place added during the loop can move the elements of
        // m_locations.
        m_current = m_locations[i];
        Start();
        PlayNextMouseFile();
        if (advInventory::Instance().GetItemCount() != m_expected.GetInt("NumItemsInInventory"))
            AddFailure("Incorrect number of inventory items", 48,
                       "..\\Engine\\Testing\\Tests\\Adventure\\TestZones");
    }
    m_current.reset();
}
