#pragma once

class Achievement;
class PanelControl;
class TransformNode;

// Shows the progress in a group of `count` achievements, as a row of stars. The stars become children of
// `parent`. The stars of all earlier achievements are full. The star of this achievement is full if it is
// unlocked. The first star is placed at the position of `empty`, and the second at that of `full`.
void AddStarRow(TransformNode* parent, const PanelControl& empty, const PanelControl& full,
                const Achievement& achievement, int count);
