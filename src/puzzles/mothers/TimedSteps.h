#pragma once

#include <algorithm>
#include <functional>
#include <vector>

// What a puzzle is going to do, and when. Steps run in the order of their times however long a frame is,
// which a level's named timers don't promise: the end of an animation never comes before its start.
class TimedSteps
{
public:
    void Plan(float seconds, std::function<void()> action)
    {
        const auto later = std::ranges::upper_bound(m_steps, seconds, {}, &Step::left);
        m_steps.insert(later, {seconds, std::move(action)});
    }

    // For the level's UpdateTimers. A step may plan others, or drop all.
    void Update(float time)
    {
        for (Step& step : m_steps)
            step.left -= time;
        while (!m_steps.empty() && m_steps.front().left <= 0) {
            const std::function<void()> action = std::move(m_steps.front().action);
            m_steps.erase(m_steps.begin());
            action();
        }
    }

    void DropAll() { m_steps.clear(); }

private:
    struct Step {
        float left;
        std::function<void()> action;
    };
    // The next one first.
    std::vector<Step> m_steps;
};
