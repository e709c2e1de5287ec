/*
 * Writes the settings of a particle effect to the data cache and reads them back. The values are
 * stored without names or tags, so only their order tells Load what each one is. Any change to the
 * order, type or number of values in Save needs the same change in Load. Both keep at least one
 * start point in the data they produce.
 */
#include "scene/particles/ParticleDescriptor.h"

#include "loading/cache/CacheText.h"

#include <algorithm>

void PARTICLE_DESCRIPTOR::Save(IFileMapperSaver& saver)
{
    // An empty list is saved as one default point, the centre of the zone. The member itself is
    // not changed.
    const std::vector<ZonePoint> points = zonePoints.empty() ? std::vector<ZonePoint>(1) : zonePoints;
    saver.WriteUInt(limit);
    saver.WriteFloat(intensity);
    saver.WriteInt(blend);
    WriteText(saver, texture);
    saver.WriteInt(num);
    saver.WriteFloat(fps);
    saver.WriteInt(rand);
    saver.WriteBool(loop);
    // The number of points must come before the points, because Load uses it to size the list.
    saver.WriteUInt(static_cast<std::uint32_t>(points.size()));
    saver.WriteUInt(zoneWidth);
    saver.WriteUInt(zoneHeight);
    for (const ZonePoint point : points) {
        saver.WriteInt(point.x);
        saver.WriteInt(point.y);
    }
    saver.WriteVector2(zoneSize);
    // The order inside these braces is part of the stored format, here and in the loops below.
    for (const std::uint32_t color : {beginColor, middleColor, endColor, lastColor})
        saver.WriteUInt(color);
    for (const float value :
         {beginSize, middleSize, endSize, beginTime, middleTime, endTime, lifetime, lifetimeDelta})
        saver.WriteFloat(value);
    saver.WriteVector2(velocity);
    for (const float value : {velocityDelta, minAngle, maxAngle})
        saver.WriteFloat(value);
    saver.WriteVector2(gravity);
    for (const float value : {friction, spring, timeScale, timeFrequency, timeOffset, velocityScale,
                              velocityFrequency, velocityOffset})
        saver.WriteFloat(value);
    saver.WriteVector2(attractor);
    saver.WriteFloat(influence);
    saver.WriteInt(mode);
    saver.WriteInt(sort);
    // The reserved values still take up space in the cache, so both functions must handle them to
    // stay in step.
    saver.WriteBool(reservedFlag);
    saver.WriteUInt(reservedWord);
    saver.WriteFloat(reservedValue);
}

void PARTICLE_DESCRIPTOR::Load(IFileMapperLoader& loader, IFileMapper&)
{
    limit = loader.ReadUInt();
    intensity = loader.ReadFloat();
    blend = loader.ReadInt();
    texture = ReadText(loader);
    num = loader.ReadInt();
    fps = loader.ReadFloat();
    rand = loader.ReadInt();
    loop = loader.ReadBool();
    // The size of the zone's picture is stored between the number of points and the points themselves.
    const int pointCount = loader.ReadCount(2 * sizeof(std::int32_t));
    // Raises a stored 0 to 1, so the picture is at least one pixel wide and high after loading.
    zoneWidth = std::max(loader.ReadUInt(), 1u);
    zoneHeight = std::max(loader.ReadUInt(), 1u);
    // Replaces the old points, including the default one, so loading into a used object leaves
    // none behind.
    zonePoints.assign(static_cast<size_t>(pointCount), {});
    for (ZonePoint& point : zonePoints) {
        // Save widens each 16-bit coordinate to an int, so the cast gets back the same value.
        point.x = static_cast<std::int16_t>(loader.ReadInt());
        point.y = static_cast<std::int16_t>(loader.ReadInt());
    }
    if (zonePoints.empty())
        zonePoints.resize(1);
    zoneSize = loader.ReadVector2();
    for (std::uint32_t* color : {&beginColor, &middleColor, &endColor, &lastColor})
        *color = loader.ReadUInt();
    for (float* value :
         {&beginSize, &middleSize, &endSize, &beginTime, &middleTime, &endTime, &lifetime, &lifetimeDelta})
        *value = loader.ReadFloat();
    velocity = loader.ReadVector2();
    for (float* value : {&velocityDelta, &minAngle, &maxAngle})
        *value = loader.ReadFloat();
    gravity = loader.ReadVector2();
    for (float* value : {&friction, &spring, &timeScale, &timeFrequency, &timeOffset, &velocityScale,
                         &velocityFrequency, &velocityOffset})
        *value = loader.ReadFloat();
    attractor = loader.ReadVector2();
    influence = loader.ReadFloat();
    mode = loader.ReadInt();
    sort = loader.ReadInt();
    reservedFlag = loader.ReadBool();
    reservedWord = loader.ReadUInt();
    reservedValue = loader.ReadFloat();
}
