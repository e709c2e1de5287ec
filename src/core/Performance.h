#pragma once

// Seconds that this machine takes for a fixed piece of arithmetic; measured once.
float MeasurePerformance();
