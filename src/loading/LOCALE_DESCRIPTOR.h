#pragma once

#include "loading/cache/IFileMapper.h"

#include <memory>
#include <string>

// A description from the data that can have variants for different languages. The variants form a linked
// list. The variant without a language is used for all languages that have no variant of their own.
class LOCALE_DESCRIPTOR : public IFileMapperObject
{
public:
    LOCALE_DESCRIPTOR() = default;
    LOCALE_DESCRIPTOR(const LOCALE_DESCRIPTOR&) = delete;
    LOCALE_DESCRIPTOR& operator=(const LOCALE_DESCRIPTOR&) = delete;
    virtual ~LOCALE_DESCRIPTOR();

    // The code has at most 7 characters. An empty code or "__" stands for all languages.
    void SetLocale(const char* code);
    const std::string& GetLocale() const { return m_locale; }

    // Adds an empty variant at the end of the list. Null if there is already a variant for this language.
    LOCALE_DESCRIPTOR* AddVariant(const char* locale);
    LOCALE_DESCRIPTOR* GetNextVariant() const { return m_next.get(); }
    // Returns the variant for the current language. If there is none, returns the variant for all languages,
    // or null.
    const LOCALE_DESCRIPTOR* GetLocalized() const;
    LOCALE_DESCRIPTOR* GetLocalized()
    {
        return const_cast<LOCALE_DESCRIPTOR*>(static_cast<const LOCALE_DESCRIPTOR*>(this)->GetLocalized());
    }

    // Moves the content of the other description into this one, except its language and its variants. False
    // if the other description has another class.
    virtual bool TakeFrom(LOCALE_DESCRIPTOR& other) = 0;
    virtual std::unique_ptr<LOCALE_DESCRIPTOR> CreateNew() const = 0;

protected:
    // These functions save and load the variants in a data cache. When saving, call SaveLocale at any place
    // among the description's own values, and SaveVariants after these values. When loading, call LoadLocale
    // at the same place, and pass its result to LoadVariants.
    void SaveLocale(IFileMapperSaver& saver);
    void SaveVariants(IFileMapperSaver& saver);
    std::uint32_t LoadLocale(IFileMapperLoader& loader);
    void LoadVariants(IFileMapperLoader& loader, IFileMapper& owner, std::uint32_t next);

private:
    std::string m_locale;
    std::unique_ptr<LOCALE_DESCRIPTOR> m_next;
};
