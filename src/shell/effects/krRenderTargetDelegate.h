#pragma once

#include "render/RenderTarget.h"
#include "scene/TransformNode.h"

#include <utility>
#include <vector>

// Keeps all that lies over the scene out of the picture that is taken of it: the close-up, the bar, remarks,
// notices and the cursor.
class krRenderTargetDelegate : public IRenderTargetDelegate
{
public:
    void SetCloseUp(TransformNode* root) { m_closeUp = root; }

    void BeforeRender(RenderTarget&) override;
    // What was hidden before stays hidden.
    void AfterRender(RenderTarget&) override;

    // True once for each picture that was drawn.
    bool TakeDrawn() { return std::exchange(m_drawn, false); }

private:
    void HideOverlays();
    void Hide(TransformNode* node);

    ref<TransformNode> m_closeUp;
    std::vector<ref<TransformNode>> m_hidden;
    bool m_drawn = false;
};
