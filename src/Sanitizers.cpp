// Settings for the sanitizers. Without these settings, the sanitizers also report errors in drivers and
// libraries, which the program can't avoid. This file is linked into the game and into each test program,
// because the sanitizers don't look for these functions in a shared library.
#ifdef SANITIZED_BUILD
#include "platform/System.h"

#include <cstdlib>

#ifndef __has_feature
#define __has_feature(name) 0 // older versions of GCC lack it
#endif

#if __has_feature(thread_sanitizer)
// The thread sanitizer can't see how the threads of a graphics driver synchronise. So make the software
// renderer draw on the calling thread.
[[gnu::constructor]] static void DrawOnOneThread()
{
    setenv("LP_NUM_THREADS", "0", 1);
}
#endif

// Never unloads a library. Graphics drivers don't free all their memory when they are unloaded, and the leak
// checker would then report it as leaked.
extern "C" int dlclose(void*) noexcept
{
    return 0;
}

// Turns off the leak checker's search for the thread-local memory of loaded libraries. The search guesses
// where this memory lies, and sometimes crashes after a wrong guess.
extern "C" const char* __asan_default_options()
{
    return "intercept_tls_get_addr=0:print_suppressions=0";
}

// Turns the leak checker off under a debugger. The checker attaches to the program like another debugger, and
// a program can only have one.
extern "C" int __lsan_is_turned_off()
{
    return System::IsDebuggerAttached();
}

// Ignores the leaks of two libraries. libdbus leaks some bytes if it can't reach the desktop's message bus.
// libvorbisfile leaks some bytes for each file that it rejects.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libdbus-1.so\nleak:libvorbisfile\n";
}

// Ignores all calls that OpenAL makes. OpenAL communicates with its mixer thread through atomics, which the
// thread sanitizer can't see in this library.
//
// Also ignores OpenAL's mutexes: if OpenAL releases a mutex in the last step of a function, the release seems
// to come from the program.
extern "C" const char* __tsan_default_suppressions()
{
    return "called_from_lib:libopenal.so\nmutex:libopenal.so\n";
}
#endif
