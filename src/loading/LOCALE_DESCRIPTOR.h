#pragma once

#include "loading/cache/IFileMapper.h"

#include <memory>
#include <string>

// A description that may differ from language to language: the head of a chain of variants. The variant
// without a language serves all those that have none of their own.
class LOCALE_DESCRIPTOR : public IFileMapperObject
{
public:
    LOCALE_DESCRIPTOR() = default;
    LOCALE_DESCRIPTOR(const LOCALE_DESCRIPTOR&) = delete;
    LOCALE_DESCRIPTOR& operator=(const LOCALE_DESCRIPTOR&) = delete;
    virtual ~LOCALE_DESCRIPTOR();

    // A code of at most 7 characters; an empty one or "__" is the variant for all languages.
    void SetLocale(const char* code);
    const std::string& GetLocale() const { return m_locale; }

    // A new, empty variant at the end of the chain; null when that language has one already.
    LOCALE_DESCRIPTOR* AddVariant(const char* locale);
    LOCALE_DESCRIPTOR* GetNextVariant() const { return m_next.get(); }
    // The variant of the current language, else the last one for all languages, else null.
    const LOCALE_DESCRIPTOR* GetLocalized() const;
    LOCALE_DESCRIPTOR* GetLocalized()
    {
        return const_cast<LOCALE_DESCRIPTOR*>(static_cast<const LOCALE_DESCRIPTOR*>(this)->GetLocalized());
    }

    // Moves everything but the language and the chain; false when the other one is of another class.
    virtual bool TakeFrom(LOCALE_DESCRIPTOR& other) = 0;
    virtual std::unique_ptr<LOCALE_DESCRIPTOR> CreateNew() const = 0;

protected:
    // How data caches hold the chain: the language and where the next variant stands, first or last in the
    // description's own values; and the next variant itself behind them.
    void SaveLocale(IFileMapperSaver& saver);
    void SaveVariants(IFileMapperSaver& saver);
    std::uint32_t LoadLocale(IFileMapperLoader& loader);
    void LoadVariants(IFileMapperLoader& loader, IFileMapper& owner, std::uint32_t next);

private:
    std::string m_locale;
    std::unique_ptr<LOCALE_DESCRIPTOR> m_next;
};
