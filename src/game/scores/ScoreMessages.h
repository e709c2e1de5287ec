#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The messages between the game and the score server.
namespace ScoreMessages {
// Bytes. Longer replies aren't read.
constexpr std::size_t LONGEST_REPLY = 1 << 20;

struct Entry {
    std::u16string name;
    int score = 0;
    int id = 0;
};
// The entries of each mode. The keys are the modes' names.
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

// The sender's result in one mode.
struct Standing {
    int score = -1;
    // The sender's position among the entries, counted from 1, or 0 if the sender isn't among them.
    int place = 0;
};

struct Reply {
    // The server's id for this copy of the game. 0 if the reply contains none.
    int copyNumber = 0;
    Table scores;
    std::map<std::string, Standing> standings;
};

// Returns the body of the POST request.
std::string BuildRequest(const Request& request);
// Empty if the body isn't a reply to this application.
std::optional<Reply> ParseReply(std::string_view body, const std::string& application);

// Scramble encodes the XML of requests and replies, and Unscramble decodes it. Each byte is combined with a
// changing key, and sent as two hexadecimal digits. This only prevents people from reading the text at a
// glance.
std::string Scramble(std::string_view text);
std::string Unscramble(std::string_view digits);
} // namespace ScoreMessages
