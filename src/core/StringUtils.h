#pragma once

#include <string>
#include <string_view>
#include <variant>
#include <vector>

// Names, keys and paths are 8-bit strings and may be null; texts for the player are UTF-16.

bool StartsWith(const char* text, const char* prefix);
bool StartsWithW(const char16_t* text, const char16_t* prefix);

// -1, 0 or 1; null comes before all others.
int Compare(const char* a, const char* b);
// ASCII letters alike in upper and lower case, whatever the user's locale.
int CompareNoCase(const char* a, const char* b);
std::string ToLower(std::string text);

// The digits that the text begins with, -1 without any.
int ParseInt(const char* text);
int ParseIntW(const char16_t* text);

std::string ReplaceAll(const std::string& text, const std::string& pattern, const std::string& replacement);

// The pieces between separators; an empty last piece is left out.
std::vector<std::string> Split(const std::string& text, char separator);
std::vector<std::u16string> SplitW(const std::u16string& text, char16_t separator);

// Byte by byte, for keys and traces; texts for the player stay UTF-16.
std::string WideToNarrow(const std::u16string& text);
std::u16string NarrowToWide(const std::string& text);
// The same for pointers, and so for literals: they give a buffer that lasts until the same thread's next call
// of the function, and holds 1023 characters at most.
const char* WideToNarrow(const char16_t* text);
const char16_t* NarrowToWide(const char* text);
// What is no character becomes U+FFFD.
std::string WideToUtf8(std::u16string_view text);
std::u16string Utf8ToWide(std::string_view text);

// A value as the data gives it: nothing, a text, a whole number or one with a fraction.
using TaggedValue = std::variant<std::monostate, std::string, int, float>;

bool IntLess(const int* a, const int* b); // nothing calls it
