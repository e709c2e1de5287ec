#pragma once

#include "scene/TransformNode.h"

// A node that hands on only its place on the screen: no scale or rotation reaches its children.
class PositionNode : public TransformNode
{
public:
    // Under the stage's root for null.
    static PositionNode* Create(TransformNode* parent);

protected:
    void OnTransformChanged() override;
};
