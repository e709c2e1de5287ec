#pragma once

#include "minigames/choosing/mgPasswordBase.h"

// A lock with keys ("zone_item_*"): each enters its digit, or clears the input when it has none. A whole code
// that is wrong is cleared too.
class mgPassword : public mgPasswordBase
{
public:
    bool OnZoneClick(Model* zone, int touch) override;

protected:
    void InitBoard() override;
    bool HasControlAt(math::vector2 point) override { return IsAnyAt(m_keys, point); }
    void ResetInput() override;
    void OnDigitEntered(int position, int value) override;

    // The next one to be filled. The hooks find it raised already, or back at 0.
    int m_position = 0;

private:
    // The code has the same digit twice running. Only then can the second press of a double click be meant.
    bool HasDoubleDigit() const;

    std::vector<Model*> m_keys;
};
