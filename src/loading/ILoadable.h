#pragma once

#include "loading/IData.h"

class IElementLoad;

// The loader of one element. The document creates it by the element's name and keeps it until it is deleted.
class ILoadable : public IData
{
public:
    // The parent is the loader of the enclosing element, null when that has none. The element is only there
    // during the call.
    virtual void Load(ILoadable* parent, IElementLoad& element) = 0;
    // For each element directly inside, before its own loader; for loaders that take only some.
    virtual void OnChildElement(IElementLoad&) {}
    // After all that stands inside the element.
    virtual void EndLoad(ILoadable*) {}
    // Called by loaders that hand their result to their parent.
    virtual void AddChild(ILoadable*) {}
};
