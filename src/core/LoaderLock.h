#pragma once

// Protects the engine's data, which the main thread shares with the threads that load documents. Holds the
// lock until the end of the scope. A thread that holds the lock can take it again.
//
// If you need several locks, take them in this order: the loader lock, MusicManager's lock, SoundManager's
// lock, the lock of the packs in loading/file.cpp.
class LoaderLock
{
public:
    LoaderLock() { Lock(); }
    ~LoaderLock() { Unlock(); }
    LoaderLock(const LoaderLock&) = delete;
    LoaderLock& operator=(const LoaderLock&) = delete;

    static void Lock();
    static void Unlock();

    // The number of running loader threads. Change it only under the lock. Reading it needs no lock.
    static int GetThreadCount();
    static void SetThreadCount(int count);
};

// Releases the loader lock until the end of the scope, even if this thread has taken it several times. While
// loader threads are running, the main thread does this in every frame, so that they can take the lock.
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
