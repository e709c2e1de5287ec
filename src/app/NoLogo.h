#pragma once

#include "loading/IData.h"

// A document that is read for this object doesn't queue its logos.
class NoLogo : public IData
{
};
