#pragma once

class PaneObject;

// Shows the picture "splash" of a logo at its original size in pixels, in the middle of the desktop. The
// picture shrinks only if the desktop is narrower than the game's own resolution. Does nothing if the game
// runs in a window.
void ScaleLogo(PaneObject* panel);
