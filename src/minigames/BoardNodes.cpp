/*
 * Converts positions between nodes by way of the screen: the matrix of one node leads there, and
 * the inverse matrix of the other leads back. PutAt builds on this to place a node within its own
 * parent.
 */
#include "minigames/BoardNodes.h"

#include <cmath>
#include <numbers>

math::matrix3 GetConversion(TransformNode* from, TransformNode* to)
{
    math::matrix3 back = to ? to->GetMatrix() : math::matrix3();
    back.Invert();
    return from ? from->GetMatrix() * back : back;
}

math::vector2 ConvertPoint(math::vector2 point, TransformNode* from, TransformNode* to)
{
    return from == to ? point : point.Transform(GetConversion(from, to));
}

math::rect GetBoxIn(Model* model, TransformNode* frame)
{
    return model->GetLocalRect().Transform(GetConversion(model, frame));
}

void PutAt(TransformNode* node, math::vector2 point, TransformNode* frame)
{
    if (node->GetMover())
        node->RemoveAnimators();
    node->SetPosition(ConvertPoint(point, frame, node->GetParent()));
}

float GetTurn(float from, float to)
{
    // From 3 to -3, the difference of -6 becomes about 0.28, the short way across pi.
    return std::remainder(to - from, 2 * std::numbers::pi_v<float>);
}

bool IsSameAngle(float a, float b)
{
    return std::abs(GetTurn(a, b)) < 0.01f;
}

void Tint(TransformNode* node, std::uint32_t color)
{
    node->SetColor(color, TransformNode::ColorAndAlpha);
}
