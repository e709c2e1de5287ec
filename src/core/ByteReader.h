#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <span>
#include <type_traits>

// Reads numbers and bytes from data that may be damaged. A read beyond the end returns 0 or no bytes, and
// HasFailed returns true from then on. So you can read a whole record and check once.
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
    // Call this if the data makes no sense. Later reads then fail too, until SetPos is called. HasFailed
    // stays true.
    void Fail()
    {
        m_failed = true;
        m_pos = m_bytes.size();
    }

    // Returns the next `count` bytes, or none if fewer are left.
    std::span<const std::uint8_t> ReadBytes(std::size_t count)
    {
        if (count > GetLeft()) {
            Fail();
            return {};
        }
        const auto bytes = m_bytes.subspan(m_pos, count);
        m_pos += count;
        return bytes;
    }
    void Skip(std::size_t count) { ReadBytes(count); }

    // Reads a little-endian number.
    template <class T>
    T Read()
    {
        static_assert(std::is_trivially_copyable_v<T> && std::endian::native == std::endian::little);
        T value{};
        if (const auto bytes = ReadBytes(sizeof value); !bytes.empty())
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
        for (const std::uint8_t byte : ReadBytes(count))
            value = value << 8 | byte;
        return value;
    }

    std::span<const std::uint8_t> m_bytes;
    std::size_t m_pos = 0;
    bool m_failed = false;
};
