#pragma once

#include "core/Singleton.h"
#include "render/IScene.h"

#include <string>

class TransformNode;

// Owns the scene tree, which contains everything on the screen. Its overlay node follows the pointer.
class Stage final : public Singleton<Stage>, private IScene
{
public:
    Stage();
    ~Stage();

    TransformNode* GetRoot() const { return m_root; }
    TransformNode* GetOverlayRoot() const { return m_overlay; }

    // The cursor is either a model, or the desktop's own cursor if SetSystemCursor(true) was called.
    void ShowCursor();
    void HideCursor();
    void SetSystemCursor(bool on);
    void SetCursorImage(const char* modelName, int icon);
    bool IsSystemCursor() const { return m_systemCursor; }
    bool IsCursorVisible() const { return m_cursorVisible; }

    // Shows a text that follows the pointer. If `font` or `position` is null, its old value is kept. Nothing
    // calls it.
    void SetCaption(const std::string& text, const char* font, const math::vector2* position);
    void RemoveCaption(); // nothing calls it

private:
    void Draw(Gfx& gfx, math::vector2 pointer) override;
    void OnViewScaleChanged() override;

    TransformNode* m_root;
    TransformNode* m_overlay;
    bool m_systemCursor = false;
    bool m_cursorVisible = true;
    int m_cursorIcon = 1;
};
