#pragma once

#include "core/math/vector2.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class IFileMapper;
class IFileMapperObject;

// Four characters as the number that stands for them in data caches; the first in the upper byte.
constexpr std::uint32_t FourCC(const char (&text)[5])
{
    std::uint32_t id = 0;
    for (int i = 0; i < 4; ++i)
        id = id << 8 | static_cast<unsigned char>(text[i]);
    return id;
}

// Reads the data cache. A read beyond the file gives zeros and sets HasError, which lasts until the next
// PushPos that isn't inside another.
class IFileMapperLoader
{
public:
    virtual void SetPos(int offset) = 0;
    virtual int GetPos() const = 0;
    virtual void PushPos() = 0;
    virtual void PopPos() = 0;
    // PushPos and SetPos for the body of an object; PopPos ends it. False, and nothing to end, for -1 and
    // when the references of a damaged file lead outside or in a ring.
    virtual bool EnterObject(int offset) = 0;
    virtual void ReadBytes(void* destination, int count) = 0;
    virtual math::vector2 ReadVector2() = 0;
    virtual float ReadFloat() = 0;
    virtual int ReadInt() = 0;
    virtual std::uint32_t ReadUInt() = 0;
    virtual bool ReadBool() = 0;
    // A text of the string table, null for -1; it lasts as long as the loader, so copy what you keep.
    virtual const char* GetString(std::uint32_t reference) = 0;
    virtual ~IFileMapperLoader() = default;
    virtual IFileMapper* FindMapper(std::uint32_t id) = 0;

    // A count that is followed by as many records of at least this size: 0, with HasError set, when the rest
    // of the file can't hold them.
    virtual int ReadCount(int smallestRecord) = 0;
    virtual bool HasError() const = 0;
};

// Writes a data cache.
class IFileMapperSaver
{
public:
    virtual ~IFileMapperSaver() = default;
    // Both return what stands for the object or text; write it at once with WriteUInt.
    virtual std::uint32_t WriteObjectRef(IFileMapperObject* object) = 0;
    virtual std::uint32_t WriteStringRef(const char* text) = 0;
    virtual void WriteBytes(const void* source, int count) = 0;
    // The object's body, here.
    virtual void WriteObject(IFileMapperObject* object) = 0;
    virtual void WriteVector2(math::vector2 v) = 0;
    virtual void WriteFloat(float value) = 0;
    virtual void WriteInt(int value) = 0;
    virtual void WriteCString(const char* text) = 0;
    virtual void WriteUInt(std::uint32_t value) = 0;
    virtual void WriteBool(bool value) = 0;
};

// An object that can live in the data cache.
class IFileMapperObject
{
public:
    virtual void Save(IFileMapperSaver& saver) = 0;
    virtual void Load(IFileMapperLoader& loader, IFileMapper& owner) = 0;
    virtual ~IFileMapperObject() = default;
};

// One line of the cache's table of contents. With a file, the object stands in that one at the offset.
struct FileMapperEntry {
    IFileMapperObject* object = nullptr;
    std::string name;
    std::string file;
    int offset = 0;
};

// An owner of one chunk of the data cache: a manager that takes prepared objects out of it on demand.
class IFileMapper
{
public:
    // Joins the list of all owners, and leaves it when it dies.
    IFileMapper();
    IFileMapper(const IFileMapper&) = delete;
    IFileMapper& operator=(const IFileMapper&) = delete;

    virtual std::uint32_t GetId() = 0;
    virtual int GetTableCount() = 0;
    virtual int GetObjectCount(int table) = 0;
    // One object of a table for a new cache; one that still waits in an open cache is created first.
    virtual void Describe(int table, int index, FileMapperEntry& entry) = 0;
    // Appends one entry for each object of the table.
    virtual void Enumerate(int table, std::vector<FileMapperEntry>& list);
    // Releases what Enumerate and Describe created.
    virtual void EndSave() {}
    // One line of a table of contents: the object's body stands at the offset of that file. The name is never
    // null, the file may be.
    virtual void AddObject(int table, const char* name, int offset, const char* file) = 0;
    // After all lines of the chunk.
    virtual void FixUp(IFileMapperLoader&) {}
    // The object whose body stands at this offset, owned by the caller's manager; null for -1.
    virtual IFileMapperObject* CreateAt(IFileMapperLoader& loader, int offset) = 0;
    virtual int Resolve(int offset) { return offset; }

    static const std::vector<IFileMapper*>& GetAll();

protected:
    virtual ~IFileMapper();
};

// What IFileMapper::CreateAt does: makes the object (which may first read of what kind it is) and lets it
// read its body. Null for none and for a damaged one.
template <class Factory>
IFileMapperObject* CreateObjectAt(IFileMapperLoader& loader, IFileMapper& owner, int offset, Factory create)
{
    if (!loader.EnterObject(offset))
        return nullptr;
    std::unique_ptr<IFileMapperObject> object = create();
    if (object)
        object->Load(loader, owner);
    loader.PopPos();
    return loader.HasError() ? nullptr : object.release();
}

// What a reference in an object's body stands for; null when it is of another class.
template <class T>
std::unique_ptr<T> CreateReferenced(IFileMapperLoader& loader, IFileMapper& owner, std::uint32_t reference)
{
    std::unique_ptr<IFileMapperObject> object(owner.CreateAt(loader, static_cast<int>(reference)));
    T* wanted = dynamic_cast<T*>(object.get());
    if (wanted)
        object.release();
    return std::unique_ptr<T>(wanted);
}
