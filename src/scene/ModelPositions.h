#pragma once

#include "core/math/vector2.h"
#include "loading/cache/IFileMapper.h"

#include <string>
#include <vector>

// The points of a model or panel description.
struct POINT_DESCRIPTOR final : IFileMapperObject {
    struct Point {
        math::vector2 position;
        int value = 0;
        // Empty for a point without a name.
        std::string name;
    };
    std::vector<Point> points;

    void Save(IFileMapperSaver& saver) override;
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override;
};

// Reads the points of a POINT_DESCRIPTOR, which must outlive this object. Without a POINT_DESCRIPTOR, there
// are no points.
class ModelPositions
{
public:
    ModelPositions() = default;
    explicit ModelPositions(const POINT_DESCRIPTOR* table) : m_table(table) {}

    bool Has(const char* name) const { return Find(name) != nullptr; }
    // These functions return 0 or (0, 0) if there is no such point.
    math::vector2 Get(const char* name) const;
    math::vector2 GetAt(int index) const;
    int GetValueAt(int index) const;
    int Count() const { return m_table ? static_cast<int>(m_table->points.size()) : 0; }
    // Returns the point's value. If `minusY` is true, subtracts the point's y. Use this for an object that is
    // sorted by its height on the screen, because its sprite adds the y again.
    int GetValue(const char* name, bool minusY) const;

private:
    const POINT_DESCRIPTOR::Point* Find(const char* name) const;
    const POINT_DESCRIPTOR::Point* At(int index) const;

    const POINT_DESCRIPTOR* m_table = nullptr;
};
