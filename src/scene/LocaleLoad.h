#pragma once

#include "loading/IElementLoad.h"

// Base class of loaders whose element can be limited to one language.
class LocaleLoad
{
public:
    // "__" means all languages.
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
