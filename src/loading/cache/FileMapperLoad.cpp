#include "loading/cache/FileMapperLoad.h"

void FileMapperLoad::Register(std::uint32_t id, Getter getter)
{
    Instance().m_owners.emplace_back(id, getter);
}

IFileMapper* FileMapperLoad::FindMapper(std::uint32_t id)
{
    for (const auto& [ownerId, getter] : m_owners) {
        if (ownerId == id)
            return getter();
    }
    return nullptr;
}
