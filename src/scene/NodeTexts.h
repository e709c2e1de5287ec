#pragma once

#include "scene/TransformNode.h"

#include <string>
#include <string_view>

// What nodes tell by their names and attributes.

// Nodes, actions and places tell their roles by a word anywhere in the name.
inline bool NameContains(std::string_view name, std::string_view part)
{
    return name.find(part) != std::string_view::npos;
}
inline bool NameContains(const TransformNode& node, std::string_view part)
{
    return NameContains(node.GetName(), part);
}

// Empty when there is none of that name, or no node.
inline std::string GetTextAttribute(const TransformNode* node, const char* name)
{
    const char* text = node ? node->GetAttributeString(name) : nullptr;
    return text ? text : "";
}
inline std::string GetTextAttribute(const TransformNode& node, const char* name)
{
    return GetTextAttribute(&node, name);
}
