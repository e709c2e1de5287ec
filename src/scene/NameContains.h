#pragma once

#include "scene/TransformNode.h"

#include <string_view>

// Menus and puzzles tell their nodes' roles by a word anywhere in the name.
inline bool NameContains(const TransformNode& node, std::string_view part)
{
    return node.GetName().find(part) != std::string::npos;
}
