// These includes are forbidden on purpose, to test that cmake/CheckRooms.cmake refuses them.
#include "platform/Ground.h"
#include "app/Roof.h"
