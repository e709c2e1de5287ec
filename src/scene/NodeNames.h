#pragma once

#include "scene/TransformNode.h"

#include <string>
#include <string_view>

// Functions that read the names and attributes of nodes.

// True if the name contains `part`, a word that marks the role of a node, action or place.
inline bool NameContains(std::string_view name, std::string_view part)
{
    return name.find(part) != std::string_view::npos;
}
inline bool NameContains(const TransformNode& node, std::string_view part)
{
    return NameContains(node.GetName(), part);
}

// Empty if the node is null, or if it has no text attribute of this name.
inline std::string GetTextAttribute(const TransformNode* node, const char* name)
{
    const char* text = node ? node->GetAttributeString(name) : nullptr;
    return text ? text : "";
}
inline std::string GetTextAttribute(const TransformNode& node, const char* name)
{
    return GetTextAttribute(&node, name);
}
