#pragma once

#include "scene/TransformNode.h"

// A node that passes only its position on the screen to its children, and not its scale or rotation.
class PositionNode : public TransformNode
{
public:
    // A null parent means the root of the scene tree.
    static PositionNode* Create(TransformNode* parent);

protected:
    void OnTransformChanged() override;
};
