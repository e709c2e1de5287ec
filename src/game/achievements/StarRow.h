#pragma once

class Achievement;
class PanelControl;
class TransformNode;

// Shows the progress in a group of `count` achievements as a row of stars, which become children of `parent`.
// All achievements before `achievement` have full stars. `achievement` itself has a full star if it is
// unlocked. The first star is placed at the position of `empty`, and the second at that of `full`.
void AddStarRow(TransformNode* parent, const PanelControl& empty, const PanelControl& full,
                const Achievement& achievement, int count);
