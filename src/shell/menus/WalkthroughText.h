#pragma once

#include <string>
#include <string_view>
#include <vector>

// One picture of the walkthrough, and what is said about it.
struct WalkthroughRecord {
    std::u16string section;
    // Three digits.
    std::string screenshot;
    std::vector<std::u16string> lines = {};
};

// What the walkthrough's file holds: the titles of its sections, and the records of all of them in a row.
struct WalkthroughText {
    // From UTF-16, the low byte first: the titles, then each title again before its records.
    static WalkthroughText Parse(std::string_view bytes);

    std::vector<std::u16string> contents;
    std::vector<WalkthroughRecord> records;
};
