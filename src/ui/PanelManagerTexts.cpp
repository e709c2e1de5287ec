// The part of PanelManager that holds the texts for the player.
#include "core/Log.h"
#include "core/RunSettings.h"
#include "loading/FileBuffer.h"
#include "loading/file.h"
#include "text/LocalizedText.h"
#include "ui/PanelManager.h"

#include <algorithm>

// Reads lines of the form key;text. Does nothing and returns false if there are texts already.
bool PanelManager::LoadTexts(const std::string& path)
{
    if (!m_texts.empty())
        return false;
    const FileBuffer file(path);
    const auto* bytes = reinterpret_cast<const unsigned char*>(file.GetData());
    // Join the bytes by hand, so that the result doesn't depend on the byte order of the machine:
    // FF FE becomes 0xFEFF.
    const auto unit = [bytes](std::size_t i) {
        return static_cast<char16_t>(bytes[2 * i] | bytes[2 * i + 1] << 8);
    };
    const std::size_t count = file.GetSize() / 2;
    if (count == 0 || unit(0) != 0xFEFF) {
        Log("can't load data:%s (%s)", file::WithLanguage(path).c_str(),
            file.IsValid() ? "it is not little-endian UTF-16 with a byte order mark"
                           : "there is no such file");
        return false;
    }

    std::string key;
    std::u16string text;
    bool inText = false;
    // A repeated key replaces the earlier text, and a line with an empty key is dropped.
    const auto store = [&] {
        if (!key.empty())
            m_texts[key] = text;
        key.clear();
        text.clear();
        inText = false;
    };
    for (std::size_t i = 1; i < count; ++i) {
        const char16_t c = unit(i);
        // Test for the line break before the other control characters, which are skipped. Only the
        // first semicolon separates: "A;b;c" gives the key "A" and the text "b;c".
        if (c == '\n')
            store();
        else if (c == ';' && !inText)
            inText = true;
        else if (c < 32)
            continue;
        else if (inText)
            text += c == '|' ? u'\n' : c;
        else
            key += static_cast<char>(c);
    }
    // The last line may have no line break.
    if (inText)
        store();

    constexpr std::string_view forFinger = "_TOUCH";
    // On a touch screen, "ID_PLAY_TOUCH" replaces the text of "ID_PLAY". The loop can insert keys
    // while it runs, so m_texts must be a container whose iterators survive that.
    if (GetRunSettings().IsTouchScreen())
        for (const auto& [name, words] : m_texts)
            if (name.ends_with(forFinger))
                m_texts[name.substr(0, name.size() - forFinger.size())] = words;
    return true;
}

// An unknown key is returned as its own text. It is kept in m_missingTexts because the caller gets
// a reference.
const std::u16string& PanelManager::GetText(const std::string& key)
{
    const auto found = m_texts.find(key);
    if (found != m_texts.end())
        return found->second;
    std::u16string& text = m_missingTexts[key];
    if (text.empty()) {
        for (const char c : key)
            text += static_cast<unsigned char>(c);
    }
    return text;
}

std::u16string PanelManager::GetTextExpanded(const std::string& key)
{
    return GetExpandedText(key, UnclosedMark::Dropped);
}

void PanelManager::SetText(const std::string& key, const std::u16string& text)
{
    if (key.empty()) {
        Log("localization error");
        return;
    }
    // An unknown key is logged, but its text is stored all the same.
    const auto [entry, added] = m_texts.insert_or_assign(key, text);
    if (added)
        Log("can't find localization:%s", key.c_str());
}

bool PanelManager::IsAlphabetChar(char16_t character) const
{
    if ((character >= '0' && character <= '9') || (character >= 'a' && character <= 'z') ||
        (character >= 'A' && character <= 'Z'))
        return true;
    // Letters beyond the ASCII ones count only if the text ID_ALPHABET lists them.
    const auto alphabet = m_texts.find("ID_ALPHABET");
    return alphabet != m_texts.end() && alphabet->second.find(character) != std::u16string::npos;
}

std::string BreakLines(const char* text)
{
    std::string lines = text ? text : "";
    std::replace(lines.begin(), lines.end(), '|', '\n');
    return lines;
}
