// Settings for the sanitizers. They can't see into drivers and some libraries, and report errors there that
// aren't the program's. This file is linked into the game and into each test program, because the sanitizers
// don't look for these functions in a shared library.
#ifdef SANITIZED_BUILD
#include "platform/System.h"

#include <cstdlib>

#ifndef __has_feature
#define __has_feature(name) 0 // older versions of GCC lack it
#endif

#if __has_feature(thread_sanitizer)
// The thread sanitizer can't see how the threads of a graphics driver synchronise. So a driver that draws
// without a graphics card may not use threads.
[[gnu::constructor]] static void DrawOnOneThread()
{
    setenv("LP_NUM_THREADS", "0", 1);
}
#endif

// Graphics drivers don't free all their memory when they are unloaded. The leak checker can only recognise
// these leaks while the drivers are loaded, so never unload them.
extern "C" int dlclose(void*) noexcept
{
    return 0;
}

// The leak checker guesses where the thread-local memory of the drivers lies, and sometimes crashes after a
// wrong guess. Turn this off.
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

// If a display has no session, the window library leaks some bytes when it fails to reach the desktop's
// message bus. The sound library leaks some for each file that it rejects.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libdbus-1.so\nleak:libvorbisfile\n";
}

// The sound library communicates with its mixer thread through atomics. The thread sanitizer can't see them
// there, so it ignores everything that the library calls. A mutex that is released in the last step of such a
// call still seems to be released by the program. The second line ignores these mutexes.
extern "C" const char* __tsan_default_suppressions()
{
    return "called_from_lib:libopenal.so\nmutex:libopenal.so\n";
}
#endif
