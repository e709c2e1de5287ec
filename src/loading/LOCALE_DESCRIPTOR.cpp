/*
 * Keeps the language variants of a description in a singly linked list, where each variant owns
 * the next one. AddVariant extends the list, and GetLocalized searches it for the language of the
 * run settings. In a data cache, a variant is stored as a reference among the values of its
 * predecessor, and LoadVariants turns that reference into an object again.
 */
#include "loading/LOCALE_DESCRIPTOR.h"

#include "core/RunSettings.h"

#include <algorithm>
#include <typeinfo>

namespace {
constexpr int LOCALE_SIZE = 8;

bool IsForAll(const std::string& code)
{
    return code.empty() || code == "__";
}
} // namespace

LOCALE_DESCRIPTOR::~LOCALE_DESCRIPTOR()
{
    // Unlinks one variant at a time. Otherwise each destructor would call the next one, and a long
    // list would nest just as deeply.
    while (m_next)
        m_next = std::move(m_next->m_next);
}

void LOCALE_DESCRIPTOR::SetLocale(const char* code)
{
    // A code for all languages leaves m_locale as it is, so this can't reset a language that was
    // set before.
    if (code && !IsForAll(code))
        m_locale.assign(code, std::min<std::size_t>(std::char_traits<char>::length(code), LOCALE_SIZE - 1));
}

LOCALE_DESCRIPTOR* LOCALE_DESCRIPTOR::AddVariant(const char* locale)
{
    std::unique_ptr<LOCALE_DESCRIPTOR> variant = CreateNew();
    variant->SetLocale(locale);
    LOCALE_DESCRIPTOR* last = this;
    // The search starts with this description itself, so its own language counts as taken too. The
    // codes are compared after SetLocale has cut them to 7 characters.
    while (last->m_locale != variant->m_locale) {
        if (!last->m_next) {
            last->m_next = std::move(variant);
            return last->m_next.get();
        }
        last = last->m_next.get();
    }
    return nullptr;
}

const LOCALE_DESCRIPTOR* LOCALE_DESCRIPTOR::GetLocalized() const
{
    const std::string& language = GetRunSettings().language;
    const LOCALE_DESCRIPTOR* forAll = nullptr;
    for (const LOCALE_DESCRIPTOR* variant = this; variant; variant = variant->m_next.get()) {
        // An exact match ends the search, but a variant for all languages is only remembered,
        // since a match may still follow.
        if (variant->m_locale.empty())
            forAll = variant;
        else if (variant->m_locale == language)
            return variant;
    }
    return forAll;
}

void LOCALE_DESCRIPTOR::SaveLocale(IFileMapperSaver& saver)
{
    // The code takes a fixed 8 bytes, padded with zeros: "en" is followed by six of them.
    char code[LOCALE_SIZE] = {};
    m_locale.copy(code, LOCALE_SIZE - 1);
    saver.WriteBytes(code, LOCALE_SIZE);
    saver.WriteUInt(saver.WriteObjectRef(m_next.get()));
}

void LOCALE_DESCRIPTOR::SaveVariants(IFileMapperSaver& saver)
{
    saver.WriteObject(m_next.get());
}

std::uint32_t LOCALE_DESCRIPTOR::LoadLocale(IFileMapperLoader& loader)
{
    // The extra byte keeps the text terminated even if all 8 bytes read are in use.
    char code[LOCALE_SIZE + 1] = {};
    loader.ReadBytes(code, LOCALE_SIZE);
    SetLocale(code);
    return loader.ReadUInt();
}

void LOCALE_DESCRIPTOR::LoadVariants(IFileMapperLoader& loader, IFileMapper& owner, std::uint32_t next)
{
    m_next = CreateReferenced<LOCALE_DESCRIPTOR>(loader, owner, next);
    // Delete the variant if its class differs from the class of this description. Callers of GetLocalized
    // expect the same class for each language.
    const LOCALE_DESCRIPTOR* variant = m_next.get();
    // This also deletes the variants behind it, because it owns them.
    if (variant && typeid(*variant) != typeid(*this))
        m_next = nullptr;
}
