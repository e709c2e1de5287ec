// Fuzzes documents of panels, panels in a data cache, and files with the texts for the player. The first byte
// chooses one of these three formats.
#include "core/App.h"
#include "core/Log.h"
#include "loading/cache/FileMapperLoader.h"
#include "loading/formats/XMLDocumentLoad.h"
#include "support/StubApplication.h"
#include "ui/PanelManager.h"

#include <cstdlib>

#include <sys/mman.h>
#include <unistd.h>

namespace {
// Reads all panels as soon as the cache is open. In the game, each panel is read when it is needed.
class FuzzedPanels : public PanelManager
{
public:
    void AddObject(int table, const char* name, int offset, const char* file) override
    {
        PanelManager::AddObject(table, name, offset, file);
        m_offsets.push_back(offset);
    }
    void FixUp(IFileMapperLoader& loader) override
    {
        PanelManager::FixUp(loader);
        for (int offset : m_offsets)
            delete CreateAt(loader, offset);
    }

private:
    std::vector<int> m_offsets;
};

class PanelCache : public FileMapperLoader
{
public:
    IFileMapper* FindMapper(std::uint32_t) override { return &m_panels; }

private:
    FuzzedPanels m_panels;
};
} // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    static StubApplication application;
    App::SetGraphics(false);
    if (size < 1)
        return 0;
    PanelManager::Destroy();
    const std::string content(reinterpret_cast<const char*>(data + 1), size - 1);
    if (data[0] % 3 == 0) {
        XMLDocumentLoad(nullptr).Parse(content.c_str(), 0);
        PanelManager& panels = PanelManager::Instance();
        std::vector<FileMapperEntry> entries;
        panels.Enumerate(0, entries);
        for (const FileMapperEntry& entry : entries)
            panels.FindControlDescriptors(entry.name.c_str(), "*");
        return 0;
    }
    static const int file = memfd_create("panels", 0);
    static const std::string path = "/proc/self/fd/" + std::to_string(file);
    if (ftruncate(file, 0) != 0 ||
        pwrite(file, content.data(), content.size(), 0) != static_cast<ssize_t>(content.size()))
        std::abort();
    if (data[0] % 3 == 1) {
        PanelCache().Open(path, true);
    } else {
        PanelManager::Instance().LoadTexts(path);
        PanelManager::Instance().GetTextExpanded("ID_A");
    }
    return 0;
}
