/*
 * Keeps the scene's hidden objects with their saved visibility, and hides those that are clutter.
 * An attribute marks clutter while the scene is open; Save turns the mark into a profile entry,
 * which Add reads on the next visit.
 */
#include "adventure/search/SceneObjects.h"

#include "adventure/scene/advAdventure.h"
#include "game/profile/Profile.h"

#include <algorithm>

namespace {
constexpr char CLUTTER[] = "temp_hide";

std::string GetClutterKey(const Model& node)
{
    return node.GetName() + "_" + CLUTTER;
}
} // namespace

std::string_view SceneObjects::GetWord(std::string_view name)
{
    // A name without an underscore is its own word, and so is a name that begins with one:
    // "_coin_2" stays whole.
    return name.starts_with('_') ? name : name.substr(0, name.find('_'));
}

void SceneObjects::Add(Model& node, bool isSearchChosen)
{
    Profile& profile = Profile::Instance();
    const std::string& scope = m_scene.GetScope();
    m_nodes.emplace_back(&node);
    const int state = profile.GetLocalInt(node.GetName(), scope);
    node.SetTag(state);
    // A negative state means that nothing is saved: the object keeps the visibility that the scene
    // gave it.
    if (state >= 0)
        Show(node, state != STATE_GONE);

    const std::string clutterKey = GetClutterKey(node);
    if (profile.GetLocalInt(clutterKey, scope) <= 0)
        return;
    // Outside a continued search, the entry is out of date. Clear it, so that the object doesn't
    // vanish on a later visit.
    if (isSearchChosen)
        HideAsClutter(node);
    else
        profile.SetLocalInt(clutterKey, 0, scope);
}

bool SceneObjects::Has(const Model* node) const
{
    return node && std::ranges::find(m_nodes, node, &ref<Model>::Get) != m_nodes.end();
}

void SceneObjects::Show(Model& node, bool visible)
{
    node.SetVisible(visible);
    ShowShadows(&node, visible);
}

void SceneObjects::ShowShadows(const TransformNode* node, bool visible)
{
    if (!node)
        return;
    for (Model* shadow : m_scene.FindObjects("shadow_" + node->GetName()))
        shadow->SetVisible(visible);
}

void SceneObjects::HideAsClutter(Model& node)
{
    node.SetAttributeInt(CLUTTER, 1);
    Show(node, false);
}

void SceneObjects::Save() const
{
    for (const ref<Model>& node : m_nodes) {
        if (node && node->GetAttributeInt(CLUTTER) > 0)
            Profile::Instance().SetLocalInt(GetClutterKey(*node.Get()), 1, m_scene.GetScope());
    }
}
