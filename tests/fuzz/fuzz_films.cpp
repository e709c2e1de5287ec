/*
 * Corrects the checksums of the input's Ogg pages, opens it as a film, and converts up to ten
 * frames into one buffer. Then it rewinds and reads once more.
 */
#include "fuzz/OggPages.h"
#include "support/TempFolder.h"
#include "video/TheoraReader.h"

#include <algorithm>
#include <vector>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    static const TempFolder folder;
    TheoraReader film;
    if (!film.Open(folder.Write("film", CorrectChecksums(data, size))))
        return 0;
    // The limits keep the buffer at 300 * 200 = 60000 pixels or fewer, however large the film
    // claims to be.
    const int width = std::min(film.GetWidth(), 300);
    const int height = std::min(film.GetHeight(), 200);
    std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width * height));
    for (int i = 0; i < 10 && film.ReadFrame() != TheoraReader::Result::End; ++i)
        film.Convert(pixels.data(), static_cast<std::size_t>(width) * 4, width, height);
    film.Rewind();
    film.ReadFrame();
    return 0;
}
