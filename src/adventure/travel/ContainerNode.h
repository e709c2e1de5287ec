#pragma once

#include "scene/TransformNode.h"

#include <memory>

// A node that does nothing but own an object, which so lives as long as the panel that the node hangs in.
template <class T>
class ContainerNode : public TransformNode
{
public:
    explicit ContainerNode(std::unique_ptr<T> object) : m_object(std::move(object)) {}

private:
    std::unique_ptr<T> m_object;
};

template <class T>
void AttachOwnedRecognizer(TransformNode* parent, std::unique_ptr<T> recognizer)
{
    (new ContainerNode<T>(std::move(recognizer)))->AttachTo(parent);
}
