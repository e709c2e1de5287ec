#pragma once

#include "core/ByteReader.h"

#include <cstdint>
#include <string>
#include <vector>

// A file of typed values, sealed with a checksum. What was written replaces the old file in Close, whole or
// not at all; a file whose checksum is wrong is put aside when it is opened.
class Saver
{
public:
    virtual ~Saver() = default;

    virtual bool OpenRead(const std::string& path);
    virtual bool OpenWrite(const std::string& path);
    // After writing: whether the new file is in place.
    virtual bool Close();

    // Writing without a file: what is written stays here, to be put into files and to be read back.
    void OpenMemory();
    bool WriteTo(const std::string& path, bool waitForDisk = false);
    void ReadBack();

    // Each gives its empty value and false when the next value is of another kind; so do all reads after it.
    virtual bool ReadBlob(std::vector<char>& out);
    virtual bool ReadChar(char& out);
    virtual bool ReadFloat(float& out);
    virtual bool ReadBool(bool& out);
    virtual bool ReadWString(std::u16string& out);
    virtual bool ReadString(std::string& out);
    virtual bool ReadUInt(std::uint32_t& out);
    virtual bool ReadInt(int& out);

    // Length and bytes without a type; no read takes this form.
    virtual bool WriteRaw(const void* data, std::uint32_t length); // nothing calls it
    virtual bool WriteCString(const char* text);
    virtual bool WriteChar(char value);
    virtual bool WriteFloat(float value);
    virtual bool WriteBool(bool value);
    virtual bool WriteWString(const std::u16string& text);
    virtual bool WriteString(const std::string& text);
    virtual bool WriteUInt(std::uint32_t value);
    virtual bool WriteInt(int value);

    bool HasError() const { return m_error; }

    // Renames a file that can't be used to "PATH.bad", or to "PATH.2.bad" and so on when that is taken. True
    // when the path is free afterwards.
    static bool PutAside(const std::string& path);

private:
    bool ReadTag(unsigned char tag);
    template <class T>
    bool ReadNumber(unsigned char tag, T& out);
    template <class Text>
    bool ReadText(unsigned char tag, Text& out);
    bool Write(const void* data, std::size_t size);
    bool WriteTagged(unsigned char tag, const void* data, std::size_t size);
    bool WriteText(unsigned char tag, const void* text, std::size_t length, std::size_t unit);

    enum class Mode { Closed, Reading, Writing };
    Mode m_mode = Mode::Closed;
    std::string m_path;
    std::vector<char> m_bytes; // of the whole file, without its checksum
    ByteReader m_reader;
    bool m_error = false;
};
