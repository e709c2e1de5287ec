#pragma once

class krAdventure;

// For the scenes that open an act. They play the act's title over their picture, without the bar.

// Hides the bar and plays the title. Returns false if the title can't play: then OnAnimationComplete won't be
// called.
bool StartActTitle(krAdventure& scene, const char* title);
// Fades the bar in, and moves the picture back to its place. Call this at the end of the title.
void FadeBarIn(krAdventure& scene);
