#include "input/DragDistance.h"

#include "core/RunSettings.h"
#include "render/Gfx.h"

float GetGestureDragDistance()
{
    const RunSettings& settings = GetRunSettings();
    return settings.dragDistance * (settings.IsMobile() ? settings.mobileDragFactor : 1);
}

float GetTouchThreshold()
{
    const RunSettings& settings = GetRunSettings();
    if (!settings.IsTouchScreen())
        return -1;
    int width = 0;
    int height = 0;
    Gfx::Instance().GetResolution(width, height);
    return static_cast<float>(width) * (settings.IsMobile() ? 0.03f : 0.015f);
}
