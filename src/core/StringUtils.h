#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

// Names, keys and paths are 8-bit strings and may be null; texts for the player are UTF-16.

bool StartsWith(const char* text, const char* prefix);
bool StartsWithW(const char16_t* text, const char16_t* prefix);

// Returns -1, 0 or 1. Null comes before every text.
int Compare(const char* a, const char* b);
// Both functions treat only ASCII letters as letters, in every locale. CompareNoCase returns a negative
// number if `a` comes first, and 0 if the texts are equal except for their case.
int CompareNoCase(const char* a, const char* b);
std::string ToLower(std::string text);

// Returns the integer at the start of the text, or -1 if there is none.
int ParseInt(const char* text);
int ParseIntW(const char16_t* text);

std::string ReplaceAll(const std::string& text, const std::string& pattern, const std::string& replacement);

// Returns the pieces between the separators. An empty piece at the end is left out.
std::vector<std::string> Split(const std::string& text, char separator);
std::vector<std::u16string> SplitW(const std::u16string& text, char16_t separator);

// Converts each character separately, and doesn't treat 8-bit strings as UTF-8. Use these functions for keys
// and log messages. Texts for the player stay UTF-16.
std::string WideToNarrow(const std::u16string& text);
std::u16string NarrowToWide(const std::string& text);
// Like the two functions above, but for pointers and literals. The result is cut to 1023 characters, and is
// valid until the same thread calls the function again.
const char* WideToNarrow(const char16_t* text);
const char16_t* NarrowToWide(const char* text);
// Invalid characters become U+FFFD.
std::string WideToUtf8(std::u16string_view text);
std::u16string Utf8ToWide(std::string_view text);

// A value from the data: empty, a text, an integer or a float. Nothing uses this type.
using TaggedValue = std::variant<std::monostate, std::string, int, float>;

bool IntLess(const int* a, const int* b); // nothing calls it
