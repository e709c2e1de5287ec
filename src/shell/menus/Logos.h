#pragma once

class PaneObject;

// In full screen, shows the picture "splash" of a logo at its original size in pixels, in the middle of the
// desktop. The picture shrinks only if the desktop is too narrow for it.
void ScaleLogo(PaneObject* panel);
