/*
 * Stores the input of each frame as a record of fixed size, and reads the records back in the same
 * byte order. Both ways of starting go through Open, which ends the previous run, opens the file
 * and makes the random numbers repeatable. Write and Read call Stop themselves when the file fails
 * or ends, so a run can finish without a call from outside.
 */
#include "core/InputRecord.h"

#include "core/ByteReader.h"
#include "core/Log.h"
#include "core/Singleton.h"
#include "core/Timer.h"
#include "core/math/Random.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <cstring>
#include <memory>

namespace {
// A record, little-endian: raw time, smoothed time, pointer x and pointer y as floats, right button and left
// button as bytes, two unused bytes.
constexpr std::size_t RECORD_SIZE = 20;
using Record = std::array<std::uint8_t, RECORD_SIZE>;

struct FileCloser {
    void operator()(std::FILE* file) const { std::fclose(file); }
};
std::unique_ptr<std::FILE, FileCloser> recordFile;
std::string recordPath;
bool recording = false;
bool playing = false;

const ResetAfterServices reset([] {
    recordFile.reset();
    recording = playing = false;
});

void Put(Record& record, std::size_t offset, float value)
{
    std::memcpy(&record[offset], &value, sizeof value);
}

bool Open(const std::string& path, const char* mode)
{
    // Must come first: it closes the old file and ends its repeatable random numbers before new
    // ones begin.
    InputRecord::Stop();
    recordFile.reset(std::fopen(path.c_str(), mode));
    recordPath = path;
    if (recordFile)
        math::Random::BeginRepeatable();
    return recordFile != nullptr;
}
} // namespace

namespace InputRecord {
bool StartRecording(const std::string& path)
{
    return recording = Open(path, "wb");
}

bool StartPlaying(const std::string& path)
{
    playing = Open(path, "rb");
    Timer::SetPlayback(playing);
    return playing;
}

void Stop()
{
    recording = playing = false;
    // Without an open file there is nothing to undo, so a second call leaves Timer and Random
    // alone.
    if (!recordFile)
        return;
    recordFile.reset();
    Timer::SetPlayback(false);
    math::Random::EndRepeatable();
}

bool IsRecording()
{
    return recording;
}

bool IsPlaying()
{
    return playing;
}

void Write(const Frame& frame)
{
    // The braces set the two unused bytes to zero.
    Record record{};
    Put(record, 0, frame.rawTime);
    Put(record, 4, frame.smoothedTime);
    Put(record, 8, frame.pointer.x);
    Put(record, 12, frame.pointer.y);
    record[16] = frame.rightDown;
    record[17] = frame.leftDown;
    if (recordFile && std::fwrite(record.data(), 1, RECORD_SIZE, recordFile.get()) != RECORD_SIZE) {
        Log("Can't write the input record %s: the recording ends here", recordPath.c_str());
        Stop();
    }
}

bool Read(Frame& frame)
{
    Record record;
    // An incomplete record counts as the end of the file: of 50 bytes, two records are read and
    // the last 10 bytes are dropped.
    if (!recordFile || std::fread(record.data(), 1, RECORD_SIZE, recordFile.get()) != RECORD_SIZE) {
        Stop();
        return false;
    }
    ByteReader reader(record);
    frame.rawTime = reader.Read<float>();
    frame.smoothedTime = reader.Read<float>();
    frame.pointer.x = reader.Read<float>();
    frame.pointer.y = reader.Read<float>();
    // The right button comes first, as in Write: byte 16, then byte 17.
    frame.rightDown = reader.ReadByte() != 0;
    frame.leftDown = reader.ReadByte() != 0;
    const float values[] = {frame.rawTime, frame.smoothedTime, frame.pointer.x, frame.pointer.y};
    // NaN must be rejected here. It would pass through the limits below, because every comparison
    // with it is false.
    if (!std::ranges::all_of(values, [](float value) { return std::isfinite(value); }) || frame.rawTime < 0 ||
        frame.smoothedTime < 0) {
        Log("The input record %s is damaged: the playback ends here", recordPath.c_str());
        Stop();
        return false;
    }
    // Limit the numbers, because very large numbers from a damaged file could upset later calculations.
    constexpr float farthest = 100'000;
    constexpr float longestFrame = 1;
    frame.pointer = {std::clamp(frame.pointer.x, -farthest, farthest),
                     std::clamp(frame.pointer.y, -farthest, farthest)};
    // A time of 3.5 seconds becomes 1. Negative times were already rejected above.
    frame.rawTime = std::min(frame.rawTime, longestFrame);
    frame.smoothedTime = std::min(frame.smoothedTime, longestFrame);
    return true;
}
} // namespace InputRecord
