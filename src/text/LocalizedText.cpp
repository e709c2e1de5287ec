/*
 * Looks up texts through one shared function pointer and expands the references inside them; until
 * SetLocalizedTexts sets the pointer, each key counts as missing.
 */
#include "text/LocalizedText.h"

#include "core/StringUtils.h"

namespace {
LocalizedTextSource textSource = nullptr;

std::u16string GetTextOrKey(const std::string& key)
{
    const std::u16string* text = FindLocalizedText(key);
    return text ? *text : NarrowToWide(key);
}
} // namespace

const std::u16string* FindLocalizedText(const std::string& key)
{
    return textSource ? textSource(key) : nullptr;
}

std::u16string GetExpandedText(const std::string& key, UnclosedMark unclosed)
{
    const std::u16string text = GetTextOrKey(key);
    std::u16string expanded;
    for (std::size_t from = 0;;) {
        const std::size_t open = text.find(u'$', from);
        // Without another "$", `open` is npos, and substr cuts the huge length down to the rest of
        // the text.
        expanded += text.substr(from, open - from);
        if (open == text.npos)
            return expanded;
        const std::size_t close = text.find(u'$', open + 1);
        if (close == text.npos)
            return expanded + text.substr(unclosed == UnclosedMark::Shown ? open : open + 1);
        const std::u16string reference = text.substr(open + 1, close - open - 1);
        // The inserted text isn't scanned again, so texts that refer to each other can't cause an
        // endless loop.
        expanded += reference.empty() ? u"$" : GetTextOrKey(WideToNarrow(reference));
        from = close + 1;
    }
}

void SetLocalizedTexts(LocalizedTextSource source)
{
    textSource = source;
}
