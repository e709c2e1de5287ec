/*
 * Works out the logo's place in desktop pixels, then converts scale and position to game units,
 * which the screen stretches back.
 */
#include "shell/menus/Logos.h"

#include "app/Application.h"
#include "render/Gfx.h"
#include "scene/Model.h"
#include "ui/PaneObject.h"

void ScaleLogo(PaneObject* panel)
{
    int width = 0;
    int height = 0;
    Gfx::Instance().GetDesktopSize(width, height);
    auto* splash = panel->FindChild<Model>("splash");
    if (!splash || Gfx::Instance().IsWindowed() || width <= 0 || height <= 0)
        return;
    const math::vector2 desktop(width, height);
    const math::vector2 game(Application::Current()->GetScreenWidth(),
                             Application::Current()->GetScreenHeight());
    const math::vector2 picture(splash->GetLocalRect().GetWidth(), splash->GetLocalRect().GetHeight());

    float shrink = 1;
    if (game.x > desktop.x)
        shrink = panel->GetName() == "Logo1" ? 0.95f : desktop.x / game.x;
    // For a 1280x720 game and picture on a 1920x1080 desktop, a pixel is 2/3 unit. The corner at
    // pixel (320, 180) becomes about (213, 120) in units.
    const math::vector2 unitsPerPixel(game.x / desktop.x, game.y / desktop.y);
    const math::vector2 corner = (desktop - game * shrink) * 0.5f - (picture - game) * 0.5f;
    splash->SetScale(unitsPerPixel * shrink);
    splash->SetPosition({corner.x * unitsPerPixel.x, corner.y * unitsPerPixel.y});
}
