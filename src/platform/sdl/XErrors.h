#pragma once

// From now on the program outlives a request that X11 refuses, and this is told why. By default it would end.
// Apart from all else, since the header of X11 takes common names such as Window.
void OutliveXErrors(void (*tell)(const char* reason));
