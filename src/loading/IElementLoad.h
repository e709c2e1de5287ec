#pragma once

#include "core/math/vector2.h"

#include <cstdint>
#include <string>

class IDocumentLoad;

// The attributes of one element, with the words that data uses for flags, alignments and the like.
// A missing number is 0, a missing text null. Ask for one by its name through Attribute, below.
class IElementLoad
{
public:
    IElementLoad(IDocumentLoad& document, int flags) : m_document(document), m_flags(flags) {}

    virtual int GetBlend() = 0;                // "blend"
    virtual int GetFlags() = 0;                // "flag"
    virtual std::uint32_t GetColor() = 0;      // "color", opaque white when missing or empty
    virtual int GetType() = 0;                 // "type" of a control
    virtual int GetAlign() = 0;                // "align"
    virtual math::vector2 GetPoint();          // "x", "y"
    virtual int GetParticleMode(int mask) = 0; // 15 "velocity_type", 240 "force_type", 3840 "influence_type"
    virtual std::uint32_t GetHex(const char* name) = 0;
    // The value comes in `out`; what these give back differs from one to the next, and GetInt's isn't the
    // number.
    virtual bool GetBool(const char* name, bool& out) = 0;
    // Valid until the loader's Load returns.
    virtual const char* GetString(const char* name, const char*& out) = 0;
    virtual void GetFloat(const char* name, float& out) = 0;
    virtual int GetInt(const char* name, int& out) = 0;

    // For an element that has no point without the attribute: one log line when it isn't there.
    bool Require(const char* name);
    // One log line for a value that can't be meant, unless it is missing or empty.
    void Report(const char* name, const char* fault);
    // For a loader that has no use for the element and has told why: otherwise each attribute that it hasn't
    // read would be logged as a misspelling.
    void LeaveOut() { m_leftOut = true; }
    bool IsLeftOut() const { return m_leftOut; }

    virtual const char* GetName() const = 0;
    IDocumentLoad& GetDocument() { return m_document; }
    // 0 in a document that has no lines.
    virtual int GetLine() const { return 0; }
    // "document:line", for messages.
    std::string GetPlace() const;
    // On a loader thread.
    bool IsThreaded() const { return (m_flags & 0xFF) != 0; }

protected:
    ~IElementLoad() = default;

private:
    IDocumentLoad& m_document;
    int m_flags;
    bool m_leftOut = false;
};

// One attribute, converted as its reader wants it: Attribute("x", element).AsFloat().
class Attribute
{
public:
    Attribute(const char* name, IElementLoad& element) : m_name(name), m_element(element) {}

    int AsInt() const
    {
        int value = 0;
        m_element.GetInt(m_name, value);
        return value;
    }
    float AsFloat() const
    {
        float value = 0;
        m_element.GetFloat(m_name, value);
        return value;
    }
    bool AsBool() const
    {
        bool value = false;
        return m_element.GetBool(m_name, value);
    }
    // Null when the attribute is missing.
    const char* AsString() const
    {
        const char* value = nullptr;
        return m_element.GetString(m_name, value);
    }
    // Empty when the attribute is missing.
    std::string GetText() const
    {
        const char* value = AsString();
        return value ? value : "";
    }

private:
    const char* m_name;
    IElementLoad& m_element;
};

// Eight hexadecimal digits, alpha first; opaque white for no text.
std::uint32_t ParseColor(const char* text);
std::uint32_t ParseHex(const char* text);
