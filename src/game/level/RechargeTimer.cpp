#include "game/level/RechargeTimer.h"

#include "game/profile/Profile.h"

#include <algorithm>

namespace {
constexpr int NOT_STORED = -1;
constexpr int READY = -2;
} // namespace

int RechargeTimer::GetPercent() const
{
    if (recharge <= 0 || left <= 0)
        return 100;
    // Use double: at the expert difficulty, the recharge time is so long that a float can't store single
    // seconds.
    const auto whole = static_cast<double>(recharge);
    return static_cast<int>(std::max(whole - static_cast<double>(left), 0.0) * 100 / whole);
}

void RechargeTimer::Load(float rechargeTime, const std::string& scope)
{
    const int stored = Profile::Instance().GetLocalInt(key, scope);
    loaded = true;
    recharge = rechargeTime;
    left = stored == NOT_STORED ? recharge : std::min(static_cast<float>(stored), recharge);
}

void RechargeTimer::Save(const std::string& scope) const
{
    constexpr float longest = 2e9f;
    Profile::Instance().SetLocalInt(key, left > 0 ? static_cast<int>(std::min(left, longest)) : READY, scope);
}

void RechargeTimer::CarryOver(const char* key, const std::string& from, const std::string& to)
{
    Profile& profile = Profile::Instance();
    if (profile.GetLocalInt(key, to) == NOT_STORED)
        profile.SetLocalInt(key, profile.GetLocalInt(key, from), to);
}
