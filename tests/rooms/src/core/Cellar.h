// A house out of order, for the check that must refuse it.
#include "platform/Ground.h"
#include "app/Roof.h"
