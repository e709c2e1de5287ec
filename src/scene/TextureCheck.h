#pragma once

// If set, missing pictures are logged as soon as a model document is read, instead of when they are first
// shown. This helps to find mistakes in the data. The game leaves it off, because looking for every file
// takes time.
void SetTextureCheck(bool check);
