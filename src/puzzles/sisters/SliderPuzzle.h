#pragma once

#include "minigames/moving/mgPuzzleAdvanced.h"
#include "puzzles/FramedPuzzle.h"

// A puzzle with sliders. A looped sound plays while the player holds a slider.
class SliderPuzzle : public FramedPuzzle<mgPuzzleAdvanced>
{
public:
    SliderPuzzle(const PuzzleTable& table, const char* loop) : FramedPuzzle(table), m_loop(loop) {}

protected:
    void OnControllerLifted(Model* slider) override
    {
        FramedPuzzle::OnControllerLifted(slider);
        m_sliding.push_back(slider);
        krGameManager::Instance().AddSound(m_loop);
    }

    // Stops the slider's sound. Called at the end of every drag, even if the slider was never lifted.
    void SnapControllerToGrid(Model* slider) override
    {
        StopLoops(std::erase(m_sliding, slider));
        FramedPuzzle::SnapControllerToGrid(slider);
    }

    void OnClose() override
    {
        StopLoops(std::exchange(m_sliding, {}).size());
        FramedPuzzle::OnClose();
    }

private:
    // Calls StopSound as often as the sound was started: while the player travels, each call only lowers the
    // sound's use count by 1.
    void StopLoops(std::size_t count) const
    {
        for (krGameManager* manager = krGameManager::Find(); manager && count > 0; --count)
            manager->StopSound(m_loop);
    }

    const char* m_loop;
    std::vector<const Model*> m_sliding;
};
