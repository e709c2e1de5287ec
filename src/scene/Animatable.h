#pragma once

#include "core/ref.h"

#include <memory>
#include <utility>
#include <vector>

class IAnimation;

// What an animation keeps for one node, from its start on that node to its end.
struct AnimState : ref_object {
};

// Base of what animations drive: a clock, and a place for what each animation keeps.
class Animatable : public ref_object
{
public:
    // --- The clock, in seconds; below 0 while a start is delayed ---

    float GetTime() const { return m_time; }
    void SetTime(float seconds) { m_time = seconds; }
    float GetDuration() const { return m_duration; }
    void SetDuration(float seconds) { m_duration = seconds; }
    float GetProgress() const;
    void SetProgress(float fraction);
    void WrapTime();
    // "time" follows the frames; without a name the clock holds, and whoever took it over sets it.
    void SetClock(const char* name);
    void TickClock();

    // --- What animations keep here ---

    AnimState* FindAnimState(const IAnimation* animation) const;
    void CreateAnimState(const IAnimation* animation, std::unique_ptr<AnimState> state);
    void RemoveAnimState(const IAnimation* animation);

    // --- For the games' own use ---

    int GetTag() const { return m_tag; }
    void SetTag(int tag) { m_tag = tag; }
    ref_object* GetTagOwner() const { return m_tagOwner.Get(); }
    void SetTagOwner(ref_object* owner) { m_tagOwner = owner; }

private:
    float m_time = 0;
    float m_duration = 1;
    int m_clock = 0;
    int m_tag = 0;
    ref<ref_object> m_tagOwner;
    std::vector<std::pair<const IAnimation*, std::unique_ptr<AnimState>>> m_states;
};
