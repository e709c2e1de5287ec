#pragma once

#include <cstddef>

// Describes a crash of this program, and writes the files for a crash report. WriteDump and the functions
// below it don't use the heap, so a crash handler can call them even if the heap is damaged.
class Crash
{
public:
    // Sets the function that is called after a crash. It runs on the thread that has crashed. When it
    // returns, the program ends with the signal of the crash.
    static void Install(void (*handler)(const Crash&));

    // Gives the calling thread a separate stack for the crash handler, because the handler can't run on a
    // stack that has overflowed.
    static void PrepareThread();

    // Writes a text with the program's commit, the signal, the thread, its call stack and the memory map.
    // Replaces an older file.
    void WriteDump(const char* path) const;
    // Appends the values of the nine registers that a crash report lists.
    void AppendRegisters(const char* path) const;
    static bool WriteFile(const char* path, const void* data, std::size_t size);
    // Starts another process of this program, with this argument.
    static void Restart(const char* argument);

    Crash(int signal, const void* address, const void* context)
        : m_signal(signal), m_address(address), m_context(context)
    {
    }

private:
    int m_signal;
    const void* m_address;
    const void* m_context;
};
