#pragma once

#include "core/math/vector2.h"

#include <cstdint>
#include <string>

class IDocumentLoad;

// Reads the attributes of one element. Also converts the keywords that documents use for flags, alignments
// and similar values to numbers. A missing number is 0, and a missing text is null.
//
// To read an attribute by its name, use the class Attribute below.
class IElementLoad
{
public:
    IElementLoad(IDocumentLoad& document, int flags) : m_document(document), m_flags(flags) {}

    virtual int GetBlend() = 0;           // "blend"
    virtual int GetFlags() = 0;           // "flag"
    virtual std::uint32_t GetColor() = 0; // "color", opaque white if missing or empty
    virtual int GetType() = 0;            // "type" of a control
    virtual int GetAlign() = 0;           // "align"
    virtual math::vector2 GetPoint();     // "x", "y"
    // Reads "velocity_type" for the mask 15, "force_type" for 240, and "influence_type" for 3840.
    virtual int GetParticleMode(int mask) = 0;
    virtual std::uint32_t GetHex(const char* name) = 0;
    // These functions store the value in `out`. GetBool and GetString also return the value. Don't use the
    // result of GetInt, because it depends on the document's format.
    virtual bool GetBool(const char* name, bool& out) = 0;
    // The text is valid until the Load function of the element's loader returns.
    virtual const char* GetString(const char* name, const char*& out) = 0;
    virtual void GetFloat(const char* name, float& out) = 0;
    virtual int GetInt(const char* name, int& out) = 0;

    // Checks an attribute that the element can't do without. If the attribute is missing or empty, writes a
    // line to the log, calls LeaveOut and returns false.
    bool Require(const char* name);
    // Logs a wrong value of the attribute. Does nothing if the attribute is missing or empty.
    void Report(const char* name, const char* fault);
    // Call this if a loader ignores the element. Otherwise, each attribute that the loader hasn't read would
    // be logged as unknown.
    void LeaveOut() { m_leftOut = true; }
    bool IsLeftOut() const { return m_leftOut; }

    virtual const char* GetName() const = 0;
    IDocumentLoad& GetDocument() { return m_document; }
    // 0 in a binary document, which has no lines.
    virtual int GetLine() const { return 0; }
    // Returns "document:line", for the log.
    std::string GetPlace() const;
    // True if a loader thread was started for this document.
    bool IsThreaded() const { return (m_flags & 0xFF) != 0; }

protected:
    ~IElementLoad() = default;

private:
    IDocumentLoad& m_document;
    int m_flags;
    bool m_leftOut = false;
};

// Reads one attribute and converts it, for example Attribute("x", element).AsFloat().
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
    // Null if the attribute is missing.
    const char* AsString() const
    {
        const char* value = nullptr;
        return m_element.GetString(m_name, value);
    }
    // Empty if the attribute is missing.
    std::string GetText() const
    {
        const char* value = AsString();
        return value ? value : "";
    }

private:
    const char* m_name;
    IElementLoad& m_element;
};

// ParseColor reads eight hexadecimal digits, alpha first. For a null or empty text, ParseColor returns opaque
// white, and ParseHex returns 0.
std::uint32_t ParseColor(const char* text);
std::uint32_t ParseHex(const char* text);
