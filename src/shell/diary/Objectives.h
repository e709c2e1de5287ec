#pragma once

class TransformNode;

// Shows or hides the node "objectives" of a diary's book. When the node is first shown, fills it with text.
// The lines in this node are only placeholders, so no chapter makes the diary's mode OBJECTIVES available.
void ShowObjectives(const TransformNode& book, bool shown);
