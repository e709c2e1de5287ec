/*
 * Keeps the start counter and the picture settings in memory, and moves them to and from the
 * shared profile record. The stream gets bare values without names, so reading must follow the
 * order of writing exactly. Picture values outside 0 to 1 are replaced while reading.
 */
#include "shell/krCommon.h"

#include "game/profile/Profile.h"
#include "loading/Saver.h"

namespace {
// Reads a value, and replaces an invalid one with `neutral`. Otherwise the picture could be too dark or too
// bright to find the options.
void ReadDisplayValue(Saver& stream, float& value, float neutral)
{
    stream.ReadFloat(value);
    // The test is negated so that NaN, which fails both comparisons, is replaced too.
    if (!(value >= 0 && value <= 1))
        value = neutral;
}
} // namespace

std::unique_ptr<ProfileCommon> CreateCommon()
{
    return std::make_unique<krCommon>();
}

krCommon* krCommon::Current()
{
    // The cast also gives null if the record is of another type.
    return dynamic_cast<krCommon*>(Profile::Instance().GetCommon());
}

void krCommon::SetDisplay(float gamma, float contrast, float brightness)
{
    m_gamma = gamma;
    m_contrast = contrast;
    m_brightness = brightness;
}

void krCommon::GetDisplay(float& gamma, float& contrast, float& brightness) const
{
    gamma = m_gamma;
    contrast = m_contrast;
    brightness = m_brightness;
}

bool krCommon::WriteGamePart(Saver& stream)
{
    stream.WriteUInt(m_launchCount);
    for (const float value : {m_gamma, m_contrast, m_brightness})
        stream.WriteFloat(value);
    stream.WriteBool(m_flag);
    return true;
}

bool krCommon::ReadGamePart(Saver& stream)
{
    stream.ReadUInt(m_launchCount);
    ReadDisplayValue(stream, m_gamma, 0.5f);
    ReadDisplayValue(stream, m_contrast, 0);
    ReadDisplayValue(stream, m_brightness, 0.5f);
    stream.ReadBool(m_flag);
    return true;
}
