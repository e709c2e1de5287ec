#pragma once

#include "scene/Model.h"
#include "scene/NodeNames.h"

#include <algorithm>
#include <cstdint>
#include <vector>

// Helper functions for the nodes of puzzles.

// --- Positions. A board may be moved and scaled: store positions relative to one of its nodes. ---

// Both functions convert from the coordinates of the node `from` to those of the node `to`. Null stands for
// the screen.
math::matrix3 GetConversion(TransformNode* from, TransformNode* to);
math::vector2 ConvertPoint(math::vector2 point, TransformNode* from, TransformNode* to);
// Returns the box around the model's rectangle, in the coordinates of `frame`.
math::rect GetBoxIn(Model* model, TransformNode* frame);
// Moves the node at once to a point in the coordinates of `frame`. If the node is still gliding, also ends
// this movement, which would otherwise continue.
void PutAt(TransformNode* node, math::vector2 point, TransformNode* frame);

// --- Angles, in radians ---

// Returns the shortest turn that leads from one angle to the other. The result lies between -pi and pi.
float GetTurn(float from, float to);
// True if a node looks the same at both angles.
bool IsSameAngle(float a, float b);

// --- Looks ---

constexpr std::uint32_t COLOR_PLAIN = 0xFFFFFFFF;
constexpr std::uint32_t COLOR_CLEAR = 0x00FFFFFF;
constexpr std::uint32_t COLOR_SELECTED = 0x55FFFFFF;
// Sets the colour and the alpha.
void Tint(TransformNode* node, std::uint32_t color);

// --- Names ---

// Returns the part of the name after "item_".
inline std::string GetItemKey(const TransformNode* item)
{
    const char* key = item->GetNameTail(std::string_view("item_").size());
    return key ? key : "";
}

// Returns "white_1" for "bg_white_1". If a scene shows how the player left a puzzle, the scene's node
// "bg_white_1" stands for the node "white_1" on the puzzle's board.
inline std::string GetNameOnBoard(const TransformNode& node)
{
    const char* name = node.GetNameTail(std::string_view("bg_").size());
    return name ? name : "";
}

// --- Lists ---

// -1 if the node isn't in the list.
inline int IndexOf(const std::vector<Model*>& nodes, const TransformNode* node)
{
    const auto found = std::find(nodes.begin(), nodes.end(), node);
    return found != nodes.end() ? static_cast<int>(found - nodes.begin()) : -1;
}
inline bool IsAmong(const std::vector<Model*>& nodes, const TransformNode* node)
{
    return IndexOf(nodes, node) != -1;
}
