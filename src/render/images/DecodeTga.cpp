/*
 * Decodes TGA files with a colour map of 256 entries or with true colour, either plain or
 * run-length coded. One reader passes through the header, the colour map and the pixels, so these
 * must be read in this order. The pixels go into a new buffer, which is turned upside down if the
 * file starts with the bottom row. The image receives the buffer only after everything has been
 * read.
 */
#include "core/ByteReader.h"
#include "render/images/ImageDecoders.h"
#include "render/images/Pixel.h"

#include <algorithm>
#include <array>

namespace {
enum { COLOR_MAPPED = 1, TRUE_COLOR = 2, RUN_LENGTH = 8 };
constexpr int TOP_ROW_FIRST = 0x20;

struct Header {
    int type;
    int mapStart;
    int mapLength;
    int mapEntryBits;
    int width;
    int height;
    int depth;
    bool topRowFirst;
};

Header ReadHeader(ByteReader& reader)
{
    Header header;
    const int textLength = reader.ReadByte();
    reader.ReadByte();
    header.type = reader.ReadByte();
    header.mapStart = reader.ReadLittle16();
    header.mapLength = reader.ReadLittle16();
    header.mapEntryBits = reader.ReadByte();
    reader.Skip(4);
    header.width = reader.ReadLittle16();
    header.height = reader.ReadLittle16();
    header.depth = reader.ReadByte();
    header.topRowFirst = (reader.ReadByte() & TOP_ROW_FIRST) != 0;
    // The length of the text is the first byte of the file, but the text itself follows the
    // header. After this, the reader stands at the colour map.
    reader.Skip(static_cast<std::size_t>(textLength));
    return header;
}

bool IsSupported(const Header& header)
{
    // Without the run-length bit, type 9 becomes 1, and 10 becomes 2.
    if ((header.type & ~RUN_LENGTH) == COLOR_MAPPED)
        return header.depth == 8 && (header.mapEntryBits == 24 || header.mapEntryBits == 32);
    return (header.type & ~RUN_LENGTH) == TRUE_COLOR && (header.depth == 24 || header.depth == 32);
}

using ColorMap = std::array<std::uint32_t, 256>;

ColorMap ReadColorMap(ByteReader& reader, const Header& header)
{
    ColorMap map;
    map.fill(PackPixel(255, 0, 0, 0));
    const auto entrySize = static_cast<std::size_t>((header.mapEntryBits + 7) / 8);
    // Reads entries beyond 255 too, though it doesn't store them, because the reader must end at
    // the first pixel. True-colour files can also have a map that has to be passed.
    for (int i = header.mapStart; i < header.mapStart + header.mapLength; ++i) {
        const auto entry = reader.ReadBytes(entrySize);
        if (entry.size() >= 3 && i < 256)
            map[static_cast<std::size_t>(i)] = PackPixel(255, entry[2], entry[1], entry[0]);
    }
    return map;
}

std::uint32_t ReadPixel(ByteReader& reader, int depth, const ColorMap& map)
{
    if (depth == 8)
        return map[reader.ReadByte()];
    // The bytes are blue, green, red and alpha, which as a little-endian word is already the ARGB
    // layout.
    if (depth == 32)
        return reader.ReadLittle32();
    const auto bytes = reader.ReadBytes(3);
    return bytes.empty() ? 0 : PackPixel(255, bytes[2], bytes[1], bytes[0]);
}

void ReadRuns(ByteReader& reader, int depth, const ColorMap& map, std::span<std::uint32_t> pixels)
{
    while (!pixels.empty() && !reader.HasFailed()) {
        const int header = reader.ReadByte();
        // The low 7 bits hold the count minus 1: 0x83 repeats one pixel 4 times, and 0x03 precedes
        // 4 separate pixels. The last run is cut at the end of the picture.
        const auto count = std::min<std::size_t>((header & 0x7F) + 1, pixels.size());
        const auto run = pixels.first(count);
        if (header & 0x80)
            std::ranges::fill(run, ReadPixel(reader, depth, map));
        else
            std::ranges::generate(run, [&] { return ReadPixel(reader, depth, map); });
        pixels = pixels.subspan(count);
    }
}
} // namespace

bool DecodeTga(std::span<const std::uint8_t> file, DecodedImage& image)
{
    ByteReader reader(file);
    const Header header = ReadHeader(reader);
    const bool sameSize = header.width == image.width && header.height == image.height;
    if (!IsSupported(header) || (image.pixels && !sameSize))
        return false;
    const ColorMap map = ReadColorMap(reader, header);

    const bool runs = (header.type & RUN_LENGTH) != 0;
    const auto width = static_cast<std::size_t>(header.width);
    const std::size_t count = width * static_cast<std::size_t>(header.height);
    const std::size_t pixelSize = static_cast<std::size_t>(header.depth) / 8;
    // A packet of pixelSize + 1 bytes makes at most 128 pixels. At 24 bits, 4000 bytes can hold
    // 128,000 pixels. A larger picture is refused before its memory is allocated.
    const std::size_t mostPixels =
        runs ? reader.GetLeft() / (pixelSize + 1) * 128 : reader.GetLeft() / pixelSize;
    if (count == 0 || count > mostPixels || reader.HasFailed())
        return false;

    auto pixels = std::make_unique_for_overwrite<std::uint32_t[]>(count);
    const std::span all(pixels.get(), count);
    if (runs)
        ReadRuns(reader, header.depth, map, all);
    else
        std::ranges::generate(all, [&] { return ReadPixel(reader, header.depth, map); });
    if (reader.HasFailed())
        return false;

    if (!header.topRowFirst) {
        // The count is at least one row here, so `bottom` can't start below 0. With an odd height,
        // the middle row stays in place.
        for (std::size_t top = 0, bottom = count - width; top < bottom; top += width, bottom -= width)
            std::swap_ranges(&pixels[top], &pixels[top] + width, &pixels[bottom]);
    }
    image = {std::move(pixels), header.width, header.height, header.depth};
    return true;
}
