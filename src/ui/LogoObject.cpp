/*
 * Plays a logo along a timeline: the elapsed time decides whether a frame fades in, holds, fades
 * out or finishes. SetTimes fixes the borders, and SetupPicture or SetupPanel supplies what is
 * shown. Update replaces that of PaneObject and passes input to the button only during the hold or
 * in an untimed logo. A click just moves the time forward, so the fade-out still plays before
 * Finish notifies the application.
 */
#include "ui/LogoObject.h"

#include "core/IApplication.h"
#include "core/Timer.h"
#include "render/Gfx.h"
#include "ui/descriptions/CONTROL_DESCRIPTOR.h"

#include <algorithm>

namespace {
constexpr std::uint32_t TRANSPARENT = 0x00FFFFFF;
constexpr std::uint32_t OPAQUE = 0xFFFFFFFF;
constexpr float QUARTER_TURN = 1.5707964f;

// The clamp keeps the alpha within the highest byte of the color: 127.5 gives 0x7FFFFFFF, and 300
// gives 0xFFFFFFFF.
std::uint32_t WithAlpha(float alpha)
{
    return static_cast<std::uint32_t>(std::clamp(alpha, 0.0f, 255.0f)) << 24 | TRANSPARENT;
}

std::shared_ptr<const CONTROL_DESCRIPTOR> DescribeButton()
{
    auto description = std::make_shared<CONTROL_DESCRIPTOR>();
    description->name = "logo";
    description->absolute = false;
    return description;
}
} // namespace

PanelControlButtonLogo::PanelControlButtonLogo(LogoObject& logo)
    : PanelControlButton(DescribeButton()), m_logo(logo)
{
}

bool PanelControlButtonLogo::Press()
{
    m_logo.Skip();
    return false;
}

// The fades share equally what the hold leaves: a total of 5 with a hold of 3 gives borders at 1,
// 4 and 5 seconds. If the hold equals the total, Update skips both fades and so doesn't divide by
// their zero length.
void LogoObject::SetTimes(float total, float hold)
{
    m_timed = total >= 0;
    m_fadeInEnd = (total - hold) / 2;
    m_holdEnd = hold + m_fadeInEnd;
    m_total = total;
}

void LogoObject::CreateButton(const SPRITE_DESCRIPTOR& picture)
{
    auto model = std::make_shared<MODEL_DESCRIPTOR>();
    model->sprites.push_back(picture);
    auto* button = new PanelControlButtonLogo(*this);
    button->JoinTree(this);
    button->Setup();
    button->SetModel(std::move(model));
    button->SetColor(TRANSPARENT, TransformNode::ColorAndAlpha);
    m_button = button;
}

bool LogoObject::SetupPicture(const std::string& file, int rotation, float scale)
{
    const math::vector2 size = Gfx::Instance().GetImageSize(file);
    if (size.x <= 0 || size.y <= 0) {
        Log("no picture for the logo:%s", file.c_str());
        return false;
    }
    SPRITE_DESCRIPTOR picture;
    picture.texture = file;
    picture.w = static_cast<int>(size.x);
    picture.h = static_cast<int>(size.y);
    CreateButton(picture);
    m_button->SetScale({scale, scale});
    if (rotation < 0) {
        // The shift makes up for the turn about the origin: at scale 2, a picture of 200 by 100
        // moves by 400 along y here, or by 200 along x in the other case.
        m_button->SetRotation(-QUARTER_TURN);
        m_button->SetPosition({0.0f, scale * size.x});
    } else if (rotation > 0) {
        m_button->SetRotation(QUARTER_TURN);
        m_button->SetPosition({scale * size.y, 0.0f});
    }
    return true;
}

void LogoObject::SetupPanel(PaneObject* panel)
{
    m_content = panel;
    m_cover = panel->FindChild<Model>("fade");
    // Create an invisible button that is as large as the panel's largest models, so that a click on them
    // skips the logo.
    SPRITE_DESCRIPTOR area;
    for (Model* child : panel->FindChildren<Model>("*", false)) {
        const math::rect& rect = child->GetWorldRect();
        // Width and height grow separately: models of 300 by 50 and 100 by 200 need an area of 300
        // by 200.
        area.w = std::max(area.w, static_cast<int>(rect.GetWidth()));
        area.h = std::max(area.h, static_cast<int>(rect.GetHeight()));
    }
    CreateButton(area);
}

void LogoObject::Update()
{
    m_elapsed += Timer::Instance().GetDeltaTime();
    if (!m_timed) {
        if (m_button) {
            m_button->SetColor(OPAQUE, TransformNode::ColorAndAlpha);
            m_button->UpdateInput();
        }
    } else if (m_elapsed < m_fadeInEnd) {
        ShowAlpha(m_elapsed / m_fadeInEnd * 255);
    } else if (m_elapsed < m_holdEnd) {
        Hold();
    } else if (m_elapsed < m_total) {
        ShowAlpha((1 - (m_elapsed - m_holdEnd) / (m_total - m_holdEnd)) * 255);
    } else {
        Finish();
    }
}

// The cover hides the content, so it gets the opposite alpha, for example 191 for 64. With nothing
// left to fade, the logo ends at once.
void LogoObject::ShowAlpha(float alpha)
{
    if (m_cover)
        m_cover->SetColor(WithAlpha(255 - alpha), TransformNode::OnlyAlpha);
    else if (m_content)
        m_content->SetColor(WithAlpha(alpha), TransformNode::OnlyAlpha);
    else if (m_button)
        m_button->SetColor(WithAlpha(alpha), TransformNode::ColorAndAlpha);
    else
        Finish();
}

void LogoObject::Hold()
{
    if (m_cover)
        m_cover->SetColor(0, TransformNode::OnlyAlpha);
    else if (m_content)
        m_content->SetColor(OPAQUE, TransformNode::OnlyAlpha);
    if (!m_button)
        return;
    // If the logo is a panel, the button in front of it is invisible, and only takes clicks.
    m_button->SetColor(m_content ? TRANSPARENT : OPAQUE, TransformNode::ColorAndAlpha);
    m_button->UpdateInput();
}

void LogoObject::Skip()
{
    // The maximum keeps a click from turning the time back once the fade-out runs.
    if (m_skippable)
        m_elapsed = std::max(m_elapsed, m_holdEnd);
}

void LogoObject::Finish()
{
    // OnLogoFinished may destroy this logo, so check the weak reference before closing.
    const ref<LogoObject> alive(this);
    if (IApplication* application = IApplication::Current())
        application->OnLogoFinished();
    if (alive)
        Close();
}
