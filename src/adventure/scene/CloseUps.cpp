#include "adventure/scene/CloseUps.h"

#include "adventure/scene/advAdventure.h"
#include "adventure/travel/advGameManager.h"
#include "input/Mouse.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

namespace {
const std::string ZOOM_ZONE = "zone_zoom_";
} // namespace

void CloseUps::Setup()
{
    if (!m_scene.GetGamePanel())
        return;
    Model* parent = Model::Create(m_scene.GetGamePanel());
    parent->SetName("bg_HOZoomParent");
    parent->SetSort(600, true, true);

    for (Model* zone : m_scene.FindObjects(ZOOM_ZONE + "*")) {
        // Hide the zone until the search asks for an object in its close-up.
        zone->SetVisible(false);
        if (PaneObject* panel = OpenPanel(zone)) {
            panel->SetLayer(1, true);
            panel->SetVisible(false);
        }
    }
}

PaneObject* CloseUps::OpenPanel(const Model* zone)
{
    const char* closeUp = zone ? zone->GetNameTail(ZOOM_ZONE.size()) : nullptr;
    if (!closeUp)
        return nullptr;
    const std::string name = m_scene.GetChapter() + "_" + closeUp;
    PaneObject* open = PanelManager::Instance().FindPanel(name.c_str());
    return open ? open : m_scene.OpenScenePanel(name);
}

Model* CloseUps::FindZone(const TransformNode* panel) const
{
    if (!panel)
        return nullptr;
    return m_scene.FindObject(ZOOM_ZONE + panel->GetName().substr(panel->GetName().find('_') + 1));
}

bool CloseUps::Open(const Model* zone)
{
    if (m_open || !m_scene.IsSearchRunning(SEARCH_LIST))
        return false;
    m_open = OpenPanel(zone);
    if (!m_open)
        return false;
    m_open->SetVisible(true);
    m_openBackground = m_scene.FindObject("bg_background", m_open.Get());
    // Reset the cursor: the pointer still rests on the zone, which does nothing now.
    m_scene.ClearHoverZone();
    m_scene.RefreshLabels();
    return true;
}

void CloseUps::Hide()
{
    m_openBackground.Reset();
    if (!m_open)
        return;
    // Drop the second press of a double click, which would hit the scene below.
    Mouse::Instance().DropSecondPress();
    m_open->SetVisible(false);
    m_open.Reset();
    m_scene.RefreshLabels();
}

bool CloseUps::IsInView(const TransformNode* node) const
{
    return node && PanelControl::FindPane(node) == (m_open ? m_open.Get() : m_scene.GetGamePanel());
}

bool CloseUps::IsInClosedCloseUp(const TransformNode& node)
{
    const PaneObject* panel = PanelControl::FindPane(&node);
    return panel && !panel->HasFlags(TransformNode::Visible);
}

void CloseUps::CloseOnClickOutside()
{
    // First, close the close-up inside the search. If the scene is itself a close-up, the next click closes
    // the scene.
    Model* background = m_open ? m_openBackground.Get() : m_ownBackground.Get();
    if (!background || !m_scene.IsClickedBeside(*background))
        return;
    if (m_open)
        m_scene.HideZoomFrame();
    else if (m_scene.IsOverlay() && !advGameManager::Instance().IsInputBlocked())
        m_scene.Close(false);
}
