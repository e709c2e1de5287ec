#pragma once

#include "core/Singleton.h"
#include "scene/Model.h"
#include "shell/effects/BlurredPicture.h"
#include "shell/effects/krRenderTargetDelegate.h"
#include "shell/effects/krZoomFadeAnim.h"
#include "ui/PaneObject.h"

// Lets a close-up grow out of the clicked spot and shrink back into it, while a blurred picture of the scene
// replaces the scene behind it. The animation moves the close-up's root, which is the parent of its panel.
class krZoomEffect : public Singleton<krZoomEffect>, public ref_object
{
public:
    krZoomEffect();
    ~krZoomEffect() override;

    // Sets the point of the screen from which the next close-up grows.
    void SetZoomStart(math::vector2 point) { m_zoomStart = point; }
    // Starts the animation, which begins with a short wait. A panel without "bg_background" appears at once.
    void StartZoomIn(PaneObject* panel, float seconds);
    // Call this once a frame.
    void Update();
    // Creates the animation that shrinks the close-up, and starts to fade out the blurred picture. Null if
    // there is no panel. The caller must play the animation on the panel's parent.
    krZoomFadeAnim* CreateZoomOutAnim(PaneObject* panel, float seconds);

    // Returns the panel of the close-up that was last opened or closed.
    PaneObject* GetPanel() const { return m_panel.Get(); }
    // True while a picture of the scene is being blurred.
    bool IsBusy() const { return m_picture != nullptr; }

private:
    void PlayZoomIn(float seconds);
    void OnZoomInFinished(TransformNode* root);
    void ShowBlur(int texture);
    void AttachBlurToCloseUp();
    void ReleaseBlur();

    krRenderTargetDelegate m_delegate;
    // Null without graphics.
    std::unique_ptr<RenderTarget> m_target;
    std::unique_ptr<BlurredPicture> m_picture;
    // The blurred picture, until the close-up has its full size. Then the picture is attached to the
    // close-up's panel, and this reference is emptied.
    ref<Model> m_blur;

    ref<PaneObject> m_panel;
    math::vector2 m_zoomStart{640, 360};
    bool m_zoomedIn = false;
};
