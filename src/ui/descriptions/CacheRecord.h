#pragma once

#include "loading/cache/CacheFormat.h"
#include "loading/cache/CacheText.h"

// The tags of panel records in the data cache. Each record starts with a tag that identifies its class. For
// controls, the tag is the ControlKind.
enum RecordTag : std::uint32_t {
    TAG_STYLE = FourCC("BTST"),
    TAG_PANEL = FourCC("PNL_"),
    TAG_TEXT = FourCC("TEXT"),
};
