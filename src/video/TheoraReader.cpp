/*
 * Reads the Theora stream of an Ogg file with libogg and libtheora. Bytes pass from the file
 * through the sync state, which finds pages, and the stream state, which joins them into packets,
 * to the decoder. Open reads the headers and also decodes the first packet, ReadFrame decodes one
 * more packet per call, and Convert turns the decoder's latest picture into pixels. All of them
 * share one State, and without a decoder in it there are no frames and the size is 0.
 */
#include "video/TheoraReader.h"

#include "core/Log.h"
#include "loading/file.h"
#include "video/YuvConverter.h"

#include <optional>
#include <utility>

#include <theora/theoradec.h>

namespace {
// If a frame is larger than this, the headers are damaged.
constexpr unsigned LARGEST_SIDE = 8192;

void TraceComments(const th_comment& comment)
{
    DebugOutput(FormatString("Encoded by %s\n", comment.vendor ? comment.vendor : ""));
    DebugOutput("theora comment header:\n");
    for (int i = 0; i < comment.comments; ++i) {
        // The length is passed because the strings in a Theora comment header are counted, and
        // need not end at a zero.
        if (comment.user_comments[i])
            DebugOutput(FormatString("\t%.*s\n", comment.comment_lengths[i], comment.user_comments[i]));
    }
}
} // namespace

// Holds everything that Open creates. The destructor releases it, however far Open has come.
struct TheoraReader::State {
    State()
    {
        // The stream can't be initialised here, because it needs the serial number of a page.
        // hasStream records whether that has happened.
        ogg_sync_init(&sync);
        th_info_init(&info);
        th_comment_init(&comment);
    }
    ~State()
    {
        // Both functions accept null, which they get if Open fails before the headers are
        // complete.
        th_decode_free(decoder);
        th_setup_free(setup);
        th_comment_clear(&comment);
        th_info_clear(&info);
        if (hasStream)
            ogg_stream_clear(&stream);
        ogg_sync_clear(&sync);
    }
    // A copy would free the libraries' memory a second time.
    State(const State&) = delete;
    State& operator=(const State&) = delete;

    // Reads the next page of any stream. False at the end of the file.
    bool ReadPage(ogg_page& page)
    {
        constexpr long PART = 65536;
        // 1 means a whole page. After 0 (more data is needed) or -1 (bytes were skipped to find a
        // page), more of the file is read.
        while (ogg_sync_pageout(&sync, &page) != 1) {
            char* buffer = ogg_sync_buffer(&sync, PART);
            const std::size_t count = buffer ? file::Read(buffer, 1, PART, file.get()) : 0;
            if (count == 0)
                return false;
            // Near the end of the file, fewer than PART bytes arrive, and only those may be
            // counted.
            ogg_sync_wrote(&sync, static_cast<long>(count));
        }
        return true;
    }

    // Reads the film's next packet, and skips the pages of other streams. False at the end of the file.
    bool ReadPacket(ogg_packet& packet)
    {
        while (true) {
            // -1 means that data is missing. The packets after the gap are usable.
            const int result = ogg_stream_packetout(&stream, &packet);
            if (result == 1)
                return true;
            ogg_page page;
            // Only 0 asks for another page. After a gap, the loop simply tries the next packet.
            if (result == 0) {
                if (!ReadPage(page))
                    return false;
                // libogg rejects a page with another serial number, so pages of other streams have
                // no effect here.
                ogg_stream_pagein(&stream, &page);
            }
        }
    }

    // Selects the first stream that begins with a Theora header, if there is one. False if the file contains
    // no more than the first page of each stream.
    bool FindStream()
    {
        ogg_page page;
        while (ReadPage(page)) {
            // In Ogg, the first pages of all streams come before any other page, so this page ends
            // the search. It may hold the next Theora headers, and would be lost if it weren't
            // passed on here.
            if (!ogg_page_bos(&page)) {
                if (hasStream)
                    ogg_stream_pagein(&stream, &page);
                return true;
            }
            if (hasStream)
                continue;
            ogg_packet packet;
            ogg_stream_init(&stream, ogg_page_serialno(&page));
            ogg_stream_pagein(&stream, &page);
            // A positive result means that the packet is a Theora header. Otherwise the stream is
            // cleared, so that the next first page can be tried.
            hasStream = ogg_stream_packetout(&stream, &packet) == 1 &&
                        th_decode_headerin(&info, &comment, &setup, &packet) > 0;
            if (!hasStream)
                ogg_stream_clear(&stream);
        }
        return false;
    }

    // FindStream has already consumed the first header, so this continues with the remaining ones.
    bool ReadHeaders()
    {
        ogg_packet packet;
        while (ReadPacket(packet)) {
            const int result = th_decode_headerin(&info, &comment, &setup, &packet);
            if (result < 0)
                return false;
            // 0 means that this is already the first packet of the film itself, so decode it.
            if (result == 0) {
                if (info.frame_width > LARGEST_SIDE || info.frame_height > LARGEST_SIDE)
                    return false;
                decoder = th_decode_alloc(&info, setup);
                if (decoder)
                    first = Decode(packet);
                return decoder != nullptr;
            }
        }
        return false;
    }

    // A packet that repeats the previous frame gives a positive result. It counts as a frame and
    // moves the time on, but doesn't set hasPicture. A damaged packet leaves the time as it was.
    Result Decode(ogg_packet& packet)
    {
        ogg_int64_t position = 0;
        const int result = th_decode_packetin(decoder, &packet, &position);
        if (result < 0)
            return Result::Skipped;
        hasPicture |= result == 0;
        // This is the end of the frame, not its start: at 25 frames per second, the first frame
        // gives 0.04.
        time = th_granule_time(decoder, position);
        return Result::Frame;
    }

    std::string fileName;
    file::StreamPtr file;
    ogg_sync_state sync;
    ogg_stream_state stream;
    bool hasStream = false;
    th_info info;
    th_comment comment;
    th_setup_info* setup = nullptr;
    th_dec_ctx* decoder = nullptr;
    double time = 0;
    // False until the first frame is decoded. A film can begin with a packet that repeats the previous frame,
    // and then there is nothing to show yet.
    bool hasPicture = false;
    // The result of the film's first packet, until ReadFrame returns it.
    std::optional<Result> first;
};

TheoraReader::TheoraReader() = default;
TheoraReader::~TheoraReader() = default;

bool TheoraReader::Open(const std::string& fileName)
{
    auto state = std::make_unique<State>();
    state->file.reset(file::Open(fileName, "rb"));
    state->fileName = fileName;
    const auto refuse = [&](const char* why) {
        LogOnce(fileName, "Can't play the film %s: %s", fileName.c_str(), why);
        return false;
    };
    if (!state->file)
        return refuse("there is no such file");
    if (!state->FindStream() || (state->hasStream && !state->ReadHeaders()))
        return refuse("its headers are damaged or cut short");
    // This is logged, but Open still succeeds. The decoder stays null.
    if (!state->hasStream) {
        refuse("it contains no Theora stream");
    } else {
        TraceComments(state->comment);
        const th_info& info = state->info;
        DebugOutput(FormatString("Ogg logical stream %lx is Theora %ux%u %.02f fps video\n"
                                 "Encoded frame content is %ux%u with %ux%u offset\n",
                                 state->stream.serialno, info.frame_width, info.frame_height,
                                 static_cast<double>(info.fps_numerator) / info.fps_denominator,
                                 info.pic_width, info.pic_height, info.pic_x, info.pic_y));
    }
    // The new state is only stored on success, so a failed Open keeps the previous film.
    m_state = std::move(state);
    return true;
}

int TheoraReader::GetWidth() const
{
    return m_state && m_state->decoder ? static_cast<int>(m_state->info.pic_width) : 0;
}

int TheoraReader::GetHeight() const
{
    return m_state && m_state->decoder ? static_cast<int>(m_state->info.pic_height) : 0;
}

TheoraReader::Result TheoraReader::ReadFrame()
{
    if (!m_state || !m_state->decoder)
        return Result::End;
    // Open has already taken this packet from the stream. The exchange empties `first`, so its
    // result is returned only once.
    if (m_state->first)
        return *std::exchange(m_state->first, std::nullopt);
    ogg_packet packet;
    if (m_state->ReadPacket(packet))
        return m_state->Decode(packet);
    // The last page of a complete stream is marked as its end. If no such page was read, the file
    // stopped too soon.
    if (!ogg_stream_eos(&m_state->stream))
        LogOnce(m_state->fileName, "The film %s is cut short, and ends early", m_state->fileName.c_str());
    return Result::End;
}

double TheoraReader::GetFrameTime() const
{
    return m_state ? m_state->time : 0;
}

// Drops the buffered pages and packets, which would otherwise be played before the start of the
// film. The decoder keeps its state and isn't given the headers again through th_decode_headerin,
// so ReadFrame returns Skipped for the header packets.
bool TheoraReader::Rewind()
{
    if (!m_state || !m_state->decoder || file::Seek(m_state->file.get(), 0, SEEK_SET) != 0)
        return false;
    ogg_sync_reset(&m_state->sync);
    ogg_stream_reset(&m_state->stream);
    return true;
}

// Leaves the pixels unchanged if there is no picture. The size isn't clipped here, so it must not
// exceed GetWidth and GetHeight.
void TheoraReader::Convert(std::uint32_t* pixels, std::size_t pitch, int width, int height) const
{
    th_ycbcr_buffer planes;
    if (!m_state || !m_state->hasPicture || th_decode_ycbcr_out(m_state->decoder, planes) != 0)
        return;
    const th_info& info = m_state->info;
    // Both colour planes have the same layout, so one stride serves both. 4:2:0 halves their width
    // and height, 4:2:2 only their width, and 4:4:4 neither.
    const YuvFrame frame = {planes[0].data,
                            planes[1].data,
                            planes[2].data,
                            planes[0].stride,
                            planes[1].stride,
                            static_cast<int>(info.pic_x),
                            static_cast<int>(info.pic_y),
                            info.pixel_fmt != TH_PF_444,
                            info.pixel_fmt == TH_PF_420};
    ConvertYuv(frame, pixels, pitch, width, height);
}
