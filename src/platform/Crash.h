#pragma once

#include <cstddef>

// The moment after a fault of this program. Everything here is safe inside the handler of the fault: it
// neither allocates nor locks.
class Crash
{
public:
    // The handler runs on the thread that failed; when it returns, the program dies of the same fault.
    static void Install(void (*handler)(const Crash&));

    // Gives the calling thread a stack for the handler, until it ends: its own may be what overflowed.
    static void PrepareThread();

    // A text with the program's commit, the fault, the thread, its call stack and the memory map; replaces an
    // older file.
    void WriteDump(const char* path) const;
    // Appends the nine registers that a report lists.
    void AppendRegisters(const char* path) const;
    static bool WriteFile(const char* path, const void* data, std::size_t size);
    // Starts this program anew with one switch.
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
