#pragma once

#include "loading/FileBuffer.h"
#include "loading/IElementLoad.h"

#include <forward_list>
#include <optional>

// The records of a binary document. All offsets count from the start of the file; -1 means none.
struct BinElement {
    std::int32_t child;
    std::int32_t next;
    std::int32_t attributes;
    std::int32_t name;
};
struct BinAttribute {
    std::int32_t next;
    std::uint32_t name; // hash of the name
    std::int32_t type;  // 1 float, 2 signed, 3 unsigned, 4 boolean, 5 text
    std::uint32_t value;
};

// Reads the attributes of an element in a binary document. The document's offsets must have been checked.
class BinElementLoad final : public IElementLoad
{
public:
    BinElementLoad(IDocumentLoad& document, int flags, const FileBuffer& buffer, const BinElement& element)
        : IElementLoad(document, flags), m_buffer(buffer), m_element(element)
    {
    }

    int GetBlend() override { return AsInt("blend"); }
    int GetFlags() override { return AsInt("flag"); }
    std::uint32_t GetColor() override;
    int GetType() override { return AsInt("type"); }
    int GetAlign() override { return AsInt("align"); }
    int GetParticleMode(int mask) override;
    std::uint32_t GetHex(const char* name) override { return static_cast<std::uint32_t>(AsInt(name)); }
    bool GetBool(const char* name, bool& out) override;
    const char* GetString(const char* name, const char*& out) override;
    void GetFloat(const char* name, float& out) override;
    // Also returns the value.
    int GetInt(const char* name, int& out) override;
    const char* GetName() const override
    {
        return m_element.name == -1 ? "" : m_buffer.GetData() + m_element.name;
    }

private:
    std::optional<BinAttribute> Find(const char* name) const;
    const char* GetText(const BinAttribute& attribute) const;
    int AsInt(const char* name);

    const FileBuffer& m_buffer;
    const BinElement& m_element;
    // Texts that GetString has made from numbers.
    std::forward_list<std::string> m_texts;
};
