/*
 * Lets a test send linked shapes through the cache and compare what comes back. Load has to read
 * the fields in the order in which Save writes them, because no field is written with a name. On
 * loading, the owner notes the entries it is told about in contents and offsets, and CreateAt
 * builds a shape from such an offset.
 */
#pragma once

#include "loading/cache/IFileMapper.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

// A test object for the data cache. It contains a text, numbers, a list and another shape.
struct Shape : IFileMapperObject {
    void Save(IFileMapperSaver& saver) override
    {
        saver.WriteUInt(saver.WriteStringRef(label.c_str()));
        saver.WriteVector2(size);
        saver.WriteBool(solid);
        // The count comes before the points, so that Load can size the vector before it reads
        // them.
        saver.WriteInt(static_cast<int>(points.size()));
        for (const float point : points)
            saver.WriteFloat(point);
        saver.WriteUInt(saver.WriteObjectRef(next));
    }
    void Load(IFileMapperLoader& loader, IFileMapper& owner) override
    {
        const char* const text = loader.GetString(loader.ReadUInt());
        // A null text becomes an empty label, since a string can't be assigned from a null
        // pointer.
        label = text ? text : "";
        size = loader.ReadVector2();
        solid = loader.ReadBool();
        points.resize(static_cast<std::size_t>(loader.ReadCount(sizeof(float))));
        for (float& point : points)
            point = loader.ReadFloat();
        ownedNext = CreateReferenced<Shape>(loader, owner, loader.ReadUInt());
        next = ownedNext.get();
    }

    std::string label;
    math::vector2 size;
    bool solid = false;
    std::vector<float> points;
    // Doesn't own its target. Save follows this pointer, so a test can link shapes that are owned
    // elsewhere. After Load, it points to ownedNext.
    Shape* next = nullptr;
    std::unique_ptr<Shape> ownedNext;
};

// Owns the shapes, and stores them in the cache as a chunk with two tables.
class Shapes : public IFileMapper
{
public:
    static constexpr std::uint32_t ID = FourCC("TEST");

    std::uint32_t GetId() override { return ID; }
    int GetTableCount() override { return 2; }
    int GetObjectCount(int) override { return 99; } // Never called, because Enumerate is overridden.
    void Describe(int, int, FileMapperEntry&) override {}
    void Enumerate(int table, std::vector<FileMapperEntry>& list) override
    {
        if (table == 0) {
            for (auto& [name, shape] : shapes)
                list.push_back({shape.get(), name, "", 0});
        } else {
            // This entry has no object, only a name with the file and offset to store for it.
            list.push_back({nullptr, "elsewhere", "other.cache", 1234});
        }
    }
    void EndSave() override { ++saves; }
    void AddObject(int table, const char* name, int offset, const char* file) override
    {
        // Table 0 and the name "a" without a file give "0 a in none".
        contents.push_back(std::to_string(table) + " " + name + " in " + (file ? file : "none"));
        offsets[name] = offset;
    }
    void FixUp(IFileMapperLoader&) override { contents.push_back("end"); }
    IFileMapperObject* CreateAt(IFileMapperLoader& loader, int offset) override
    {
        return CreateObjectAt(loader, *this, offset, [] { return std::make_unique<Shape>(); });
    }
    int Resolve(int offset) override { return offset; }

    std::map<std::string, std::unique_ptr<Shape>> shapes;
    std::vector<std::string> contents;
    std::map<std::string, int> offsets;
    int saves = 0;
};
