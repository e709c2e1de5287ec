// Fuzzes a reply of the score server. The second call scrambles the input first. ParseReply unscrambles it
// again, so the XML parser gets the original input.
#include "game/scores/ScoreMessages.h"

#include <cstdint>

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    const std::string_view bytes(reinterpret_cast<const char*>(data), size);
    ScoreMessages::ParseReply(bytes, "Game");
    ScoreMessages::ParseReply(ScoreMessages::Scramble(bytes), "Game");
    return 0;
}
