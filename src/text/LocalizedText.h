#pragma once

#include <string>

// The player's texts by key, for the rooms below the panels, which hold them. Null for a missing key.
const std::u16string* FindLocalizedText(const std::string& key);

// What becomes of a "$" that no second one follows. The text behind it stays either way.
enum class UnclosedMark { Shown, Dropped };
// In the key's text "$KEY$" gives way to the text of that key, "$$" to "$". A missing key stands for itself.
std::u16string GetExpandedText(const std::string& key, UnclosedMark unclosed);

using LocalizedTextSource = const std::u16string* (*)(const std::string& key);
void SetLocalizedTexts(LocalizedTextSource source);
