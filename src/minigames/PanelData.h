#pragma once

#include <optional>
#include <string>

class TransformNode;

// Reads what a puzzle's panel says in attributes, and tells its author what is wrong with it.

// "Puzzle PANEL: NODE WHAT", once. What: the mistake, and what follows from it.
void ReportMistake(const TransformNode* node, const std::string& what);

// A value of another type is reported, and counts as missing.
std::optional<int> ReadInt(const TransformNode* node, const std::string& name);
std::optional<float> ReadFloat(const TransformNode* node, const std::string& name);
std::optional<std::string> ReadText(const TransformNode* node, const std::string& name);

// A missing one is reported too.
std::optional<int> RequireInt(const TransformNode* node, const std::string& name);
std::optional<float> RequireFloat(const TransformNode* node, const std::string& name);
std::optional<std::string> RequireText(const TransformNode* node, const std::string& name);

// An INT above 0.
bool ReadFlag(const TransformNode* node, const std::string& name);
