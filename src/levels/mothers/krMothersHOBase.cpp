#include "levels/mothers/krMothersHOBase.h"

#include "audio/SoundManager.h"
#include "game/Cursors.h"
#include "game/profile/Profile.h"
#include "scene/ShowNode.h"
#include "shell/story/krGameManager.h"

#include <algorithm>

void krMothersHOBase::Init(const std::string& level, const std::string& chapter,
                           const std::string& previousLevel, const std::string& previousChapter)
{
    // This call begins the search, and shows all objects on its list. If the compartment is shut, its object
    // must be hidden again afterwards.
    krAdventureHO::Init(level, chapter, previousLevel, previousChapter);
    if (!m_plan.compartment)
        return;
    const bool shut = IsShut();
    Show(FindPicture(m_plan.compartment->closedPicture), shut);
    Show(FindPicture(m_plan.compartment->openPicture), !shut);
    if (Model* object = FindHiddenObject()) {
        if (shut) {
            Show(object, false);
            ShowShadows(object, false);
        }
        SetItemLock(object, shut, m_plan.compartment->zone);
    }
}

void krMothersHOBase::OnHOItemShown(Model* node)
{
    for (const Tool& tool : m_plan.tools) {
        if (node->GetName().find(tool.word) == std::string::npos)
            continue;
        // This function is called again when the word is locked (see SetItemLock), so the tool may already be
        // draggable.
        if (Model* thing = FindObject(tool.node);
            thing && !IsDragable(thing) && !IsActionExecuted(tool.action))
            AddDragableItem(thing);
    }
}

bool krMothersHOBase::OnDrop(TransformNode* item, Model* zone)
{
    // Don't show the remark while an action is using the item, which may still be in the player's hand.
    const bool isIdle = !zone && item && !IsInUse(item);
    for (const Tool& tool : m_plan.tools) {
        if (isIdle && item->GetName() == tool.node)
            ShowTutorialText(tool.remark);
    }
    return krAdventureHO::OnDrop(item, zone);
}

bool krMothersHOBase::IsToolZoneDisabled(const Model* zone)
{
    return zone && std::ranges::any_of(m_plan.tools, [&](const Tool& tool) {
               const advActionBase* use = FindAction(tool.action);
               return use && use->GetZoneName() == zone->GetName() && !IsDragable(FindObject(tool.node));
           });
}

// --- The compartment ---

bool krMothersHOBase::IsZoneVisible(Model* zone)
{
    return OpensCompartment(zone) || (!IsToolZoneDisabled(zone) && krAdventureHO::IsZoneVisible(zone));
}

bool krMothersHOBase::UpdateZoneCursor(Model* zone, Model* item, bool over)
{
    // Don't look for actions when the pointer leaves the zone. This also happens when the program exits,
    // after the scene's actions have been destroyed.
    if (!over)
        return krAdventureHO::UpdateZoneCursor(zone, item, false);
    if (item || GetRunningDrag() || !OpensCompartment(zone))
        return !IsToolZoneDisabled(zone) && krAdventureHO::UpdateZoneCursor(zone, item, true);
    krGameManager::Instance().SetCursor(CURSOR_TAKE);
    return true;
}

bool krMothersHOBase::ActivateZone(Model* zone, Model* item, int touch)
{
    if (!item && OpensCompartment(zone)) {
        OpenCompartment(zone);
        return true;
    }
    if (Model* object = item ? nullptr : FindObjectHeldBy(zone))
        return OnZoneClick(object, touch);
    return !IsToolZoneDisabled(zone) && krAdventureHO::ActivateZone(zone, item, touch);
}

Model* krMothersHOBase::FindObjectHeldBy(const Model* zone) const
{
    const auto found = std::ranges::find_if(m_plan.tools, [&](const Tool& tool) {
        return tool.holder && zone && zone->GetName() == tool.holder && IsActionExecuted(tool.action);
    });
    return found != m_plan.tools.end() ? FindObject(found->word) : nullptr;
}

void krMothersHOBase::OpenCompartment(Model* zone)
{
    const Compartment& compartment = *m_plan.compartment;
    Profile::Instance().SetChapterInt(compartment.opened, 1, GetChapter());
    ClearHoverZone();
    RemoveZone(zone);
    PlaySoundEffect(compartment.sound);
    FadeOut(FindPicture(compartment.closedPicture));
    FadeIn(FindPicture(compartment.openPicture));
    if (Model* object = FindHiddenObject()) {
        FadeIn(object);
        ShowShadows(object, true);
        SetItemLock(object, false, compartment.zone);
    }
}

bool krMothersHOBase::IsShut() const
{
    return Profile::Instance().GetChapterInt(m_plan.compartment->opened, GetChapter()) <= 0;
}

bool krMothersHOBase::OpensCompartment(const Model* zone) const
{
    return m_plan.compartment && zone &&
           zone->GetName().find(m_plan.compartment->zone) != std::string::npos && IsShut();
}

Model* krMothersHOBase::FindHiddenObject() const
{
    Model* object = FindObject(m_plan.compartment->object);
    return object && object->GetTag() != STATE_GONE ? object : nullptr;
}
