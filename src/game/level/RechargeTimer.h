#pragma once

#include <string>

// The charge of the hint button or the skip button. Times are in seconds.
struct RechargeTimer {
    void Restart(float seconds) { recharge = left = seconds; }
    int GetPercent() const;

    // Load and Save handle the seconds that are left until the button is charged, which are stored in a scope
    // of the profile. If the scope contains no value, the charge starts empty.
    void Load(float rechargeTime, const std::string& scope);
    void Save(const std::string& scope) const;
    // Copies the charge to another scope, unless that scope already has one.
    static void CarryOver(const char* key, const std::string& from, const std::string& to);

    const char* key;
    float recharge = -1;
    float left = -1;
    bool loaded = false;
};
