/*
 * Puts a blurred copy of the scene behind a close-up, and builds the animation for zooming out.
 * StartZoomIn adds the render target for one picture; Update notices when it has been drawn,
 * captures it, and shows it when the blur is done. The picture and the zoom can finish in either
 * order: m_zoomedIn and m_blur record which came first, and the later one moves the picture from
 * the scene's root into the close-up.
 */
#include "shell/effects/krZoomEffect.h"

#include "anim/Animator.h"
#include "app/Application.h"
#include "render/Gfx.h"
#include "scene/sprites/Sprite.h"

namespace {
// Half the width and height of the screen: in a blurred picture, nobody sees the difference.
constexpr int PICTURE_WIDTH = 640;
constexpr int PICTURE_HEIGHT = 360;
// Brings the picture back to 1280 by 720.
constexpr float PICTURE_SCALE = 2;
constexpr const char* BLUR = "BlurModel";
constexpr float WAIT = 0.2f;

// Attaches the blurred picture to a parent, so that it covers the whole screen and lies half a layer behind
// the close-up.
void AttachBlur(Model& blur, TransformNode* parent, const PaneObject& closeUp)
{
    blur.AttachTo(parent);
    blur.SetLayer(closeUp.GetLayer(), false);
    math::vector2 scale(PICTURE_SCALE, PICTURE_SCALE);
    // Dividing by the scale of each ancestor cancels it out: under a single parent scaled by 0.5,
    // the picture's own scale is 4. With a null parent the loop doesn't run.
    for (const TransformNode* node = parent; node; node = node->GetParent())
        scale = {scale.x / node->GetScale().x, scale.y / node->GetScale().y};
    blur.SetScale(scale);
    blur.SetWorldPosition({0, 0});
    blur.SetSort(-Sprite::SORT_VALUES_PER_LAYER / 2, true, false);
}
} // namespace

krZoomEffect::krZoomEffect() : m_target(Gfx::Instance().CreateRenderTarget(PICTURE_WIDTH, PICTURE_HEIGHT, 0))
{
    if (m_target)
        m_target->SetDelegate(&m_delegate);
}

krZoomEffect::~krZoomEffect()
{
    ReleaseBlur();
    if (Gfx::IsAlive())
        Gfx::Instance().RemoveRenderTarget(m_target.get());
}

// --- Zooming in ---

void krZoomEffect::StartZoomIn(PaneObject* panel, float seconds)
{
    ReleaseBlur();
    m_panel = panel;
    if (!panel)
        return;
    PlayZoomIn(seconds);
    if (m_target) {
        m_delegate.SetCloseUp(panel->GetParent());
        Gfx::Instance().AddRenderTarget(m_target.get());
    }
}

void krZoomEffect::PlayZoomIn(float seconds)
{
    // A panel without the child "bg_background" isn't animated here, so it counts as zoomed in at
    // once.
    m_zoomedIn = !m_panel->FindDirectChild<Model>("bg_background");
    m_panel->SetAttributeFloat("AnimStartPosX", m_zoomStart.x);
    m_panel->SetAttributeFloat("AnimStartPosY", m_zoomStart.y);
    if (m_zoomedIn)
        return;
    TransformNode* root = m_panel->GetParent();
    // The wait is passed as a share of the whole time: for a zoom of 0.6 seconds, it is 0.2 / 0.8
    // = 0.25.
    Animator* animator = root->StartAnimation(
        krZoomFadeAnim::CreateIn(*root, m_zoomStart, WAIT / (seconds + WAIT)), seconds + WAIT);
    if (animator)
        animator->Add(this, &krZoomEffect::OnZoomInFinished);
}

void krZoomEffect::OnZoomInFinished(TransformNode* root)
{
    // Do nothing if the close-up was destroyed during its animation, or if another one has been opened.
    if (!m_panel || m_panel->GetParent() != root)
        return;
    m_zoomedIn = true;
    AttachBlurToCloseUp();
}

// --- The blurred scene ---

void krZoomEffect::Update()
{
    if (m_delegate.WasDrawnSinceLastCall()) {
        // One picture is enough, so the target is removed as soon as it has been drawn.
        Gfx::Instance().RemoveRenderTarget(m_target.get());
        if (m_panel && !IsBusy())
            m_picture = BlurredPicture::Capture(*m_target);
    } else if (m_picture && m_picture->IsDone()) {
        // CreateZoomOutAnim sets bFadeOut. A picture that becomes ready after that is dropped.
        if (m_panel && m_panel->GetAttributeInt("bFadeOut") != 1)
            ShowBlur(m_picture->Upload());
        m_picture.reset();
    }
    if (!m_panel)
        ReleaseBlur();
}

void krZoomEffect::ShowBlur(int texture)
{
    ReleaseBlur();
    m_blur = Model::Create(nullptr);
    m_blur->SetName(BLUR);
    m_blur->SetModelByName("MiniAdventureBackground");
    Sprite* sprite = m_blur->GetSprite(0);
    if (!sprite) {
        LogOnce(BLUR,
                "Zoom effect: no model MiniAdventureBackground, the scene behind close-ups stays sharp");
        ReleaseBlur();
        return;
    }
    const math::rect whole(0, 0, PICTURE_WIDTH, PICTURE_HEIGHT);
    const int placeholder = sprite->GetTexture();
    sprite->SetTextureRect(texture, &whole);
    Gfx::Instance().ReleaseTexture(placeholder);

    AttachBlur(*m_blur.Get(), nullptr, *m_panel.Get());
    m_blur->PlayAnimation("fadein", 0.6f);
    // During the zoom the picture stays at the root. AttachBlur works out its scale just once, so
    // it would grow with the close-up.
    if (m_zoomedIn)
        AttachBlurToCloseUp();
}

void krZoomEffect::AttachBlurToCloseUp()
{
    if (m_blur)
        AttachBlur(*m_blur.Get(), m_panel.Get(), *m_panel.Get());
    // From here on, ReleaseBlur no longer reaches the picture, and CreateZoomOutAnim finds it by
    // the name BLUR.
    m_blur.Reset();
}

void krZoomEffect::ReleaseBlur()
{
    if (m_blur)
        m_blur->Release();
}

// --- Zooming out ---

krZoomFadeAnim* krZoomEffect::CreateZoomOutAnim(PaneObject* panel, float)
{
    if (!panel)
        return nullptr;
    TransformNode* root = panel->GetParent();
    // If the close-up is still growing, give it its full size first.
    root->RemoveAnimators();
    // This hands a waiting picture to the close-up, so that ReleaseBlur doesn't remove it and the
    // lookup below finds it.
    OnZoomInFinished(root);
    ReleaseBlur();
    m_panel = panel;

    if (Model* blur = panel->FindDirectChild<Model>(BLUR)) {
        // Back at the scene's root, the picture fades out without following the close-up's
        // animation.
        AttachBlur(*blur, nullptr, *panel);
        blur->PlayAnimationThen("fadeout", 0.2f, Application::ReleaseNode);
    }
    panel->SetAttributeInt("bFadeOut", 1);
    // PlayZoomIn stored the start point in the panel, so the way back doesn't depend on the
    // current m_zoomStart.
    return krZoomFadeAnim::CreateOut(
        *root, {panel->GetAttributeFloat("AnimStartPosX"), panel->GetAttributeFloat("AnimStartPosY")});
}
