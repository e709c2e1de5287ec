/*
 * Turns the bytes of a PSD file into ARGB pixels. PsdImage::Load walks through the file with one
 * shared reader, so its steps must run in the order of the sections: each one leaves the reader
 * where the next begins. ReadPlanes collects the samples channel by channel in m_planes, already
 * reduced to 8 bits. Convert may run only after Load has succeeded. It combines the samples of
 * each pixel according to the colour mode, and sets the image as its last step, so a failure
 * leaves the image unchanged.
 */
#include "core/ByteReader.h"
#include "loading/FileBuffer.h"
#include "render/images/ImageDecoders.h"
#include "render/images/Pixel.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <vector>

namespace {
enum ColorMode { GREY = 1, INDEXED = 2, RGB = 3, CMYK = 4, MULTICHANNEL = 7, DUOTONE = 8, LAB = 9 };

int ToChannel(double value)
{
    return static_cast<int>(std::clamp(value, 0.0, 255.0));
}

// Returns the colour of a mixture of inks. For cyan, magenta and yellow, 0 means full ink. For `black`, 0
// means no ink, and 1 full ink.
std::uint32_t FromInks(int cyan, int magenta, int yellow, double black)
{
    // Black takes its share first, and the coloured ink covers a part of what is left. With sample
    // 128 and no black, ink is 0.5 and the result 128. With black 0.5, 0.25 of the light remains,
    // and the result is 64.
    const auto channel = [black](int sample) {
        const double ink = 1 - sample / 256.0;
        return ToChannel(std::floor((1 - (black + (1 - black) * ink)) * 255 + 0.5));
    };
    return PackPixel(255, channel(cyan), channel(magenta), channel(yellow));
}

std::uint32_t FromLab(int first, int second, int third)
{
    const auto lightness = static_cast<int>(first / 2.56);
    const double fy = (lightness + 16) / 116.0;
    // Inverts the curve of CIE Lab, which is a straight line near black. With lightness 0, fy is
    // 16 / 116, so the line gives exactly 0.
    const auto toLinear = [](double f) {
        const double cube = f * f * f;
        return cube > 0.008856 ? cube : (f - 16.0 / 116) / 7.787;
    };
    const double x = toLinear(fy + (second - 128) / 500.0) * 0.95047;
    const double y = toLinear(fy);
    const double z = toLinear(fy - (third - 128) / 200.0) * 1.08883;
    // Applies the sRGB curve. Colours outside sRGB give values below 0 or above 1, which ToChannel
    // clamps.
    const auto channel = [](double c) {
        return ToChannel((c > 0.0031308 ? 1.055 * std::pow(c, 1 / 2.4) - 0.055 : 12.92 * c) * 256);
    };
    return PackPixel(255, channel(3.2406 * x - 1.5372 * y - 0.4986 * z),
                     channel(-0.9689 * x + 1.8758 * y + 0.0415 * z),
                     channel(0.0557 * x - 0.2040 * y + 1.0570 * z));
}

// Reads the sections of a file in their order, and then converts the picture.
class PsdImage
{
public:
    explicit PsdImage(std::span<const std::uint8_t> file) : m_reader(file) {}

    bool Load()
    {
        return ReadHeader() && ReadResources() && SkipLayers() && ReadPlanes() && !m_reader.HasFailed();
    }

    bool Convert(DecodedImage& image) const
    {
        const bool hasPalette = m_palette.size() == 768 && m_indexedColors > 0;
        const int needed = m_mode == RGB || m_mode == LAB || m_mode == MULTICHANNEL ? 3
                           : m_mode == CMYK                                         ? 4
                                                                                    : 1;
        // Too few channels would make GetSample read beyond m_planes, and a short palette would
        // make GetPixel read beyond m_palette.
        if (m_channels < needed || (m_mode == INDEXED && !hasPalette))
            return false;

        const std::size_t count = GetPlaneSize();
        auto pixels = std::make_unique_for_overwrite<std::uint32_t[]>(count);
        for (std::size_t i = 0; i < count; ++i)
            pixels[i] = GetPixel(i);
        // Reports 8 bits per channel even for files with 16, because ReadPlanes has dropped the
        // lower bytes.
        image = {std::move(pixels), static_cast<int>(m_width), static_cast<int>(m_height), m_channels * 8};
        return true;
    }

private:
    bool ReadHeader()
    {
        const auto signature = m_reader.ReadBytes(4);
        const int version = m_reader.ReadBig16();
        const auto reserved = m_reader.ReadBytes(6);
        m_channels = m_reader.ReadBig16();
        m_height = m_reader.ReadBig32();
        m_width = m_reader.ReadBig32();
        m_depth = m_reader.ReadBig16();
        m_mode = m_reader.ReadBig16();
        m_palette = m_reader.ReadBytes(m_reader.ReadBig32());

        constexpr std::uint32_t LARGEST_SIDE = 30000;
        const bool knownMode =
            (m_mode >= GREY && m_mode <= CMYK) || (m_mode >= MULTICHANNEL && m_mode <= LAB);
        // HasFailed comes first, so that memcmp doesn't look at a signature that couldn't be read.
        // The limits on the sides also bound the sizes that ReadPlanes calculates.
        return !m_reader.HasFailed() && std::memcmp(signature.data(), "8BPS", 4) == 0 && version == 1 &&
               std::ranges::all_of(reserved, [](std::uint8_t byte) { return byte == 0; }) && knownMode &&
               (m_depth == 8 || m_depth == 16) && m_channels > 0 && m_width > 0 && m_width <= LARGEST_SIDE &&
               m_height > 0 && m_height <= LARGEST_SIDE;
    }

    bool ReadResources()
    {
        constexpr int INDEXED_COLOR_COUNT = 1046;
        // A separate reader keeps a wrong size inside this section, while m_reader already stands
        // behind it.
        ByteReader section(m_reader.ReadBytes(m_reader.ReadBig32()));
        while (section.GetLeft() > 0) {
            const auto signature = section.ReadBytes(4);
            if (signature.empty())
                return false;
            // Skip padding, which some programs write between the resources.
            if (std::memcmp(signature.data(), "8BIM", 4) != 0)
                continue;
            const int id = section.ReadBig16();
            const std::size_t nameLength = section.ReadByte();
            // The name and its length byte together fill an even number of bytes. Length 0 skips 1
            // more byte, 3 skips 3, and 4 skips 5.
            section.Skip(nameLength | 1);
            const std::size_t size = section.ReadBig32();
            ByteReader data(section.ReadBytes(size + (size & 1)));
            if (id == INDEXED_COLOR_COUNT)
                m_indexedColors = data.ReadBig16();
            if (section.HasFailed())
                return false;
        }
        return !m_reader.HasFailed();
    }

    bool SkipLayers()
    {
        m_reader.Skip(m_reader.ReadBig32());
        return !m_reader.HasFailed();
    }

    // Reads all channels, one after the other, and reduces the samples to 8 bits.
    bool ReadPlanes()
    {
        const int compression = m_reader.ReadBig16();
        const std::size_t size = GetPlaneSize() * static_cast<std::size_t>(m_channels);
        if (compression == 0) {
            const std::size_t sampleSize = static_cast<std::size_t>(m_depth) / 8;
            // Reads before m_planes grows, so that a short file can't cause a large allocation.
            // The size is above 0 here, so an empty result means failure.
            const auto samples = m_reader.ReadBytes(size * sampleSize);
            if (samples.empty())
                return false;
            m_planes.resize(size);
            // Samples of 16 bits have their upper byte first, so 0x80FF becomes 0x80.
            for (std::size_t i = 0; i < size; ++i)
                m_planes[i] = samples[i * sampleSize];
            return true;
        }
        if (compression != 1 || m_depth != 8)
            return false;
        // Skips the table of packed row lengths, 2 bytes for each row of each channel. Unpack
        // doesn't need it, as it reads the runs one after the other.
        m_reader.Skip(static_cast<std::size_t>(m_height) * static_cast<std::size_t>(m_channels) * 2);
        // The densest run makes 128 samples from 2 bytes. So 1,000,000 samples need at least
        // 15,625 bytes, and a shorter file is refused before memory is reserved.
        constexpr std::size_t MOST_FROM_ONE_BYTE = 64;
        if (size / MOST_FROM_ONE_BYTE > m_reader.GetLeft())
            return false;
        m_planes.reserve(size);
        while (m_planes.size() < size && !m_reader.HasFailed())
            Unpack(size - m_planes.size());
        return !m_reader.HasFailed();
    }

    // Unpacks one run of compressed samples, and adds at most `room` samples.
    void Unpack(std::size_t room)
    {
        const int header = m_reader.ReadByte();
        if (header < 128) {
            const auto run = m_reader.ReadBytes(static_cast<std::size_t>(header) + 1);
            m_planes.insert(m_planes.end(), run.begin(),
                            run.begin() + static_cast<std::ptrdiff_t>(std::min(run.size(), room)));
        } else if (header > 128) {
            // Headers 129 to 255 repeat one byte 128 to 2 times; 254 gives 3 copies. Header 128
            // adds nothing, which is why the loop in ReadPlanes must also watch for the end of the
            // data.
            const auto count = static_cast<std::size_t>(257 - header);
            m_planes.insert(m_planes.end(), std::min(count, room), m_reader.ReadByte());
        }
    }

    std::size_t GetPlaneSize() const { return static_cast<std::size_t>(m_width) * m_height; }
    int GetSample(int channel, std::size_t i) const
    {
        // The planes follow each other. In a picture of 100 x 50 pixels, pixel 7 of channel 2 is
        // at 2 * 5000 + 7 = 10007.
        return m_planes[static_cast<std::size_t>(channel) * GetPlaneSize() + i];
    }

    std::uint32_t GetPixel(std::size_t i) const
    {
        const int first = GetSample(0, i);
        switch (m_mode) {
        case INDEXED: {
            // The palette holds 256 reds, then 256 greens, then 256 blues. Index 10 uses bytes 10,
            // 266 and 522.
            const auto index = static_cast<std::size_t>(first);
            return PackPixel(255, m_palette[index], m_palette[256 + index], m_palette[512 + index]);
        }
        case RGB:
            return PackPixel(m_channels == 4 ? GetSample(3, i) : 255, first, GetSample(1, i),
                             GetSample(2, i));
        case CMYK:
        case MULTICHANNEL:
            // Black is stored inverted, like the other inks: sample 64 means 0.75 black. A
            // multichannel file with three channels has none.
            return FromInks(first, GetSample(1, i), GetSample(2, i),
                            m_channels >= 4 ? 1 - GetSample(3, i) / 256.0 : 0);
        case LAB:
            return FromLab(first, GetSample(1, i), GetSample(2, i));
        default:
            return PackPixel(255, first, first, first);
        }
    }

    ByteReader m_reader;
    int m_channels = 0;
    std::uint32_t m_width = 0;
    std::uint32_t m_height = 0;
    int m_depth = 0;
    int m_mode = 0;
    // Doesn't own its bytes, so the file must stay in memory until Convert is done.
    std::span<const std::uint8_t> m_palette;
    int m_indexedColors = 0;
    std::vector<std::uint8_t> m_planes;
};
} // namespace

bool DecodePsd(std::span<const std::uint8_t> file, DecodedImage& image)
{
    PsdImage psd(file);
    return psd.Load() && psd.Convert(image);
}

bool DecodePsdFile(const std::string& path, DecodedImage& image)
{
    const FileBuffer file(path, true);
    return file.IsValid() &&
           DecodePsd({reinterpret_cast<const std::uint8_t*>(file.GetData()), file.GetSize()}, image);
}
