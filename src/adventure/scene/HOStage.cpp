#include "adventure/scene/HOStage.h"

#include "core/Log.h"
#include "game/profile/Profile.h"

namespace {
// Returns a temporary buffer instead of a string, because conditions call this in every frame.
const char* GetKey(const std::string& location, const std::string& chapter)
{
    return FormatString("%s_%s_HOStage", chapter.c_str(), location.c_str());
}
} // namespace

int GetHOStage(const std::string& location, const std::string& chapter)
{
    return Profile::Instance().GetGlobalInt(GetKey(location, chapter));
}

void SetHOStage(const std::string& location, const std::string& chapter, int stage)
{
    Profile::Instance().SetGlobalInt(GetKey(location, chapter), stage);
}
