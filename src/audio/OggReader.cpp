#include "audio/OggReader.h"

#include "core/Log.h"
#include "loading/file.h"

#include <algorithm>

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

namespace {
std::size_t ReadFile(void* destination, std::size_t size, std::size_t count, void* stream)
{
    return file::Read(destination, size, count, static_cast<file::Stream*>(stream));
}
int SeekFile(void* stream, ogg_int64_t offset, int origin)
{
    return file::Seek(static_cast<file::Stream*>(stream), offset, origin);
}
long TellFile(void* stream)
{
    return static_cast<long>(file::Tell(static_cast<file::Stream*>(stream)));
}
AudioFormat GetLinkFormat(OggVorbis_File& vorbis)
{
    const vorbis_info* info = ov_info(&vorbis, -1);
    return info ? AudioFormat{info->channels, static_cast<int>(info->rate)} : AudioFormat{};
}
} // namespace

struct OggReader::State {
    ~State()
    {
        if (open)
            ov_clear(&vorbis);
    }
    std::string fileName;
    file::StreamPtr stream;
    OggVorbis_File vorbis{};
    AudioFormat format;
    bool open = false;
};

OggReader::OggReader() = default;
OggReader::~OggReader() = default;
OggReader::OggReader(OggReader&&) noexcept = default;
OggReader& OggReader::operator=(OggReader&&) noexcept = default;

bool OggReader::Open(const std::string& fileName)
{
    auto state = std::make_unique<State>();
    state->stream.reset(file::Open(fileName, "rb"));
    if (!state->stream)
        return false;
    const ov_callbacks callbacks = {ReadFile, SeekFile, nullptr, TellFile};
    if (ov_open_callbacks(state->stream.get(), &state->vorbis, nullptr, 0, callbacks) != 0)
        return false;
    state->open = true;
    state->fileName = fileName;
    state->format = GetLinkFormat(state->vorbis);
    if (state->format.channels > 2) {
        Log("Sound file has %i channels instead of one or two:%s", state->format.channels, fileName.c_str());
        return false;
    }
    m_state = std::move(state);
    return true;
}

AudioFormat OggReader::GetFormat() const
{
    return m_state ? m_state->format : AudioFormat();
}

std::size_t OggReader::Read(void* destination, std::size_t size)
{
    constexpr std::size_t MOST_AT_ONCE = 1 << 20;
    std::size_t done = 0;
    while (m_state && done < size) {
        int link = 0;
        const long count = ov_read(&m_state->vorbis, static_cast<char*>(destination) + done,
                                   static_cast<int>(std::min(size - done, MOST_AT_ONCE)), 0, 2, 1, &link);
        // Skip missing data. The sound continues after it.
        if (count == OV_HOLE)
            continue;
        if (count < 0) {
            // Close the file. If the library read on after this error, it would use data that it has failed
            // to set up.
            Log("Sound file is damaged and ends early:%s", m_state->fileName.c_str());
            m_state = nullptr;
            break;
        }
        // Log a truncated file, which the library treats like a complete one. A truncated file lacks the page
        // that closes the stream.
        if (count == 0 && !ogg_stream_eos(&m_state->vorbis.os))
            LogOnce(m_state->fileName, "Sound file is cut short:%s", m_state->fileName.c_str());
        // Stop if the file continues in another format, because the callers don't expect that.
        if (count == 0 || GetLinkFormat(m_state->vorbis) != m_state->format)
            break;
        done += static_cast<std::size_t>(count);
    }
    return done;
}

double OggReader::GetLength() const
{
    return m_state ? std::max(ov_time_total(&m_state->vorbis, -1), 0.0) : 0;
}

bool OggReader::Seek(double seconds)
{
    if (!(seconds < GetLength()))
        return false;
    if (ov_time_seek(&m_state->vorbis, seconds) != 0)
        m_state = nullptr;
    return m_state != nullptr;
}
