#pragma once

#include "core/math/vector2.h"
#include "loading/cache/IFileMapper.h"

#include <string>
#include <vector>

// The named points of a model or panel description.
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

// Looks into such a table; it lasts as long as the description. Without a table it is empty.
class ModelPositions
{
public:
    ModelPositions() = default;
    explicit ModelPositions(const POINT_DESCRIPTOR* table) : m_table(table) {}

    bool Has(const char* name) const { return Find(name) != nullptr; }
    // (0, 0) for what isn't there.
    math::vector2 Get(const char* name) const;
    math::vector2 GetAt(int index) const;
    int GetValueAt(int index) const;
    int Count() const { return m_table ? static_cast<int>(m_table->points.size()) : 0; }
    // The point's number; less its y when asked, for things that are sorted by their place on the screen.
    int GetValue(const char* name, bool minusY) const;

private:
    const POINT_DESCRIPTOR::Point* Find(const char* name) const;
    const POINT_DESCRIPTOR::Point* At(int index) const;

    const POINT_DESCRIPTOR* m_table = nullptr;
};
