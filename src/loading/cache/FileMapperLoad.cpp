#include "loading/cache/FileMapperLoad.h"

namespace {
// Never cleared, because static objects fill this list only once, before main.
auto& GetOwners()
{
    static std::vector<std::pair<std::uint32_t, FileMapperLoad::Getter>> owners;
    return owners;
}
} // namespace

void FileMapperLoad::Register(std::uint32_t id, Getter getter)
{
    GetOwners().emplace_back(id, getter);
}

IFileMapper* FileMapperLoad::FindMapper(std::uint32_t id)
{
    for (const auto& [ownerId, getter] : GetOwners()) {
        if (ownerId == id)
            return getter();
    }
    return nullptr;
}
