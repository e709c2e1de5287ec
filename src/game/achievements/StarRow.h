#pragma once

class Achievement;
class PanelControl;
class TransformNode;

// Shows the progress in a group of `count` achievements, as a row of stars below `parent`. The stars in front
// of this achievement are full, and its own star is full if it is unlocked. The first star is placed at the
// position of `empty`, and the second at that of `full`.
void AddStarRow(TransformNode* parent, const PanelControl& empty, const PanelControl& full,
                const Achievement& achievement, int count);
