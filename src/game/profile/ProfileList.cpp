/*
 * Shows the players page by page on controls that the user interface binds. BindListControls sets
 * the number of slots and empties them, so it must come before BindNameSlot. SetPage and
 * SelectSlot only change the state; RefreshList brings it to the controls.
 */
#include "game/profile/Profile.h"

#include "scene/sprites/SpriteText.h"
#include "text/EscapeTags.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>

void Profile::SetListColours(std::uint32_t current, std::uint32_t other)
{
    m_list.currentColour = current;
    m_list.otherColour = other;
}

void Profile::BindListControls(PanelControl* next, PanelControl* previous, int slotCount)
{
    m_list.next = next;
    m_list.previous = previous;
    m_list.slots.assign(static_cast<std::size_t>(std::max(slotCount, 0)), nullptr);
}

void Profile::BindNameSlot(int slot, PanelControl* control)
{
    if (slot >= 0 && slot < std::ssize(m_list.slots))
        m_list.slots[static_cast<std::size_t>(slot)] = control;
}

void Profile::RefreshList(bool goToCurrent)
{
    const int slotCount = static_cast<int>(m_list.slots.size());
    if (slotCount == 0)
        return;
    // Rounds up, with at least one page. With 5 slots, 10 players give 9 / 5 + 1 = 2 pages, and an
    // empty list gives 1.
    m_list.pageCount = std::max(GetProfileCount() - 1, 0) / slotCount + 1;
    // The list may have become shorter, so limit the old page to the last one.
    m_list.page =
        goToCurrent ? std::max(m_current, 0) / slotCount : std::min(m_list.page, m_list.pageCount - 1);

    for (int slot = 0; slot < slotCount; ++slot)
        RefreshSlot(slot, m_list.slots[static_cast<std::size_t>(slot)].Get());
    if (m_list.previous)
        m_list.previous->SetEnabled(m_list.page > 0);
    if (m_list.next)
        m_list.next->SetEnabled(m_list.page + 1 < m_list.pageCount);
}

void Profile::RefreshSlot(int slot, PanelControl* control) const
{
    if (!control)
        return;
    const int index = static_cast<int>(m_list.slots.size()) * m_list.page + slot;
    const std::u16string* name = GetName(index);
    control->SetTag(index);
    control->SetEnabled(name != nullptr);
    if (name)
        control->GetTextSprite()->SetColor(index == m_current ? m_list.currentColour : m_list.otherColour);
    control->SetTextW(name ? NarrowToWide(std::to_string(index + 1)) + u' ' + EscapeTags(*name) : u"");
}

void Profile::SetPage(int page)
{
    if (page >= 0 && page < m_list.pageCount)
        m_list.page = page;
}

// Only moves m_current; the loaded record still belongs to the previous player. Slots beyond the
// end of the list have tags without a name and are ignored.
void Profile::SelectSlot(const PanelControl* control)
{
    if (control && GetName(control->GetTag()))
        m_current = control->GetTag();
}
