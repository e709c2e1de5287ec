#include "shell/krCommon.h"

#include "game/profile/Profile.h"
#include "loading/Saver.h"

namespace {
// Anything else would leave a picture in which the options can't be found.
void ReadDisplayValue(Saver& stream, float& value, float neutral)
{
    stream.ReadFloat(value);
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
    return dynamic_cast<krCommon*>(Profile::Instance().GetCommon());
}

void krCommon::SetDisplay(float brightness, float contrast, float gamma)
{
    m_brightness = brightness;
    m_contrast = contrast;
    m_gamma = gamma;
}

void krCommon::GetDisplay(float& brightness, float& contrast, float& gamma) const
{
    brightness = m_brightness;
    contrast = m_contrast;
    gamma = m_gamma;
}

bool krCommon::WriteGamePart(Saver& stream)
{
    stream.WriteUInt(m_launchCount);
    for (const float value : {m_brightness, m_contrast, m_gamma})
        stream.WriteFloat(value);
    stream.WriteBool(m_flag);
    return true;
}

bool krCommon::ReadGamePart(Saver& stream)
{
    stream.ReadUInt(m_launchCount);
    ReadDisplayValue(stream, m_brightness, 0.5f);
    ReadDisplayValue(stream, m_contrast, 0);
    ReadDisplayValue(stream, m_gamma, 0.5f);
    stream.ReadBool(m_flag);
    return true;
}
