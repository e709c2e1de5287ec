#pragma once

#include "core/math/rect.h"
#include "input/Recognizer.h"
#include "scene/TransformNode.h"

#include <array>

class Model;

// Recognises a swipe that begins on a model or in a rectangle. The derived class defines what a swipe does.
// The recognizer is itself a node, and its parent node owns it.
class ObjRecognizer : public TransformNode, public Recognizer
{
public:
    // For up, right, down and left: true if a swipe in that direction is allowed.
    using Directions = std::array<bool, 4>;

    ObjRecognizer(Model* parent, int direction, float threshold);
    ObjRecognizer(Model* model, Directions allowed, float threshold);
    ObjRecognizer(TransformNode* parent, const math::rect& area, Directions allowed, float threshold);

    // True if OnSwipe has returned true for the newest touch.
    bool IsRecognized() const override { return m_handled; }
    void Reset(int = 0) override { m_touch = -1; }
    int GetResult(float* = nullptr, int = 0) const override { return 0; }
    void Update() override;
    bool IsTracking() const override { return m_touch != -1; }
    bool OwnsTouch(int touch) const override { return touch == m_touch; }

protected:
    // Called when a touch that began on this object is released. The direction is None if the movement wasn't
    // an allowed swipe. If this returns true, the touch is captured, so that other code ignores it.
    virtual bool OnSwipe(int direction) = 0;

private:
    void TryBeginTouch();

    ref<Model> m_model;
    bool m_hasModel;
    math::rect m_area;
    Directions m_allowed{};
    float m_threshold;
    int m_touch = -1;
    math::vector2 m_start;
    bool m_handled = false;
};
