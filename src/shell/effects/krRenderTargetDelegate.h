#pragma once

#include "render/RenderTarget.h"
#include "scene/TransformNode.h"

#include <utility>
#include <vector>

// Hides everything that lies over the scene, such as the close-up, the bar, remarks and the cursor, while the
// scene tree is drawn into the picture that will be blurred.
class krRenderTargetDelegate : public IRenderTargetDelegate
{
public:
    void SetCloseUp(TransformNode* root) { m_closeUp = root; }

    void BeforeRender(RenderTarget&) override;
    // Shows the nodes again that BeforeRender has hidden.
    void AfterRender(RenderTarget&) override;

    // True if a picture was drawn since the last call.
    bool WasDrawnSinceLastCall() { return std::exchange(m_drawn, false); }

private:
    void HideOverlays();
    void Hide(TransformNode* node);

    ref<TransformNode> m_closeUp;
    std::vector<ref<TransformNode>> m_hidden;
    bool m_drawn = false;
};
