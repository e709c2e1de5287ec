#pragma once

#include "loading/cache/IFileMapper.h"

#include <cstdint>
#include <memory>
#include <string>

// A named value of a node. Documents define such values for panels and controls, and code can add more.
// Attributes form a linked list. A copy of an attribute includes copies of all attributes that follow it in
// the list.
class ATTRIBUTE_DESCRIPTOR final : public IFileMapperObject
{
public:
    enum Type { Int = 0, Float = 1, Text = 2 };
    // In the data cache, each attribute begins with this tag.
    static constexpr std::uint32_t TAG = FourCC("ATTR");

    ATTRIBUTE_DESCRIPTOR() = default;
    explicit ATTRIBUTE_DESCRIPTOR(std::string attributeName) : name(std::move(attributeName)) {}
    ATTRIBUTE_DESCRIPTOR(const ATTRIBUTE_DESCRIPTOR& other);
    ATTRIBUTE_DESCRIPTOR& operator=(const ATTRIBUTE_DESCRIPTOR&) = delete;
    ~ATTRIBUTE_DESCRIPTOR();

    // GetInt and GetFloat don't convert between int and float: they only reinterpret the stored bits. For a
    // text, they return the number at its beginning.
    int GetInt() const;
    float GetFloat() const;
    // Null for a number.
    const char* GetText() const { return type == Text ? m_text.c_str() : nullptr; }

    // If the attribute is already a number, SetInt and SetFloat don't change its type.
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

// Returns a copy of the whole list. Null if the list is empty.
inline AttributeList CopyAttributes(const AttributeList& list)
{
    return list ? std::make_unique<ATTRIBUTE_DESCRIPTOR>(*list) : nullptr;
}
