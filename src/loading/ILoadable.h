#pragma once

#include "loading/IData.h"

class IElementLoad;

// Loads one element of a document. The document chooses the class by the name of the element, and keeps the
// loader until the document itself is destroyed.
class ILoadable : public IData
{
public:
    // The parent is the loader of the enclosing element, or null if that has no loader. Don't keep a
    // reference to the element: it only exists during the call.
    virtual void Load(ILoadable* parent, IElementLoad& element) = 0;
    // Called for each child element that has a loader, before that loader's Load. Use it to check which
    // children an element has.
    virtual void OnChildElement(IElementLoad&) {}
    // Called after all child elements have been loaded.
    virtual void EndLoad(ILoadable*) {}
    // Called by the loaders of child elements, to pass their result to this loader.
    virtual void AddChild(ILoadable*) {}
};
