#pragma once

#include "scene/TransformNode.h"

#include <algorithm>
#include <vector>

// Erases the first entry for which `fits` returns true. False if there is none.
template <class Entry, class Fits>
bool EraseFirst(std::vector<Entry>& list, Fits fits)
{
    const auto found = std::ranges::find_if(list, fits);
    if (found == list.end())
        return false;
    list.erase(found);
    return true;
}

template <class Node>
bool EraseNode(std::vector<ref<Node>>& list, const TransformNode* node)
{
    return node && EraseFirst(list, [node](const ref<Node>& entry) { return entry.Get() == node; });
}
