#pragma once

#include <string>

// The player's texts by key, for the rooms below the panels, which hold them. Null for a missing key.
const std::u16string* FindLocalizedText(const std::string& key);

using LocalizedTextSource = const std::u16string* (*)(const std::string& key);
void SetLocalizedTexts(LocalizedTextSource source);
