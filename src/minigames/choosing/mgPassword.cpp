/*
 * Turns clicks on keys into digits, entered from the first position to the last. SetupCode runs at
 * the end of InitBoard, and until then clicks are not handled.
 */
#include "minigames/choosing/mgPassword.h"

#include "minigames/BoardNodes.h"
#include "minigames/PanelData.h"

void mgPassword::InitBoard()
{
    mgPasswordBase::InitBoard();
    m_keys = RequireNodes("zone_item_*");
    for (Model* key : m_keys) {
        RequireInt(key, "Bit");
        AddZone(key);
    }
    SetupCode();
}

void mgPassword::ResetInput()
{
    mgPasswordBase::ResetInput();
    m_position = 0;
}

bool mgPassword::OnZoneClick(Model* zone, int)
{
    if (m_enteredDigits.empty() || !NameContains(*zone, "zone_item"))
        return false;
    // Increase m_position before the call, because EnterDigit may reset m_position to 0.
    if (!IsOver() && (HasDoubleDigit() || AcceptClick(zone)))
        EnterDigit(m_position++, ReadInt(zone, "Bit").value_or(NO_DIGIT));
    return true;
}

bool mgPassword::HasDoubleDigit() const
{
    return std::ranges::adjacent_find(m_rightDigits) != m_rightDigits.end();
}

void mgPassword::OnDigitEntered(int position, int value)
{
    // Test the code only at the last position. A wrong code of 4 digits is therefore cleared after
    // the fourth key, not at the first wrong one.
    if (value == NO_DIGIT || (position == m_codeLength - 1 && !CheckCode()))
        ResetInput();
}
