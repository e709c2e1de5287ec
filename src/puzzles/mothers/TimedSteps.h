#pragma once

#include <algorithm>
#include <functional>
#include <vector>

// The actions that a puzzle has planned. They run in the order of their times, however long a frame is, so
// the end of an animation never comes before its start. The named timers of a level don't guarantee this.
class TimedSteps
{
public:
    void Plan(float seconds, std::function<void()> action)
    {
        const auto later = std::ranges::upper_bound(m_steps, seconds, {}, &Step::left);
        m_steps.insert(later, {seconds, std::move(action)});
    }

    // Call this in the level's UpdateTimers. An action may plan further actions, or call DropAll.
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
    // In the order of their times.
    std::vector<Step> m_steps;
};
