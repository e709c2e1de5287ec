#pragma once

#include <optional>
#include <string>

class TransformNode;

// Functions that read the attributes of a puzzle's panel and its nodes, and log mistakes in them.

// Logs "Puzzle PANEL: NODE WHAT". Logs the same text only once. `what` describes the mistake and its
// consequence.
void ReportMistake(const TransformNode* node, const std::string& what);

// These functions return std::nullopt if there is no such attribute. An attribute of another type is logged
// as a mistake, and counts as missing.
std::optional<int> ReadInt(const TransformNode* node, const std::string& name);
std::optional<float> ReadFloat(const TransformNode* node, const std::string& name);
std::optional<std::string> ReadText(const TransformNode* node, const std::string& name);

// Like the functions above, but a missing attribute is logged, too.
std::optional<int> RequireInt(const TransformNode* node, const std::string& name);
std::optional<float> RequireFloat(const TransformNode* node, const std::string& name);
std::optional<std::string> RequireText(const TransformNode* node, const std::string& name);

// True if the attribute is an INT above 0.
bool ReadFlag(const TransformNode* node, const std::string& name);
