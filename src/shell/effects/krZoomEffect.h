#pragma once

#include "core/Singleton.h"
#include "scene/Model.h"
#include "shell/effects/BlurredPicture.h"
#include "shell/effects/krRenderTargetDelegate.h"
#include "shell/effects/krZoomFadeAnim.h"
#include "ui/PaneObject.h"

// Lets a close-up grow out of the spot that was clicked and shrink back into it, while the scene behind it
// gives way to a blurred picture of itself. What moves is the close-up's root, the parent of its panel.
class krZoomEffect : public Singleton<krZoomEffect>, public ref_object
{
public:
    krZoomEffect();
    ~krZoomEffect() override;

    // A point of the screen.
    void SetZoomStart(math::vector2 point) { m_zoomStart = point; }
    // After a short wait. A panel without "bg_background" is simply there.
    void StartZoomIn(PaneObject* panel, float seconds);
    // Once a frame.
    void Update();
    // The blur begins to fade. The caller plays the animation on the panel's parent; null without a panel.
    krZoomFadeAnim* CreateZoomOutAnim(PaneObject* panel, float seconds);

    // The panel of the close-up that came or went last.
    PaneObject* GetPanel() const { return m_panel.Get(); }
    // A picture of the scene is being blurred.
    bool IsBusy() const { return m_picture != nullptr; }

private:
    void PlayZoomIn(float seconds);
    void OnZoomInFinished(TransformNode* root);
    void ShowBlur(int texture);
    void HandOverBlur();
    void ReleaseBlur();

    krRenderTargetDelegate m_delegate;
    // Null when nothing is drawn.
    std::unique_ptr<RenderTarget> m_target;
    std::unique_ptr<BlurredPicture> m_picture;
    // The blurred picture waits under the stage's root until the close-up has come to rest, and then goes to
    // its panel.
    ref<Model> m_blur;

    ref<PaneObject> m_panel;
    math::vector2 m_zoomStart{640, 360};
    bool m_zoomedIn = false;
};
