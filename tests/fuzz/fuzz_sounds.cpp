#include "audio/OggReader.h"
#include "audio/SoundFile.h"
#include "fuzz/OggPages.h"
#include "support/TempFolder.h"

// Reads the input as a whole sound, and as music: part by part, and again from the start.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    static const TempFolder folder;
    const std::string path = folder.Write("sound", CorrectChecksums(data, size));
    SoundData sound;
    ReadWavFile(path, sound);
    ReadOggFile(path, sound);

    OggReader music;
    char part[4410];
    if (music.Open(path)) {
        for (int i = 0; i < 10; ++i)
            music.Read(part, sizeof(part));
        music.Seek(0);
        music.Read(part, sizeof(part));
    }
    return 0;
}
