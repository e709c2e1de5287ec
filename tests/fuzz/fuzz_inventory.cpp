// Fuzzes the inventory's part of a player's file, with a valid checksum. The items are saved, shown in the
// bar, and changed.
#include "RunningGame.h"

#include "adventure/inventory/advInventory.h"
#include "loading/Saver.h"
#include "support/AdventureTest.h"
#include "support/Checksum.h"

namespace {
class Game : public AdventureTest
{
public:
    Game()
    {
        SetUp();
        GoTo("Yard");
    }

    void Play(const std::string& bytes)
    {
        WriteFile(TempPath("items"), WithChecksum(bytes));
        Load();
        // The items must stay the same when they are written and read again.
        const std::string saved = Save();
        Load();
        if (Save() != saved)
            std::abort();

        const std::vector<advInventoryRecord> records = m_items.GetRecords();
        for (const advInventoryRecord& record : records) {
            m_items.ShowItem(m_items.FindItemObject(record.name));
            m_items.AddItem(record.name + "_index_" + std::to_string(record.needed), record.needed % 2 == 0);
            m_items.PrevPage();
        }
        RunFrames(2, 1);
        for (const advInventoryRecord& record : records)
            m_items.RemoveItem(record.name);
    }

private:
    void TestBody() override {}

    void Load()
    {
        m_items.Clear();
        Saver stream;
        if (stream.OpenRead(TempPath("items")))
            m_items.Load(stream);
    }

    std::string Save()
    {
        Saver stream;
        stream.OpenWrite(TempPath("items"));
        m_items.Save(stream);
        stream.Close();
        return ReadFile(TempPath("items"));
    }

    advInventory& m_items = advInventory::Instance();
};
} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    return PlayInRunningGame<Game>(data, size);
}
