// The graphics drivers keep some memory when they are unloaded, which is none of the program's business. The
// leak checker can only tell them apart while they are there: in tests they are never unloaded.
#ifdef SANITIZED_BUILD
extern "C" int dlclose(void*) noexcept
{
    return 0;
}
#endif
