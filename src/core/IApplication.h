#pragma once

#include "core/math/rect.h"

class Gfx;
class TransformNode;

// The functions of the application that the engine calls.
class IApplication
{
public:
    // Null before the application is created, and after it is destroyed.
    static IApplication* Current() { return s_current; }

    // Ends the program after the current frame. The window is hidden at once, and destroyed after the main
    // loop.
    virtual void Quit() = 0;
    virtual void ShowPausePanel() = 0;
    virtual void HidePausePanel() = 0;
    virtual void OnLogoFinished() = 0;

    // --- The layout of the picture ---

    virtual void ChooseWideMode(float heightByWidth) = 0;
    virtual void GetViewport(const math::rect& screen, int& width, int& height, int& viewWidth,
                             int& viewHeight) = 0;
    virtual void AdjustView(int& /*width*/, int& /*height*/, int& /*offsetX*/, int& /*offsetY*/) {}
    virtual void AdjustViewScale(float& /*x*/, float& /*y*/, float& /*pointerX*/, float& /*pointerY*/) {}
    virtual float GetTextScale() { return 1.0f; }
    virtual void OnFullscreenChanged(bool /*fullScreen*/) {}
    virtual void OnDeviceReset() {}

    // --- The pointer ---

    // Called if a touch is close to the button, but not on it. If this function returns true, the touch goes
    // to a zone of the scene instead of the button.
    virtual bool IsTouchMeantForZone(const TransformNode& /*button*/, math::vector2 /*point*/)
    {
        return false;
    }

    // --- Called in each pass of the renderer ---

    // Called after the scene tree has queued its drawables. Can queue further drawables.
    virtual void OnDraw(Gfx&) {}
    // Called after all quads of the pass have been created, and before they are drawn.
    virtual void OnBeginScene() {}

protected:
    IApplication() { s_current = this; }
    ~IApplication() { s_current = nullptr; }

private:
    inline static IApplication* s_current = nullptr;
};
