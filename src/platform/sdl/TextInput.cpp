#include "platform/TextInput.h"

#include <SDL.h>

void AskForText(bool ask)
{
    if (ask)
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}
