#pragma once

#include "core/ref.h"

#include <functional>
#include <vector>

class TransformNode;

// A function to call when something ends. Its argument is the node concerned, or null.
using NodeCallback = std::function<void(TransformNode*)>;

// Base class of things that take time, such as animations, films and text effects. At the end, each added
// function is called once.
class Callback
{
public:
    void AddFunction(NodeCallback function);
    // Adds a member function of the owner. If the owner is destroyed before the end, its function isn't
    // called.
    template <class T, class Base>
    void Add(T* owner, void (Base::*function)(TransformNode*))
    {
        m_entries.push_back({[owner, function](TransformNode* node) { (owner->*function)(node); },
                             ref<ref_object>(owner), true});
    }

    // Calls and removes all functions. Functions that are added during these calls wait for the next Invoke.
    // False if there were no functions.
    bool Invoke() { return Invoke(nullptr, nullptr); }
    // Passes the node to the functions. If one of the functions destroys the node, the remaining functions
    // get null.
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
