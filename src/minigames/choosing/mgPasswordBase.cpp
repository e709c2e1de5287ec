/*
 * Holds the right digits and the entered digits of a lock and compares them. InitBoard reads the
 * length and the code, or has a random code made; SetupCode then splits the code and sizes both
 * lists. After that, EnterDigit stores each digit and passes it to the hooks, and CheckCode wins
 * when the lists are equal.
 */
#include "minigames/choosing/mgPasswordBase.h"

#include "minigames/PanelData.h"

#include <algorithm>

namespace {
constexpr const char* CODE_KEY = "Random_Code";
}

// --- Opening ---

void mgPasswordBase::InitBoard()
{
    const PaneObject* panel = GetGamePanel();
    if (const std::optional<int> length = RequireInt(panel, "CodeLength")) {
        if (*length >= 1 && *length <= 9)
            m_codeLength = *length;
        else
            ReportMistake(panel, "has a CodeLength that isn't between 1 and 9: the lock accepts no input");
    }
    m_controlValue = ReadInt(panel, "ControlValue").value_or(-1);
    if (m_codeLength == 0)
        return;
    if (m_controlValue < 0)
        LoadOrCreateRandomCode();
    else if (std::ssize(std::to_string(m_controlValue)) > m_codeLength)
        ReportMistake(panel, "has a ControlValue that is longer than CodeLength: no code opens the lock");
}

void mgPasswordBase::LoadOrCreateRandomCode()
{
    // A random code contains each digit from 1 to its length once.
    std::string digits("123456789", static_cast<std::size_t>(m_codeLength));
    m_controlValue = LoadValue(CODE_KEY);
    // Keep a stored code only if it has exactly these digits: with length 4, 3142 is kept, but
    // 3342 or 12345 is replaced.
    if (std::ranges::is_permutation(std::to_string(m_controlValue), digits))
        return;
    Shuffle(digits);
    m_controlValue = ParseInt(digits.c_str());
    SaveState();
}

void mgPasswordBase::SetupCode()
{
    m_rightDigits.resize(static_cast<std::size_t>(m_codeLength));
    int rest = m_controlValue;
    // Fill from the last digit backwards, so a short code gets leading zeros: 42 with length 4
    // becomes 0, 0, 4, 2. The first digit takes all that is left.
    for (std::size_t i = m_rightDigits.size(); i-- > 0; rest /= 10)
        m_rightDigits[i] = i > 0 ? rest % 10 : rest;
    ResetInput();
}

void mgPasswordBase::SaveState()
{
    SaveValue(CODE_KEY, m_controlValue);
}

// --- Input ---

void mgPasswordBase::ResetInput()
{
    m_enteredDigits.assign(m_rightDigits.size(), NO_DIGIT);
}

void mgPasswordBase::EnterDigit(int position, int value)
{
    const auto index = static_cast<std::size_t>(position);
    if (index >= m_enteredDigits.size())
        return;
    m_enteredDigits[index] = value;
    OnDigitEntered(position, value);
    if (IsClosed())
        return;
    // Compare `value`, not the stored digit, because OnDigitEntered may have cleared the input.
    if (value == m_rightDigits[index])
        OnDigitRight(position, value);
    else
        OnDigitWrong(position, value);
    SaveState();
}

bool mgPasswordBase::CheckCode()
{
    if (m_rightDigits.empty() || m_enteredDigits != m_rightDigits)
        return false;
    Win();
    return true;
}
