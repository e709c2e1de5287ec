#pragma once

class PaneObject;

// On a full screen the picture "splash" of a logo keeps its size in pixels, in the middle of the desktop; it
// shrinks only where the desktop is too narrow for it.
void ScaleLogo(PaneObject* panel);
