#include "scene/ATTRIBUTE_DESCRIPTOR.h"

#include "loading/ParseNumber.h"
#include "loading/cache/CacheText.h"

#include <bit>

namespace {
// Returns the number at the beginning of a text, or 0 if there is none.
template <class T>
T ReadNumber(const std::string& text)
{
    T number = 0;
    ParseNumber(text.c_str(), number);
    return number;
}
} // namespace

// Copy and destroy lists in a loop: lists from documents may be long, and a recursion could overflow the
// stack.
ATTRIBUTE_DESCRIPTOR::ATTRIBUTE_DESCRIPTOR(const ATTRIBUTE_DESCRIPTOR& other)
{
    ATTRIBUTE_DESCRIPTOR* copy = this;
    const ATTRIBUTE_DESCRIPTOR* source = &other;
    while (true) {
        copy->name = source->name;
        copy->type = source->type;
        copy->m_bits = source->m_bits;
        copy->m_text = source->m_text;
        source = source->next.get();
        if (!source)
            return;
        copy->next = std::make_unique<ATTRIBUTE_DESCRIPTOR>();
        copy = copy->next.get();
    }
}

ATTRIBUTE_DESCRIPTOR::~ATTRIBUTE_DESCRIPTOR()
{
    while (next)
        next = std::move(next->next);
}

int ATTRIBUTE_DESCRIPTOR::GetInt() const
{
    return type == Text ? ReadNumber<int>(m_text) : std::bit_cast<int>(m_bits);
}

float ATTRIBUTE_DESCRIPTOR::GetFloat() const
{
    return type == Text ? ReadNumber<float>(m_text) : std::bit_cast<float>(m_bits);
}

void ATTRIBUTE_DESCRIPTOR::SetInt(int value)
{
    if (type == Text)
        type = Int;
    m_bits = std::bit_cast<std::uint32_t>(value);
}

void ATTRIBUTE_DESCRIPTOR::SetFloat(float value)
{
    if (type == Text)
        type = Float;
    m_bits = std::bit_cast<std::uint32_t>(value);
}

void ATTRIBUTE_DESCRIPTOR::SetText(std::string value)
{
    type = Text;
    m_text = std::move(value);
}

void ATTRIBUTE_DESCRIPTOR::Save(IFileMapperSaver& saver)
{
    saver.WriteUInt(TAG);
    WriteText(saver, name);
    saver.WriteInt(type);
    if (type == Text)
        WriteText(saver, m_text);
    else if (type == Int || type == Float)
        saver.WriteUInt(m_bits);
    saver.WriteUInt(saver.WriteObjectRef(next.get()));
    saver.WriteObject(next.get());
}

// Reads everything that Save has written, except TAG. The caller has already read the tag, to create an
// object of the right class.
void ATTRIBUTE_DESCRIPTOR::Load(IFileMapperLoader& loader, IFileMapper& owner)
{
    name = ReadText(loader);
    type = loader.ReadInt();
    if (type == Text)
        m_text = ReadText(loader);
    else if (type == Int || type == Float)
        m_bits = loader.ReadUInt();
    next = CreateReferenced<ATTRIBUTE_DESCRIPTOR>(loader, owner, loader.ReadUInt());
}
