#include "platform/sdl/XErrors.h"

#include <X11/Xlib.h>

#include <cstdio>

namespace {
void (*theListener)(const char* reason) = nullptr;

int OnError(Display* display, XErrorEvent* error)
{
    char text[128] = "";
    XGetErrorText(display, error->error_code, text, sizeof text);
    char reason[192];
    std::snprintf(reason, sizeof reason, "%s, request %i", text, error->request_code);
    if (theListener)
        theListener(reason);
    return 0;
}
} // namespace

void ContinueAfterXErrors(void (*report)(const char* reason))
{
    theListener = report;
    XSetErrorHandler(OnError);
}
