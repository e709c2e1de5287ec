/*
 * Shared fixture and matcher for tests that step AnimationManager by hand. A test feeds XML to
 * Load, plays an animation on m_node and moves time on with Run. Events and completions come back
 * through two signal slots, which fill m_events and m_completed, and m_onEvent lets a test act in
 * the middle of an event.
 */
#pragma once

#include "anim/AnimationManager.h"
#include "core/Signal.h"
#include "core/Timer.h"
#include "loading/formats/XMLDocumentLoad.h"
#include "scene/TransformNode.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <vector>

// Plays animations on a node, without an application.
class AnimationTest : public testing::Test
{
protected:
    AnimationTest()
    {
        static constexpr AnimationManager::Event events[] = {
            {"null", 0}, {"event1", 1}, {"event2", 2}, {"event3", 3}, {nullptr, 0}};
        AnimationManager::Instance().SetEventTable(events);
        m_eventSlot.Connect(SIGNAL_ANIMATION_EVENT, this, &AnimationTest::OnEvent);
        m_completeSlot.Connect(SIGNAL_ANIMATION_COMPLETE, this, &AnimationTest::OnComplete);
    }
    ~AnimationTest() override
    {
        // m_node reads as null once the node is destroyed, which some tests do themselves.
        if (m_node)
            m_node->Release();
    }

    static void Load(const std::string& xml) { XMLDocumentLoad(nullptr).Parse(xml.c_str(), 0); }

    // Runs the animations with `rate` frames per second.
    static void Run(float seconds, int rate)
    {
        Timer::Instance().SetDeltaTime(1.0 / rate);
        // Adding 0.5 rounds to the nearest frame: 0.25 seconds at 10 frames per second give
        // int(2.5 + 0.5) = 3 updates.
        for (int frame = 0; frame < static_cast<int>(seconds * static_cast<float>(rate) + 0.5f); ++frame)
            AnimationManager::Instance().Update();
    }

    TransformNode* AddChild(const char* name)
    {
        auto* child = new TransformNode;
        child->SetName(name);
        child->AttachTo(m_node.Get());
        return child;
    }

    void OnEvent(SignalArgument event)
    {
        // Record first, so that the callback already finds its own event in m_events.
        m_events.push_back(event.AsInt());
        if (m_onEvent)
            m_onEvent();
    }
    void OnComplete(SignalArgument) { ++m_completed; }

    ref<TransformNode> m_node = new TransformNode;
    std::vector<int> m_events;
    std::function<void()> m_onEvent;
    int m_completed = 0;

private:
    SignalSlot m_eventSlot;
    SignalSlot m_completeSlot;
};

MATCHER_P2(IsAt, x, y, "")
{
    return std::abs(arg.x - static_cast<float>(x)) < 0.01f && std::abs(arg.y - static_cast<float>(y)) < 0.01f;
}
