#pragma once

#include <string>

class PaneObject;

// Loads the textures of all panels whose names match the pattern `panels`. This happens in the background, so
// that these panels later open without a delay. The textures are kept as long as `level`, the panel of a
// level, exists.
void ReadAhead(PaneObject* level, const std::string& panels);
