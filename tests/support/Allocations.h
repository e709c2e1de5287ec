#pragma once

// How often this thread has asked the heap for memory. Only the difference of two answers tells something.
long CountAllocations();
