// Fuzzes a reply of the score server. ParseReply unscrambles a reply, so the second call passes scrambled
// bytes. The parser then gets the original bytes.
#include "game/scores/ScoreMessages.h"

#include <cstdint>

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    const std::string_view bytes(reinterpret_cast<const char*>(data), size);
    ScoreMessages::ParseReply(bytes, "Game");
    ScoreMessages::ParseReply(ScoreMessages::Scramble(bytes), "Game");
    return 0;
}
