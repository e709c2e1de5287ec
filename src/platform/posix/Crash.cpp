#include "platform/Crash.h"

#include "Commit.h"

#include <csignal>
#include <cstdint>
#include <cstdio>
#include <cstring>
#include <memory>

#include <execinfo.h>
#include <fcntl.h>
#include <sys/syscall.h>
#include <ucontext.h>
#include <unistd.h>

namespace {
void (*crashHandler)(const Crash&) = nullptr;
char programPath[4096];

constexpr int SIGNALS[] = {SIGSEGV, SIGBUS, SIGILL, SIGFPE, SIGABRT};

// A separate stack for the signal handlers of one thread.
class SignalStack
{
public:
    SignalStack()
    {
        const stack_t stack{.ss_sp = m_memory.get(), .ss_flags = 0, .ss_size = SIZE};
        sigaltstack(&stack, &m_previous);
    }
    ~SignalStack() { sigaltstack(&m_previous, nullptr); }

private:
    // Large enough for the crash handler and the library that reads the call stack.
    static constexpr std::size_t SIZE = 256 * 1024;
    const std::unique_ptr<char[]> m_memory = std::make_unique_for_overwrite<char[]>(SIZE);
    stack_t m_previous{};
};

// Writes text to a file without using the heap, which may be damaged.
class Writer
{
public:
    Writer(const char* path, int flags) : m_file(open(path, O_WRONLY | O_CREAT | O_CLOEXEC | flags, 0644)) {}
    ~Writer()
    {
        if (m_file >= 0)
            close(m_file);
    }
    Writer(const Writer&) = delete;
    Writer& operator=(const Writer&) = delete;

    bool Write(const void* data, std::size_t size)
    {
        const char* bytes = static_cast<const char*>(data);
        while (size > 0) {
            const ssize_t written = write(m_file, bytes, size);
            if (written <= 0)
                return false;
            bytes += written;
            size -= static_cast<std::size_t>(written);
        }
        return true;
    }
    Writer& operator<<(const char* text)
    {
        Write(text, std::strlen(text));
        return *this;
    }
    Writer& Decimal(long number)
    {
        char digits[24];
        char* p = digits + sizeof digits;
        do
            *--p = static_cast<char>('0' + number % 10);
        while ((number /= 10) > 0);
        Write(p, static_cast<std::size_t>(digits + sizeof digits - p));
        return *this;
    }
    Writer& Hex(std::uintptr_t number)
    {
        char digits[sizeof number * 2];
        for (std::size_t i = sizeof digits; i-- > 0; number >>= 4)
            digits[i] = "0123456789abcdef"[number & 15];
        Write(digits, sizeof digits);
        return *this;
    }
    int GetFile() const { return m_file; }

private:
    int m_file;
};

const char* NameOf(int signal)
{
    switch (signal) {
    case SIGSEGV:
        return "SIGSEGV";
    case SIGBUS:
        return "SIGBUS";
    case SIGILL:
        return "SIGILL";
    case SIGFPE:
        return "SIGFPE";
    case SIGABRT:
        return "SIGABRT";
    default:
        return "unknown";
    }
}

void OnSignal(int signal, siginfo_t* info, void* context)
{
    // Restore the default handlers. A second crash, in this handler or in another thread, then ends the
    // program at once.
    for (int each : SIGNALS)
        std::signal(each, SIG_DFL);
    crashHandler(Crash(signal, info->si_addr, context));
    // After this function, the failed instruction runs again. It now ends the program, so the parent process
    // sees the real cause. An abort, or a signal sent by a process, doesn't occur again by itself: raise it
    // here.
    if (signal == SIGABRT || info->si_code <= 0)
        raise(signal);
}
} // namespace

void Crash::Install(void (*handler)(const Crash&))
{
    crashHandler = handler;
    if (const ssize_t length = readlink("/proc/self/exe", programPath, sizeof programPath - 1); length > 0)
        programPath[length] = 0;
    // Call backtrace once now: its first call loads a library, which isn't safe in the crash handler.
    void* frame = nullptr;
    backtrace(&frame, 1);

    PrepareThread();
    struct sigaction action {
    };
    action.sa_sigaction = OnSignal;
    action.sa_flags = SA_SIGINFO | SA_ONSTACK;
    for (int signal : SIGNALS)
        sigaction(signal, &action, nullptr);
}

void Crash::PrepareThread()
{
    if (crashHandler) {
        thread_local const SignalStack stack;
    }
}

void Crash::WriteDump(const char* path) const
{
    Writer out(path, O_TRUNC);
    if (out.GetFile() < 0)
        return;
    out << "Commit: " COMMIT "\nSignal: " << NameOf(m_signal) << "\nAddress: ";
    out.Hex(reinterpret_cast<std::uintptr_t>(m_address)) << "\nThread: ";
    out.Decimal(syscall(SYS_gettid)) << "\n\nCall stack:\n";
    void* frames[64];
    backtrace_symbols_fd(frames, backtrace(frames, 64), out.GetFile());

    out << "\nMemory map:\n";
    const int map = open("/proc/self/maps", O_RDONLY | O_CLOEXEC);
    char buffer[4096];
    for (ssize_t count = 0; (count = read(map, buffer, sizeof buffer)) > 0;)
        out.Write(buffer, static_cast<std::size_t>(count));
    if (map >= 0)
        close(map);
}

void Crash::AppendRegisters(const char* path) const
{
    const auto& registers = static_cast<const ucontext_t*>(m_context)->uc_mcontext;
    struct Register {
        const char* name;
        std::uintptr_t value;
    };
#if defined(__x86_64__)
    const auto value = [&](int index) { return static_cast<std::uintptr_t>(registers.gregs[index]); };
    const Register list[] = {{"Eax", value(REG_RAX)}, {"Ebx", value(REG_RBX)}, {"Ecx", value(REG_RCX)},
                             {"Edx", value(REG_RDX)}, {"Edi", value(REG_RDI)}, {"Esi", value(REG_RSI)},
                             {"Ebp", value(REG_RBP)}, {"Eip", value(REG_RIP)}, {"Esp", value(REG_RSP)}};
#elif defined(__aarch64__)
    // Crash reports use the register names of another processor. Store the corresponding registers under
    // these names, and the first general registers under the remaining names.
    const Register list[] = {
        {"Eax", registers.regs[0]},  {"Ebx", registers.regs[1]}, {"Ecx", registers.regs[2]},
        {"Edx", registers.regs[3]},  {"Edi", registers.regs[4]}, {"Esi", registers.regs[5]},
        {"Ebp", registers.regs[29]}, {"Eip", registers.pc},      {"Esp", registers.sp}};
#else
#error "Name the registers of this processor."
#endif
    Writer out(path, O_APPEND);
    out << "Exception info\n";
    for (const Register& each : list)
        out << each.name << ":", out.Hex(each.value) << "\n";
}

bool Crash::WriteFile(const char* path, const void* data, std::size_t size)
{
    return Writer(path, O_TRUNC).Write(data, size);
}

void Crash::Restart(const char* argument)
{
    const char* const arguments[] = {programPath, argument, nullptr};
    // Unlike fork, _Fork doesn't wait for the locks of the heap, which the crashed thread may still hold.
    if (_Fork() == 0) {
        sigset_t none;
        sigemptyset(&none);
        sigprocmask(SIG_SETMASK, &none, nullptr);
        execv(programPath, const_cast<char* const*>(arguments));
        _exit(1);
    }
}
