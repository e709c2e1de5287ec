#pragma once

#include <string>
#include <string_view>
#include <vector>

// A picture of the walkthrough and its text.
struct WalkthroughRecord {
    std::u16string section;
    // The picture's number, three digits.
    std::string screenshot;
    std::vector<std::u16string> lines = {};
};

// The content of the walkthrough's file: the titles of its sections, and the records of all sections in
// order.
struct WalkthroughText {
    // Reads UTF-16 text, low byte first. The file lists all titles at its beginning, then repeats each title
    // in front of its records.
    static WalkthroughText Parse(std::string_view bytes);

    std::vector<std::u16string> contents;
    std::vector<WalkthroughRecord> records;
};
