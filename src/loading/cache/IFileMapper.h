#pragma once

#include "core/math/vector2.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class IFileMapper;
class IFileMapperObject;

// Combines four characters into a number, the first one in the highest byte. Data caches use such numbers as
// ids.
constexpr std::uint32_t FourCC(const char (&text)[5])
{
    std::uint32_t id = 0;
    for (int i = 0; i < 4; ++i)
        id = id << 8 | static_cast<unsigned char>(text[i]);
    return id;
}

// Reads a data cache, which is a binary version of data documents. After a read beyond the end of the file,
// which returns zeros, HasError returns true. PushPos clears the error, unless the call is nested in another
// pair of PushPos and PopPos.
class IFileMapperLoader
{
public:
    virtual void SetPos(int offset) = 0;
    virtual int GetPos() const = 0;
    virtual void PushPos() = 0;
    virtual void PopPos() = 0;
    // Moves to the body of an object. False if the offset is -1, or if the references in a damaged file form
    // a cycle or lead outside the file. If the result is true, call PopPos after reading the body.
    virtual bool EnterObject(int offset) = 0;
    virtual void ReadBytes(void* destination, int count) = 0;
    virtual math::vector2 ReadVector2() = 0;
    virtual float ReadFloat() = 0;
    virtual int ReadInt() = 0;
    virtual std::uint32_t ReadUInt() = 0;
    virtual bool ReadBool() = 0;
    // Returns a text of the string table, or null for -1. Copy the text if you keep it, because it is only
    // valid as long as the loader exists.
    virtual const char* GetString(std::uint32_t reference) = 0;
    virtual ~IFileMapperLoader() = default;
    virtual IFileMapper* FindMapper(std::uint32_t id) = 0;

    // Reads the number of records that follow. Each record needs at least `smallestRecord` bytes. If the rest
    // of the file can't contain all records, returns 0, and HasError returns true.
    virtual int ReadCount(int smallestRecord) = 0;
    virtual bool HasError() const = 0;
};

// Writes a data cache.
class IFileMapperSaver
{
public:
    virtual ~IFileMapperSaver() = default;
    // Both functions return a placeholder for the object or text. Write it with WriteUInt before you write
    // anything else. The saver replaces it later by the actual reference.
    virtual std::uint32_t WriteObjectRef(IFileMapperObject* object) = 0;
    virtual std::uint32_t WriteStringRef(const char* text) = 0;
    virtual void WriteBytes(const void* source, int count) = 0;
    // Writes the body of the object at the current position.
    virtual void WriteObject(IFileMapperObject* object) = 0;
    virtual void WriteVector2(math::vector2 v) = 0;
    virtual void WriteFloat(float value) = 0;
    virtual void WriteInt(int value) = 0;
    virtual void WriteCString(const char* text) = 0;
    virtual void WriteUInt(std::uint32_t value) = 0;
    virtual void WriteBool(bool value) = 0;
};

// An object that can be stored in a data cache.
class IFileMapperObject
{
public:
    virtual void Save(IFileMapperSaver& saver) = 0;
    virtual void Load(IFileMapperLoader& loader, IFileMapper& owner) = 0;
    virtual ~IFileMapperObject() = default;
};

// An entry of a cache's table of contents. The object is either in memory, or in the cache file `file` at
// `offset`. If it is in memory, `file` is empty.
struct FileMapperEntry {
    IFileMapperObject* object = nullptr;
    std::string name;
    std::string file;
    int offset = 0;
};

// The owner of one chunk of the data cache: a manager that can read its objects from the cache when they are
// needed.
class IFileMapper
{
public:
    // Adds the owner to the list of all owners. The destructor removes it.
    IFileMapper();
    IFileMapper(const IFileMapper&) = delete;
    IFileMapper& operator=(const IFileMapper&) = delete;

    virtual std::uint32_t GetId() = 0;
    virtual int GetTableCount() = 0;
    virtual int GetObjectCount(int table) = 0;
    // Describes one object of a table, for a new cache. If the object hasn't been read from the open cache
    // yet, either reads the object now, or sets entry.file to the cache file that contains it.
    virtual void Describe(int table, int index, FileMapperEntry& entry) = 0;
    // Appends one entry for each object of the table.
    virtual void Enumerate(int table, std::vector<FileMapperEntry>& list);
    // Releases temporary objects that Enumerate and Describe have created.
    virtual void EndSave() {}
    // Adds an object from a table of contents. The object's body is in the cache file `file`, at this offset.
    // `name` is never null, but `file` may be null.
    virtual void AddObject(int table, const char* name, int offset, const char* file) = 0;
    // Called after all objects of the chunk have been added.
    virtual void FixUp(IFileMapperLoader&) {}
    // Reads the object whose body is at this offset. Null if the offset is -1, or if the object is damaged.
    // The caller owns the object.
    virtual IFileMapperObject* CreateAt(IFileMapperLoader& loader, int offset) = 0;
    virtual int Resolve(int offset) { return offset; }

    static const std::vector<IFileMapper*>& GetAll();

protected:
    virtual ~IFileMapper();
};

// Implements IFileMapper::CreateAt. The function `create` creates the object, and may first read its type
// from the cache. The object then reads its body. Returns null if the offset is -1, or if the object is
// damaged.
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

// Creates the object that another object's body refers to. Null if there is no such object, or if it has
// another class.
template <class T>
std::unique_ptr<T> CreateReferenced(IFileMapperLoader& loader, IFileMapper& owner, std::uint32_t reference)
{
    std::unique_ptr<IFileMapperObject> object(owner.CreateAt(loader, static_cast<int>(reference)));
    T* wanted = dynamic_cast<T*>(object.get());
    if (wanted)
        object.release();
    return std::unique_ptr<T>(wanted);
}
