#pragma once

#include "core/ref.h"

#include <memory>
#include <utility>
#include <vector>

class IAnimation;

// The data that an animation stores on a node while it plays on that node.
struct AnimState : ref_object {
};

// Base class of objects that animations can drive. It has a clock, and stores the state of each animation.
class Animatable : public ref_object
{
public:
    // --- The clock, in seconds; negative while the start is delayed ---

    float GetTime() const { return m_time; }
    void SetTime(float seconds) { m_time = seconds; }
    float GetDuration() const { return m_duration; }
    void SetDuration(float seconds) { m_duration = seconds; }
    float GetProgress() const;
    void SetProgress(float fraction);
    void WrapTime();
    // Selects the source of the clock's time. With "time", the default, TickClock advances the clock by the
    // length of the frame. With any other name, or null, TickClock does nothing, and other code must set the
    // time.
    void SetClock(const char* name);
    void TickClock();

    // --- State of the animations ---

    AnimState* FindAnimState(const IAnimation* animation) const;
    void CreateAnimState(const IAnimation* animation, std::unique_ptr<AnimState> state);
    void RemoveAnimState(const IAnimation* animation);

    // --- Free for the game's own use ---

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
