#pragma once

// Typed text comes as events only while it is asked for. Where the desktop has a keyboard on the screen, it
// shows that as long, and again with each further call.
void AskForText(bool ask);
