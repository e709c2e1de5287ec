#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What the game and the score server say to each other.
namespace ScoreMessages {
// A longer reply is not even read.
constexpr std::size_t LONGEST_REPLY = 1 << 20;

struct Entry {
    std::u16string name;
    int score = 0;
    int id = 0;
};
// By the name of the mode.
using Table = std::map<std::string, std::vector<Entry>, std::less<>>;

struct Request {
    std::string application;
    std::u16string senderName;
    int senderId = -1;
    std::string period;
    std::string birthmark;
    int copyNumber = 0;
    std::optional<std::string> extra;
    std::string extraVersion;
    int betaMark = 0;
    Table scores;
};

// Where the sender stands in one mode.
struct Standing {
    int score = -1;
    // From 1; 0 when he isn't among the entries.
    int place = 0;
};

struct Reply {
    // 0 for none.
    int copyNumber = 0;
    Table scores;
    std::map<std::string, Standing> standings;
};

// The body of the POST.
std::string BuildRequest(const Request& request);
// Nothing for a body that is no answer to this application.
std::optional<Reply> ParseReply(std::string_view body, const std::string& application);

// Both ways the XML travels as pairs of hexadecimal digits, each byte under a running key. That only keeps it
// from being read at a glance.
std::string Scramble(std::string_view text);
std::string Unscramble(std::string_view digits);
} // namespace ScoreMessages
