#pragma once

class Achievement;
class PanelControl;
class TransformNode;

// Shows how far a group has come: under the parent, a copy of one of the two stars for each of its members,
// full up to this one. The row begins at the empty star's place, and the full star's place gives its step.
void AddStarRow(TransformNode* parent, const PanelControl& empty, const PanelControl& full,
                const Achievement& achievement, int count);
