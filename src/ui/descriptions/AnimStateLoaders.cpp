// Loads the <AnimState> rules, which choose the transitions of panels that open or close at the same time
// (see PanelManager::AnimState).
#include "loading/NodeRegistrator.h"
#include "ui/PanelManager.h"
#include "ui/descriptions/PanelElementLoad.h"

namespace {
class AnimStatesLoad : public PanelElementLoad
{
public:
    void Load(ILoadable*, IElementLoad&) override {}
};

class AnimStateLoad : public PanelElementLoad
{
public:
    void Load(ILoadable*, IElementLoad&) override {}
    void EndLoad(ILoadable*) override { PanelManager::Instance().AddAnimState(std::move(state)); }

    PanelManager::AnimState state;
};

class OpenStateLoad : public PanelElementLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        if (auto* rule = FindParent<AnimStateLoad>(parent, element))
            rule->state.AddOpenState(Attribute("panel", element).GetText(),
                                     Attribute("anim", element).AsInt());
    }
};

class CloseStateLoad : public PanelElementLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        if (auto* rule = FindParent<AnimStateLoad>(parent, element))
            rule->state.AddCloseState(Attribute("panel", element).GetText(),
                                      Attribute("anim", element).AsInt());
    }
};

class AbsentStateLoad : public PanelElementLoad
{
public:
    void Load(ILoadable* parent, IElementLoad& element) override
    {
        if (auto* rule = FindParent<AnimStateLoad>(parent, element))
            rule->state.AddAbsentState(Attribute("panel", element).GetText());
    }
};

const RegisterElement<AnimStatesLoad> animStates("AnimStates");
const RegisterElement<AnimStateLoad> animState("AnimState");
const RegisterElement<OpenStateLoad> openState("OpenState");
const RegisterElement<CloseStateLoad> closeState("CloseState");
const RegisterElement<AbsentStateLoad> absentState("AbsentState");
} // namespace
