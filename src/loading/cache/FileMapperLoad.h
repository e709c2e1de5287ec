#pragma once

#include "core/Singleton.h"
#include "loading/cache/FileMapperLoader.h"

#include <utility>
#include <vector>

// The data cache of this run, and the registry of the owners of its chunks (see IFileMapper).
class FileMapperLoad : public FileMapperLoader, public Singleton<FileMapperLoad>
{
public:
    using Getter = IFileMapper* (*)();

    static void Register(std::uint32_t id, Getter getter);
    IFileMapper* FindMapper(std::uint32_t id) override;
};

// A static object of this type registers the owner of a chunk before main.
template <class Owner>
struct RegisterFileMapper {
    explicit RegisterFileMapper(std::uint32_t id)
    {
        FileMapperLoad::Register(id, []() -> IFileMapper* { return &Owner::Instance(); });
    }
};
