/*
 * Carries the player's options between the running services, a ProfileSettings object and a Saver
 * stream. Saving goes through FromServices and Write, loading through Read and Apply. The stream
 * holds no names or marker, so Write and Read must handle the five values in the same order.
 * Without a running game, FromServices returns the defaults and Apply does nothing.
 */
#include "game/profile/ProfileSettings.h"

#include "app/Application.h"
#include "audio/MusicManager.h"
#include "audio/SoundManager.h"
#include "loading/Saver.h"
#include "render/Gfx.h"
#include "scene/Stage.h"

#include <algorithm>

namespace {
// False if no game is running. Profile files can be read and written even then, without opening sound or
// graphics devices.
bool HasServices()
{
    return Application::Current() && SoundManager::IsAlive();
}

// Limits the volume to the range from 0 to 1: 1.5 becomes 1, and -0.2 becomes 0.
float ReadVolume(Saver& stream)
{
    float volume;
    stream.ReadFloat(volume);
    // NaN also becomes silence.
    return volume > 0 ? std::min(volume, 1.0f) : 0;
}

std::uint32_t ReadNumber(Saver& stream)
{
    std::uint32_t number;
    stream.ReadUInt(number);
    return number;
}
} // namespace

ProfileSettings ProfileSettings::FromServices()
{
    if (!HasServices())
        return {};
    // The values are assigned by position, so their order must match the members of
    // ProfileSettings.
    return {SoundManager::Instance().GetSoundVolume(), MusicManager::Instance().GetVolume(),
            !Gfx::Instance().IsWindowed(), Gfx::Instance().IsWideScreen(),
            Stage::Instance().IsSystemCursor()};
}

void ProfileSettings::Write(Saver& stream) const
{
    stream.WriteFloat(soundVolume);
    stream.WriteFloat(musicVolume);
    stream.WriteUInt(fullScreen);
    stream.WriteUInt(wideScreen);
    stream.WriteUInt(systemCursor);
}

ProfileSettings ProfileSettings::Read(Saver& stream)
{
    ProfileSettings settings;
    settings.soundVolume = ReadVolume(stream);
    settings.musicVolume = ReadVolume(stream);
    settings.fullScreen = ReadNumber(stream) != 0;
    settings.wideScreen = ReadNumber(stream) != 0;
    // Here, only 1 counts as true. A stored 2 would turn on fullScreen, but not systemCursor.
    settings.systemCursor = ReadNumber(stream) == 1;
    return settings;
}

void ProfileSettings::Apply() const
{
    if (!HasServices())
        return;
    SoundManager::Instance().SetSoundVolume(soundVolume);
    MusicManager::Instance().SetVolume(musicVolume);
    Application::Current()->SetWindowed(!fullScreen);
    Gfx::Instance().SetFullScreen(fullScreen);
    Stage::Instance().SetSystemCursor(systemCursor);
}
