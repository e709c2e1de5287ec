#include "platform/TextInput.h"

#include <SDL.h>

void SetTextInput(bool on)
{
    if (on)
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}
