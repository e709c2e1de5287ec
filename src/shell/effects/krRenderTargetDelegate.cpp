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
    // Hide the nodes on higher layers, which are drawn over the blurred picture anyway. Otherwise, a blurred
    // copy of them would remain when they disappear.
    for (TransformNode* node = Stage::Instance().GetRoot()->GetFirstChild(); node;
         node = node->GetNextSibling()) {
        if (node->GetLayer() > 0)
            Hide(node);
    }
}

// Hides the node by changing only its flag. SetVisible would also notify other code.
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
