#pragma once

#include "core/ref.h"

#include <optional>
#include <string>
#include <vector>

class Model;
class TransformNode;

// The two springs between which a slider hangs. Each has pictures of several lengths, and shows the one that
// needs the least stretching. All is measured in the slider's parent, so the board may be scaled.
class RightCorridorSpringSet
{
public:
    // While the slider is at home: a drag gives it another parent.
    explicit RightCorridorSpringSet(Model& controller);

    const Model* GetController() const { return m_controller.Get(); }
    float GetControllerY() const;
    // Nothing while the slider rests.
    void Update();

private:
    struct Picture {
        ref<Model> node;
        float height;
        // From its origin down to its middle.
        float toMiddle;
    };
    struct Column {
        std::vector<Picture> pictures;
        // Where its other end is fixed.
        float anchor;
    };

    Column FindColumn(const std::string& pictures, const char* marker, float usualAnchor) const;
    void UpdateSpringColumn(const Column& column, float y) const;

    ref<Model> m_controller;
    ref<TransformNode> m_parent;
    Column m_top;
    Column m_bottom;
    std::optional<float> m_shownY;
};
