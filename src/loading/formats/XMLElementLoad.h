#pragma once

#include "loading/IElementLoad.h"

#include <span>

class TiXmlElement;

// Reads the attributes of an XML element, and converts keywords and colours to numbers.
class XMLElementLoad final : public IElementLoad
{
public:
    XMLElementLoad(IDocumentLoad& document, int flags, const TiXmlElement& element)
        : IElementLoad(document, flags), m_element(element)
    {
    }

    int GetBlend() override;
    int GetFlags() override;
    std::uint32_t GetColor() override;
    int GetType() override;
    int GetAlign() override;
    int GetParticleMode(int mask) override;
    std::uint32_t GetHex(const char* name) override;
    bool GetBool(const char* name, bool& out) override;
    const char* GetString(const char* name, const char*& out) override;
    void GetFloat(const char* name, float& out) override;
    // Returns 0 if the attribute contains a number, otherwise 1.
    int GetInt(const char* name, int& out) override;
    int GetLine() const override;

    const char* GetName() const override;

    // Logs the attributes that the loader hasn't read: they are probably misspelt.
    void ReportUnread();

    // A keyword that documents may use, and the number that it stands for.
    struct Word;

private:
    // Null if the attribute is missing.
    const char* Find(const char* name);
    template <class Number>
    bool GetNumber(const char* name, Number& out);
    int GetWord(const char* name, std::span<const Word> words);
    int GetFlagWords(const char* name, std::span<const Word> words);

    const TiXmlElement& m_element;
    // One bit for each attribute, in their order. Set if the attribute has been read.
    std::uint64_t m_read = 0;
};
