#pragma once

// Returns how often this thread has allocated memory. Only the difference between two calls is meaningful.
long CountAllocations();
