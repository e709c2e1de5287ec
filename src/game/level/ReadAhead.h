#pragma once

#include <string>

class PaneObject;

// The pictures of the panels whose names match are read while the level goes on, so that these panels open
// without a halt. They are kept as long as the level's own panel.
void ReadAhead(PaneObject* level, const std::string& panels);
