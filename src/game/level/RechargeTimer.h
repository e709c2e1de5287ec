#pragma once

#include <string>

// The charge of the hint or of the skip button; times are seconds.
struct RechargeTimer {
    void Restart(float seconds) { recharge = left = seconds; }
    int GetPercent() const;

    // What is left, from and to a scope of the profile. Where nothing is stored the charge is empty.
    void Load(float rechargeTime, const std::string& scope);
    void Save(const std::string& scope) const;
    // Into a scope where nothing is stored yet.
    static void CarryOver(const char* key, const std::string& from, const std::string& to);

    const char* key;
    float recharge = -1;
    float left = -1;
    bool loaded = false;
};
