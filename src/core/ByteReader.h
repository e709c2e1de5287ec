#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

// Walks over bytes that came from outside. A read beyond their end gives zeros and is remembered.
class ByteReader
{
public:
    explicit ByteReader(std::span<const std::uint8_t> bytes) : m_bytes(bytes) {}

    std::size_t GetLeft() const { return m_bytes.size(); }
    bool HasFailed() const { return m_failed; }

    // The next bytes; none when there are fewer than asked for.
    std::span<const std::uint8_t> Take(std::size_t count)
    {
        if (count > m_bytes.size()) {
            m_failed = true;
            m_bytes = {};
            return {};
        }
        const auto taken = m_bytes.first(count);
        m_bytes = m_bytes.subspan(count);
        return taken;
    }
    void Skip(std::size_t count) { Take(count); }

    std::uint8_t ReadByte()
    {
        const auto bytes = Take(1);
        return bytes.empty() ? std::uint8_t{0} : bytes[0];
    }
    std::uint16_t ReadLittle16() { return static_cast<std::uint16_t>(ReadLittle(2)); }
    std::uint32_t ReadLittle32() { return ReadLittle(4); }
    std::uint16_t ReadBig16() { return static_cast<std::uint16_t>(ReadBig(2)); }
    std::uint32_t ReadBig32() { return ReadBig(4); }

private:
    std::uint32_t ReadLittle(std::size_t count)
    {
        std::uint32_t value = 0;
        int shift = 0;
        for (const std::uint8_t byte : Take(count)) {
            value |= static_cast<std::uint32_t>(byte) << shift;
            shift += 8;
        }
        return value;
    }
    std::uint32_t ReadBig(std::size_t count)
    {
        std::uint32_t value = 0;
        for (const std::uint8_t byte : Take(count))
            value = value << 8 | byte;
        return value;
    }

    std::span<const std::uint8_t> m_bytes;
    bool m_failed = false;
};
