#pragma once

// Keeps the program running if X11 rejects a request, and calls `report` with the reason. By default, the
// program would end. This function has its own file because the X11 header defines common names, such as
// Window.
void ContinueAfterXErrors(void (*report)(const char* reason));
