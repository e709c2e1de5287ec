#include "platform/System.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

MappedFile::MappedFile(const std::string& path)
{
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0)
        return;
    struct stat info {
    };
    if (fstat(file, &info) == 0 && S_ISREG(info.st_mode)) {
        m_size = static_cast<std::size_t>(info.st_size);
        m_valid = m_size == 0;
        if (void* data = m_size ? mmap(nullptr, m_size, PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
            data != MAP_FAILED) {
            m_data = static_cast<const char*>(data);
            m_valid = true;
        }
    }
    close(file);
}

MappedFile::~MappedFile()
{
    if (m_data)
        munmap(const_cast<char*>(m_data), m_size);
}
