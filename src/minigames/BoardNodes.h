#pragma once

#include "scene/Model.h"
#include "scene/NodeTexts.h"

#include <algorithm>
#include <cstdint>
#include <vector>

// Small things that puzzles of many kinds do with their nodes.

// --- Places. A board may be scaled and shifted at any time, so places are kept in the frame of a node. ---

// From the frame of one node into that of another; null is the screen.
math::matrix3 GetConversion(TransformNode* from, TransformNode* to);
math::vector2 ConvertPoint(math::vector2 point, TransformNode* from, TransformNode* to);
// The box around the model's rectangle.
math::rect GetBoxIn(Model* model, TransformNode* frame);
// Ends the move that the node is on first: cut off later, that would jump to its own target.
void PutAt(TransformNode* node, math::vector2 point, TransformNode* frame);

// --- Angles, in radians ---

// The short way from one to the other, -pi to pi.
float GetTurn(float from, float to);
// A node looks the same at both angles.
bool IsSameAngle(float a, float b);

// --- Looks ---

constexpr std::uint32_t COLOR_PLAIN = 0xFFFFFFFF;
constexpr std::uint32_t COLOR_CLEAR = 0x00FFFFFF;
constexpr std::uint32_t COLOR_SELECTED = 0x55FFFFFF;
// Colour and alpha.
void Tint(TransformNode* node, std::uint32_t color);

// --- Names ---

// What follows "item_".
inline std::string GetItemKey(const TransformNode* item)
{
    const char* key = item->GetNameTail(std::string_view("item_").size());
    return key ? key : "";
}

// The board's "item_1" for the "bg_item_1" of a scene that shows how the board was left.
inline std::string GetNameOnBoard(const TransformNode& node)
{
    const char* name = node.GetNameTail(std::string_view("bg_").size());
    return name ? name : "";
}

// --- Lists ---

// -1 when it isn't among them.
inline int IndexOf(const std::vector<Model*>& nodes, const TransformNode* node)
{
    const auto found = std::find(nodes.begin(), nodes.end(), node);
    return found != nodes.end() ? static_cast<int>(found - nodes.begin()) : -1;
}
inline bool IsAmong(const std::vector<Model*>& nodes, const TransformNode* node)
{
    return IndexOf(nodes, node) != -1;
}
