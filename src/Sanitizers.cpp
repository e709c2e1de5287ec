// What the sanitizers can't see into, the drivers above all, is none of the program's business.
// Linked into the game and into each test program, since the sanitizers don't ask a shared library.
#ifdef SANITIZED_BUILD
#include "platform/System.h"

#include <cstdlib>

#ifndef __has_feature
#define __has_feature(name) 0 // an older GCC
#endif

#if __has_feature(thread_sanitizer)
// The sanitizer can't see how the threads of a graphics driver agree. So a driver that draws in place of a
// graphics card gets no threads.
[[gnu::constructor]] static void DrawOnOneThread()
{
    setenv("LP_NUM_THREADS", "0", 1);
}
#endif

// The graphics drivers keep some memory when they are unloaded, which is none of the program's business. The
// leak checker can only tell them apart while they are there: here they are never unloaded.
extern "C" int dlclose(void*) noexcept
{
    return 0;
}

// The leak checker guesses where the drivers' thread-local memory lies, and now and then dies of a wrong
// guess.
extern "C" const char* __asan_default_options()
{
    return "intercept_tls_get_addr=0:print_suppressions=0";
}

// The leak checker looks at the program as a debugger does, of which a program can have but one.
extern "C" int __lsan_is_turned_off()
{
    return System::IsDebuggerAttached();
}

// On a display without a session the window library asks the desktop's bus in vain, which costs some bytes.
// So does each file that the sound library refuses.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libdbus-1.so\nleak:libvorbisfile\n";
}

// The sound library talks to its mixer through atomics, which the thread sanitizer can't see there: it leaves
// out what the library calls. But a mutex given back in a call's last step seems to be given back by the
// program.
extern "C" const char* __tsan_default_suppressions()
{
    return "called_from_lib:libopenal.so\nmutex:libopenal.so\n";
}
#endif
