#pragma once

#include "core/ref.h"

#include <optional>
#include <string>
#include <vector>

class Model;
class TransformNode;

// The springs above and below a slider. Each spring has pictures of several lengths, and shows the picture
// that needs the least stretching. All lengths are measured in the coordinates of the slider's parent, so the
// board may be scaled.
class RightCorridorSpringSet
{
public:
    // Create this object while the slider isn't being dragged, because a drag gives the slider another
    // parent.
    explicit RightCorridorSpringSet(Model& controller);

    const Model* GetController() const { return m_controller.Get(); }
    float GetControllerY() const;
    // Stretches the springs if the slider has moved.
    void Update();

private:
    struct Picture {
        ref<Model> node;
        float height;
        // The distance from the node's origin down to the middle of the picture.
        float toMiddle;
    };
    struct Column {
        std::vector<Picture> pictures;
        // The y coordinate of the spring's fixed end.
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
