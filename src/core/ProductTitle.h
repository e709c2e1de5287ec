#pragma once

// Names the player's folder, the log and the crash files; the window has a title of its own.
constexpr const char* PRODUCT_TITLE = "Dusk Hollow - Silent Wards";
