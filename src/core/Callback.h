#pragma once

#include "core/ref.h"

#include <functional>
#include <vector>

class TransformNode;

// What is called when something ends: with the node that it was about, or null.
using NodeCallback = std::function<void(TransformNode*)>;

// Base of what takes time (a move, a song, a text that appears) and then calls back whoever asked,
// each exactly once.
class Callback
{
public:
    void AddFunction(NodeCallback function);
    // The owner is only looked on: when it has died before the call, its callback is skipped.
    template <class T, class Base>
    void Add(T* owner, void (Base::*function)(TransformNode*))
    {
        m_entries.push_back({[owner, function](TransformNode* node) { (owner->*function)(node); },
                             ref<ref_object>(owner), true});
    }

    // Calls and forgets all entries; those added meanwhile wait for the next call. False when there were
    // none.
    bool Invoke() { return Invoke(nullptr, nullptr); }
    // Once a callback has destroyed the node, the later ones get null.
    template <class Node>
    bool Invoke(Node* node)
    {
        return Invoke(node, node);
    }

    // Whoever waits is not called any more.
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
