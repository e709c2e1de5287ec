#pragma once

#include "minigames/mgBase.h"

// A lock with a code of decimal digits, which the panel gives or which is drawn once and kept in the profile.
// How digits get in is up to the derived puzzle.
class mgPasswordBase : public mgBase
{
public:
    void SaveState() override;

protected:
    static constexpr int NO_DIGIT = -1;

    void InitBoard() override;
    virtual void LoadOrCreateRandomCode();
    // Splits the code into its digits; from then on the lock takes input.
    virtual void SetupCode();
    virtual void ResetInput();

    // Calls OnDigitEntered, then one of the two after it. Ignored for a position that the code doesn't have.
    void EnterDigit(int position, int value);
    virtual void OnDigitEntered(int /*position*/, int /*value*/) {}
    virtual void OnDigitRight(int /*position*/, int /*value*/) {}
    virtual void OnDigitWrong(int /*position*/, int /*value*/) {}
    // Wins when all digits are right.
    virtual bool CheckCode();

    // 0 when the panel's makes no sense.
    int m_codeLength = 0;
    int m_controlValue = -1;
    // Both are empty until SetupCode.
    std::vector<int> m_rightDigits;
    std::vector<int> m_enteredDigits;
};
