/*
 * Sets up a font and a localized text once, and then gives each input to a formatter twice: as
 * UTF-16 without the header, and as bytes with it.
 */
#include "core/App.h"
#include "support/StubApplication.h"
#include "text/LocalizedText.h"
#include "text/TextFormatter.h"
#include "text/gfxFont.h"

#include <cstring>

// Fuzzes the layout of a text. The first bytes choose the text's box, style, page, language and formatter.
// The rest is the text.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    static StubApplication application;
    static gfxFont font;
    static const std::u16string punctuation = u".,%";
    // The font is static, so finding a letter means that an earlier input already did this setup.
    if (!font.FindLetter('a')) {
        // The fifth value varies from 1 to 20, so that letters differ: 'a' is 97 and gets 1 + 17 =
        // 18.
        for (char16_t code = ' '; code < 0x80; ++code)
            font.AddLetter(code, {0, 0, 0, 0, 1 + code % 20, 16, 1, -1});
        SetLocalizedTexts([](const std::string&) { return &punctuation; });
    }
    constexpr std::size_t HEADER = 5;
    if (size < HEADER)
        return 0;
    TextStyle style;
    style.font = data[0] & 0x80 ? nullptr : &font;
    style.flags = data[0] & 0x0F;
    style.box = {0, 0, static_cast<float>(data[1]), static_cast<float>(data[2])};
    // The page ranges from -1 to 6.
    style.page = data[3] % 8 - 1;
    application.SetLanguage(data[4] & 0x80 ? "ja" : "en");

    // An odd last byte is dropped: an input of 10 bytes gives 5 / 2 = 2 characters.
    std::u16string text((size - HEADER) / 2, u'\0');
    std::memcpy(text.data(), data + HEADER, text.size() * 2);
    // The low three bits choose the formatter, while the top bit of the same byte has already
    // chosen the language.
    if (const auto formatter = CreateTextFormatter(data[4] & 7)) {
        formatter->SetTextW(text, style);
        formatter->SetText({reinterpret_cast<const char*>(data), size}, style);
    }
    return 0;
}
