#pragma once

// For those who write data: model documents report pictures that aren't there as soon as they are read, and
// not only when they are first shown. Off in the game, since it opens every file.
void SetTextureCheck(bool check);
