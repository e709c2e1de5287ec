// The cheats for a scene with actions.
#include "adventure/scene/advAdventure2.h"

#include "adventure/scene/advSoundsList.h"
#include "adventure/travel/advGameManager.h"
#include "game/CheatNames.h"

#include <algorithm>

namespace {
// Gives developers shortcuts into a scene's actions: handing out the items that runnable actions
// ask for, outlining the zones of runnable actions, and showing a panel with a list of sounds.
// Except for the outlines, each part needs its cheat to be active. The functions that refresh or
// show the list have no effect until OpenSoundDebug has set m_soundList.
bool IsOn(const char* cheat)
{
    return advGameManager::Instance().IsCheatActive(cheat);
}
} // namespace

void advAdventure2::DebugAddNeededItems()
{
    RefreshSoundDebug();
    if (IsSearchRunning() || !IsOn(CHEAT_ADD_ITEMS))
        return;
    for (advActionBase* action : GetAllActions()) {
        // Actions that can't run yet are skipped, so items for later steps need another call after
        // some progress.
        if (!action->GetItemName().empty() && action->CanExecute(advActionParams(this)))
            GiveItem(action->GetItemName(), false);
    }
}

void advAdventure2::UpdateActiveZones()
{
    const advActionParams params(nullptr, nullptr, 0, this);
    for (advActionBase* action : GetAllActions()) {
        const auto zone = std::ranges::find_if(GetZones(), [&](const ref<Model>& node) {
            return node && node->GetName() == action->GetZoneName();
        });
        if (zone != GetZones().end() && action->CanExecute(params))
            (*zone)->GetWorldRect().Draw(0xFFFFFFFF);
    }
}

void advAdventure2::OpenSoundDebug()
{
    if (!IsOn(CHEAT_SOUND_LIST) || !GetGamePanel())
        return;
    auto list = std::make_unique<advSoundsList>(*this);
    if (!list->Open("SOUND_Debug"))
        return;
    // Until here, the unique_ptr deletes the list if Open fails, and m_soundList keeps its old
    // value.
    m_soundList = list.release();
    m_soundList->GetPanel()->AttachTo(GetGamePanel());
}

void advAdventure2::RefreshSoundDebug()
{
    if (m_soundList && IsOn(CHEAT_SOUND_LIST) && IsCurrent())
        m_soundList->Layout();
}

void advAdventure2::ShowSoundDebug(bool show)
{
    if (m_soundList && IsOn(CHEAT_SOUND_LIST))
        m_soundList->GetPanel()->SetVisible(show);
}
