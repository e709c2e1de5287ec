// Loaders for the styles of buttons.
#include "loading/NodeRegistrator.h"
#include "ui/PanelManager.h"
#include "ui/descriptions/PanelElementLoad.h"

namespace {
// Takes nothing from its element, because a Styles element has no data of its own.
class StylesLoad : public PanelElementLoad
{
public:
    void Load(ILoadable*, IElementLoad&) override {}
};

class StyleLoad : public PanelElementLoad
{
public:
    void Load(ILoadable*, IElementLoad& element) override
    {
        SetPlace(element);
        const std::string name = Attribute("name", element).GetText();
        // A refused element leaves m_style null, so its states are still read, but SetState drops
        // them.
        if (name.empty())
            Refuse(element, "has no name");
        else
            m_style = PanelManager::Instance().AddStyle(name);
    }
    void SetState(BUTTON_STYLE::State state, STYLE_STATE look)
    {
        if (m_style)
            m_style->states[state] = std::move(look);
    }

private:
    // Null if the name is missing or taken.
    std::shared_ptr<BUTTON_STYLE> m_style;
};

// One loader serves all four states. The template argument chooses the entry of
// BUTTON_STYLE::states that it fills, so <Pressed> writes states[Pressed].
template <BUTTON_STYLE::State state>
class StyleStateLoad : public PanelElementLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        // A state belongs to the Style element around it. Without one there is nothing to fill,
        // and the element is ignored.
        auto* style = FindParent<StyleLoad>(parent, element);
        if (!style)
            return;
        STYLE_STATE look;
        look.name = Attribute("name", element).GetText();
        // A scale of 0 keeps the default of STYLE_STATE, so a description can't set the scale to
        // 0.
        if (const float scale = Attribute("scale", element).AsFloat(); scale != 0)
            look.scale = scale;
        look.offset = element.GetPoint();
        look.color = element.GetColor();
        style->SetState(state, std::move(look));
    }
};
using NormalLoad = StyleStateLoad<BUTTON_STYLE::Normal>;
using ActiveLoad = StyleStateLoad<BUTTON_STYLE::Active>;
using PressedLoad = StyleStateLoad<BUTTON_STYLE::Pressed>;
using DisabledLoad = StyleStateLoad<BUTTON_STYLE::Disabled>;

// The names given here are the element names that a description must use.
const RegisterElement<StylesLoad> styles("Styles");
const RegisterElement<StyleLoad> style("Style");
const RegisterElement<NormalLoad> normal("Normal");
const RegisterElement<ActiveLoad> active("Active");
const RegisterElement<PressedLoad> pressed("Pressed");
const RegisterElement<DisabledLoad> disabled("Disabled");
} // namespace
