#pragma once

// Returns the seconds that this machine needs for a fixed calculation. Measured only once.
float MeasurePerformance();
