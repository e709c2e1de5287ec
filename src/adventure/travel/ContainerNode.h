#pragma once

#include "scene/TransformNode.h"

#include <memory>

// A node that only owns an object. The object is destroyed together with the panel that contains the node.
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
