/*
 * Turns scores into the text of a request, and the server's reply into tables. BuildRequest writes
 * XML and passes it to Scramble. ParseReply goes the other way: it calls Unscramble, checks the
 * nesting, parses the XML and lets ReadMode fill the Reply. Scramble and Unscramble undo each
 * other, because both apply XOR with the same key at each position. The functions keep no state
 * between calls.
 */
#include "game/scores/ScoreMessages.h"

#include "core/StringUtils.h"
#include "loading/ParseNumber.h"
#include "loading/formats/XMLDocumentLoad.h"

#include <tinyxml.h>

#include <algorithm>

namespace ScoreMessages {
namespace {
// A reply needs only three levels: HighestScores, Mode, and Player or CurrentPlayer.
constexpr int MAX_REPLY_DEPTH = 16;

unsigned char GetKey(std::size_t index)
{
    // The cast keeps the lowest eight bits, so the key wraps around in a long text.
    return static_cast<unsigned char>(SCORE_KEY_START + SCORE_KEY_STEP * index);
}

std::string FormatAttribute(const char* name, std::string value)
{
    // Replace the ampersand first. Otherwise, the ampersands that the other replacements insert
    // would be escaped again.
    value = ReplaceAll(value, "&", "&amp;");
    value = ReplaceAll(value, "<", "&lt;");
    value = ReplaceAll(value, ">", "&gt;");
    return std::string(" ") + name + "=\"" + ReplaceAll(value, "\"", "&quot;") + '"';
}

template <std::integral Number>
std::string FormatAttribute(const char* name, Number value)
{
    return FormatAttribute(name, std::to_string(value));
}

bool NestsTooDeep(std::string_view text)
{
    // XMLDocumentLoad::NestsTooDeep isn't enough: the parser skips an end tag inside a broken character
    // reference, such as "&#x</a>x41;", so a damaged text can be nested more deeply than it looks. So also
    // count every '>' without a '/' in front of it, because the parser can only go deeper there.
    int mayOpen = 0;
    // End tags are counted too, so the sum is an upper limit for the depth, not the depth itself.
    for (std::size_t i = 1; i < text.size(); ++i)
        mayOpen += text[i] == '>' && text[i - 1] != '/';
    return mayOpen > XMLDocumentLoad::MAX_DEPTH || XMLDocumentLoad::NestsTooDeep(text, MAX_REPLY_DEPTH);
}

std::string GetText(const TiXmlElement& element, const char* name)
{
    const char* text = element.Attribute(name);
    return text ? text : "";
}

int GetInt(const TiXmlElement& element, const char* name, int missing)
{
    int number;
    return ParseNumber(element.Attribute(name), number) ? number : missing;
}

void ReadMode(const TiXmlElement& mode, Reply& reply)
{
    const std::string name = GetText(mode, "name");
    // This creates the mode even if it has no players. A second element with the same name adds to
    // the same list.
    std::vector<Entry>& entries = reply.scores[name];
    for (auto* player = mode.FirstChildElement("Player"); player;
         player = player->NextSiblingElement("Player"))
        entries.push_back(
            {Utf8ToWide(GetText(*player, "name")), GetInt(*player, "score", 0), GetInt(*player, "id", 0)});

    if (const TiXmlElement* sender = mode.FirstChildElement("CurrentPlayer")) {
        // A missing id is -1 here but 0 for a player, so two missing ids don't match. The place
        // counts from 1: the third entry gets 3, and a sender who isn't in the list gets 0.
        const auto own = std::ranges::find(entries, GetInt(*sender, "id", -1), &Entry::id);
        reply.standings[name] = {GetInt(*sender, "score", -1),
                                 own != entries.end() ? static_cast<int>(own - entries.begin()) + 1 : 0};
    }
}
} // namespace

std::string BuildRequest(const Request& request)
{
    std::string text = "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<HighestScores";
    text += FormatAttribute("application", request.application);
    text += FormatAttribute("sender_name", WideToUtf8(request.senderName));
    text += FormatAttribute("sender_id", request.senderId);
    text += FormatAttribute("modes", request.scores.size());
    text += FormatAttribute("extracts", request.period);
    text += FormatAttribute("birthmark", request.birthmark);
    text += FormatAttribute("copy_number", request.copyNumber);
    if (request.extra)
        text += FormatAttribute("add", *request.extra);
    if (request.extra && !request.extraVersion.empty())
        text += FormatAttribute("addver", request.extraVersion);
    text += FormatAttribute("betta_mark", request.betaMark) + ">\n";

    for (const auto& [mode, entries] : request.scores) {
        text += "\t<Mode" + FormatAttribute("name", mode) + FormatAttribute("length", entries.size()) + ">\n";
        for (const Entry& entry : entries)
            text += "\t\t<Player" + FormatAttribute("score", entry.score) + FormatAttribute("id", entry.id) +
                    "/>\n ";
        text += "\t</Mode>\n";
    }
    // Scramble returns only hexadecimal digits, so the value contains no character with a special
    // meaning in a form.
    return "dat=" + Scramble(text + "</HighestScores>\n");
}

std::optional<Reply> ParseReply(std::string_view body, const std::string& application)
{
    if (body.size() > LONGEST_REPLY)
        return std::nullopt;
    // If the last UTF-8 character is incomplete, the parser still skips as many bytes as its first byte
    // announces. The spaces keep the parser inside the text.
    const std::string text = Unscramble(body) + "   ";
    if (NestsTooDeep(text))
        return std::nullopt;
    // Ignore the parser's errors. Some servers add a line end, which becomes garbage after the root element.
    TiXmlDocument document;
    document.Parse(text.c_str(), nullptr, TIXML_ENCODING_UTF8);
    const TiXmlElement* root = document.RootElement();
    // Attribute returns null if the attribute is missing, and null must not be compared with a
    // std::string, so test for it first.
    if (!root || root->ValueStr() != "HighestScores" || !root->Attribute("application") ||
        root->Attribute("application") != application)
        return std::nullopt;

    Reply reply;
    reply.copyNumber = GetInt(*root, "copy_number", 0);
    for (auto* mode = root->FirstChildElement("Mode"); mode; mode = mode->NextSiblingElement("Mode"))
        ReadMode(*mode, reply);
    return reply;
}

std::string Scramble(std::string_view text)
{
    constexpr const char* DIGITS = "0123456789ABCDEF";
    std::string digits;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // Without the cast, a byte above 127 could be negative, and the index into DIGITS too. A
        // result of 0x4A is written as "4A".
        const int byte = static_cast<unsigned char>(text[i]) ^ GetKey(i);
        digits += {DIGITS[byte >> 4], DIGITS[byte & 15]};
    }
    return digits;
}

std::string Unscramble(std::string_view digits)
{
    // Two digits make one byte, so five digits give two bytes, and the last digit is ignored.
    std::string text(digits.size() / 2, '\0');
    for (std::size_t i = 0; i < text.size(); ++i) {
        // Stays 0 if the pair doesn't begin with a hexadecimal digit. The pairs after it keep
        // their positions, and so their keys.
        unsigned char byte = 0;
        std::from_chars(digits.data() + 2 * i, digits.data() + 2 * i + 2, byte, 16);
        text[i] = static_cast<char>(byte ^ GetKey(i));
    }
    return text;
}
} // namespace ScoreMessages
