#pragma once

#include "minigames/mgBase.h"

// Base class of locks with a code of decimal digits. The code comes from the panel. If the panel has none, a
// random code is created once and stored in the profile. The derived class decides how the player enters
// digits.
class mgPasswordBase : public mgBase
{
public:
    void SaveState() override;

protected:
    static constexpr int NO_DIGIT = -1;

    void InitBoard() override;
    virtual void LoadOrCreateRandomCode();
    // Splits the code into its digits. The lock ignores all input until this was called.
    virtual void SetupCode();
    virtual void ResetInput();

    // Stores the digit, and reports it to the functions below. Ignores a position that the code doesn't have.
    void EnterDigit(int position, int value);
    virtual void OnDigitEntered(int /*position*/, int /*value*/) {}
    virtual void OnDigitRight(int /*position*/, int /*value*/) {}
    virtual void OnDigitWrong(int /*position*/, int /*value*/) {}
    // If all digits are right, wins the puzzle and returns true.
    virtual bool CheckCode();

    // 0 if the panel has no valid length.
    int m_codeLength = 0;
    int m_controlValue = -1;
    // Both lists are empty until SetupCode is called.
    std::vector<int> m_rightDigits;
    std::vector<int> m_enteredDigits;
};
