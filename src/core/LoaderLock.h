#pragma once

// Holds the loader lock for a scope. The engine's tables are touched only under it, and a thread may take it
// again. Order of locks: loader, music, sound, pack.
class LoaderLock
{
public:
    LoaderLock() { Lock(); }
    ~LoaderLock() { Unlock(); }
    LoaderLock(const LoaderLock&) = delete;
    LoaderLock& operator=(const LoaderLock&) = delete;

    static void Lock();
    static void Unlock();

    // The loader threads that run. Changed under the lock; it can be read without.
    static int GetThreadCount();
    static void SetThreadCount(int count);
};

// Gives the loader lock up for a scope, however often this thread holds it: the loader threads work while the
// main thread waits for the screen.
class LoaderRelease
{
public:
    LoaderRelease();
    ~LoaderRelease();
    LoaderRelease(const LoaderRelease&) = delete;
    LoaderRelease& operator=(const LoaderRelease&) = delete;

private:
    int m_depth;
};
