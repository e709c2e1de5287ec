#pragma once

class krAdventure;

// What the scenes share that open an act: the title plays over the picture while the bar is away.

// False when it can't play, and no OnAnimationComplete will come.
bool StartActTitle(krAdventure& scene, const char* title);
// For the end of the title.
void FadeBarIn(krAdventure& scene);
