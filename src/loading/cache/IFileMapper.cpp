#include "loading/cache/IFileMapper.h"

namespace {
// Never freed: owners may be destroyed after the static objects of this file.
std::vector<IFileMapper*>& Owners()
{
    static auto* const owners = new std::vector<IFileMapper*>;
    return *owners;
}
} // namespace

IFileMapper::IFileMapper()
{
    Owners().insert(Owners().begin(), this);
}

IFileMapper::~IFileMapper()
{
    std::erase(Owners(), this);
}

void IFileMapper::Enumerate(int table, std::vector<FileMapperEntry>& list)
{
    const int count = GetObjectCount(table);
    for (int i = 0; i < count; ++i)
        Describe(table, i, list.emplace_back());
}

const std::vector<IFileMapper*>& IFileMapper::GetAll()
{
    return Owners();
}
