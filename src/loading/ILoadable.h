#pragma once

#include "loading/IData.h"

class IElementLoad;

// Loads one element of a document. The name of the element determines the class of its loader. The loader
// exists until the IDocumentLoad that reads the document is destroyed.
class ILoadable : public IData
{
public:
    // The parent is the loader of the enclosing element, or null if that element has no loader. Don't keep a
    // reference to `element`, because it only exists during the call.
    virtual void Load(ILoadable* parent, IElementLoad& element) = 0;
    // Called for each child element that has a loader, before that loader's Load. Use it to check which
    // children an element has.
    virtual void OnChildElement(IElementLoad&) {}
    // Called after all child elements have been loaded.
    virtual void EndLoad(ILoadable*) {}
    // Called by the loaders of child elements, to pass their result to this loader.
    virtual void AddChild(ILoadable*) {}
};
