/*
 * Places a level's picture on the screen. All levels hang below one shared zoom node, which is
 * created on first use. SetupRoot decides whether a level draws directly on that node or gets its
 * own root as a child of it, so it has to run before SetInitialView, which writes to whatever
 * GetRoot returns. Zoom gestures pass from UpdateZoom to the level's OnZoom, while Zoom does the
 * scaling itself.
 */
#include "game/level/LevelView.h"

#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "render/Gfx.h"

#include <algorithm>

namespace {
ref<TransformNode> zoomNode;

MoveRecognizer MakePanning()
{
    int width = 0;
    int height = 0;
    Gfx::Instance().GetResolution(width, height);
    const math::vector2 size(width, height);
    // Keep the position: creating a level must not move the level that is on the screen.
    const math::vector2 whereItIs(MoveRecognizer::NOT_GIVEN, MoveRecognizer::NOT_GIVEN);
    TransformNode* node = LevelView::GetZoomNode();
    return {node, node, {}, whereItIs, size.x, size.y, {0, 0, size.x, size.y}};
}

// Returns the layer for a new close-up: one above the open levels. Scenes are on layer 0, so the first
// close-up gets layer 1.
int GetLayerAboveCloseUps()
{
    // Closed levels count as 0. With open levels on layers 0 and 1, the result is 2.
    int highest = 0;
    for (const GameLevel* level : GameManager::Current()->GetLevels())
        highest = std::max(highest, level->IsClosed() ? 0 : level->GetLevelRoot()->GetLayer());
    return highest + 1;
}

// A null panel or a missing attribute gives `otherwise` silently; an attribute of another type is
// logged first.
float ReadFloat(const TransformNode* panel, const char* name, float otherwise)
{
    const ATTRIBUTE_DESCRIPTOR* attribute = panel ? panel->FindAttribute(name) : nullptr;
    if (!attribute)
        return otherwise;
    if (attribute->type == ATTRIBUTE_DESCRIPTOR::Float)
        return attribute->GetFloat();
    Log("GameLevel::SetInitialView: %s of %s is not of the type FLOAT, and is ignored", name,
        panel->GetName().c_str());
    return otherwise;
}
} // namespace

LevelView::LevelView(GameLevel& level) : m_level(level), m_panning(MakePanning())
{
    m_panning.SetFree(true);
    // Also zoom with the mouse wheel, not only with touch gestures.
    m_zooming.SetGestureModeOnly(false);
}

TransformNode* LevelView::GetZoomNode()
{
    if (!zoomNode) {
        zoomNode = Model::Create(nullptr);
        zoomNode->SetName("zoom_parent");
    }
    return zoomNode.Get();
}

TransformNode* LevelView::FindZoomNode()
{
    return zoomNode.Get();
}

void LevelView::SetupRoot(bool own)
{
    const int layer = GetLayerAboveCloseUps();
    m_ownRoot = own ? PaneObject::Create(GetZoomNode()) : nullptr;
    if (own)
        m_ownRoot->SetLayer(layer, true);
    // Don't pan in a close-up: panning moves the zoom node, and with it the scene behind.
    m_panning.SetFrozen(own);
    m_panning.SetLocked(own);
}

void LevelView::SetInitialView(const TransformNode* gamePanel)
{
    float zoom = ReadFloat(gamePanel, "InitialZoom", 1);
    // Written as a negation so that NaN is rejected too. A null panel can't get here, because it
    // yields 1.
    if (!(zoom > 0)) {
        Log("GameLevel::SetInitialView: InitialZoom of %s is not above 0: 1 is used instead",
            gamePanel->GetName().c_str());
        zoom = 1;
    }
    SetView({ReadFloat(gamePanel, "InitialPositionX", 0), ReadFloat(gamePanel, "InitialPositionY", 0)}, zoom);
}

void LevelView::SetView(math::vector2 position, float zoom)
{
    if (m_ownRoot) {
        // The own root is a child of the zoom node, so undo that node's position and scale. With
        // the node at x = 100 and scale 2, a wanted x of 300 and zoom of 1 become 100 and 0.5.
        const float inverse = 1 / GetZoomNode()->GetScale().x;
        position = (position - GetZoomNode()->GetPosition()) * inverse;
        zoom *= inverse;
    }
    GetRoot()->SetPosition(position);
    GetRoot()->SetScale({zoom, zoom});
}

void LevelView::UpdateZoom()
{
    if (!m_zooming.IsZooming())
        return;
    constexpr int centreAndZoom = 3;
    float values[3] = {};
    m_zooming.GetResult(values, centreAndZoom);
    m_level.OnZoom({values[0], values[1]}, values[2]);
}

void LevelView::Zoom(math::vector2 centre, float factor)
{
    TransformNode* root = GetRoot();
    // Without an own root, `root` is the zoom node itself, and its scale must not be counted
    // twice.
    const float before = GetZoomNode()->GetScale().x * (m_ownRoot ? root->GetScale().x : 1);
    if (before < 0.1f)
        Log("ZOOM: GameLevel::OnZoom - prevZoom < 0.1f ");
    if (centre.y < -0.1f)
        Log("ZOOM: GameLevel::OnZoom - pos.y < -0.1f ");
    if (centre.y > 768.1f)
        Log("ZOOM: GameLevel::OnZoom - pos.y > 768.1f ");

    // `factor` is the zoom to reach, not a step. Scaling the offset equally keeps the picture
    // fixed at `centre`: going from 1 to 1.5, an offset of -200 becomes -300.
    const math::vector2 fromCentre = root->GetPositionIn(nullptr) - centre;
    root->SetScale(root->GetScale() * (factor / before));
    root->SetPositionIn(centre + fromCentre * (factor / before), nullptr);
    m_panning.ApplyBounds();
}

void LevelView::Leave()
{
    m_panning.SetFrozen(true);
    if (m_ownRoot)
        m_ownRoot->Release();
    // From here on GetRoot returns the zoom node, and a second call, such as the destructor's,
    // releases nothing.
    m_ownRoot.Reset();
}
