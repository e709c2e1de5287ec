#pragma once

#include "loading/IElementLoad.h"

// Base of the loaders whose element may be meant for one language.
class LocaleLoad
{
public:
    // "__" for every language.
    const std::string& GetLocale() const { return m_locale; }
    bool HasLocale() const { return m_locale != "__"; }

protected:
    ~LocaleLoad() = default;
    void ReadLocale(IElementLoad& element)
    {
        if (const char* locale = Attribute("locale", element).AsString())
            m_locale = *locale ? locale : "__";
    }

private:
    std::string m_locale = "__";
};
