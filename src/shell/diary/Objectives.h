#pragma once

class TransformNode;

// Shows or hides the view "objectives" of a diary's book; the first showing fills it. Its lines are
// stand-ins, so no chapter makes that mode available.
void ShowObjectives(const TransformNode& book, bool shown);
