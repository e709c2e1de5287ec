#pragma once

#include "loading/IData.h"

// If a document is loaded with this object as its parent, its <Logo> elements are ignored.
class NoLogo : public IData
{
};
