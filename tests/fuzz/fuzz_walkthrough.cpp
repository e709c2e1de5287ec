// Fuzzes the text of the walkthrough. Each record must belong to a section of the contents. The name of the
// record's screenshot must consist of three digits, so that it can't be a path.
#include "shell/menus/WalkthroughText.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    const WalkthroughText text = WalkthroughText::Parse({reinterpret_cast<const char*>(data), size});
    for (const WalkthroughRecord& record : text.records) {
        if (record.screenshot.size() != 3 ||
            record.screenshot.find_first_not_of("0123456789") != std::string::npos ||
            std::ranges::count(text.contents, record.section) != 1)
            std::abort();
    }
    return 0;
}
