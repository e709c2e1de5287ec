#pragma once

#include "core/math/rect.h"
#include "input/Recognizer.h"
#include "scene/TransformNode.h"

#include <array>

class Model;

// A swipe that begins on a model, or in a rectangle. The class that derives from it says what a swipe does.
// It hangs in the tree below its parent, which owns it.
class ObjRecognizer : public TransformNode, public Recognizer
{
public:
    // Which of the directions up, right, down, left count.
    using Directions = std::array<bool, 4>;

    ObjRecognizer(Model* parent, int direction, float threshold);
    ObjRecognizer(Model* model, Directions allowed, float threshold);
    ObjRecognizer(TransformNode* parent, const math::rect& area, Directions allowed, float threshold);

    // Whether the last swipe was taken.
    bool IsRecognized() const override { return m_handled; }
    void Reset(int = 0) override { m_touch = -1; }
    int GetResult(float* = nullptr, int = 0) const override { return 0; }
    void Update() override;
    bool IsTracking() const override { return m_touch != -1; }
    bool OwnsTouch(int touch) const override { return touch == m_touch; }

protected:
    // Every release, with None for one that was no allowed swipe. True: it was meant for this object, and
    // nobody else gets the touch.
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
