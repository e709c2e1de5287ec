#pragma once

#include "scene/Model.h"

#include <string_view>
#include <vector>

class advAdventure;

// The hidden objects of a scene: models whose names don't mark them as something else, such as a zone or an
// item. Objects that the current search doesn't ask for are clutter.
class SceneObjects
{
public:
    explicit SceneObjects(advAdventure& scene) : m_scene(scene) {}

    // Returns "coin" for "coin_2". All objects with the same word share one entry of the list.
    static std::string_view GetWord(std::string_view name);
    static std::string_view GetWord(const TransformNode& node) { return GetWord(node.GetName()); }

    // Adds the object, and restores its state from the profile. If `isSearchChosen` is true, the player
    // continues a search: objects that this search has hidden as clutter stay hidden.
    void Add(Model& node, bool isSearchChosen);
    // Returns all objects. The reference to a destroyed object is empty.
    const std::vector<ref<Model>>& Get() const { return m_nodes; }
    bool Has(const Model* node) const;

    // Shows or hides the object together with its shadows.
    void Show(Model& node, bool visible);
    void ShowShadows(const TransformNode* node, bool visible);
    void HideAsClutter(Model& node);
    void Save() const;

private:
    advAdventure& m_scene;
    std::vector<ref<Model>> m_nodes;
};
