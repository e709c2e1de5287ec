#pragma once

#include "scene/Model.h"

#include <string_view>
#include <vector>

class advAdventure;

// The nodes of a scene whose names say nothing: any of them may be searched for, the others are clutter.
class SceneObjects
{
public:
    explicit SceneObjects(advAdventure& scene) : m_scene(scene) {}

    // "coin" of "coin_2": objects of one word are one entry of the list.
    static std::string_view GetWord(std::string_view name);
    static std::string_view GetWord(const TransformNode& node) { return GetWord(node.GetName()); }

    // The object gets the state that the profile has for it. Clutter stays hidden only during the search that
    // hid it.
    void Add(Model& node, bool isSearchChosen);
    // In the order of the document; the entry of an object that has died is empty.
    const std::vector<ref<Model>>& Get() const { return m_nodes; }
    bool Has(const Model* node) const;

    // Together with its shadows.
    void Show(Model& node, bool visible);
    void ShowShadows(const TransformNode* node, bool visible);
    void HideAsClutter(Model& node);
    void Save() const;

private:
    advAdventure& m_scene;
    std::vector<ref<Model>> m_nodes;
};
