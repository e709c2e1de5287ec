#pragma once

#include <memory>
#include <string>

// A whole file in memory, followed by '\n' and NUL. GetSize doesn't count these two characters.
class FileBuffer
{
public:
    explicit FileBuffer(const std::string& path, bool diskOnly = false);

    bool IsValid() const { return m_data != nullptr; }
    const char* GetData() const { return m_data.get(); }
    std::size_t GetSize() const { return m_size; }

private:
    std::unique_ptr<char[]> m_data;
    std::size_t m_size = 0;
};
