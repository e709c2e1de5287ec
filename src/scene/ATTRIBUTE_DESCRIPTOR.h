#pragma once

#include "loading/cache/IFileMapper.h"

#include <cstdint>
#include <memory>
#include <string>

// A named value that data hangs on a panel, control or model, and the head of the list behind it.
// A copy holds the whole list.
class ATTRIBUTE_DESCRIPTOR final : public IFileMapperObject
{
public:
    enum Type { Int = 0, Float = 1, Text = 2 };
    // An attribute's body in the data cache begins with this tag.
    static constexpr std::uint32_t TAG = FourCC("ATTR");

    ATTRIBUTE_DESCRIPTOR() = default;
    explicit ATTRIBUTE_DESCRIPTOR(std::string attributeName) : name(std::move(attributeName)) {}
    ATTRIBUTE_DESCRIPTOR(const ATTRIBUTE_DESCRIPTOR& other);
    ATTRIBUTE_DESCRIPTOR& operator=(const ATTRIBUTE_DESCRIPTOR&) = delete;
    ~ATTRIBUTE_DESCRIPTOR();

    // Numbers are read as they were written: the int of a float holds its bits. A text read as a number gives
    // the number that it begins with.
    int GetInt() const;
    float GetFloat() const;
    // Null for a number.
    const char* GetText() const { return type == Text ? m_text.c_str() : nullptr; }

    // A number written over a number keeps the type.
    void SetInt(int value);
    void SetFloat(float value);
    void SetText(std::string value);

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;

    std::string name;
    int type = Int;
    std::unique_ptr<ATTRIBUTE_DESCRIPTOR> next;

private:
    std::uint32_t m_bits = 0;
    std::string m_text;
};

using AttributeList = std::unique_ptr<ATTRIBUTE_DESCRIPTOR>;

// A list of its own, null for null.
inline AttributeList CopyAttributes(const AttributeList& list)
{
    return list ? std::make_unique<ATTRIBUTE_DESCRIPTOR>(*list) : nullptr;
}
