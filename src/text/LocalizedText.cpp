#include "text/LocalizedText.h"

namespace {
LocalizedTextSource textSource = nullptr;
}

const std::u16string* FindLocalizedText(const std::string& key)
{
    return textSource ? textSource(key) : nullptr;
}

void SetLocalizedTexts(LocalizedTextSource source)
{
    textSource = source;
}
