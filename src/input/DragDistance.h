#pragma once

#include "app/Application.h"

// How far a pointer moves before a press becomes a drag; a finger needs more room than a mouse.
inline float GetGestureDragDistance()
{
    const Application* application = Application::Current();
    if (!application)
        return 20;
    return application->GetDragDistance() *
           (application->IsMobile() ? application->GetMobileDragFactor() : 1);
}
