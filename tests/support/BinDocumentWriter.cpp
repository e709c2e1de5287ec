#include "support/BinDocumentWriter.h"

#include "loading/HashName.h"

#include <cstring>

namespace {
constexpr std::size_t RECORD = 16;

std::int32_t Append(std::string& bytes, const std::string& more)
{
    bytes += more;
    return static_cast<std::int32_t>(bytes.size() - more.size());
}

template <class T>
void Put(std::string& bytes, std::int32_t record, int field, T value)
{
    static_assert(sizeof value == 4);
    std::memcpy(&bytes[static_cast<std::size_t>(record + 4 * field)], &value, sizeof value);
}

std::int32_t AppendText(std::string& bytes, const std::string& text)
{
    return Append(bytes, text + '\0');
}

// Appends a record of four fields with the value -1, which means "none". Returns the record's offset.
std::int32_t AppendRecord(std::string& bytes)
{
    return Append(bytes, std::string(RECORD, '\xFF'));
}

void FillElement(std::string& bytes, std::int32_t record, const BinDocumentElement& element)
{
    Put(bytes, record, 3, AppendText(bytes, element.name));

    std::int32_t previous = record;
    int link = 2;
    for (const auto& [name, value] : element.attributes) {
        const std::int32_t attribute = AppendRecord(bytes);
        Put(bytes, previous, link, attribute);
        previous = attribute;
        link = 0;
        Put(bytes, attribute, 1, HashName(name.c_str()));
        Put(bytes, attribute, 2, static_cast<std::int32_t>(value.index() + 1));
        std::visit(
            [&](const auto& v) {
                using Type = std::decay_t<decltype(v)>;
                if constexpr (std::is_same_v<Type, std::string>)
                    Put(bytes, attribute, 3, AppendText(bytes, v));
                else if constexpr (std::is_same_v<Type, bool>)
                    Put(bytes, attribute, 3, std::int32_t{v});
                else
                    Put(bytes, attribute, 3, v);
            },
            value);
    }

    previous = record;
    link = 0;
    for (const BinDocumentElement& child : element.children) {
        const std::int32_t next = AppendRecord(bytes);
        Put(bytes, previous, link, next);
        previous = next;
        link = 1;
        FillElement(bytes, next, child);
    }
}
} // namespace

std::string WriteBinDocument(const BinDocumentElement& root)
{
    std::string bytes = "_NIB";
    FillElement(bytes, AppendRecord(bytes), root);
    return bytes;
}
