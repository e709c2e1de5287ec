#pragma once

#include "loading/cache/CacheFormat.h"
#include "loading/cache/CacheText.h"

// How the records of panels stand in the data cache: each body begins with a tag that tells its class. The
// tags of controls are their kinds.
enum RecordTag : std::uint32_t {
    TAG_STYLE = FourCC("BTST"),
    TAG_PANEL = FourCC("PNL_"),
    TAG_TEXT = FourCC("TEXT"),
};
