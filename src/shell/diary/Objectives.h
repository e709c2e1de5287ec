#pragma once

class TransformNode;

// Shows or hides the node "objectives" of a diary's book, and fills it the first time. Its lines are only
// placeholders, so no chapter makes the mode OBJECTIVES available.
void ShowObjectives(const TransformNode& book, bool shown);
