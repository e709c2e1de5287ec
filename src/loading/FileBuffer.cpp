/*
 * Reads a whole file into one heap block in the constructor. A failed open, seek, allocation or
 * read leaves null data and size 0, so test IsValid before using the data.
 */
#include "loading/FileBuffer.h"

#include "loading/file.h"

#include <new>

FileBuffer::FileBuffer(const std::string& path, bool diskOnly)
{
    const file::StreamPtr stream(diskOnly ? file::OpenOnDisk(path, "rb") : file::Open(path, "rb"));
    if (!stream || file::Seek(stream.get(), 0, SEEK_END) != 0)
        return;
    const std::int64_t size = file::Tell(stream.get());
    if (size < 0 || file::Seek(stream.get(), 0, SEEK_SET) != 0)
        return;

    m_size = static_cast<std::size_t>(size);
    // The two extra bytes make room for the '\n' and NUL, which m_size leaves out.
    m_data.reset(new (std::nothrow) char[m_size + 2]);
    if (!m_data || file::Read(m_data.get(), 1, m_size, stream.get()) != m_size) {
        m_data.reset();
        m_size = 0;
        return;
    }
    m_data[m_size] = '\n';
    m_data[m_size + 1] = '\0';
}
