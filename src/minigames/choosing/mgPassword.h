#pragma once

#include "minigames/choosing/mgPasswordBase.h"

// A code lock with keys, the nodes "zone_item_*". Each key enters its digit. A key without a digit clears the
// input. The input is also cleared when the player has entered a complete but wrong code.
class mgPassword : public mgPasswordBase
{
public:
    bool OnZoneClick(Model* zone, int touch) override;

protected:
    void InitBoard() override;
    bool HasControlAt(math::vector2 point) override { return IsAnyAt(m_keys, point); }
    void ResetInput() override;
    void OnDigitEntered(int position, int value) override;

    // The position of the next digit. When OnDigitEntered is called, this is already the position after the
    // entered digit.
    int m_position = 0;

private:
    // True if the code has the same digit twice in a row. Only then does the second press of a double click
    // on a key count.
    bool HasDoubleDigit() const;

    std::vector<Model*> m_keys;
};
