#pragma once

#include "core/ByteReader.h"

#include <cstdint>
#include <string>
#include <vector>

// Reads and writes a file of typed values that ends with a checksum. Close replaces the old file in one step,
// so a program that is killed leaves no half-written file. If OpenRead finds a wrong checksum, it renames the
// file with RenameToBad.
class Saver
{
public:
    virtual ~Saver() = default;

    virtual bool OpenRead(const std::string& path);
    virtual bool OpenWrite(const std::string& path);
    // Saves the file if it was opened for writing. False if this fails, or if no file is open.
    virtual bool Close();

    // These functions work without an open file. OpenMemory starts to write to memory. WriteTo saves the data
    // in a file, and can be called several times. ReadBack starts to read the data from memory.
    void OpenMemory();
    bool WriteTo(const std::string& path, bool waitForDisk = false);
    void ReadBack();

    // If the next value has another type, these functions return false, and store an empty value in `out`.
    // All later reads then fail too.
    virtual bool ReadBlob(std::vector<char>& out);
    virtual bool ReadChar(char& out);
    virtual bool ReadFloat(float& out);
    virtual bool ReadBool(bool& out);
    virtual bool ReadWString(std::u16string& out);
    virtual bool ReadString(std::string& out);
    virtual bool ReadUInt(std::uint32_t& out);
    virtual bool ReadInt(int& out);

    // Writes the length and the bytes without a type. No function here can read them.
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

    // Renames an unusable file to "PATH.bad". If this name is taken, tries "PATH.2.bad" and so on. True if
    // there is no file at `path` afterwards.
    static bool RenameToBad(const std::string& path);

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
    std::vector<char> m_bytes; // the whole file without its checksum
    ByteReader m_reader;
    bool m_error = false;
};
