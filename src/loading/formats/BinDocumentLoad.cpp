/*
 * Loads a binary document in two passes: it checks the whole buffer, then walks the element tree
 * depth first and feeds the loaders. DocumentCheck follows the same links as the second pass,
 * which can therefore read records without testing offsets. LoadElement passes an element's
 * attributes to its loader, lets LoadChildren descend with that loader as the parent, and calls
 * EndLoad once the children are done.
 */
#include "loading/formats/BinDocumentLoad.h"

#include "core/LoaderLock.h"
#include "core/Log.h"
#include "loading/formats/BinElementLoad.h"

#include <cstring>

namespace {
constexpr char MAGIC[] = {'_', 'N', 'I', 'B'};
constexpr std::int32_t ROOT = sizeof MAGIC;

// Copies the record because an offset in the file needn't be aligned for it. The offset must
// already have been checked.
template <class Record>
Record GetRecord(const FileBuffer& buffer, std::int32_t offset)
{
    Record record;
    std::memcpy(&record, buffer.GetData() + offset, sizeof record);
    return record;
}

// Checks a whole document before it is read, so that later code needn't check any offset.
class DocumentCheck
{
public:
    // Limits the number of records to visit. In a damaged file, several records can refer to the same record,
    // so even a small file could contain an endless tree. A valid document never has more records than bytes.
    explicit DocumentCheck(const FileBuffer& buffer) : m_buffer(buffer), m_visits(buffer.GetSize()) {}

    bool IsValid()
    {
        // The size test has to come first, since the comparison and the root record read 20 bytes
        // without further checks.
        return m_buffer.IsValid() && m_buffer.GetSize() >= sizeof MAGIC + sizeof(BinElement) &&
               std::memcmp(m_buffer.GetData(), MAGIC, sizeof MAGIC) == 0 &&
               IsElementValid(GetRecord<BinElement>(m_buffer, ROOT), 0);
    }

private:
    // Limits the recursion here and so also in LoadElement. Only child levels count; siblings are
    // visited in a loop.
    static constexpr int MAX_DEPTH = 256;

    template <class Record>
    bool Visit(std::int32_t offset, Record& record)
    {
        // Subtracting from the size avoids an overflow: in 100 bytes, a record of 16 may start at
        // 84 at the latest. The test before it keeps the subtraction from wrapping around in a
        // tiny buffer.
        if (m_visits-- == 0 || offset < 0 || m_buffer.GetSize() < sizeof record ||
            static_cast<std::size_t>(offset) > m_buffer.GetSize() - sizeof record)
            return false;
        record = GetRecord<Record>(m_buffer, offset);
        return true;
    }

    // The text only has to start inside the buffer, because there is always a NUL at the buffer's end.
    bool IsTextValid(std::int32_t offset) const
    {
        return offset == -1 || (offset >= 0 && static_cast<std::size_t>(offset) < m_buffer.GetSize());
    }

    bool IsElementValid(const BinElement& element, int depth)
    {
        if (depth > MAX_DEPTH || !IsTextValid(element.name))
            return false;
        BinAttribute attribute;
        // A chain that leads back to itself uses up m_visits and fails instead of looping forever.
        for (std::int32_t at = element.attributes; at != -1; at = attribute.next) {
            if (!Visit(at, attribute) ||
                (attribute.type == 5 && !IsTextValid(static_cast<std::int32_t>(attribute.value))))
                return false;
        }
        BinElement child;
        for (std::int32_t at = element.child; at != -1; at = child.next) {
            if (!Visit(at, child) || !IsElementValid(child, depth + 1))
                return false;
        }
        return true;
    }

    const FileBuffer& m_buffer;
    std::size_t m_visits;
};
} // namespace

bool BinDocumentLoad::Load(const std::string& path, int flags)
{
    Log("Loading bin:%s...", path.c_str());
    m_path = path;
    // Names and attribute texts point into this buffer, so it must outlive the whole walk.
    const FileBuffer buffer(path);
    if (!DocumentCheck(buffer).IsValid())
        return false;

    const auto root = GetRecord<BinElement>(buffer, ROOT);
    // An unwanted root still has its children loaded, without a parent. Further down, an unwanted
    // element is skipped together with everything below it.
    if (IsWanted(GetName(buffer, root)))
        LoadElement(buffer, root, nullptr, flags);
    else
        LoadChildren(buffer, root, nullptr, flags);
    return true;
}

const char* BinDocumentLoad::GetName(const FileBuffer& buffer, const BinElement& element)
{
    return element.name == -1 ? "" : buffer.GetData() + element.name;
}

void BinDocumentLoad::LoadElement(const FileBuffer& buffer, const BinElement& element, ILoadable* parent,
                                  int flags)
{
    // Below a loader, an element must have a loader too; without a parent it may lack one. The 0
    // takes the place of the row that the XML reader passes, since these records store none.
    ILoadable* const loader = CreateLoader(GetName(buffer, element), parent != nullptr, 0);
    if (loader) {
        // The lock covers only this element's own calls. It is released before the children load,
        // and each of them takes it again.
        const LoaderLock lock;
        BinElementLoad attributes(*this, flags, buffer, element);
        if (parent)
            parent->OnChildElement(attributes);
        loader->Load(parent, attributes);
    }
    // Without a loader, the children get a null parent, just like elements at the top.
    LoadChildren(buffer, element, loader, flags);
    if (loader) {
        const LoaderLock lock;
        loader->EndLoad(parent);
    }
}

void BinDocumentLoad::LoadChildren(const FileBuffer& buffer, const BinElement& element, ILoadable* parent,
                                   int flags)
{
    BinElement child;
    for (std::int32_t at = element.child; at != -1; at = child.next) {
        child = GetRecord<BinElement>(buffer, at);
        if (IsWanted(GetName(buffer, child)))
            LoadElement(buffer, child, parent, flags);
    }
}
