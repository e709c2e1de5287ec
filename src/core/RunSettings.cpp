#include "core/RunSettings.h"

#include "core/Singleton.h"

namespace {
const ResetAfterServices reset([] { GetRunSettings() = {}; });
} // namespace

bool RunSettings::IsMobile() const
{
    if (!IsTouchScreen())
        return false;
    if (mobile >= 0)
        return mobile != 0;
    return platformCode == 2 || platformCode == 4 || platformCode == 6;
}

RunSettings& GetRunSettings()
{
    // Never freed, because the destructors of services still read the settings.
    static auto* const settings = new RunSettings;
    return *settings;
}
