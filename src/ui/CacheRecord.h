#pragma once

#include "loading/IFileMapper.h"

#include <memory>
#include <string>

// How the records of panels stand in the data cache: each body begins with a tag that tells its class. The
// tags of controls are their kinds.
enum RecordTag : std::uint32_t {
    TAG_ATTRIBUTE = FourCC("ATTR"),
    TAG_STYLE = FourCC("BTST"),
    TAG_PANEL = FourCC("PNL_"),
    TAG_TEXT = FourCC("TEXT"),
};
constexpr std::uint32_t NO_REFERENCE = 0xFFFFFFFF;

// An empty text is stored as none.
void WriteText(IFileMapperSaver& saver, const std::string& text);
std::string ReadText(IFileMapperLoader& loader);

std::uint32_t ReadTag(IFileMapperLoader& loader, std::uint32_t offset);

// The record of a class, out of its owner's hands; null when another one stands there.
template <class Record>
std::unique_ptr<Record> ReadRecord(IFileMapperLoader& loader, IFileMapper& owner, std::uint32_t offset,
                                   std::uint32_t tag)
{
    if (offset == NO_REFERENCE || ReadTag(loader, offset) != tag)
        return nullptr;
    return std::unique_ptr<Record>(static_cast<Record*>(owner.CreateAt(loader, static_cast<int>(offset))));
}
