#pragma once

#include <string>

// Returns the text for a key, in the player's language. Null for a missing key. The texts belong to the panel
// manager. This function is for code that can't include the panel manager's header.
const std::u16string* FindLocalizedText(const std::string& key);

// Defines whether an unpaired "$" is shown. The text after it is always shown.
enum class UnclosedMark { Shown, Dropped };
// Returns the text for a key. Each "$KEY$" in the text is replaced by the text for that key, and "$$" by "$".
// If a key is missing, the key itself is shown.
std::u16string GetExpandedText(const std::string& key, UnclosedMark unclosed);

using LocalizedTextSource = const std::u16string* (*)(const std::string& key);
void SetLocalizedTexts(LocalizedTextSource source);
