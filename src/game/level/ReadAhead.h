#pragma once

#include <string>

class PaneObject;

// Loads the textures of all panels whose names match the pattern `panels`. This happens in the background, so
// that these panels later open without a delay. The textures are kept as long as the level's own panel.
void ReadAhead(PaneObject* level, const std::string& panels);
