/*
 * Finds points by name or index and answers a failed search with zeros, so callers need no check
 * of their own. Find and At do the searching for the other getters. Save and Load move the list
 * through the data cache.
 */
#include "scene/ModelPositions.h"

#include "loading/cache/CacheText.h"

const POINT_DESCRIPTOR::Point* ModelPositions::Find(const char* name) const
{
    // Points without a name store an empty string, so an empty search name would match the first
    // of them.
    if (!m_table || !name || !*name)
        return nullptr;
    for (const POINT_DESCRIPTOR::Point& point : m_table->points) {
        if (point.name == name)
            return &point;
    }
    return nullptr;
}

const POINT_DESCRIPTOR::Point* ModelPositions::At(int index) const
{
    // Count() is 0 without a table, so m_table is only followed if it is set.
    return index >= 0 && index < Count() ? &m_table->points[static_cast<std::size_t>(index)] : nullptr;
}

math::vector2 ModelPositions::Get(const char* name) const
{
    const POINT_DESCRIPTOR::Point* point = Find(name);
    return point ? point->position : math::vector2();
}

math::vector2 ModelPositions::GetAt(int index) const
{
    const POINT_DESCRIPTOR::Point* point = At(index);
    return point ? point->position : math::vector2();
}

int ModelPositions::GetValueAt(int index) const
{
    const POINT_DESCRIPTOR::Point* point = At(index);
    return point ? point->value : 0;
}

int ModelPositions::GetValue(const char* name, bool minusY) const
{
    const POINT_DESCRIPTOR::Point* point = Find(name);
    if (!point)
        return 0;
    // The cast drops the fraction of y: value 50 and y 30.7 give 20.
    return minusY ? point->value - static_cast<int>(point->position.y) : point->value;
}

void POINT_DESCRIPTOR::Save(IFileMapperSaver& saver)
{
    // Load reads the count and then position, value and name in this same order, so change both
    // together.
    saver.WriteUInt(static_cast<std::uint32_t>(points.size()));
    for (const Point& point : points) {
        saver.WriteVector2(point.position);
        saver.WriteInt(point.value);
        WriteText(saver, point.name);
    }
}

void POINT_DESCRIPTOR::Load(IFileMapperLoader& loader, IFileMapper&)
{
    points.resize(static_cast<std::size_t>(loader.ReadCount(16)));
    for (Point& point : points) {
        point.position = loader.ReadVector2();
        point.value = loader.ReadInt();
        point.name = ReadText(loader);
    }
}
