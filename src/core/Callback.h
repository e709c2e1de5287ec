#pragma once

#include "core/ref.h"

#include <functional>
#include <vector>

class TransformNode;

// A function that is called when something ends, for example an animation. The argument is the node of the
// animation or film, or null.
using NodeCallback = std::function<void(TransformNode*)>;

// Base class of things that take time, such as animations, films and text effects. At the end, each added
// function is called once.
class Callback
{
public:
    void AddFunction(NodeCallback function);
    // Adds a member function of `owner`. If the owner has been destroyed, Invoke skips the function.
    template <class T, class Base>
    void Add(T* owner, void (Base::*function)(TransformNode*))
    {
        m_entries.push_back({[owner, function](TransformNode* node) { (owner->*function)(node); },
                             ref<ref_object>(owner), true});
    }

    // Calls and removes all functions. Functions that are added during these calls wait for the next Invoke.
    // False if there were no functions.
    bool Invoke() { return Invoke(nullptr, nullptr); }
    // Like the Invoke above, but passes the node to the functions. If one of the functions destroys the node,
    // the remaining functions get null.
    template <class Node>
    bool Invoke(Node* node)
    {
        return Invoke(node, node);
    }

    // Removes all functions without calling them.
    void Clear() { m_entries.clear(); }

private:
    struct Entry {
        NodeCallback function;
        ref<ref_object> owner;
        bool owned;
    };
    bool Invoke(TransformNode* node, ref_object* life);

    std::vector<Entry> m_entries;
};
