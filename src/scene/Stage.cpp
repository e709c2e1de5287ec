#include "scene/Stage.h"

#include "core/RunSettings.h"
#include "platform/Window.h"
#include "render/Gfx.h"
#include "scene/Model.h"
#include "scene/sprites/SpriteText.h"
#include "text/FontTable.h"

namespace {
constexpr const char* CURSOR = "_cursor_";
constexpr const char* CAPTION = "_caption_";
constexpr int CURSOR_SORT = 0x0FFFFFFF;
constexpr int CAPTION_SORT = 0x10000001;

Model* GetOverlayModel(TransformNode* overlay, const char* name)
{
    Model* model = overlay->FindDirectChild<Model>(name);
    if (!model) {
        model = Model::Create(overlay);
        model->SetName(name);
    }
    return model;
}

void SetWindowCursor(int cursor)
{
    if (Window* window = Gfx::GetWindowHandle())
        window->SetCursor(cursor);
}
} // namespace

Stage::Stage() : m_root(new TransformNode), m_overlay(new TransformNode)
{
    m_root->SetName("root");
    m_overlay->AttachTo(m_root);
    DebugOutput("cursor created\n");
    // Create the renderer before the stage is complete, so that the renderer is destroyed after the stage:
    // nodes need the renderer to release their textures.
    Gfx::Instance();
    Gfx::SetScene(this);
}

Stage::~Stage()
{
    Gfx::SetScene(nullptr);
    m_root->Release();
}

void Stage::Draw(Gfx& gfx, math::vector2 pointer)
{
    if (!(m_overlay->GetPosition() == pointer))
        m_overlay->SetPosition(pointer);
    m_root->Render(gfx);
}

void Stage::OnViewScaleChanged()
{
    // Load the fonts and lay out the texts again, because both depend on the window's size in pixels.
    FontTable::Instance().SelectFontsForScreen();
    m_root->RefreshText(true);
}

// --- Cursor and caption ---

void Stage::ShowCursor()
{
    m_cursorVisible = true;
    // On a touch screen, draw no cursor: the finger itself shows the position, and a cursor would stay behind
    // when the finger is lifted.
    const bool drawn = !GetRunSettings().IsTouchScreen();
    SetWindowCursor(drawn && m_systemCursor ? m_cursorIcon : Window::NO_CURSOR);
    if (TransformNode* cursor = m_overlay->FindDirectChild(CURSOR))
        cursor->SetVisible(drawn && !m_systemCursor);
}

void Stage::HideCursor()
{
    m_cursorVisible = false;
    SetWindowCursor(Window::NO_CURSOR);
    if (TransformNode* cursor = m_overlay->FindDirectChild(CURSOR))
        cursor->SetVisible(false);
}

void Stage::SetSystemCursor(bool on)
{
    m_systemCursor = on;
    if (m_cursorVisible)
        ShowCursor();
}

void Stage::SetCursorImage(const char* modelName, int icon)
{
    Model* cursor = GetOverlayModel(m_overlay, CURSOR);
    cursor->SetModelByName(modelName);
    cursor->SetSort(CURSOR_SORT, false, false);
    if (icon != Window::NO_CURSOR)
        m_cursorIcon = icon;
    if (m_cursorVisible)
        ShowCursor();
    else
        HideCursor();
}

void Stage::SetCaption(const std::string& text, const char* font, const math::vector2* position)
{
    Model* caption = GetOverlayModel(m_overlay, CAPTION);
    if (font)
        caption->GetTextSprite()->SetFont(font);
    if (position)
        caption->GetTextSprite()->SetPosition(*position);
    caption->SetText(text);
    caption->SetSort(CAPTION_SORT, false, false);
}

void Stage::RemoveCaption()
{
    if (TransformNode* caption = m_overlay->FindDirectChild(CAPTION))
        caption->Release();
}
