/*
 * Times a fixed floating-point calculation on the first call and keeps the result.
 */
#include "core/Performance.h"

#include "core/Timer.h"

#include <array>

namespace {
float RunSpeedTest()
{
    StopWatch watch;
    watch.Start();
    std::array<float, 5000> values;
    for (std::size_t i = 0; i < values.size(); ++i)
        values[i] = static_cast<float>(i) / 148.4789f + 7.68839f;
    // Combines each value with all later ones: 5000 * 4999 / 2 = 12,497,500 operations. Division
    // and multiplication alternate, so the result stays within the range of a float.
    for (std::size_t j = 0; j < values.size(); ++j) {
        float result = values[j];
        for (std::size_t k = j + 1; k < values.size(); ++k)
            result = k % 2 ? result / values[k] : result * values[k];
        values[j] = result;
    }
    // Use the result, so that the compiler can't remove the calculation.
    [[maybe_unused]] volatile float used = values.front();
    return static_cast<float>(watch.GetElapsed());
}
} // namespace

float MeasurePerformance()
{
    static const float seconds = RunSpeedTest();
    return seconds;
}
