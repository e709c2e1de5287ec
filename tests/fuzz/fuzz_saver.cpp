// Fuzzes a file of typed values, as Saver writes it, with a valid checksum. The first byte chooses the type
// of the first value.
#include "loading/Saver.h"
#include "support/Checksum.h"
#include "support/TempFolder.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const TempFolder folder;
    // At least four bytes must remain after the one that chooses the type.
    if (size < 5)
        return 0;
    // The first byte isn't written to the file, so the checksum is made without it.
    const std::string bytes(reinterpret_cast<const char*>(data) + 1, size - 1);
    Saver saver;
    if (!saver.OpenRead(folder.Write("a.prf", WithChecksum(bytes))))
        return 0;
    // Reading stops at the first error. The size limits the number of reads if no error occurs.
    for (std::size_t i = 0; i < size && !saver.HasError(); ++i) {
        int number;
        std::uint32_t positive;
        std::string text;
        std::u16string wide;
        bool flag;
        float real;
        char letter;
        std::vector<char> blob;
        // The type changes with each read and wraps around after the last. If the first byte is 6,
        // the order is char, blob, int, unsigned int, and so on.
        switch ((data[0] + i) % 8) {
        case 0:
            saver.ReadInt(number);
            break;
        case 1:
            saver.ReadUInt(positive);
            break;
        case 2:
            saver.ReadString(text);
            break;
        case 3:
            saver.ReadWString(wide);
            break;
        case 4:
            saver.ReadBool(flag);
            break;
        case 5:
            saver.ReadFloat(real);
            break;
        case 6:
            saver.ReadChar(letter);
            break;
        case 7:
            saver.ReadBlob(blob);
            break;
        }
    }
    return 0;
}
