#pragma once

// Sets whether the loader of model documents looks for the file of each picture, and logs missing files. Only
// tests turn this check on, because it takes time.
void SetTextureCheck(bool check);
