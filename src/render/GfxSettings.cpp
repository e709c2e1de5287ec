/*
 * Holds the one GfxSettings object and fills it from the elements GfxWnd, Gfx and Mouse. Each
 * element has a loader class, which the static objects at the end register. The loaders write into
 * the shared object, and those of GfxWnd and Gfx also pass values on to the run settings, so these
 * are complete only after both elements have been read.
 */
#include "render/GfxSettings.h"

#include "core/RunSettings.h"
#include "loading/IElementLoad.h"
#include "loading/NodeRegistrator.h"
#include "render/Gfx.h"

#include <cmath>

GfxSettings& GetGfxSettings()
{
    static GfxSettings settings;
    return settings;
}

void GfxSettings::GetWindowSize(int& windowWidth, int& windowHeight) const
{
    // Adding 0.5 before the cut rounds to the nearest pixel: 1366 at a scale of 0.75 is 1024.5 and
    // becomes 1025. Each side falls back by itself, so a width of 1024 with a height of 0 gives
    // 1024 x 720 at a scale of 1.
    const auto fit = [this](int size, int usual) {
        return static_cast<int>(static_cast<float>(size > 0 ? size : usual) * windowScale + 0.5f);
    };
    windowWidth = fit(width, 1280);
    windowHeight = fit(height, 720);
}

namespace {
// If the element has this attribute, stores it in `value` and returns true.
bool ReadIfPresent(const char* name, IElementLoad& element, float& value)
{
    const Attribute attribute(name, element);
    if (!attribute.AsString())
        return false;
    value = attribute.AsFloat();
    return true;
}

// Reads the offset and the scale. Returns true if the element has a scale.
bool ReadMapping(IElementLoad& element, math::vector2& offset, math::vector2& scale)
{
    offset = {Attribute("offsetx", element).AsFloat(), Attribute("offsety", element).AsFloat()};
    // ReadIfPresent leaves the variable of a missing attribute alone, so the scale must be set to
    // 1 first.
    scale = {1.0f, 1.0f};
    // Both are read before they are combined, because || would skip sy whenever sx is present.
    const bool x = ReadIfPresent("sx", element, scale.x);
    const bool y = ReadIfPresent("sy", element, scale.y);
    GetGfxSettings().read = true;
    return x || y;
}

class GfxWndLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        GfxSettings& settings = GetGfxSettings();
        settings.touchScreen = Attribute("gfx_isTouchScreen", element).AsInt();
        settings.width = Attribute("gfx_width", element).AsInt();
        settings.height = Attribute("gfx_height", element).AsInt();
        settings.mobile = Attribute("gfx_isMobile", element).AsInt();
        settings.wide = Attribute("isWide", element).AsInt();
        if (settings.wide != 0)
            Gfx::Instance().SetWideScreenLocked(settings.wide == 1);
        ReadIfPresent("window_scale", element, settings.windowScale);
        // Written as a negation so that NaN is caught as well: no comparison with it is true.
        if (!(settings.windowScale > 0)) {
            Log("%s: window_scale must be above 0: 1 is used instead", element.GetPlace().c_str());
            settings.windowScale = 1;
        }
        GetRunSettings().touchScreen = settings.touchScreen != 0;
        GetRunSettings().mobile = settings.mobile != 0;
        settings.read = true;
    }
};

class GfxLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        GfxSettings& settings = GetGfxSettings();
        settings.hasScale = ReadMapping(element, settings.offset, settings.scale);
        // The scale shows for which platform the data was made.
        const auto isNear = [&](float scale) { return std::abs(settings.scale.x - scale) < 0.01f; };
        // These scales lie more than 0.05 apart, so with a tolerance of 0.01 at most one matches.
        // Without sx the scale is 1, none matches, and platformCode keeps its value.
        if (isNear(0.8875f))
            GetRunSettings().platformCode = 6;
        else if (isNear(0.8333f))
            GetRunSettings().platformCode = 4;
        else if (isNear(0.4166f))
            GetRunSettings().platformCode = 2;
    }
};

class MouseLoad : public ILoadable
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        GfxSettings& settings = GetGfxSettings();
        settings.hasMouseScale = ReadMapping(element, settings.mouseOffset, settings.mouseScale);
    }
};

const ResetAfterServices reset([] { GetGfxSettings() = {}; });
const RegisterElement<GfxWndLoad> gfxWnd("GfxWnd");
const RegisterElement<GfxLoad> gfx("Gfx");
const RegisterElement<MouseLoad> mouse("Mouse");
} // namespace
