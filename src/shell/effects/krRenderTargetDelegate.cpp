#include "shell/effects/krRenderTargetDelegate.h"

#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "scene/Stage.h"
#include "shell/bar/krGamePlayMenu.h"

void krRenderTargetDelegate::BeforeRender(RenderTarget&)
{
    Hide(m_closeUp.Get());
    Hide(Stage::Instance().GetOverlayRoot());
    if (const krGamePlayMenu* bar = krGamePlayMenu::Current())
        Hide(bar->GetPane());
    HideOverlays();
}

void krRenderTargetDelegate::HideOverlays()
{
    for (const GameLevel* level : GameManager::Current()->GetLevels()) {
        Hide(level->GetTutorialTextPanel());
        Hide(level->GetClosedTutorialTextPanel());
    }
    // These are drawn over the blurred picture anyway, and would leave their ghosts in it when they go.
    for (TransformNode* node = Stage::Instance().GetRoot()->GetFirstChild(); node;
         node = node->GetNextSibling()) {
        if (node->GetLayer() > 0)
            Hide(node);
    }
}

// By its flag alone: to all who watch the node, it has never been away.
void krRenderTargetDelegate::Hide(TransformNode* node)
{
    if (!node || !node->HasFlags(TransformNode::Visible))
        return;
    node->SetFlags(node->GetFlags() & ~TransformNode::Visible);
    m_hidden.emplace_back(node);
}

void krRenderTargetDelegate::AfterRender(RenderTarget&)
{
    for (const ref<TransformNode>& node : m_hidden) {
        if (node)
            node->AddFlags(TransformNode::Visible);
    }
    m_hidden.clear();
    m_drawn = true;
}
