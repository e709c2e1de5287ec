#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <span>
#include <type_traits>

// Walks over bytes that came from outside. A read beyond their end gives zeros and is remembered, so that a
// record can be read as a whole and checked once.
class ByteReader
{
public:
    ByteReader() = default;
    explicit ByteReader(std::span<const std::uint8_t> bytes) : m_bytes(bytes) {}
    ByteReader(const char* data, std::size_t size)
        : m_bytes(reinterpret_cast<const std::uint8_t*>(data), size)
    {
    }

    std::size_t GetSize() const { return m_bytes.size(); }
    std::size_t GetLeft() const { return m_bytes.size() - m_pos; }
    std::size_t GetPos() const { return m_pos; }
    void SetPos(std::size_t pos)
    {
        m_pos = 0;
        Skip(pos);
    }

    bool HasFailed() const { return m_failed; }
    // For a reader who finds that the bytes make no sense.
    void Fail()
    {
        m_failed = true;
        m_pos = m_bytes.size();
    }

    // The next bytes; none when there are fewer than asked for.
    std::span<const std::uint8_t> Take(std::size_t count)
    {
        if (count > GetLeft()) {
            Fail();
            return {};
        }
        const auto taken = m_bytes.subspan(m_pos, count);
        m_pos += count;
        return taken;
    }
    void Skip(std::size_t count) { Take(count); }

    // A number as it stands in memory: the first byte is the lowest.
    template <class T>
    T Read()
    {
        static_assert(std::is_trivially_copyable_v<T> && std::endian::native == std::endian::little);
        T value{};
        if (const auto bytes = Take(sizeof value); !bytes.empty())
            std::memcpy(&value, bytes.data(), sizeof value);
        return value;
    }

    std::uint8_t ReadByte() { return Read<std::uint8_t>(); }
    std::uint16_t ReadLittle16() { return Read<std::uint16_t>(); }
    std::uint32_t ReadLittle32() { return Read<std::uint32_t>(); }
    std::uint16_t ReadBig16() { return static_cast<std::uint16_t>(ReadBig(2)); }
    std::uint32_t ReadBig32() { return ReadBig(4); }

private:
    std::uint32_t ReadBig(std::size_t count)
    {
        std::uint32_t value = 0;
        for (const std::uint8_t byte : Take(count))
            value = value << 8 | byte;
        return value;
    }

    std::span<const std::uint8_t> m_bytes;
    std::size_t m_pos = 0;
    bool m_failed = false;
};
