#include "core/ByteReader.h"
#include "render/images/ImageDecoders.h"
#include "render/images/Pixel.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <vector>

namespace {
using ColorTable = std::array<std::uint32_t, 256>;
constexpr int TABLE_FLAG = 0x80;
constexpr int INTERLACED_FLAG = 0x40;

ColorTable ReadColorTable(ByteReader& reader, int flags)
{
    ColorTable table;
    table.fill(PackPixel(255, 0, 0, 0));
    const std::size_t count = std::size_t{2} << (flags & 7);
    for (std::size_t i = 0; i < count; ++i) {
        if (const auto entry = reader.ReadBytes(3); !entry.empty())
            table[i] = PackPixel(255, entry[0], entry[1], entry[2]);
    }
    return table;
}

void SkipBlocks(ByteReader& reader)
{
    while (const std::size_t size = reader.ReadByte())
        reader.Skip(size);
}

// Skips everything in front of the first picture. If this part defines a transparent colour, stores its
// index. Returns false if there is no picture.
bool FindImage(ByteReader& reader, int& transparentIndex)
{
    constexpr int GRAPHIC_CONTROL = 0xF9;
    while (reader.GetLeft() > 0) {
        const int block = reader.ReadByte();
        if (block == ',')
            return true;
        if (block == ';')
            return false;
        if (block != '!')
            continue;
        if (reader.ReadByte() == GRAPHIC_CONTROL) {
            const auto control = reader.ReadBytes(reader.ReadByte());
            if (control.empty())
                continue;
            if (control.size() >= 4 && (control[0] & 1))
                transparentIndex = control[3];
        }
        SkipBlocks(reader);
    }
    return false;
}

// Unpacks the colour indexes of the picture from the codes in the data blocks.
class LzwReader
{
public:
    explicit LzwReader(ByteReader& reader)
        : m_reader(reader), m_minimumBits(std::min<int>(reader.ReadByte(), MOST_BITS)),
          m_clearCode(1 << m_minimumBits)
    {
        Reset();
    }
    bool IsValid() const { return m_minimumBits > 0 && m_minimumBits < MOST_BITS; }

    // Fills the row. False if the data ends too early or is damaged.
    bool Read(std::span<std::uint8_t> row)
    {
        for (std::uint8_t& index : row) {
            if (m_stack.empty() && !ReadString())
                return false;
            index = m_stack.back();
            m_stack.pop_back();
        }
        return true;
    }

private:
    static constexpr int MOST_BITS = 12;
    static constexpr int MOST_CODES = 1 << MOST_BITS;

    void Reset()
    {
        m_bits = m_minimumBits + 1;
        m_nextCode = m_clearCode + 2;
        m_previous = -1;
    }

    // -1 at the end of the data.
    int ReadCode()
    {
        while (m_bufferedBits < m_bits) {
            if (m_block.empty()) {
                const std::size_t size = m_reader.ReadByte();
                m_block = m_reader.ReadBytes(std::min(size, m_reader.GetLeft()));
                if (m_block.empty())
                    return -1;
            }
            m_buffer |= static_cast<std::uint32_t>(m_block[0]) << m_bufferedBits;
            m_bufferedBits += 8;
            m_block = m_block.subspan(1);
        }
        const int code = static_cast<int>(m_buffer & ((1u << m_bits) - 1));
        m_buffer >>= m_bits;
        m_bufferedBits -= m_bits;
        return code;
    }

    // Pushes the string of the next code onto the stack, its last character first. Returns false at the end
    // of the data, or if the code is invalid.
    bool ReadString()
    {
        int code = ReadCode();
        while (code == m_clearCode) {
            Reset();
            code = ReadCode();
        }
        if (code < 0 || code == m_clearCode + 1 || code > m_nextCode)
            return false;
        if (m_previous < 0) {
            if (code >= m_clearCode)
                return false;
            m_stack.push_back(static_cast<std::uint8_t>(code));
            m_firstCharacter = static_cast<std::uint8_t>(code);
            m_previous = code;
            return true;
        }

        int rest = code;
        if (code == m_nextCode) {
            // The code isn't in the table yet. It stands for the previous string, followed by that string's
            // first character.
            m_stack.push_back(m_firstCharacter);
            rest = m_previous;
        }
        for (; rest >= m_clearCode; rest = m_prefixes[static_cast<std::size_t>(rest)])
            m_stack.push_back(m_suffixes[static_cast<std::size_t>(rest)]);
        m_firstCharacter = static_cast<std::uint8_t>(rest);
        m_stack.push_back(m_firstCharacter);

        // A full table doesn't change until the next clear code.
        if (m_nextCode < MOST_CODES) {
            m_prefixes[static_cast<std::size_t>(m_nextCode)] = static_cast<std::uint16_t>(m_previous);
            m_suffixes[static_cast<std::size_t>(m_nextCode)] = m_firstCharacter;
            ++m_nextCode;
            if (m_nextCode == 1 << m_bits && m_nextCode < MOST_CODES)
                ++m_bits;
        }
        m_previous = code;
        return true;
    }

    ByteReader& m_reader;
    int m_minimumBits;
    int m_clearCode;
    int m_bits = 0;
    int m_nextCode = 0;
    int m_previous = -1;
    std::uint8_t m_firstCharacter = 0;

    std::span<const std::uint8_t> m_block;
    std::uint32_t m_buffer = 0;
    int m_bufferedBits = 0;

    std::array<std::uint16_t, MOST_CODES> m_prefixes{};
    std::array<std::uint8_t, MOST_CODES> m_suffixes{};
    std::vector<std::uint8_t> m_stack;
};

// Returns the numbers of the rows in the order in which the file stores them.
std::vector<int> GetRowOrder(int height, bool interlaced)
{
    std::vector<int> rows;
    rows.reserve(static_cast<std::size_t>(height));
    const auto add = [&](int first, int step) {
        for (int row = first; row < height; row += step)
            rows.push_back(row);
    };
    if (interlaced) {
        add(0, 8);
        add(4, 8);
        add(2, 4);
        add(1, 2);
    } else {
        add(0, 1);
    }
    return rows;
}
} // namespace

bool DecodeGif(std::span<const std::uint8_t> file, DecodedImage& image, int channel)
{
    ByteReader reader(file);
    const auto signature = reader.ReadBytes(6);
    if (signature.empty() ||
        (std::memcmp(signature.data(), "GIF87", 5) != 0 && std::memcmp(signature.data(), "GIF89", 5) != 0))
        return false;
    const int screenWidth = reader.ReadLittle16();
    const int screenHeight = reader.ReadLittle16();
    const int screenFlags = reader.ReadByte();
    reader.Skip(2);
    const bool isMask = image.pixels != nullptr;
    if (isMask && (screenWidth != image.width || screenHeight != image.height))
        return false;
    ColorTable colors{};
    if (screenFlags & TABLE_FLAG)
        colors = ReadColorTable(reader, screenFlags);

    int transparentIndex = -1;
    if (!FindImage(reader, transparentIndex))
        return false;
    const int left = reader.ReadLittle16();
    const int top = reader.ReadLittle16();
    const int width = reader.ReadLittle16();
    const int height = reader.ReadLittle16();
    const int flags = reader.ReadByte();
    if (flags & TABLE_FLAG)
        colors = ReadColorTable(reader, flags);
    if (width == 0 || height == 0 || left + width > screenWidth || top + height > screenHeight)
        return false;

    // One byte contains at most four codes, and each code stands for at most 4096 pixels. If the rest of the
    // file is too short for the picture, return before memory is allocated.
    const std::size_t count = static_cast<std::size_t>(screenWidth) * static_cast<std::size_t>(screenHeight);
    if (count / 4096 / 4 > reader.GetLeft())
        return false;
    LzwReader codes(reader);
    if (!codes.IsValid())
        return false;

    if (!isMask)
        image = {std::make_unique<std::uint32_t[]>(count), screenWidth, screenHeight, 8};
    const auto rowOf = [&](int y) {
        return image.pixels.get() + static_cast<std::size_t>(y) * static_cast<std::size_t>(screenWidth);
    };
    if (isMask) {
        // A GIF frame can be smaller than the whole picture. Make the rest of the mask transparent.
        for (int y = 0; y < screenHeight; ++y) {
            const bool covered = y >= top && y < top + height;
            std::fill_n(rowOf(y), covered ? left : screenWidth, 0);
            if (covered)
                std::fill(rowOf(y) + left + width, rowOf(y) + screenWidth, 0);
        }
    }

    const int shift = channel == 0 ? RED_SHIFT : channel == 1 ? GREEN_SHIFT : BLUE_SHIFT;
    const std::uint32_t maskBits = channel >= 0 && channel <= 2 ? 0xFF : 0;
    std::vector<std::uint8_t> indexes(static_cast<std::size_t>(width));
    for (const int y : GetRowOrder(height, (flags & INTERLACED_FLAG) != 0)) {
        if (!codes.Read(indexes))
            break;
        std::uint32_t* pixel = rowOf(top + y) + left;
        for (const std::uint8_t index : indexes) {
            if (index == transparentIndex)
                *pixel = 0;
            else if (isMask)
                *pixel = (*pixel & 0x00FFFFFF) | (colors[index] >> shift & maskBits) << ALPHA_SHIFT;
            else
                *pixel = colors[index];
            ++pixel;
        }
    }
    return true;
}
