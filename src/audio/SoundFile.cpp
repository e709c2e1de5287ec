/*
 * Turns a complete WAV or Ogg Vorbis file into 16-bit samples in memory, together with their
 * channel count and rate. The WAV reader walks through the chunks of the file and needs the format
 * chunk before the sample data. The Ogg reader collects decoded parts from an OggReader until a
 * part comes back short. Both may have changed the SoundData even if they return false, so use it
 * only after true.
 */
#include "audio/SoundFile.h"

#include "audio/OggReader.h"
#include "core/ByteReader.h"
#include "core/Log.h"
#include "loading/FileBuffer.h"

#include <algorithm>
#include <cstring>

namespace {
bool IsTag(std::span<const std::uint8_t> bytes, const char* tag)
{
    // Check the size first: memcmp would read past the end of a shorter span.
    return bytes.size() == 4 && std::memcmp(bytes.data(), tag, 4) == 0;
}

// Converts samples from unsigned 8 bits to signed 16 bits.
std::vector<char> Widen(std::span<const std::uint8_t> samples)
{
    // Unsigned samples are silent at 128. Each one becomes the high byte of a little-endian 16-bit
    // value, and the low byte stays 0: 128 becomes 0, 255 becomes 127 * 256 = 32512, and 0 becomes
    // -32768.
    std::vector<char> wide(samples.size() * 2);
    for (std::size_t i = 0; i < samples.size(); ++i)
        wide[i * 2 + 1] = static_cast<char>(samples[i] - 128);
    return wide;
}
} // namespace

bool ReadWavFile(const std::string& fileName, SoundData& sound)
{
    constexpr int PCM = 1;
    const FileBuffer file(fileName);
    if (!file.IsValid())
        return false;
    ByteReader reader({reinterpret_cast<const std::uint8_t*>(file.GetData()), file.GetSize()});
    if (!IsTag(reader.ReadBytes(4), "RIFF"))
        return false;
    reader.Skip(4);
    if (!IsTag(reader.ReadBytes(4), "WAVE"))
        return false;

    // Stays 0 until the format chunk has been read, so a file whose sample data comes first is
    // rejected below.
    int bits = 0;
    while (reader.GetLeft() > 0) {
        const auto tag = reader.ReadBytes(4);
        const std::size_t size = reader.ReadLittle32();
        if (IsTag(tag, "data")) {
            if (size > reader.GetLeft())
                Log("Sound file is cut short:%s", fileName.c_str());
            if (bits != 8 && bits != 16)
                return false;
            // Cut off an incomplete sample at the end: the device would reject the whole sound.
            const auto step = static_cast<std::size_t>(std::max(sound.format.channels * bits / 8, 1));
            // For 16-bit stereo, the step is 2 * 16 / 8 = 4 bytes, so 1003 bytes are cut to 1000.
            // The lower limit of 1 prevents a division by zero if the file claims to have no
            // channels.
            const auto samples = reader.ReadBytes(std::min(size, reader.GetLeft()) / step * step);
            if (bits == 8)
                sound.samples = Widen(samples);
            else
                sound.samples.assign(samples.begin(), samples.end());
            return !samples.empty();
        }
        // A chunk with an odd size is followed by a padding byte.
        const auto data = reader.ReadBytes(size + (size & 1));
        if (IsTag(tag, "fmt ")) {
            ByteReader format(data);
            if (format.ReadLittle16() != PCM)
                return false;
            sound.format.channels = format.ReadLittle16();
            sound.format.rate = static_cast<int>(format.ReadLittle32());
            // The byte rate (4 bytes) and the block size (2 bytes) lie between the sample rate and
            // the bits per sample.
            format.Skip(6);
            bits = format.ReadLittle16();
        }
    }
    return false;
}

bool ReadOggFile(const std::string& fileName, SoundData& sound)
{
    // Limit the size, so that a few damaged bytes can't fill the memory. Longer sounds must be streamed.
    constexpr std::size_t PART = 1 << 18;
    constexpr std::size_t MOST = 1 << 28;
    OggReader reader;
    if (!reader.Open(fileName))
        return false;
    sound.format = reader.GetFormat();
    sound.samples.clear();
    std::size_t count = PART;
    // A full part means that more may follow, because Read returns less only at the end of the
    // sound. The limit is reached after 1024 parts, and the sound is then cut off there without an
    // error.
    while (count == PART && sound.samples.size() < MOST) {
        const std::size_t before = sound.samples.size();
        sound.samples.resize(before + PART);
        count = reader.Read(sound.samples.data() + before, PART);
        sound.samples.resize(before + count);
    }
    return !sound.samples.empty();
}
