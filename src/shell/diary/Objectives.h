#pragma once

class TransformNode;

// Shows or hides the node "objectives" of a diary's book, and fills it the first time. The lines in this node
// are only placeholders, so no chapter makes the diary's mode OBJECTIVES available.
void ShowObjectives(const TransformNode& book, bool shown);
