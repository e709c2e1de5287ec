#pragma once

class krAdventure;

// Functions for the scenes in which an act of the story begins. Such a scene plays the act's title over its
// picture, without the bar.

// Hides the bar and plays the title. False if the title can't play: then OnAnimationComplete won't be called.
bool StartActTitle(krAdventure& scene, const char* title);
// Fades the bar in. On a narrow screen, also moves the picture up again, to make room for the bar. Call this
// at the end of the title.
void FadeBarIn(krAdventure& scene);
