// Fuzzes the parts of the saved files that the game adds to those of the engine: first the part in the file
// that all players share, and then the part in a player's file. The input gets a valid checksum, so that it
// isn't rejected. The values must stay the same when they are written and read again. The display settings
// must be between 0 and 1.
#include "loading/Saver.h"
#include "shell/krCommon.h"
#include "shell/krUnique.h"
#include "support/Checksum.h"
#include "support/TempFolder.h"

#include <cstdlib>

namespace {
std::string ReadAndWrite(const TempFolder& folder)
{
    krCommon common;
    krUnique player;
    Saver in;
    in.OpenRead(folder.Path("parts"));
    common.ReadGamePart(in);
    player.ReadGamePart(in);

    float display[3];
    common.GetDisplay(display[0], display[1], display[2]);
    for (const float value : display)
        if (!(value >= 0 && value <= 1))
            std::abort();

    Saver out;
    if (!out.OpenWrite(folder.Path("parts")) || !common.WriteGamePart(out) || !player.WriteGamePart(out) ||
        !out.Close())
        std::abort();
    return folder.Read("parts");
}
} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const TempFolder folder;
    folder.Write("parts", WithChecksum({reinterpret_cast<const char*>(data), size}));
    const std::string first = ReadAndWrite(folder);
    if (ReadAndWrite(folder) != first)
        std::abort();
    return 0;
}
