#pragma once

#include "core/math/rect.h"

class Gfx;
class TransformNode;

// All that the engine's rooms ask of the application on top of them.
class IApplication
{
public:
    // Null before and after the application's life.
    static IApplication* Current() { return s_current; }

    // Asks the program to end: the frame under way is finished, the window goes after the loop.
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

    // A finger that is only near to the button lies there on a thing of the picture, which answers first.
    virtual bool HasThingBeside(const TransformNode& /*button*/, math::vector2 /*point*/) { return false; }

    // --- In each pass of the renderer ---

    // The scene has queued its drawables; more may be added.
    virtual void OnDraw(Gfx&) {}
    // All quads are made, and none is drawn yet.
    virtual void OnBeginScene() {}

protected:
    IApplication() { s_current = this; }
    ~IApplication() { s_current = nullptr; }

private:
    inline static IApplication* s_current = nullptr;
};
